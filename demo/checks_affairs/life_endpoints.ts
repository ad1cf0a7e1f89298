/*
 * Answers the requests about organization life meetings, from launching one to the stars its
 * members give one another. The meetings and the rules for their states come from `life_meetings`;
 * here the caller's rights are tested and the answers put together. Most requests start with
 * `find`, which limits members to meetings they take part in, and scoring adds the stricter
 * `ownPart`. Mutual evaluation needs an order: an officer opens it, a participant scores each of
 * the others, then hands in, and from then on those scores count in the results.
 */
import dayjs from 'dayjs'
import type { DutyReport, LifeMeeting, StageFile, StarResult } from '../../src/checks_affairs/life/life_record'
import { byId, type Call, done, type Endpoints, listed, needFields, page, Refusal, result } from '../answers'
import { notifyPerson } from '../phone/phones'
import { needRole } from '../tenant/roles'
import { isMember, type Person, type Tenant } from '../tenant/tenant'
import {
  documents,
  evaluate,
  evaluateStateOf,
  fields,
  type Meeting,
  mean,
  meetings,
  type Periods,
  periods,
  rankOf,
  reported,
  stateOf,
} from './life_meetings'

/**
 * Falls back to an empty string because the list searches in this name.
 */
const branchOf = ({ tenant }: Pick<Call, 'tenant'>, { bumenId }: Meeting) => tenant.branch(bumenId)?.name ?? ''

/**
 * Both states are worked out from the clock at each request, so a meeting moves on without being
 * written to.
 */
function record(call: Call, meeting: Meeting): LifeMeeting {
  const { _id, title, people: userIdSet, evalusteStatrDate } = meeting
  return {
    _id,
    title,
    bumenName: branchOf(call, meeting),
    userIdSet,
    evalusteStatrDate,
    ...(Object.fromEntries(periods.map(name => [name, meeting[name]])) as Periods),
    state: stateOf(meeting),
    evaluateState: evaluateStateOf(meeting),
  }
}

const takesPart = ({ user }: Call, { people }: Meeting) => people.includes(user._id)

/** Which meetings each list holds. */
const lists: Record<string, (call: Call, meeting: Meeting) => boolean> = {
  0: ({ user }, { bumenId }) => user.officer && bumenId === user.bumenId,
  1: ({ user }) => user.officer,
  2: ({ user }) => user.officer,
  3: takesPart,
  // Evaluation state 2 is reached at the end of the appraisal or as soon as everybody has handed
  // in.
  4: (call, meeting) => (call.user.officer || takesPart(call, meeting)) && evaluateStateOf(meeting) === 2,
}

/**
 * The refusal comes after the lookup, so an unknown id is reported as not found to anyone.
 */
function find(call: Call): Meeting {
  const meeting = byId(meetings(call.tenant), call.fields.meetingOfOrganizationLifeId, '没有找到这次会议')
  if (!call.user.officer && !takesPart(call, meeting)) throw new Refusal('没有查看该会议的权限')
  return meeting
}

/** The documents of a stage: those of earlier ones are in, and in the present one they are on their way. */
function files(meeting: Meeting, stage: number): StageFile[] {
  const state = stateOf(meeting)
  // State 4 leaves gaps in the last stage: with `missing` at 2, its first two documents get 0.
  // Otherwise a passed stage gives 3, and a stage not yet passed goes through 3, 1, 2, 0 by place.
  return documents[stage].map((name, at) => {
    const isMissing = state === 4 && stage === 2 && at < meeting.missing
    const onTheWay = [3, 1, 2, 0][at % 4]
    return { meetingFileType: { name }, state: isMissing ? 0 : stage < state ? 3 : onTheWay }
  })
}

const nameOf = (tenant: Tenant, id: string) => tenant.person(id)?.name ?? ''

function duties({ tenant }: Call, meeting: Meeting): DutyReport[] {
  return meeting.people.map(id => {
    const at = meeting.reports.get(id)
    // The map may hold a time still to come, set by `remind`; until then the report counts as not
    // in and its time is withheld.
    const isIn = reported(meeting, id)
    // A report is looked through within a day.
    const state = isIn ? (dayjs(at).isBefore(dayjs().subtract(1, 'day')) ? 3 : 1) : 0
    return { userName: nameOf(tenant, id), createTime: isIn ? dayjs(at).format('YYYY-MM-DD HH:mm') : undefined, state }
  })
}

function results({ tenant }: Call, { people, evaluations, handedIn }: Meeting): StarResult[] {
  return people.map(id => {
    // Takes only givers who have handed in, so unfinished evaluations do not show. Nobody
    // evaluates himself, and the empty array makes such a gap vanish in `flatMap`.
    const given = [...handedIn].flatMap(giver => evaluations.get(giver)?.get(id) ?? [])
    const scores = Object.fromEntries(fields.map(field => [field, mean(given.map(each => Number(each[field])))]))
    // With no evaluations the means are 0 and so is the rank.
    return { userName: nameOf(tenant, id), ...scores, rank: given.length ? rankOf(scores) : 0 }
  })
}

/** Someone's own evaluations, while members may evaluate one another. */
function ownPart(call: Call): Meeting {
  const meeting = find(call)
  if (!takesPart(call, meeting)) throw new Refusal('您不是该会议的参与人员')
  if (stateOf(meeting) !== 1 || !meeting.evalusteStatrDate || meeting.evalusteStatrDate > Date.now())
    throw new Refusal('现在不能进行党员互评')
  if (meeting.handedIn.has(call.user._id)) throw new Refusal('互评已提交，不能再修改')
  return meeting
}

const others = ({ user }: Call, { people }: Meeting) => people.filter(id => id !== user._id)

/** A branch of the own general branch, for which an officer may launch meetings. */
const mayLaunchFor = ({ tenant, user }: Call) =>
  user.officer ? tenant.below(tenant.branch(user.bumenId)?.parentId ?? '') : []

const notify = (tenant: Tenant, ids: string[], title: string, text: string) => {
  for (const id of ids) notifyPerson(tenant, id, { type: '900', typeId: '1', title, text })
}

function launch(call: Call) {
  const { tenant, fields, user } = call
  needRole(call, 'MeetingOfOrganizationLifePubli')
  needFields(fields, ['title', 'bumenId', 'userIds', ...periods], '请将会议信息填写完整')
  const branch = byId(mayLaunchFor(call), fields.bumenId, '没有在该部门发布会议的权限')
  const people = listed(fields.userIds)
  // An unknown id is refused too, since its missing person has no branch to match.
  if (people.some(id => tenant.person(id)?.bumenId !== branch._id)) throw new Refusal('参与人员不在该部门')
  const times = Object.fromEntries(periods.map(name => [name, fields[name]])) as Periods
  // The times are compared as text, which works for zero-padded values of one format: 09:30 sorts
  // before 10:00, but 9:30 would not. Equal times are refused.
  if (times.endDate <= times.stateDate) throw new Refusal('会议结束时间应晚于开始时间')
  if (times.appraisalEndDate <= times.appraisalStartDate) throw new Refusal('民主评议结束时间应晚于开始时间')
  if (times.reportSubmitEndDate <= times.reportSubmitStartDate) throw new Refusal('述职表提交结束时间应晚于开始时间')
  // Put in front of the stored list. Without `evalusteStatrDate` mutual evaluation stays shut
  // until `openEvaluate` sets it.
  meetings(tenant).unshift({
    _id: tenant.newId(),
    title: fields.title,
    bumenId: branch._id,
    userId: user._id,
    people,
    ...times,
    reports: new Map(),
    evaluations: new Map(),
    handedIn: new Set(),
    missing: 0,
  })
  notify(tenant, people, '组织生活会通知', `请参加“${fields.title}”，时间：${times.stateDate}。`)
  return { success: true }
}

export const lifeEndpoints: Endpoints = {
  'meetingOfOrganizationLife/getMeetingList'(call) {
    const { type, bumenName = '' } = call.fields
    // An unknown type gives an empty list.
    const holds = lists[type] ?? (() => false)
    // `filter` returns a new array, so the sort below leaves the stored order alone. Within the
    // own and the other branches that order is kept.
    const found = meetings(call.tenant).filter(
      meeting => holds(call, meeting) && branchOf(call, meeting).includes(bumenName),
    )
    // Those of the own branch come first.
    found.sort((a, b) => Number(b.bumenId === call.user.bumenId) - Number(a.bumenId === call.user.bumenId))
    return page(found, call.fields, meeting => record(call, meeting))
  },
  'meetingOfOrganizationLife/getBumen': call => result(mayLaunchFor(call)),
  'meetingOfOrganizationLife/getUserByBumenId': ({ tenant, fields }) =>
    result(
      tenant
        .members(fields.bumenId)
        .filter(isMember)
        .map(({ _id, name, bumenName }: Person) => ({ _id, name, bumenName })),
    ),
  'meetingOfOrganizationLife/upsert': launch,
  'meetingOfOrganizationLife/getMeetingDetails'(call) {
    const meeting = find(call)
    const [firstList, secondList, thirdlyList] = documents.map((_, stage) => files(meeting, stage))
    return result({ meetingOfOrganizationLife: record(call, meeting), firstList, secondList, thirdlyList })
  },
  'meetingOfOrganizationLife/getEvaluateDetails'(call) {
    const meeting = find(call)
    const firstList = duties(call, meeting)
    const count = (state: number) => firstList.filter(report => report.state === state).length
    // Those who have not handed in their evaluations, however many they have already written.
    const open = meeting.people.filter(id => !meeting.handedIn.has(id))
    const all = meeting.people.length
    return result({
      meetingOfOrganizationLife: record(call, meeting),
      firstList,
      firstMap: { noSubmit: count(0), noAuditNum: count(1), finishNum: count(3) },
      secondMap: {
        submitNum: all - open.length,
        allNum: all,
        noSubmitNum: open.length,
        noSubmitUserList: open.map(id => ({ name: nameOf(call.tenant, id) })),
      },
      thirdlyList: results(call, meeting),
    })
  },
  'meetingOfOrganizationLife/remind'(call) {
    needRole(call, 'MeetingEvaluationManag')
    const meeting = find(call)
    // Worked out before the times below are set. It includes people with a time still ahead, so a
    // second reminder starts their wait again.
    const late = meeting.people.filter(id => !reported(meeting, id))
    notify(call.tenant, late, '述职报告提醒', `请尽快提交“${meeting.title}”的党员述职报告。`)
    // One after the other they hand it in.
    for (const [at, id] of late.entries()) meeting.reports.set(id, Date.now() + (at + 1) * 10_000)
    return done
  },
  'meetingOfOrganizationLife/openEvaluate'(call) {
    needRole(call, 'MeetingEvaluationManag')
    const meeting = find(call)
    const start = dayjs(call.fields.openDate)
    // The empty field is tested apart because `dayjs(undefined)` is the present moment and valid.
    if (!call.fields.openDate || !start.isValid()) throw new Refusal('请选择党员互评开始时间')
    // The opening time can be set once; a later call cannot move it.
    if (meeting.evalusteStatrDate) throw new Refusal('党员互评已经发起')
    meeting.evalusteStatrDate = start.valueOf()
    notify(call.tenant, meeting.people, '党员互评通知', `“${meeting.title}”的党员互评将于${call.fields.openDate}开始。`)
    return done
  },
  'userMutualEvaluation/getEvaluationList'(call) {
    const meeting = find(call)
    const { tenant, user, fields } = call
    const given = meeting.evaluations.get(user._id)
    // An officer who does not take part gets an empty list and zero counts.
    const all = takesPart(call, meeting) ? others(call, meeting) : []
    // Counted before the name filter, so a search does not change the totals.
    const finished = all.filter(id => given?.has(id)).length
    return result({
      allNum: all.length,
      finishNum: finished,
      noFinishNum: all.length - finished,
      list: all
        .map(id => tenant.person(id)!)
        .filter(({ name }) => name.includes(fields.userName ?? ''))
        .map(({ _id: byEvaluationUserId, name: userName, bumenName: userBumenName }) => {
          // Undefined for a person not yet evaluated; spreading it adds nothing, so scores and
          // rank are simply absent.
          const evaluation = given?.get(byEvaluationUserId)
          return {
            byEvaluationUserId,
            userName,
            userBumenName,
            ...evaluation,
            ...(evaluation && { rank: rankOf(evaluation) }),
          }
        }),
    })
  },
  'userMutualEvaluation/evaluation'(call) {
    const meeting = ownPart(call)
    const { byEvaluationUserId: about } = call.fields
    // Shuts out the caller himself as well as people outside the meeting.
    if (!others(call, meeting).includes(about)) throw new Refusal('不能为该人员评分')
    // `fields` is the imported list of score names here, `call.fields` the request.
    const scores = Object.fromEntries(fields.map(field => [field, Number(call.fields[field])]))
    // Written as a negation so that NaN, from a missing or unreadable score, is refused too;
    // testing for below 1 or above 100 would let it pass.
    if (Object.values(scores).some(score => !(score >= 1 && score <= 100))) throw new Refusal('每项分数为1至100')
    evaluate(meeting, call.user._id, about, scores, call.tenant.newId)
    return done
  },
  'userMutualEvaluation/saveEvaluation'(call) {
    const meeting = ownPart(call)
    const given = meeting.evaluations.get(call.user._id)
    // Handing in is final, so the scores have to be complete first: with nine participants, eight
    // evaluations are needed.
    const open = others(call, meeting).filter(id => !given?.has(id)).length
    if (open) throw new Refusal(`还有${open}人未评价`)
    meeting.handedIn.add(call.user._id)
    return done
  },
  'userMutualEvaluation/getResult'(call) {
    const meeting = find(call)
    return result({ meetingOfOrganizationLife: record(call, meeting), Result: results(call, meeting) })
  },
}
