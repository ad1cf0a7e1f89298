import { textOf } from '../../core/client/texts'
import type { BranchRecord, Chosen, PersonItem, SubtreeAnswer } from '../organization_record'

/** The people chosen so far, by their id, in the order in which they were chosen. */
export type Selection = ReadonlyMap<string, Chosen>

/** Where a picker stands in the tree: a branch, or at the start perhaps several tops. */
export type Place = BranchRecord | BranchRecord[]

export const topsOf = (place: Place): BranchRecord[] => (Array.isArray(place) ? place : [place])

/** What a form hands in: the choice of the last time, as pairs or as whole records. */
export function selectionOf(entries?: (Partial<Chosen> & { _id?: string })[]): Selection {
  return new Map((entries ?? []).map(({ id, _id, name = '' }) => [String(id ?? _id), { id: String(id ?? _id), name }]))
}

export function withPeople(selection: Selection, people: PersonItem[]): Selection {
  const all = new Map(selection)
  for (const { _id, name } of people) {
    const id = String(_id)
    if (!all.has(id)) all.set(id, { id, name: textOf(name).trim() })
  }
  return all
}

export function withoutPeople(selection: Selection, people: Pick<PersonItem, '_id'>[]): Selection {
  const rest = new Map(selection)
  for (const { _id } of people) rest.delete(String(_id))
  return rest
}

/** The branches below a branch, each before its own. */
function below(tree: SubtreeAnswer, { _id }: BranchRecord): BranchRecord[] {
  return (tree.bumen[_id] ?? []).flatMap(branch => [branch, ...below(tree, branch)])
}

/** A branch comes after all below it; of several tops, each comes before. */
function branchesOf(tree: SubtreeAnswer, place: Place): BranchRecord[] {
  if (Array.isArray(place)) return place.flatMap(top => [top, ...below(tree, top)])
  return [...below(tree, place), place]
}

/** All who stand in a part of the tree, each with the name of the branch that lists them. */
export function peopleOf(tree: SubtreeAnswer, place: Place): PersonItem[] {
  return branchesOf(tree, place).flatMap(({ _id, name }) =>
    (tree.user[_id] ?? []).map(person => (person.bumenName === name ? person : { ...person, bumenName: name })),
  )
}

/** The full records of the chosen people, in the order of the tree. */
export function recordsOf(selection: Selection, tree: SubtreeAnswer): PersonItem[] {
  const found = peopleOf(tree, tree.url).filter(({ _id }) => selection.has(String(_id)))
  return [...new Map(found.map(person => [String(person._id), person])).values()]
}

/** The boxes that choose by membership. */
export const memberKinds = [
  { kind: 0, label: '全部人员' },
  { kind: 2, label: '全体党员' },
  { kind: 1, label: '全体非党员' },
]
const kindOf = ({ type }: PersonItem) => ([3, 4].includes(Number(type)) ? 2 : 1)

/** Of the people at hand, those of one kind are chosen and the others are not; kind 0 is everybody. */
export function withKind(selection: Selection, people: PersonItem[], kind: number): Selection {
  const others = kind ? people.filter(person => kindOf(person) !== kind) : []
  const those = kind ? people.filter(person => kindOf(person) === kind) : people
  return withPeople(withoutPeople(selection, others), those)
}

export const summary = (selection: Selection, ending: string): string =>
  `${selection.values().next().value?.name}...等${selection.size}${ending}`
