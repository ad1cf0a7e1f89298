/*
 * Computes the figures on members: their make-up by sex, age, education and standing, the
 * transfers, and the fees paid. Each call becomes a scope of year, branches and people, and most
 * figures then drop whoever reached their present standing after that year. People are sorted into
 * named groups by slices, which keeps the order of the names and reports empty groups as zero. The
 * same helpers serve several families of endpoints that differ only in the shape of the answer.
 */
import {
  type AgeBand,
  ageBands,
  type MoveCounts,
  type RateItem,
  type SliceItem,
} from '../../src/statistic/statistics_record'
import { type Call, type Endpoints, result } from '../answers'
import { transfers } from '../organization/organization'
import { isMember, type Person } from '../tenant/tenant'
import { flows, lastOf } from '../transfer/engine'
import { paidMonths } from '../transfer/fees'
import { type Scope, scopeOf, share, thisYear } from './scope'

/**
 * Expects the year in the first four characters; an empty date gives 0.
 */
const yearOf = (date: string) => Number(date.slice(0, 4))

/** Since when somebody has been what they are now. */
const since = ({ _id, type, regParty }: Person) =>
  type === 4 && regParty ? yearOf(regParty) : thisYear() - (Number(_id) % 2)

/** Who stood at the end of the year where they stand now. */
const atTheTime = ({ people, year }: Scope) => people.filter(person => since(person) <= year)

const members = (scope: Scope) => atTheTime(scope).filter(isMember)

/** How many people each of some names holds, in the order of the names. */
function slices(people: Person[], names: readonly string[], nameOf: (person: Person) => string): SliceItem[] {
  // A person whose name is not among the names is counted nowhere.
  const found = people.map(nameOf)
  return names.map(name => ({ name, value: found.filter(each => each === name).length }))
}

/** Bounds in years: the last band has none. */
const band = <T extends string>(names: readonly T[], bounds: number[], years: number): T =>
  names[bounds.filter(bound => years > bound).length]

/**
 * Age is the difference of calendar years, whatever the month. Each bound belongs to the lower
 * band: 35 passes only the bound 30 and lands in the second band, 36 in the third. Six bounds need
 * seven names.
 */
const ageBand = ({ birthday }: Person, year: number): AgeBand =>
  band(ageBands, [30, 35, 40, 45, 50, 55], year - yearOf(birthday))

const years = ['5年以下', '5-10年', '11-20年', '21-30年', '30年以上']
/**
 * The bounds are the last full year of each band: 4 is still 5年以下, 5 and 10 are 5-10年, and 31 is
 * 30年以上.
 */
const yearBand = (count: number) => band(years, [4, 10, 20, 30], count)

const standings = ['党员', '团员', '群众']
/**
 * Membership goes first, so a young member is not counted by age; of the others, those up to 28
 * are 团员.
 */
const standingOf = (person: Person, year: number) =>
  isMember(person) ? '党员' : year - yearOf(person.birthday) <= 28 ? '团员' : '群众'

/** Members, probationary ones, development objects and activists. */
function kinds(scope: Scope): number[] {
  const people = atTheTime(scope)
  // Callers read these counts by position, so the order must stay as it is.
  return [4, 3, 2, 1].map(kind => people.filter(({ type }) => type === kind).length)
}

/** Transfers that were finished in the year: within the system, out of it and into it. */
function moved(call: Call): MoveCounts {
  const { branches, within } = scopeOf(call)
  const ids = new Set(branches.map(({ _id }) => _id))
  const names = new Set(branches.map(({ name }) => name))
  // Reads the first two nodes, so a flow needs both. It counts when its last step lies in the year
  // and either end is one of the branches in scope; a missing id matches nothing.
  const arrived = flows(call.tenant).filter(flow => {
    const [{ state, toBumenId }, { at }] = flow.nodes
    return state === 2 && within(lastOf(flow).createTimeFormatData) && [at, toBumenId].some(id => id && ids.has(id))
  })
  // These records carry names instead of ids, so they are matched by the names of the branches.
  const atOnce = transfers(call.tenant).filter(
    ({ frameworkType, createTimeFormat, oldOrganizationName, targetOrganizationName }) =>
      frameworkType === '0' &&
      within(createTimeFormat) &&
      (names.has(oldOrganizationName) || names.has(targetOrganizationName)),
  )
  const count = (kind: number) => arrived.filter(({ nodes }) => nodes[0].orgType === kind).length
  // Transfers done at once have no nodes and are added to those within the system.
  return { ntw: count(1) + atOnce.length, wtn: count(2), ntn: count(3) }
}

function feeRates(call: Call) {
  const { branches, people, year } = scopeOf(call)
  const obj = branches.map(({ _id, name }): RateItem => {
    // Only the fees of the branch's own people count; where nothing is due, share gives 0.
    const { paid, due } = paidMonths(
      call.tenant,
      people.filter(({ bumenId }) => bumenId === _id),
      year,
    )
    return { orgId: _id, orgName: name, ratio: share(paid, due) }
  })
  return result({ obj })
}

/**
 * Looks at members alone, and hands on the year asked about so that ages and times fit that year.
 */
const pie = (names: readonly string[], nameOf: (person: Person, year: number) => string) => (call: Call) => {
  const scope = scopeOf(call)
  return result(slices(members(scope), names, person => nameOf(person, scope.year)))
}

const educations = ['博士研究生', '硕士研究生', '本科', '专科', '高中及以下']

/**
 * Time at work is reckoned from the age of 22: somebody born in 1990 has 12 years in 2024 and
 * falls into 11-20年.
 */
export const memberStatistics: Endpoints = {
  'partyWork/statistics/countRecruitMap'(call) {
    const all = kinds(scopeOf(call))
    const total = all.reduce((sum, count) => sum + count, 0)
    // Lines up with the order of kinds. Counts of 30, 10, 6 and 4 give shares of 60, 20, 12 and 8,
    // and each count is repeated under the name with Num added.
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
    // Takes everybody, not just members, as the ratios refer to all people in scope.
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
    // One object per band, with the band's name as its only key.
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
