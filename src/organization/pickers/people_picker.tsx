/*
 * Draws the screen of a people picker from one entry of `peoplePickers`. `usePeopleChoice` keeps
 * the place in the tree and the chosen people; the rows, boxes and buttons here call its methods
 * and redraw from its state. The search object is shared with it, so typed text filters the rows
 * it hands back. Branch rows are shown where it offers branches, and people otherwise.
 */
import { Empty } from 'vant'
import { computed, defineComponent } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { ListSearchField, useListSearch } from '../../core/kit/lists/list_search'
import { LongList } from '../../core/kit/lists/long_list'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { ChoiceBar } from '../../core/kit/pickers/choice_bar'
import { ChoiceRow } from '../../core/kit/pickers/choice_row'
import type { BranchRecord, PersonItem } from '../organization_record'
import { usePeopleChoice } from './people_choice'
import { type PeoplePicker, peoplePickers } from './people_pickers'
import { memberKinds } from './people_tree'

/** Chooses people out of a part of the organisation tree, one by one or whole branches at once. */
export default defineComponent((props: { picker: keyof typeof peoplePickers }) => {
  const picker: PeoplePicker = peoplePickers[props.picker]
  const vek = useVek()
  const search = useListSearch(picker.search)
  const choice = usePeopleChoice(vek, picker, search)
  const { state, tops, branches, people } = choice
  vek.window.backKey = choice.back

  // Missing parts are dropped before joining, so no stray separator appears when there is no post
  // name or the picker does not show it.
  const personRow = (person: PersonItem) => (
    <ChoiceRow
      title={person.name}
      line={[picker.postNames && person.postName, person.bumenName].filter(Boolean).join('　')}
      ticked={choice.isChosen(person)}
      onTick={() => choice.tickPerson(person)}
    />
  )
  // The tick follows the branch rows ticked on this level, not the people chosen. After going down
  // and back, a branch may stand unticked although its people are still chosen.
  const branchRow = (branch: BranchRecord) => (
    <ChoiceRow
      title={branch.name}
      ticked={choice.isTicked(branch)}
      onTick={() => choice.tickBranch(branch)}
      onOpen={() => choice.open(branch)}
    />
  )
  // A heading leads down only if the tree lists branches below it; otherwise it is plain text.
  const head = (branch: BranchRecord) => {
    const looks = 'flex h-12 w-full items-center gap-2 px-4 text-left font-medium'
    const name = <span class="min-w-0 flex-1 truncate">{branch.name}</span>
    if (!state.tree?.bumen[branch._id]?.length) return <p class={looks}>{name}</p>
    return (
      <button type="button" class={looks} aria-label={`展开${textOf(branch.name)}`} onClick={() => choice.open(branch)}>
        {name}
        <Icon name="next" class="text-faint" />
      </button>
    )
  }
  // A list of its own for each place and search, so that it starts at its top.
  const list = () => {
    // Path length 2 and the text "ab" give "2 ab". Ticking a row leaves the key alone, so the list
    // is not rebuilt and keeps its scroll position.
    const key = `${state.path.length} ${search.text}`
    // A search that matches no branch yields an empty array rather than null. `people` is then
    // empty too, so the notice appears instead of a list of people.
    if (branches.value?.length) return <LongList key={key} items={branches.value} row={branchRow} />
    if (people.value.length) return <LongList key={key} items={people.value} row={personRow} />
    return <Empty description="暂无内容" />
  }
  const box = (label: string, ticked: boolean, tick: () => void) => (
    <label class="flex h-11 items-center gap-1.5">
      <input type="checkbox" class="tick" checked={ticked} onChange={tick} />
      {label}
    </label>
  )

  // The state is shallow, so this follows the selection because each change puts a new Map in its
  // place; altering the Map itself would leave the bar stale.
  const chosen = computed(() => [...state.chosen.values()])
  const slots = {
    actions: () =>
      picker.selectAll &&
      (branches.value ?? people.value).length > 0 &&
      !search.active && <TitleButton text={choice.allTicked() ? '取消全选' : '全选'} onTap={choice.tickAll} />,
    default: () => (
      <>
        <ListSearchField search={search} placeholder={picker.search?.placeholder} />
        {picker.memberKinds && (
          <div class="flex flex-wrap gap-x-5 border-b border-line px-4 text-sm">
            {memberKinds.map(({ kind, label }) => box(label, state.kind === kind, () => choice.tickKind(kind)))}
          </div>
        )}
        {picker.women && <div hidden>{box('全部女职工', state.women, choice.tickWomen)}</div>}
        {picker.levels && !branches.value && (
          <div class="max-h-1/3 flex-none overflow-y-auto bg-ground">{tops.value.map(head)}</div>
        )}
        <div class="min-h-0 flex-1">{list()}</div>
      </>
    ),
    foot: () => (
      <ChoiceBar
        chosen={chosen.value}
        confirm={`确认(${state.chosen.size})`}
        disabled={!state.confirmable}
        answers={picker.confirm === 'chosen'}
        onRemove={choice.remove}
        onConfirm={choice.confirm}
      />
    ),
  }
  // The page counts as missing until an answer arrives. An answer without tops still makes it
  // ready, and the list then shows the empty notice.
  return () => <Page title={picker.title} fixed missing={!state.ready} v-slots={slots} />
})
