/*
 * Answers the requests about democratic life meetings. How far a branch has come is not stored but
 * computed from its place in the branch list and from whether the meeting is over, so list, sums
 * and details agree by going through the same `standing`. A branch is addressed by meeting id and
 * branch id joined with a hyphen. Reminding sends notifications and leaves the progress as it is.
 */
import dayjs from 'dayjs'
import type { DemocraticMeeting, MeetingBranch } from '../../src/checks_affairs/life/democratic_record'
import { byId, type Call, collection, done, type Endpoints, query, result } from '../answers'
import { notifyPerson } from '../phone/phones'
import { daysAgo, titled } from '../tenant/module_records'
import type { Branch } from '../tenant/tenant'

interface Meeting {
  _id: string
  title: string
  /** In days from today. */
  from: number
  to: number
}

/**
 * The last nine rows go back in steps of 365 days: the first runs from 374 to 344 days ago.
 */
const titles: [string, number, number][] = [
  ['YYYY年度民主生活会', -9, 21],
  ['巡察整改专题民主生活会', -20, 12],
  ['主题教育专题民主生活会', -160, -120],
  ...Array.from({ length: 9 }, (_, at): [string, number, number] => [
    'YYYY年度民主生活会',
    -365 * (at + 1) - 9,
    -365 * (at + 1) + 21,
  ]),
]

/**
 * `daysAgo` counts backwards, so the offset -9 is handed over as 9. Ids run from 8501 to 8512.
 */
const meetings = collection((): Meeting[] =>
  titles.map(([title, from, to], at) => ({ _id: `${8501 + at}`, title: titled(title, daysAgo(-from)), from, to })),
)

/** What each stage asks of every branch. */
const files = [
  ['民主生活会方案', '征求意见汇总表', '谈心谈话记录', '对照检查材料', '会前学习记录'],
  ['会议签到表', '会议记录', '相互批评意见'],
  ['整改措施清单', '会议情况报告'],
]

/**
 * The order matters, as the place in this list decides the progress shown for a branch.
 */
const branches = ({ tenant }: Call) => tenant.branches.filter(({ bumenTypeId }) => bumenTypeId === '5')

function standing({ _id: meetingId, to }: Meeting, { _id, name }: Branch, at: number): MeetingBranch {
  // After the end, places 3, 10, 17 and so on get state 4 and the others 3. While the meeting
  // runs, places 0 to 5 get 0, 1, 2, 0, 3, 2.
  const bumenState = to < 0 ? (at % 7 === 3 ? 4 : 3) : at % 5 === 4 ? 3 : at % 3
  // Documents in for a stage: all for state 3 and for stages already passed, one short in the last
  // stage for state 4, up to three in the present stage, none in later ones. Place 7 of a running
  // meeting is in state 1 and has 5, 3 and 0.
  const count = (stage: number) => {
    const all = files[stage].length
    if (bumenState === 3 || (bumenState < 3 && stage < bumenState)) return all
    if (bumenState === 4) return stage === 2 ? all - 1 : all
    return stage === bumenState ? Math.min(at % 4, all) : 0
  }
  return {
    _id: `${meetingId}-${_id}`,
    bumenName: name,
    bumenState,
    oneNum: count(0),
    twoNum: count(1),
    threeNum: count(2),
  }
}

/**
 * Keeps the branch beside its standing because `alert` needs the branch's own id; the answers to
 * clients take it out again.
 */
const standings = (call: Call, meeting: Meeting) =>
  branches(call).map((branch, at) => ({ branch, ...standing(meeting, branch, at) }))

function record(call: Call, meeting: Meeting): DemocraticMeeting {
  const { _id, title, from, to } = meeting
  const all = standings(call, meeting)
  // Midnight of the day in milliseconds, so the value stays the same throughout a day.
  const time = (days: number) => dayjs().startOf('day').add(days, 'day').valueOf()
  return {
    _id,
    title,
    stateDate: time(from),
    endDate: time(to),
    state: to < 0 ? 3 : 0,
    bumenNum: all.length,
    bumenFinishNum: all.filter(({ bumenState }) => bumenState >= 3).length,
  }
}

function find(call: Call) {
  // The part before the hyphen names the meeting; the whole id is then looked up among its
  // branches.
  const [meetingId] = (call.fields.meetingBumenId ?? '').split('-')
  const meeting = byId(meetings(call.tenant), meetingId, '没有找到这次会议')
  return { meeting, found: byId(standings(call, meeting), call.fields.meetingBumenId, '没有找到这个部门') }
}

export const democraticEndpoints: Endpoints = {
  'meetingOfDemocraticLife/getMeetingList': call =>
    result(query(meetings(call.tenant), call.fields, meeting => record(call, meeting))),
  'meetingOfDemocraticLife/getMeetingBumen'(call) {
    const { meetingId, bumenName = '' } = call.fields
    const meeting = byId(meetings(call.tenant), meetingId, '没有找到这次会议')
    // Follows the order of the stages in `files`, and gives the totals against which a branch's
    // counts are read.
    const [allOneNum, allTwoNum, allThreeNum] = files.map(({ length }) => length)
    return result({
      list: standings(call, meeting)
        .filter(found => found.bumenName.includes(bumenName))
        .map(({ branch: _, ...found }) => found),
      allOneNum,
      allTwoNum,
      allThreeNum,
    })
  },
  'meetingOfDemocraticLife/getDetails'(call) {
    const { meeting, found } = find(call)
    const { branch: _, ...branch } = found
    // The first `count` names are taken as handed in, which matches the numbers from `standing`.
    const list = (stage: number, count: number) =>
      files[stage].slice(0, count).map(name => ({ meetingFileType: { name }, state: 3 }))
    return result({
      meetingBumen: { ...branch, meetingOfDemocraticLife: record(call, meeting) },
      meetingState: branch.bumenState,
      firstList: list(0, branch.oneNum),
      secondList: list(1, branch.twoNum),
      thirdlyList: list(2, branch.threeNum),
    })
  },
  'meetingOfDemocraticLife/alert'(call) {
    const { meeting, found } = find(call)
    // Goes to the members marked `isrec`; with none in the branch, nothing is sent and the call
    // still succeeds.
    const secretaries = call.tenant.members(found.branch._id).filter(({ isrec }) => isrec)
    for (const { _id } of secretaries) {
      notifyPerson(call.tenant, _id, {
        type: '900',
        typeId: '1',
        title: '民主生活会提醒',
        text: `请尽快提交“${meeting.title}”的材料。`,
      })
    }
    return done
  },
}
