import dayjs from 'dayjs'
import type { BranchContact, BranchDetail, BranchMember } from '../../src/mine/branch/branch_record'
import { byId, type Call, type Endpoints, page, result } from '../answers'
import { postRecord, posts } from '../community/posts'
import { heldMeetings } from '../meets/held_meetings'
import { meetingRecord, meetings } from '../meets/meetings'
import { subtree } from '../organization/organization'
import { daysAgo } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'

/** What the page of a branch shows: the branch with all below it. */

const branchOf = ({ tenant, fields }: Call) => byId(tenant.branches, fields.bumenId, '没有找到这个支部')

/** The secretary first. */
const peopleOf = (call: Call): Person[] =>
  subtree(call.tenant, branchOf(call))
    .flatMap(({ _id }) => call.tenant.members(_id))
    .sort((a, b) => b.isrec - a.isrec)

/** Meetings of a branch from before the app was used for them: how many came is all that is known. */
const earlier = (tenant: Tenant, forBumenId: string, meetType: string) =>
  heldMeetings(tenant)
    .filter(meeting => meeting.bumenId === forBumenId && meeting.meetType === meetType)
    .map(({ start, meetTypeName, present }, at) => ({
      ...{ _id: `${forBumenId}${meetType}${at}`, title: `${dayjs(start).format('M月')}${meetTypeName}`, state: 3 },
      ...{ formatAttendtime: start, address: '党员活动室', isSin: present.length, noReader: 0 },
      userCount: tenant.members(forBumenId).length,
    }))

/** How many members show at first. */
const few = 5

export const branchPage: Endpoints = {
  'mine/bumenDetail'(call): BranchDetail {
    const { name, pname } = branchOf(call)
    const people = peopleOf(call)
    const ids = new Set(people.map(({ _id }) => _id))
    const count = (type: number) => people.filter(person => person.type === type).length
    const latest = posts(call.tenant).filter(({ userId, type }) => ids.has(userId) && type !== 9)
    return {
      ...{ name, pname: pname || null },
      additionalMap: { type3: count(3), type4: count(4) },
      groupMessages: latest.slice(0, 8).map(postRecord(call)),
    }
  },
  'user/findBybumenId'(call): BranchContact {
    const [secretary, contact] = peopleOf(call)
    return {
      ...{ bumenName: branchOf(call).name, name: secretary?.name, phone: secretary?.phone },
      ...{ contactName: contact?.name, contactPhone: contact?.phone },
    }
  },
  /** "All" brings those who are not in the first section. */
  'mine/memberList': (call): BranchMember[] =>
    peopleOf(call)
      .map(({ _id, name, avatar, postName }, at) => ({ _id, name, avatar, postName, updateTime: daysAgo(at * 9 + 2) }))
      .slice(...(call.fields.type === 'All' ? [few] : [0, few])),
  'app/conference/query'({ tenant, fields, origin }) {
    const { meetType, forBumenId } = fields
    const held = meetings(tenant)
      .filter(meeting => Math.floor(meeting.type / 100) === 1)
      .filter(meeting => meeting.forBumenId === forBumenId && meeting.meetType === meetType)
      .map(meeting => meetingRecord(tenant, meeting, origin))
    const all = [...held, ...earlier(tenant, forBumenId, meetType)]
    return result(
      page(
        all.sort((a, b) => b.formatAttendtime.localeCompare(a.formatAttendtime)),
        fields,
      ),
    )
  },
}
