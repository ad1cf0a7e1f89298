/*
 * Answers the requests behind a branch's page: its details, its member list and its meetings. The
 * first two take the branch named by `bumenId`, widen it to its subtree and gather the members,
 * those with the higher `isrec` first. The meeting list matches `forBumenId` exactly instead, so
 * it takes in no lower branches.
 */
import type { MeetingRecord } from '../../src/meets/meeting_record'
import type { BranchDetail, BranchMember } from '../../src/mine/branch/branch_record'
import { byId, type Call, type Endpoints, page, result } from '../answers'
import { postRecord, readable } from '../community/posts'
import { heldMeetings, meetingById } from '../meets/held_meetings'
import { meetingCounts, meetingState, meetings } from '../meets/meetings'
import { subtree } from '../organization/organization'
import { daysAgo } from '../tenant/module_records'
import type { Person } from '../tenant/tenant'

/** What the page of a branch shows: the branch with all below it. */

const branchOf = ({ tenant, fields }: Call) => byId(tenant.branches, fields.bumenId, '没有找到这个支部')

/** The secretary first. */
const peopleOf = (call: Call): Person[] =>
  subtree(call.tenant, branchOf(call))
    .flatMap(({ _id }) => call.tenant.members(_id))
    .sort((a, b) => b.isrec - a.isrec)

/** How many members show at first. */
const few = 5

/**
 * In the member list `updateTime` is made from the place in the whole list, before the cut. The
 * section for "All" therefore starts at place 5, with 5 * 9 + 2 = 47 days ago, and not again with
 * 2.
 */
export const branchPage: Endpoints = {
  'mine/bumenDetail'(call): BranchDetail {
    const { name, pname } = branchOf(call)
    const people = peopleOf(call)
    const ids = new Set(people.map(({ _id }) => _id))
    const count = (type: number) => people.filter(person => person.type === type).length
    const latest = readable(call).filter(({ userId, type }) => ids.has(userId) && type !== 9)
    return {
      name,
      pname: pname || undefined,
      additionalMap: { type3: count(3), type4: count(4) },
      groupMessages: latest.slice(0, 8).map(postRecord(call)),
    }
  },
  /** "All" brings those who are not in the first section. */
  'mine/memberList': (call): BranchMember[] =>
    peopleOf(call)
      .map(({ _id, name, avatar, postName }, at) => ({ _id, name, avatar, postName, updateTime: daysAgo(at * 9 + 2) }))
      .slice(...(call.fields.type === 'All' ? [few] : [0, few])),
  'app/conference/query'({ tenant, fields }) {
    // Both lists are joined before the sort, so that the newest comes first whichever list it is
    // from.
    const held = [...meetings(tenant), ...heldMeetings(tenant)]
      .filter(({ forBumenId, meetType }) => forBumenId === fields.forBumenId && meetType === fields.meetType)
      .sort((a, b) => b.start.localeCompare(a.start))
    return result(
      page(held, fields, ({ _id }): Partial<MeetingRecord> => {
        const meeting = meetingById(tenant, _id)!
        const { title, address, start: formatAttendtime } = meeting
        return { _id, title, address, formatAttendtime, state: meetingState(meeting), ...meetingCounts(meeting) }
      }),
    )
  },
}
