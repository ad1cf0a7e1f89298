/*
 * Answers the requests for course, assigned and daily exams from the sittings that exam_store
 * keeps. Work on an attempt follows one path: a sitting is found or made, `begin` opens an attempt
 * in it, and the `_id` sent back returns as `recordId` when answers are handed in or looked at.
 * Course and daily exams need their sitting first, because their `startAnswer` only looks one up
 * by `genId`. Scores, places and standings are worked out from the attempts on each request, so
 * handing in must come before any result is read. What cannot be done ends in a thrown `Refusal`.
 */
import dayjs from 'dayjs'
import type { AnsweredPaper, AssignedRecords, OpenPaper, RankedMember } from '../../src/courses/exams/assigned_record'
import type {
  AttemptLine,
  CourseStanding,
  DayStanding,
  ExamResult,
  KeyMap,
  ReviewRecord,
} from '../../src/courses/exams/exam_record'
import { type Call, type Endpoints, Refusal, result } from '../answers'
import { two } from '../tenant/tenant'
import { type Assignment, assignments, stateOf } from './exam_papers'
import {
  type Attempt,
  assignedSitting,
  begin,
  courseSitting,
  type ExamKind,
  endedIn,
  handIn,
  rankingOf,
  resultOf,
  type Sitting,
  sittings,
  standingOf,
  todaysSitting,
} from './exam_store'
import { paperFacts, paperRecord } from './papers'

/**
 * The array is new, but the sittings in it are the stored objects, so changing an attempt found
 * here changes the store.
 */
const ownSittings = ({ tenant, user }: Call, kind: ExamKind) =>
  sittings(tenant).filter(sitting => sitting.kind === kind && sitting.userId === user._id)

/** An attempt of whoever asks. */
function attemptOf(call: Call, kind: ExamKind): { sitting: Sitting; attempt: Attempt } {
  // The request names an attempt but not its sitting, so all of the caller's sittings of this kind
  // are searched. Another member's id is refused like an unknown one.
  for (const sitting of ownSittings(call, kind)) {
    const attempt = sitting.attempts.find(({ _id }) => _id === call.fields.recordId)
    if (attempt) return { sitting, attempt }
  }
  throw new Refusal('没有找到这次答题')
}

function readAnswers(keyMap = ''): KeyMap {
  try {
    const answers = JSON.parse(keyMap)
    // `typeof null` is also "object", hence the first test. JSON such as `null` or `5` ends in the
    // same refusal as text that does not parse.
    if (answers && typeof answers === 'object') return answers
  } catch {
    // It is said below.
  }
  throw new Refusal('答案格式不正确')
}

/** An assigned paper tells the place among all who have answered it. */
function fullResult({ tenant }: Call, sitting: Sitting, attempt: Attempt): ExamResult {
  const found = resultOf(tenant, sitting, attempt)
  if (sitting.kind !== 'assigned') return found
  const places = rankingOf(tenant, sitting.typeId)
  // Found by identity, so `sitting` has to be the stored object and not a copy. Index 2 becomes
  // place 3. An attempt that is still open is not ranked: -1 becomes place 0.
  const ranking = places.findIndex(place => place.sitting === sitting) + 1
  return { ...found, ranking, peopleNum: places.length, recordId: attempt._id, paperId: sitting.typeId }
}

/**
 * The `typeId` of a daily sitting is its date, which is why it can serve as `dateStr`.
 */
const dayStanding = ({ tenant }: Call, sitting: Sitting): DayStanding => ({
  ...standingOf(tenant, sitting),
  diurExPaperLog: { dateStr: sitting.typeId, diurExamPaper: paperFacts(tenant, sitting.paper) },
})

function review(call: Call, sitting: Sitting, { answers: keyMap }: Attempt): ReviewRecord {
  // The only place here that asks for the right answers. Callers must first make sure that the
  // attempt has ended.
  const examPaper = paperRecord(call.tenant, sitting.paper, { keys: true })
  if (sitting.kind !== 'daily') return { examPaper, keyMap }
  return { examQuestions: examPaper.examQuestions, keyMap, diurExReGeneral: dayStanding(call, sitting) }
}

/** What follows an attempt is the same for every kind of exam. */
const marking = (api: string, kind: ExamKind): Endpoints => ({
  [`${api}submitExamRecord`](call) {
    const { sitting, attempt } = attemptOf(call, kind)
    // The answers are read before anything is stored, so a malformed `keyMap` leaves the attempt
    // open for another try. Handing in again changes nothing and gets the result of the first
    // time.
    handIn(attempt, readAnswers(call.fields.keyMap))
    return kind === 'assigned' ? result(fullResult(call, sitting, attempt)) : { success: true }
  },
  [`${api}findAnswerRecord`](call) {
    const { sitting, attempt } = attemptOf(call, kind)
    return result(fullResult(call, sitting, attempt))
  },
  [`${api}findhistory`](call) {
    const { sitting, attempt } = attemptOf(call, kind)
    if (attempt.ended === undefined) throw new Refusal('交卷以后才能查看答案')
    return result(review(call, sitting, attempt))
  },
})

/** The attempts of a sitting, the best first. */
function attemptLines({ tenant }: Call, sitting: Sitting): AttemptLine[] {
  // Attempts still open are left out. The time shown is that of handing in, and equal scores stay
  // in the order in which they were made.
  return endedIn(sitting)
    .map(attempt => ({
      _id: attempt._id,
      score: resultOf(tenant, sitting, attempt).totalNum,
      createTimeFormat: dayjs(attempt.ended).format('YYYY-MM-DD HH:mm'),
    }))
    .sort((a, b) => b.score - a.score)
}

/**
 * Makes no sitting. `genId` is the `_id` of a standing, so a request that returns one has to come
 * before.
 */
const begunBy = (call: Call, kind: ExamKind): Sitting => {
  const sitting = ownSittings(call, kind).find(({ _id }) => _id === call.fields.genId)
  if (!sitting) throw new Refusal('没有找到这份试卷')
  return sitting
}

const courseExam: Endpoints = {
  ...marking('app/courseExam/', 'course'),
  /** `couldAnswer` is 0 for those who have not joined the course. */
  'app/courseExam/findNowEx'(call) {
    const sitting = courseSitting(call)
    const standing = standingOf(call.tenant, sitting)
    // A "0" from the page wins over the count of attempts left; other values leave that count to
    // decide. `begin` checks for itself whether the course was joined.
    return result<CourseStanding>({
      ...standing,
      couldAnswer: call.fields.couldAnswer === '0' ? '0' : standing.couldAnswer,
      examPaper: paperFacts(call.tenant, sitting.paper),
    })
  },
  'app/courseExam/startAnswer'(call) {
    const sitting = begunBy(call, 'course')
    // `begin` runs first, so a refusal sends no questions.
    return result({ _id: begin(call, sitting)._id, examPaper: paperRecord(call.tenant, sitting.paper) })
  },
  'app/courseExam/findByCourseId'(call) {
    const sitting = courseSitting(call)
    return { ...result(attemptLines(call, sitting)), entity: standingOf(call.tenant, sitting) }
  },
}

function assignmentOf({ tenant, fields }: Call): Assignment {
  const found = assignments(tenant).find(({ paper }) => paper._id === fields.paperId)
  if (!found) throw new Refusal('没有找到这份试卷')
  return found
}

/**
 * One entry for each ended attempt. An assigned paper allows a single attempt, so no paper comes
 * up twice.
 */
const answeredPapers = (call: Call) =>
  ownSittings(call, 'assigned').flatMap(sitting => endedIn(sitting).map(attempt => ({ sitting, attempt })))

const assignedExam: Endpoints = {
  ...marking('app/appExam/', 'assigned'),
  'app/appExam/testEvaluation'(call) {
    // A paper that was begun but not handed in still counts as open.
    const answered = answeredPapers(call).map(({ sitting }) => sitting.typeId)
    const open = assignments(call.tenant).filter(({ paper }) => !answered.includes(paper._id))
    return result(
      open.map((assignment): OpenPaper => {
        const { paper, to } = assignment
        const peopleNum = rankingOf(call.tenant, paper._id).length
        return { paperId: paper._id, title: paper.title, endtime: to, state: stateOf(assignment), peopleNum }
      }),
    )
  },
  'app/appExam/finishEvaluation'(call) {
    return result(
      answeredPapers(call).map(({ sitting, attempt }): AnsweredPaper => {
        // Reaching the pass mark is enough. A paper worth 80 points with no mark of its own gets
        // 48, so 50 passes and 45 does not.
        const { totalNum: score, qualificationScore } = resultOf(call.tenant, sitting, attempt)
        return {
          recordId: attempt._id,
          title: sitting.paper.title,
          score,
          endtime: assignments(call.tenant).find(({ paper }) => paper._id === sitting.typeId)!.to,
          isPassThrough: score >= qualificationScore ? '通过' : '未通过',
          peopleNum: rankingOf(call.tenant, sitting.typeId).length,
        }
      }),
    )
  },
  /** The best and the weakest result; nothing for who has answered none. */
  'app/appExam/firstandLast'(call) {
    const results = answeredPapers(call)
      .map(({ sitting, attempt }) => ({
        score: resultOf(call.tenant, sitting, attempt).totalNum,
        examPaper: { title: sitting.paper.title },
      }))
      .sort((a, b) => a.score - b.score)
    // The order is ascending: `first` is the weakest and `last` the best. With a single result
    // both are the same, and with none both are undefined.
    return result<AssignedRecords>({ first: results[0], last: results.at(-1) })
  },
  'app/appExam/readingBeforeExamination'(call) {
    const { paper, from, to } = assignmentOf(call)
    const moment = (time: number) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')
    const times = { formStarValidity: moment(from), formEndValidity: moment(to) }
    return result({ ...paperFacts(call.tenant, paper), ...times })
  },
  /** A paper that is not open comes without its questions, and no attempt begins. */
  'app/appExam/startAnswer'(call) {
    const assignment = assignmentOf(call)
    const { paper } = assignment
    const state = stateOf(assignment)
    // Returning here also keeps a sitting from being made for a paper that is unpublished, held,
    // not yet started or over.
    if (![3, 5].includes(state)) return result({ examPaper: { ...paperFacts(call.tenant, paper), state } })
    const { _id } = begin(call, assignedSitting(call, paper))
    return result({ _id, examPaper: { ...paperRecord(call.tenant, paper), state } })
  },
  'app/appExam/rankings'(call) {
    const { paper } = assignmentOf(call)
    const all = rankingOf(call.tenant, paper._id).map(
      ({ sitting, attempt, result: { totalNum } }, at): RankedMember => {
        // Someone who is no longer found among the people keeps the place, with empty texts.
        const { name = '', bumenName = '', avatar = '' } = call.tenant.person(sitting.userId) ?? {}
        // In ms. Made-up attempts begin at fractions of a millisecond, hence the rounding.
        const usTime = Math.round(attempt.ended - attempt.begun)
        return { _id: sitting.userId, name, bumenName, head: avatar, score: totalNum, usTime, ranking: at + 1 }
      },
    )
    const own = all.find(({ _id }) => _id === call.user._id)
    if (!own) throw new Refusal('答题以后才能查看排名')
    // The caller's own line is put on top and also stays in its place: the third of ten gets
    // eleven lines, with `ranking` 3 in the first and the fourth.
    return result([own, ...all])
  },
}

const dailyExam: Endpoints = {
  ...marking('wx/diurExamRecord/', 'daily'),
  'wx/diurExReGeneral/findNowEx': call => result(dayStanding(call, todaysSitting(call))),
  'wx/diurExamRecord/startAnswer'(call) {
    const sitting = begunBy(call, 'daily')
    const { _id } = begin(call, sitting)
    const { examQuestions } = paperRecord(call.tenant, sitting.paper)
    // The standing is taken after `begin`, but the new attempt is not counted in `frequency` until
    // it is handed in.
    return { ...result({ _id, examQuestions }), entity: dayStanding(call, sitting) }
  },
  'wx/diurExReGeneral/findByDate'(call) {
    // Only looks: asking for a day without a sitting makes none and gives an empty list with no
    // `entity`.
    const sitting = ownSittings(call, 'daily').find(({ typeId }) => typeId === call.fields.date)
    if (!sitting) return result([])
    return { ...result(attemptLines(call, sitting)), entity: dayStanding(call, sitting) }
  },
  /** Every day of a month, with how it went; "false" for a day without a paper. */
  'wx/diurExReGeneral/queryStatis'(call) {
    const month = call.fields.creatime
    const own = new Map(ownSittings(call, 'daily').map(sitting => [sitting.typeId, sitting]))
    // A month that cannot be read has NaN days, which becomes 0 and gives an empty record. For
    // 2024-02 there are 29 entries, keyed 1 to 29.
    const days = Array.from({ length: dayjs(`${month}-01`).daysInMonth() || 0 }, (_, at) => {
      const sitting = own.get(`${month}-${two(at + 1)}`)
      return [at + 1, sitting ? dayStanding(call, sitting) : 'false']
    })
    return result(Object.fromEntries(days))
  },
}

/**
 * The three sets have different prefixes. With equal keys the later spread would silently win.
 */
export const exams: Endpoints = { ...courseExam, ...assignedExam, ...dailyExam }
