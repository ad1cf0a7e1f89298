import { computed, shallowReactive, watch } from 'vue'
import { type DataResult, same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import type { ListSearch } from '../../core/kit/lists/list_search'
import type { BranchRecord, PersonItem, PickerParams, SubtreeAnswer } from '../organization_record'
import type { PeoplePicker } from './people_pickers'
import {
  type Place,
  peopleOf,
  recordsOf,
  type Selection,
  selectionOf,
  summary,
  topsOf,
  withKind,
  withoutPeople,
  withPeople,
} from './people_tree'

/** What a people picker knows and does: its part of the tree, the way down it, and the people chosen so far. */
export function usePeopleChoice(vek: Vek, picker: PeoplePicker, search: ListSearch) {
  vek.window.renews = 'never'
  const opened = vek.params<PickerParams>()
  const before = selectionOf(opened.selectArr)
  const state = shallowReactive({
    /** The server has answered. */
    ready: false,
    tree: null as SubtreeAnswer | null,
    /** The places gone through; the last is on screen. */
    path: [] as Place[],
    chosen: before,
    /** Branch rows that were ticked since they were drawn. */
    ticked: new Set<string>(),
    kind: null as number | null,
    women: false,
    confirmable: picker.confirm === 'chosen' && before.size > 0,
  })

  vek.ajax<DataResult<SubtreeAnswer>>(picker.request, picker.fields(opened), answer => {
    state.ready = answer !== null
    if (!answer?.data?.url) return
    state.tree = answer.data
    state.path = [answer.data.url]
    if (state.chosen.size || picker.confirm !== 'changed') choose(state.chosen)
  })

  const tops = computed(() => topsOf(state.path.at(-1) ?? []))
  /** The list may be long: what holds for all of it is looked up once. */
  function matching<T extends { name?: string }>(list: T[]): T[] {
    const { text } = search
    return text ? list.filter(({ name }) => String(name ?? '').includes(text)) : list
  }

  /** The branches on screen; null where people are listed: at the start and in branches without others below. */
  const branches = computed(() => {
    const below = state.path.length > 1 ? state.tree?.bumen[tops.value[0]._id] : undefined
    return below?.length ? matching(below) : null
  })
  const people = computed(() => {
    if (!state.tree || branches.value) return []
    return matching(peopleOf(state.tree, state.path.at(-1)!))
  })
  watch(branches, () => {
    state.ticked = new Set()
  })

  const isChosen = ({ _id }: PersonItem) => state.chosen.has(String(_id))
  const isTicked = ({ _id }: BranchRecord) => state.ticked.has(_id)
  const allTicked = () => branches.value?.every(isTicked) ?? people.value.every(isChosen)
  const anyTicked = () => branches.value?.some(isTicked) ?? (state.chosen.size > 0 && people.value.some(isChosen))
  const below = (branch: BranchRecord) => peopleOf(state.tree!, branch)
  const onScreen = () => branches.value?.flatMap(below) ?? people.value

  function choose(chosen: Selection): void {
    state.chosen = chosen
    if (picker.confirm === 'chosen') state.confirmable = chosen.size > 0
    else state.confirmable = picker.confirm !== 'ticked' || anyTicked()
  }
  function set(ticked: boolean, people: PersonItem[]): void {
    choose(ticked ? withPeople(state.chosen, people) : withoutPeople(state.chosen, people))
  }
  function setBranches(ticked: boolean): void {
    state.ticked = new Set(ticked ? branches.value?.map(({ _id }) => _id) : [])
  }

  return {
    state,
    tops,
    branches,
    people,
    isChosen,
    isTicked,
    allTicked,
    tickPerson: (person: PersonItem) => set(!isChosen(person), [person]),
    remove(_id: string): void {
      if (picker.confirm === 'chosen') {
        // A branch that has lost somebody is no longer chosen as a whole.
        const whole = branches.value
          ?.filter(isTicked)
          .filter(branch => !below(branch).some(other => same(other._id, _id)))
        state.ticked = new Set(whole?.map(({ _id }) => _id))
      }
      choose(withoutPeople(state.chosen, [{ _id }]))
    },
    tickBranch(branch: BranchRecord): void {
      const others = [...state.ticked].filter(id => id !== branch._id)
      const ticked = !isTicked(branch)
      state.ticked = new Set(ticked ? [...others, branch._id] : others)
      set(ticked, below(branch))
    },
    tickAll(): void {
      const ticked = !allTicked()
      setBranches(ticked)
      set(ticked, onScreen())
    },
    /** Acts once, on the rows on screen; clearing the box clears the whole choice. */
    tickKind(kind: number): void {
      const ticked = state.kind !== kind
      state.kind = ticked ? kind : null
      setBranches(ticked && kind === 0)
      const atHand = kind === 0 ? onScreen() : people.value
      choose(ticked ? withKind(state.chosen, atHand, kind) : new Map())
    },
    tickWomen(): void {
      state.women = !state.women
      const women = people.value.filter(({ gender }) => Number(gender) === 1)
      set(state.women, women)
    },
    open(branch: BranchRecord): void {
      search.end()
      state.path = [...state.path, branch]
    },
    back(): void {
      if (state.path.length <= 1) return vek.closeMe()
      search.end()
      state.path = state.path.slice(0, -1)
    },
    confirm(): void {
      const { chosen, tree } = state
      if (!chosen.size) return vek.toast(picker.nobody)
      vek.window.opener?.fire('joinpeople', {
        selectArr: picker.records ? recordsOf(chosen, tree!) : [...chosen.values()],
        joinpeople: picker.summary && summary(chosen, picker.summary),
      })
      vek.closeMe()
    },
  }
}
