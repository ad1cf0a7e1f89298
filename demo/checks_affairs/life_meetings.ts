/*
 * Keeps the organization life meetings of the demo and the rules that read them. The stage of a
 * meeting and of its evaluation is not stored but derived from its times, its reports and who has
 * handed in, compared with the clock. The endpoints change the maps and sets of a meeting in
 * place, and `evaluate` serves both them and the seeding, so made-up and real evaluations have the
 * same form.
 */
import dayjs from 'dayjs'
import { categories, type Scores } from '../../src/checks_affairs/life/life_record'
import { collection } from '../answers'
import { sum } from '../assessment/assessments'
import { isMember } from '../tenant/tenant'

export const periods = [
  'stateDate',
  'endDate',
  'appraisalStartDate',
  'appraisalEndDate',
  'reportSubmitStartDate',
  'reportSubmitEndDate',
] as const

export type Periods = { [name in (typeof periods)[number]]: string }

interface Evaluation extends Scores {
  _id: string
}

export interface Meeting extends Periods {
  _id: string
  title: string
  bumenId: string
  userId: string
  people: string[]
  /** By participant: when the duty report is in, in ms. */
  reports: Map<string, number>
  /** By who evaluates, then by who is evaluated. */
  evaluations: Map<string, Map<string, Evaluation>>
  /**
   * Ids of the people whose evaluations are final. Entries in `evaluations` exist before that but
   * do not count yet.
   */
  handedIn: Set<string>
  evalusteStatrDate?: number
  /** Documents that never came. */
  missing: number
}

export const documents = [
  ['会议通知', '征求意见汇总', '谈心谈话记录', '对照检查材料'],
  ['会议签到表', '会议记录'],
  ['整改清单', '会议情况报告'],
]

const time = (days: number, hour = 9) => dayjs().add(days, 'day').hour(hour).minute(0).format('YYYY-MM-DD HH:mm')

/**
 * Strictly later: at the very moment itself it is still false.
 */
const over = (moment: string) => dayjs().isAfter(moment)

/** The last stage lasts a week. */
const isClosed = ({ endDate }: Meeting) => over(dayjs(endDate).add(7, 'day').format('YYYY-MM-DD HH:mm'))

/**
 * Tested from the latest stage back, since a closed meeting is past its start and end too. The
 * result is 0 before the start, 1 while it runs, 2 for the seven days after the end, then 3, or 4
 * if documents are missing. An end two days ago gives 2.
 */
export function stateOf(meeting: Meeting): number {
  if (isClosed(meeting)) return meeting.missing ? 4 : 3
  if (over(meeting.endDate)) return 2
  return over(meeting.stateDate) ? 1 : 0
}

/**
 * Without an entry the time is infinite, so the report is not in; neither is one whose time lies
 * ahead.
 */
export const reported = ({ reports }: Meeting, id: string) =>
  (reports.get(id) ?? Number.POSITIVE_INFINITY) <= Date.now()

/**
 * Undefined before the appraisal starts. State 2 comes at its end, or earlier once everybody has
 * handed in; before that, 1 means all duty reports are in and 0 that some are still out.
 */
export function evaluateStateOf(meeting: Meeting): number | undefined {
  const { appraisalStartDate, appraisalEndDate, people, handedIn } = meeting
  if (!over(appraisalStartDate)) return
  if (over(appraisalEndDate) || people.every(id => handedIn.has(id))) return 2
  return people.every(id => reported(meeting, id)) ? 1 : 0
}

export const fields = categories.map(([field]) => field)

/**
 * One decimal: 90, 85 and 88 give 87.7. The divisor 1 for an empty list makes the result 0 instead
 * of NaN.
 */
export const mean = (numbers: number[]) => Math.round((sum(numbers) / (numbers.length || 1)) * 10) / 10

/** Five stars from 90 points on, and one less for every ten below. */
export const rankOf = (scores: Scores) =>
  Math.min(5, Math.max(0, Math.floor((mean(fields.map(field => Number(scores[field]) || 0)) - 40) / 10)))

export function evaluate(meeting: Meeting, giver: string, about: string, scores: Scores, newId: () => string): void {
  const given = meeting.evaluations.get(giver) ?? new Map<string, Evaluation>()
  // Scoring the same person again replaces the scores but keeps the `_id`, so there is at most one
  // evaluation per pair.
  given.set(about, { _id: given.get(about)?._id ?? newId(), ...scores })
  meeting.evaluations.set(giver, given)
}

/** Title, days until it begins and ends, whether the reports are in, how far the evaluation is, missing documents. */
const seeds: [string, number, number, boolean, 'none' | 'open' | 'done', number?][] = [
  ['年度组织生活会', -2, 9, true, 'open'],
  ['专题组织生活会', -1, 8, false, 'none'],
  ['基层党组织组织生活会', -1, 12, true, 'none'],
  ['主题教育组织生活会', 12, 13, false, 'none'],
  ['党支部整改组织生活会', -4, -2, true, 'done'],
  ['对照检查专题组织生活会', -175, -174, true, 'done'],
  ['半年组织生活会', -190, -189, true, 'done', 2],
]

export const meetings = collection((tenant): Meeting[] =>
  ['13800000001', '13800000003'].flatMap((phone, place) => {
    const launcher = tenant.account(phone)!
    const members = tenant.members(launcher.bumenId).filter(isMember)
    const accounts = members.filter(person => person.phone.startsWith('138'))
    // The accounts go first so that the cut to nine keeps them and the slice below can skip them
    // by their number.
    const people = [...accounts, ...members.filter(person => !accounts.includes(person))].slice(0, 9)
    return seeds.map(([title, from, to, areIn, evaluation, missing = 0], at): Meeting => {
      // The id joins the place of the launcher and of the seed: the second launcher's third
      // meeting is 8612. If the reports are not in, places 0, 3 and 6 have still sent theirs.
      const meeting: Meeting = {
        _id: `86${place}${at}`,
        title,
        bumenId: launcher.bumenId,
        userId: launcher._id,
        missing,
        stateDate: time(from),
        endDate: time(to, 17),
        people: people.map(({ _id }) => _id),
        appraisalStartDate: time(from),
        appraisalEndDate: time(to, 17),
        reportSubmitStartDate: time(from - 5),
        reportSubmitEndDate: time(from + 1),
        reports: new Map(
          people
            .filter((_, at) => areIn || at % 3 === 0)
            .map(({ _id }, at) => [_id, dayjs(time(from - 1, 8 + at)).valueOf()]),
        ),
        evaluations: new Map(),
        handedIn: new Set(),
      }
      if (evaluation === 'none') return meeting
      meeting.evalusteStatrDate = dayjs(time(from, 10)).valueOf()
      // Whoever signs in here still has to evaluate the others while it goes on.
      const done = evaluation === 'done' ? people : people.slice(accounts.length, -1)
      for (const { _id: giver } of done) {
        meeting.handedIn.add(giver)
        for (const [seat, { _id: about }] of people.entries()) {
          if (about === giver) continue
          // Falls by 4 a seat, which spreads the ranks, and varies by up to 4 more. Seat 0 gets 94
          // to 98 and seat 8 gets 62 to 66, well inside the 1 to 100 the endpoint accepts.
          const score = (category: number) => 98 - ((seat * 7 + category * 3 + Number(giver)) % 5) - seat * 4
          const scores = Object.fromEntries(fields.map((field, category) => [field, score(category)]))
          evaluate(meeting, giver, about, scores, tenant.newId)
        }
      }
      return meeting
    })
  }),
)
