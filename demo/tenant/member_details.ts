/*
 * Derives the further fields of a member's record from the id and birthday alone, without chance
 * or stored state, so the same person gets the same details at each call.
 */
import type { MemberRecord } from '../../src/organization/member_record'
import { isMember, type Person } from './tenant'

const schools = ['武汉理工大学', '华中科技大学', '大连海事大学', '长江职业学院', '中南财经政法大学']
const subjects = ['港口航道工程', '机械工程', '会计学', '物流管理', '计算机科学']
const works = ['生产调度', '设备维护', '财务核算', '客户服务', '安全监督']

/** The rest of a member's record, made up from the person's number; a few things about each are not known. */
export function memberDetails(person: Person): Partial<MemberRecord> {
  const { _id, birthday, phone, bumenName, postName, education } = person
  // Someone who registered as a newcomer has no birthday, and the years below could not be
  // reckoned from it.
  if (!birthday) return {}
  const number = Number(_id)
  // The lists are equally long, so one index serves all: id 30007 takes the third school, subject
  // and work. The biography thus names the same school as academy.
  const pick = <T>(list: readonly T[]) => list[number % list.length]
  const every = (step: number) => number % step === 0
  const year = (age: number) => Number(birthday.slice(0, 4)) + age
  // Decided once, so that ivflow and the flow fields agree; id 30008 is divisible by 11 and gets
  // both.
  const floating = every(11)
  return {
    healthState: Number(every(23)),
    email: every(3) ? '' : `user${number}@example.com`,
    qq: every(4) ? '' : String(number * 9173),
    WXID: `wx_${phone.slice(-6)}`,
    enterSchoolDate: education ? `${year(18)}-09-01` : '',
    graduationDate: education ? `${year(22)}-06-30` : '',
    academy: pick(schools),
    specialty: pick(subjects),
    bio: every(5)
      ? ''
      : `${year(22)}年毕业于${pick(schools)}，同年参加工作，长期从事${pick(works)}，现任${bumenName.replace(/党.*/, '')}${postName}。`,
    jobStartDate: `${year(22)}-07-15`,
    wage: every(2) ? '' : 6800 + (number % 40) * 100,
    jobOrganization: '江岸集团',
    duty: postName,
    jobOrganizationAddress: '武汉市江岸区沿江大道1号',
    outContact: 0,
    ivflow: Number(floating),
    ...(floating ? { flowTo: '江苏南京', flowId: `LD${number}` } : {}),
    partTimePartyMan: 0,
    ...(isMember(person) ? { partyState: '正常', joinBumenDate: `${Math.max(year(26), 2015)}-03-01` } : {}),
    recordState: every(13) ? 2 : 0,
    recordStorage: every(13) ? '' : '集团档案室',
    joinBumenType: every(17) ? 1 : 0,
    retiree: Number(bumenName.startsWith('离退休')),
  }
}
