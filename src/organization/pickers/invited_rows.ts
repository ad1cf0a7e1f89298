import type { Draft } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import { rowsOf } from '../../core/kit/forms/record_form'
import type { Chosen, PickerParams } from '../organization_record'

/** Who is invited: as pickers take them, as the request names them, and as the row shows them. */
export const invited = (people: Chosen[] = [], text = '') => ({
  $people: people,
  userIds: people.map(({ id }) => id).join(),
  $invited: text,
})

interface Invitation {
  /** Where the pickers lie. */
  folder: string
  /** The role or the module that limits the branches. */
  actCode: string | null | undefined
  /** The organisation system. */
  system?: (draft: Draft) => number | string
  /** What the row of people is called. */
  people?: string
  shown?: () => boolean
}

/** The branch that holds a meeting or an activity, and who of it comes. Another branch has other people. */
export const invitedRows = ({ folder, actCode, system, people = '参与人员', shown }: Invitation) =>
  rowsOf(
    {
      kind: 'choice',
      field: 'forbumname',
      label: '组织部门',
      required: true,
      shown,
      // One that stood there at first was picked by nobody.
      open: (vek, draft) =>
        vek.open(`${folder}generalBranch`, {
          peoplesectionid: draft.$picked?.id,
          sectionname: draft.$picked?.name,
          type: system?.(draft),
          actCode,
        } satisfies PickerParams),
      hears: {
        toBumen({ peoplesectionid: id, sectionname }, { $picked }) {
          const name = sectionname.trim()
          const others = !same($picked?.id, id) && invited()
          return { forBumenId: id, forbumname: name, $picked: { id, name }, ...others }
        },
      },
    },
    {
      kind: 'choice',
      field: '$invited',
      faults: ['userIds'],
      label: people,
      required: true,
      shown,
      needs: ['forbumname', '请选择组织部门'],
      open: (vek, { forBumenId, forbumname, $people }) =>
        vek.open(`${folder}joinpeople`, {
          peoplesectionid: forBumenId,
          peoplesection: forbumname,
          selectArr: $people,
        } satisfies PickerParams),
      hears: { joinpeople: ({ selectArr, joinpeople }) => invited(selectArr, joinpeople.trim()) },
    },
  )
