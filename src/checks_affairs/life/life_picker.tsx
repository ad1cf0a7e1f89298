/*
 * Lets the user choose the branch of a meeting or the people who take part, and reports the choice
 * to the window that opened it. The `pickers` table holds what differs between the two: endpoint,
 * texts, how the earlier choice is read from the parameters, and the event with its content. The
 * component loads the rows, turns them into choices, ticks those held before, and on confirming
 * fires the event and closes itself. Event names and fields must match the `hears` handlers of the
 * launch form.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { orNone, textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { useList } from '../../core/kit/page/record'
import { ChoicePicker, type PickerChoice } from '../../core/kit/pickers/choice_picker'
import type { BranchRecord, Chosen, PersonItem, PickerParams } from '../../organization/organization_record'

interface Picker {
  title: string
  endpoint: string
  /**
   * Left out when the endpoint needs no fields, as for the branches.
   */
  fields?: (params: PickerParams) => Fields
  /** Said when there is nobody to choose, and when nobody is chosen. */
  nothing: string
  none: string
  /**
   * One choice only; this also takes away "select all" and the line beneath each name.
   */
  single?: true
  /** Ids of what the form holds. */
  before: (params: PickerParams) => unknown[]
  event: string
  tells: (chosen: PickerChoice[]) => object
}

const pickers = {
  branch: {
    title: '选择支部',
    endpoint: 'meetingOfOrganizationLife/getBumen',
    single: true,
    nothing: '没有发布权限',
    none: '请选择部门',
    // Without a branch this is a list holding undefined, or an empty id, which finds no choice, so
    // nothing is ticked.
    before: ({ peoplesectionid }) => [peoplesectionid],
    event: 'toBumen',
    // Takes the first choice apart, so it must not be called with an empty list.
    tells: ([{ id, name }]) => ({ sectionname: name, peoplesectionid: id }),
  },
  people: {
    title: '参加人员',
    endpoint: 'meetingOfOrganizationLife/getUserByBumenId',
    fields: ({ peoplesectionid }) => ({ bumenId: peoplesectionid }),
    nothing: '该部门没有人员',
    none: '请至少选择一人参加会议！',
    // `selectArr` is absent when nobody was handed over; that counts as nobody ticked.
    before: ({ selectArr }) => (selectArr as Chosen[] | undefined)?.map(({ id }) => id) ?? [],
    event: 'joinpeople',
    // The first person stands for all: three people of whom the first is 甲 give "甲...等3人参加会议！".
    // This too needs at least one choice.
    tells: chosen => ({
      selectArr: chosen.map(({ id, name }) => ({ id, name })),
      joinpeople: `${chosen[0].name}...等${chosen.length}人参加会议！`,
    }),
  },
} satisfies Record<string, Picker>

/** The branch that a meeting is launched for, or those of its people who take part. */
export default defineComponent((props: { picker: keyof typeof pickers }) => {
  const vek = useVek()
  const params = vek.params<PickerParams>()
  const picker: Picker = pickers[props.picker]
  // An empty answer is still an answer: the toast explains it, and the picker is drawn with no
  // choices instead of as missing.
  const found = useList<BranchRecord & PersonItem>(vek, picker.endpoint, picker.fields?.(params), rows => {
    if (!rows.length) vek.toast(picker.nothing, 3500)
  })
  // The event goes out before the window closes. Without an opener nothing is told, and the window
  // closes all the same.
  function confirm(chosen: PickerChoice[]): void {
    vek.window.opener?.fire(picker.event, picker.tells(chosen))
    vek.closeMe()
  }
  return () => {
    // Undefined until rows have come. Ids are made strings here, and `same` matches them with the
    // ids from the form.
    const choices = found.value?.map(({ _id, name, bumenName }) => ({
      id: String(_id),
      name: textOf(name),
      line: picker.single ? undefined : orNone(bumenName),
    }))
    if (!choices) return <ChoicePicker title={picker.title} choices={[]} missing onConfirm={confirm} />
    // Ids that are no longer among the choices drop out below, since `flatMap` flattens the empty
    // array they yield.
    const before = picker.before(params)
    return (
      <ChoicePicker
        // What the form holds can be ticked once the rows are there.
        key="choices"
        title={picker.title}
        choices={choices}
        // In the order in which they were chosen.
        chosen={before.flatMap(id => choices.find(choice => same(choice.id, id)) ?? [])}
        single={picker.single}
        loose={picker.single}
        selectAll={!picker.single}
        none={picker.none}
        onConfirm={confirm}
      >
        {params.peoplesection && <p class="flex-none px-4 pt-3 pb-2 text-muted">{params.peoplesection}</p>}
      </ChoicePicker>
    )
  }
})
