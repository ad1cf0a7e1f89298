import dayjs from 'dayjs'
import { type AgeBand, ageBands, type SliceItem } from '../../src/statistic/statistics_record'
import { type Call, collection, type Endpoints, result } from '../answers'
import { transfers } from '../organization/organization'
import { dice, type Person } from '../tenant/tenant'
import { flows, lastOf } from '../transfer/engine'
import { monthsDue } from '../transfer/fees'
import { type Scope, scopeOf, share, thisYear } from './scope'

const yearOf = (date: string) => Number(date.slice(0, 4))

/** Since when somebody has been what they are now. */
const since = ({ _id, type, regParty }: Person) =>
  type === 4 && regParty ? yearOf(regParty) : thisYear() - (Number(_id) % 2)

/** Who stood at the end of the year where they stand now. */
const atTheTime = ({ people, year }: Scope) => people.filter(person => since(person) <= year)

const isMember = ({ type }: Person) => type === 3 || type === 4

const members = (scope: Scope) => atTheTime(scope).filter(isMember)

/** How many people each of some names holds, in the order of the names. */
function slices(people: Person[], names: readonly string[], nameOf: (person: Person) => string): SliceItem[] {
  const found = people.map(nameOf)
  return names.map(name => ({ name, value: found.filter(each => each === name).length }))
}

/** Bounds in years: the last band has none. */
const band = <T extends string>(names: readonly T[], bounds: number[], years: number): T =>
  names[bounds.filter(bound => years > bound).length]

const ageBand = ({ birthday }: Person, year: number): AgeBand =>
  band(ageBands, [30, 35, 40, 45, 50, 55], year - yearOf(birthday))

const years = ['5年以下', '5-10年', '11-20年', '21-30年', '30年以上']
const yearBand = (count: number) => band(years, [4, 10, 20, 30], count)

const standings = ['党员', '团员', '群众']
const standingOf = (person: Person, year: number) =>
  isMember(person) ? '党员' : year - yearOf(person.birthday) <= 28 ? '团员' : '群众'

/** Members, probationary ones, development objects and activists. */
function kinds(scope: Scope): number[] {
  const people = atTheTime(scope)
  return [4, 3, 2, 1].map(kind => people.filter(({ type }) => type === kind).length)
}

type Way = 'ntw' | 'wtn' | 'ntn'

/** Who moved within the organisation, out of it or into it, where no application tells of it. */
const moves = collection(tenant =>
  tenant.branches
    .filter(({ hasChild }) => !hasChild)
    .flatMap(({ _id: bumenId }) => {
      const random = dice(Number(bumenId) + 7)
      return Array.from({ length: 3 + Math.floor(random() * 6) }, () => ({
        bumenId,
        way: (['ntw', 'ntw', 'wtn', 'ntn'] as const)[Math.floor(random() * 4)],
        at: dayjs()
          .subtract(1 + Math.floor(random() * 900), 'day')
          .format('YYYY-MM-DD'),
      }))
    }),
)

/** What an application for a transfer was about, by its kind. */
const ways: Record<number, Way> = { 1: 'ntw', 2: 'wtn', 3: 'ntn' }

function moved(call: Call): Record<Way, number> {
  const { branches, within } = scopeOf(call)
  const ids = new Set(branches.map(({ _id }) => _id))
  const names = new Set(branches.map(({ name }) => name))
  const before = moves(call.tenant).filter(({ bumenId, at }) => ids.has(bumenId) && within(at))
  const since = transfers(call.tenant).filter(
    ({ frameworkType, createTimeFormat, oldOrganizationName, targetOrganizationName }) =>
      frameworkType === '0' &&
      within(createTimeFormat) &&
      (names.has(oldOrganizationName) || names.has(targetOrganizationName)),
  )
  const applied = flows(call.tenant).filter(flow => {
    const [{ state, toBumenId }, first] = flow.nodes
    const touched = ids.has(first.at ?? '') || ids.has(toBumenId ?? '')
    return state === 2 && touched && within(lastOf(flow).createTimeFormatData ?? '')
  })
  const count = (way: Way) =>
    before.filter(move => move.way === way).length +
    applied.filter(({ nodes: [{ orgType }] }) => ways[Number(orgType)] === way).length
  return { ntw: count('ntw') + since.length, wtn: count('wtn'), ntn: count('ntn') }
}

function feeRates(call: Call) {
  const scope = scopeOf(call)
  const months = members(scope).flatMap(person => monthsDue(call.tenant, person, scope.year))
  const obj = scope.branches.map(({ _id, name }) => {
    const own = months.filter(({ bumenId }) => bumenId === _id)
    return { orgId: _id, orgName: name, ratio: share(own.filter(({ paid }) => paid).length, own.length) }
  })
  return result({ obj })
}

const pie = (names: readonly string[], nameOf: (person: Person, year: number) => string) => (call: Call) => {
  const scope = scopeOf(call)
  return result(slices(members(scope), names, person => nameOf(person, scope.year)))
}

const educations = ['博士研究生', '硕士研究生', '本科', '专科', '高中及以下']

export const memberStatistics: Endpoints = {
  'partyWork/statistics/countRecruitMap'(call) {
    const all = kinds(scopeOf(call))
    const total = all.reduce((sum, count) => sum + count, 0)
    const names = ['toPartyDate', 'probPartyDate', 'ruDate', 'rustDate']
    return result(
      Object.fromEntries(
        names.flatMap((name, at) => [
          [name, share(all[at], total)],
          [`${name}Num`, all[at]],
        ]),
      ),
    )
  },
  'partyWork/statistics/countOrganParty': call => result(moved(call)),
  'partyWork/statistics/countPartyFee': feeRates,
  'partyMember/statistics/getSexList': pie(['男', '女'], ({ gender }) => (gender ? '女' : '男')),
  'partyMember/statistics/getMapAgeList': pie(ageBands, ageBand),
  'partyMember/statistics/getMapEducationList': pie(educations, ({ education }) => education),
  'partyMember/statistics/getMapPartyTimeList': pie(years, (person, year) => yearBand(year - since(person))),
  'partyMember/statistics/getMapJobTimeList': pie(years, ({ birthday }, year) =>
    yearBand(year - yearOf(birthday) - 22),
  ),
  'partyMember/statistics/getMapUserTypeList'(call) {
    const scope = scopeOf(call)
    const people = atTheTime(scope)
    const found = slices(people, standings, person => standingOf(person, scope.year))
    return result(found.map(slice => ({ ...slice, ratio: share(slice.value, people.length) })))
  },
  'app/count/getSexList': call => ({
    data: [0, 1].map(_id => ({
      _id,
      count: members(scopeOf(call)).filter(({ gender }) => Number(!!gender) === _id).length,
    })),
  }),
  'app/count/getMapBirthdayList': call => {
    const scope = scopeOf(call)
    const found = slices(members(scope), ageBands, person => ageBand(person, scope.year))
    return { data: found.map(({ name, value }) => ({ [name]: value })) }
  },
  'app/count/usercount'(call) {
    const [partysum, propartysum, devpartysum, positivesum] = kinds(scopeOf(call))
    return { data: { partysum, propartysum, devpartysum, positivesum } }
  },
  'app/count/conutOrganParty': call => ({ data: moved(call) }),
  'app/count/getBumenId2': ({ tenant, fields }) => ({
    data: tenant.branches
      .filter(({ name }) => name.includes(fields.bumename?.trim()))
      .map(({ _id, name }) => ({ _id, name })),
  }),
}
