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

const noGroup: GroupRecord = { _id: '0', name: '无分类', type: 0 }

const groupChoices = {
  /** Whoever chooses none posts for everybody; that space stands among the groups. */
  posts: {
    endpoint: 'group/selectGroupList',
    fields: {},
    first: [],
    none: (vek: Vek): GroupRecord => ({ _id: vek.currentUser()?.tenantId ?? '', name: '公开', type: 2 }),
  },
  notes: { endpoint: 'study/gained/selectGroupList', fields: { all: 'true' }, first: [noGroup], none: () => noGroup },
}

/** Chooses the group that a post goes to. */
export default defineComponent((props: { of: keyof typeof groupChoices }) => {
  const vek = useVek()
  const { endpoint, fields, first, none } = groupChoices[props.of]
  const groups = useList<GroupRecord>(vek, endpoint, fields)
  const chosen = shallowRef<GroupRecord | undefined>(first[0])

  function confirm(): void {
    const { _id, name, type } = chosen.value ?? none(vek)
    const kind = ['1', '2'].find(code => same(code, type)) ?? '0'
    vek.window.opener?.fire('toNames', { selectedGName: name, type: kind, groupId: _id } satisfies ChosenGroup)
    vek.closeMe()
  }

  const slots = {
    default: () =>
      groups.value &&
      [...first, ...groups.value].map(group => (
        <ChoiceRow
          key={group._id}
          group="group"
          title={group.name}
          ticked={group === chosen.value}
          onTick={() => {
            chosen.value = group
          }}
        />
      )),
    actions: () => <TitleButton text="完成" onTap={confirm} />,
  }
  return () => <Page title="选择群组" missing={!groups.value} v-slots={slots} />
})
