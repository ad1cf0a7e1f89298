/*
 * Form fields for choosing a leader, a department or its handlers, each opening a full sheet with
 * a paged list. They emit nothing: a choice is written straight into the shared `draft`. People
 * are kept there as two comma-joined strings, `toUserIds` and `toUserNames`, whose entries match
 * by position. The department comes first, because its `bumenId` decides whom `HandlersField`
 * lists, and choosing another one empties the handlers.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive, shallowRef } from 'vue'
import type { Draft } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import { orNone } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { ChoiceField } from '../../core/kit/forms/choice_field'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { useServerSearch } from '../../core/kit/lists/server_search'
import { FullSheet } from '../../core/kit/page/full_sheet'
import { ChoiceRow } from '../../core/kit/pickers/choice_row'

/**
 * Rows of all three lists are read in this shape, departments included.
 */
interface Person {
  _id: string
  name: string
  bumenName?: string
}

interface Props {
  label: string
  required?: boolean
  /** The form; what is chosen goes straight into it. */
  draft: Draft
}

/**
 * Draws one row of the leader and department lists. The second text is on unless `withBranch` is
 * false, as for departments, whose own name is already the row.
 */
const line = ({ _id, name, bumenName }: Person, onTap: () => void, withBranch = true) => (
  <button
    key={_id}
    type="button"
    class="flex min-h-14 w-full flex-wrap items-center justify-between gap-x-3 border-b border-line px-4 py-2 text-left"
    onClick={onTap}
  >
    <span class="wrap-anywhere">{name}</span>
    {withBranch && <span class="text-sm text-muted">{orNone(bumenName)}</span>}
  </button>
)

/** The leader whom a matter is brought to. */
export const LeaderField = defineComponent((props: Props) => {
  const vek = useVek()
  const open = shallowRef(false)
  const leaders = usePages<Person>(vek, 'app/affair/option/findLeader', () => ({ 'regex:name': '' }), { once: true })
  function choose({ _id, name }: Person): void {
    // A single leader goes into the same two fields that hold several handlers, the id as a
    // string, so readers of the draft need not tell the cases apart.
    Object.assign(props.draft, { toUserIds: String(_id), toUserNames: name })
    open.value = false
  }
  return () => (
    <>
      <ChoiceField
        label={props.label}
        required={props.required}
        value={props.draft.toUserNames}
        onTap={() => {
          open.value = true
        }}
      />
      <FullSheet show={open.value} title="选择领导" onLeave={() => (open.value = false)}>
        <div class="min-h-0 flex-1 overflow-y-auto">
          <PagedList pages={leaders} row={leader => line(leader, () => choose(leader))} empty="暂无可被预约领导。" />
        </div>
      </FullSheet>
    </>
  )
})

/** The department that takes a matter on. */
export const DepartmentField = defineComponent((props: Props) => {
  const vek = useVek()
  const open = shallowRef(false)
  const fields = () => ({ 'valid|integer': 1, 'regex:name': search.text() })
  // The two refer to each other, so their order counts: `search` has to exist before `usePages`
  // receives `fields`, while `departments` is read only inside the callback, which must not run
  // before the next line has assigned it.
  const search = useServerSearch(() => departments.restart())
  const departments = usePages<Person>(vek, 'manage/bumen/query', fields)
  function choose({ _id, name }: Person): void {
    const { draft } = props
    // Those of another department do not handle it.
    if (!same(draft.bumenId, _id)) Object.assign(draft, { toUserIds: '', toUserNames: '' })
    // Has to follow the comparison above, which needs the previous `bumenId`. Choosing the same
    // department again keeps its handlers.
    Object.assign(draft, { bumenId: String(_id), bumenName: name })
    open.value = false
  }
  return () => (
    <>
      <ChoiceField
        label={props.label}
        value={props.draft.bumenName}
        onTap={() => {
          open.value = true
        }}
      />
      <FullSheet show={open.value} title="选择部门" onLeave={() => (open.value = false)}>
        {search.bar('搜索', '搜索')}
        <div class="min-h-0 flex-1 overflow-y-auto">
          <PagedList pages={departments} row={found => line(found, () => choose(found), false)} />
        </div>
      </FullSheet>
    </>
  )
})

/** Those people of the department who handle a matter. */
export const HandlersField = defineComponent((props: Props) => {
  const vek = useVek()
  // `chosen` is a working copy that reaches the draft only through `confirm`. Since the object is
  // only shallowly reactive, the array must be replaced, as `tick` does; pushing into it would not
  // redraw the rows.
  const sheet = shallowReactive({ open: false, chosen: [] as Person[] })
  const fields = () => ({ bumenId: props.draft.bumenId })
  const people = usePages<Person>(vek, 'app/affair/queryuser', fields, { later: true })
  // Leaves the draft as it was. Ticks that were not confirmed are dropped, because `show` rebuilds
  // `chosen` at the next opening.
  const leave = () => {
    sheet.open = false
  }
  // Needs a department first. It then restores the ticks from the draft and restarts the list, as
  // the department may have changed since the last opening.
  function show(): void {
    const { bumenId, toUserIds, toUserNames } = props.draft
    if (!bumenId) return vek.systemAlert('请先选择部门！')
    const names = toUserNames.split(',')
    // '7,9' with 'A,B' becomes 7 named A and 9 named B. The test for an empty string is needed
    // because splitting one gives an array with one blank entry, which would count as a chosen
    // person.
    const chosen = toUserIds ? toUserIds.split(',').map((_id: string, at: number) => ({ _id, name: names[at] })) : []
    Object.assign(sheet, { open: true, chosen })
    people.restart()
  }
  // Compares by id through `same`, as people restored from the draft are other objects than those
  // of the list and carry their ids as strings.
  const isChosen = ({ _id }: Person) => sheet.chosen.some(person => same(person._id, _id))
  // Toggles one person: with 7 and 9 chosen, ticking 9 leaves 7, and ticking 4 gives 7, 9, 4.
  function tick(person: Person): void {
    const others = sheet.chosen.filter(({ _id }) => !same(_id, person._id))
    sheet.chosen = isChosen(person) ? others : [...others, person]
  }
  // Both strings are built from the same array, which keeps ids and names in step. With nobody
  // ticked both become empty, so this is also the way to clear the field.
  function confirm(): void {
    Object.assign(props.draft, {
      toUserIds: sheet.chosen.map(({ _id }) => _id).join(),
      toUserNames: sheet.chosen.map(({ name }) => name).join(),
    })
    leave()
  }
  const row = (person: Person) => (
    <ChoiceRow
      key={person._id}
      title={person.name}
      line={orNone(person.bumenName)}
      ticked={isChosen(person)}
      onTick={() => tick(person)}
    />
  )
  const parts = {
    default: () => (
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={people} row={row} empty="该部门没有人员" />
      </div>
    ),
    foot: () => (
      <div class="flex gap-3">
        <Button block onClick={leave}>
          取消
        </Button>
        <Button block type="primary" onClick={confirm}>
          确定
        </Button>
      </div>
    ),
  }
  return () => (
    <>
      <ChoiceField label={props.label} value={props.draft.toUserNames} onTap={show} />
      <FullSheet show={sheet.open} title="选择人员" onLeave={leave} v-slots={parts} />
    </>
  )
})
