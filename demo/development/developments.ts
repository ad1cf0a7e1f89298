import dayjs from 'dayjs'
import { approvals } from '../../src/development/approvals'
import { type StageCode, stages } from '../../src/development/development_record'
import { type Step, steps } from '../../src/development/steps'
import { collection, type Fields } from '../answers'
import { daysAgo } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'
import { arrive, begin, complete, type Development, decide, handIn, hasReached } from './development_moves'
import { type BranchPeople, type StepTime, sampleDocuments, sampleResume, tellOfThemselves } from './samples'

/** Decisions by the step that asks for them: the approval's field and its next state. */
const decisions: Record<string, string[]> = {
  f1k: ['isDevPm 2'],
  f2e: ['isPerpl 2'],
  f2i: ['isPerpl 4', 'isPerpl 5'],
  f3h: ['isfullMeter 2'],
}

/** Everything that happens on the way to membership, in an order in which it may happen. */
const road = stages.flatMap(({ code: stage }) => {
  const moves = steps
    .filter(step => step.stage === stage)
    .flatMap((step): (Step | string)[] => [step, ...(decisions[step.key] ?? [])])
  /** How much of the stage lies behind it; the last move ends it. */
  return moves.map((move, at) => ({ stage, move, share: (at + 1) / moves.length }))
})

/** Where somebody stands: what happens to them next, since how many days they have been at their stage. */
type Place = readonly [next: string, days: number, promoted?: 'promoted']

/** Every general branch has somebody at the first place of each stage; the others are spread over the rest. */
const places: Record<number, readonly Place[]> = {
  5: [
    ['f5e', 90],
    ['f5a', 4],
    ['resume', 15],
    ['f5b', 32],
    ['f5c', 41],
    ['f5d', 60],
  ],
  1: [
    ['isDevPm 2', 420],
    ['aidea', 3],
    ['f1b', 35],
    ['f1f', 300],
    ['f1k', 390],
  ],
  2: [
    ['isPerpl 5', 430],
    ['f2i', 200],
    ['f2i', 400],
    ['isPerpl 4', 390],
    ['f2a', 12],
    ['f2e', 100],
    ['isPerpl 2', 120],
    ['f2f', 150],
  ],
  3: [
    ['isfullMeter 2', 370],
    ['f1b', 45, 'promoted'],
    ['cidea', 10],
    ['XXNEW', 350],
    ['f3a', 360],
    ['f2a', 80, 'promoted'],
    ['f3h', 366],
  ],
}

/** Where the people that a newcomer signs in as stand. */
const accounts: Record<string, Place> = {
  13700000001: ['f1f', 400],
  13700000002: ['f2i', 400],
  13700000003: ['isPerpl 5', 430],
  13800000002: ['XXNEW', 350],
  13800000004: ['XXNEW', 350],
}

/** How long each stage took those who have left it. */
const lengths: Partial<Record<StageCode, number>> = { 5: 150, 1: 420, 2: 400, 3: 366 }
const order = stages.map(({ code }) => code)

/** Sends somebody down the road until what happens next. */
function walk(tenant: Tenant, user: Person, stage: StageCode, [next, days, promoted]: Place): Development {
  const from = promoted ? (next.startsWith('f1') ? 1 : 2) : stage
  const behind = order.slice(0, order.indexOf(from))
  const began: Partial<Record<StageCode, number>> = {}
  let ago = promoted ? days + 60 : days
  began[from] = ago
  for (const code of behind.toReversed()) began[code] = ago += lengths[code]!
  const way = begin(tenant, user, user.bumenId, daysAgo(ago), 1)
  tellOfThemselves(user)
  const branch = branchPeople(tenant, user)
  for (const { stage, move, share } of road) {
    if (next === (typeof move === 'string' ? move : move.key) || !hasReached(way, stage)) break
    const start = began[stage] ?? days
    const end = began[order[order.indexOf(stage) + 1]] ?? 0
    const at = Math.round(start - (start - end) * share)
    if (typeof move !== 'string') pass(tenant, way, move, { start, end, at }, branch)
    else {
      const [field, state] = move.split(' ')
      decide(tenant, way, approvals.find(approval => approval.field === field)!, Number(state), daysAgo(at))
    }
  }
  if (promoted) {
    arrive(tenant, way, 3, daysAgo(days))
    way.isPromotion = 1
  }
  return way
}

function pass(tenant: Tenant, way: Development, step: Step, time: StepTime, branch: BranchPeople): void {
  if (step.key === 'resume') way.resume = sampleResume(tenant, way)
  else if (step.material) {
    const writer = step.own ? way.user : branch.secretary
    for (const fields of sampleDocuments(way, step, time, branch)) handIn(tenant, way, step, fields, writer)
  } else complete(tenant, way, step, sentFor(step, daysAgo(time.at), branch))
}

/** Who leads somebody through the steps: the secretary and two members, whose names differ. */
function branchPeople(tenant: Tenant, user: Person): BranchPeople {
  const members = tenant.members(user.bumenId).filter(({ type }) => type === 4)
  const secretary = members.find(({ isrec }) => isrec) ?? members[0]
  const first = members[Number(user._id) % members.length]
  const second = members.find(({ name }) => name !== first.name) ?? secretary
  return { secretary, contacts: [first, second] }
}

const sentFor = ({ action }: Step, day: string, { contacts }: BranchPeople): Fields =>
  Object.fromEntries(
    (action?.fields ?? []).flatMap(({ kind, field, name = '' }, at) =>
      kind === 'person'
        ? [
            [field, contacts[at]._id],
            [name, contacts[at].name],
          ]
        : [[field, kind === 'date' ? day : '3']],
    ),
  )

/** Some of those who became members not long ago. */
const isRecent = ({ _id, type, regParty }: Person) =>
  type === 4 && Number(_id) % 4 === 0 && regParty > daysAgo(5 * 365) && regParty < daysAgo(30)

/** Everybody who is or was on the way to membership. */
export const developments = collection((tenant): Development[] => {
  const met = new Set<string>()
  const next: Record<number, number> = {}
  return tenant.people
    .filter(person => person.bumenId && (places[person.type] || isRecent(person)))
    .map(user => {
      const stage = user.type as StageCode
      if (stage === 4) return walk(tenant, user, stage, ['', dayjs().diff(user.regParty, 'day')])
      if (accounts[user.phone]) return walk(tenant, user, stage, accounts[user.phone])
      const spread = places[stage]
      const group = `${tenant.branch(user.bumenId)?.parentId} ${stage}`
      if (!met.has(group)) {
        met.add(group)
        return walk(tenant, user, stage, spread[0])
      }
      next[stage] = ((next[stage] ?? 0) % (spread.length - 1)) + 1
      return walk(tenant, user, stage, spread[next[stage]])
    })
})

/** The day from which somebody has been a member: of full members without a file the one on which they became that. */
export function memberSince(tenant: Tenant): (person: Person) => string {
  const ways = new Map(developments(tenant).map(way => [way.user, way]))
  return person => ways.get(person)?.reached[3] ?? person.regParty
}
