import { defineComponent, shallowRef } from 'vue'
import { same } from '../../core/client/records'
import { useVek, type Vek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { TitleButton } from '../../core/kit/page/title_button'
import { ChoiceRow } from '../../core/kit/pickers/choice_row'
import type { GroupRecord } from '../groups/group_record'

/** The event `toNames` brings it to whoever asked. */
export interface ChosenGroup {
  selectedGName: string
  type: string
  groupId?: string
}

/** What whoever asks has chosen so far. */
export interface GroupChoiceParams {
  groupId?: string
}

/** Where a post goes that belongs to no group. */
const groupChoices = {
  posts: {
    endpoint: 'group/selectGroupList',
    fields: {},
    none: (vek: Vek): GroupRecord => ({ _id: vek.currentUser()?.tenantId ?? '', name: '公开', type: 2 }),
  },
  notes: {
    endpoint: 'study/gained/selectGroupList',
    fields: { all: 'true' },
    none: (): GroupRecord => ({ _id: '0', name: '无分类', type: 0 }),
  },
}

/** Chooses the group that a post goes to. */
export default defineComponent((props: { of: keyof typeof groupChoices }) => {
  const vek = useVek()
  const { endpoint, fields, none } = groupChoices[props.of]
  const nowhere = none(vek)
  const chosen = shallowRef(vek.params<GroupChoiceParams>().groupId)
  const groups = useList<GroupRecord>(vek, endpoint, fields)

  /** Some answers hold the row of no group, others leave it to the app. */
  function rows(): GroupRecord[] {
    const found = groups.value ?? []
    return found.some(({ _id }) => same(_id, nowhere._id)) ? found : [nowhere, ...found]
  }
  const ticked = () => rows().find(({ _id }) => same(_id, chosen.value)) ?? rows()[0]

  function confirm(): void {
    const { _id, name, type } = ticked()
    const kind = ['1', '2'].find(code => same(code, type)) ?? '0'
    vek.window.opener?.fire('toNames', { selectedGName: name, type: kind, groupId: _id } satisfies ChosenGroup)
    vek.closeMe()
  }

  const slots = {
    default: () =>
      groups.value &&
      rows().map(group => (
        <ChoiceRow
          key={group._id}
          group="group"
          title={group.name}
          ticked={group === ticked()}
          onTick={() => {
            chosen.value = group._id
          }}
        />
      )),
    actions: () => groups.value && <TitleButton text="完成" onTap={confirm} />,
  }
  return () => <Page title="选择群组" missing={!groups.value} v-slots={slots} />
})
