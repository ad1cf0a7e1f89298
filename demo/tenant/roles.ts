import { type Call, collection, type Endpoints, Refusal } from '../answers'
import { functionModules } from './function_modules'

/** What an officer may do, by role code. The app shows what it offers by these codes. */
const roles = {
  // Meetings, notices, activities and rooms
  Orglife: '发起组织生活会议、发布组织生活通知',
  zzshckqx: '查看各支部的会议',
  addnotice: '发布通知公告',
  addActive: '发起活动',
  meetingManager: '管理会议室、审批预约',
  videoMeetingAttendant: '以管理员身份召开视频会议',
  MeetingOfOrganizationLifePubli: '发起组织生活会',
  MeetingOfOrganizationLifeManag: '管理组织生活会',
  MeetingEvaluationManag: '管理民主评议',
  // Organisation and people
  adparty: '查询党员',
  laborUnionLook: '查看工会组织',
  youthUnionLook: '查看共青团组织',
  organizationLifeStatistics: '查看组织生活统计',
  Transoforganrelations: '办理组织关系接转',
  InPartyOrganization: '办理系统外转入',
  // Member development
  DPartyMemberAdmin: '管理发展党员',
  DPartyMemberAudit: '审批发展党员',
  DPartyMemberStatistics: '查看发展党员统计',
  pmpManage: '管理入党历程',
  // Assessments and checks
  syevaluate: '为党员考核评分',
  syevaluateb: '为党组织考核评分',
  partyBumenFill: '填报党组织考核',
  partyBumenFind: '查询党组织考核结果',
  PartyCheckFill: '填报党建检查',
  gzjhckqx: '查看各支部的工作计划',
  // Affairs
  leadbespeak: '处理领导接待日预约',
  partyExperice: '处理联络保障需求',
  appeal: '处理意见诉求',
}

/** Categories that even the officer only reads. */
const readOnly = ['threeLessonsDangXiaoZuHui']

/** Whoever manages a function module or a category of it holds its code followed by "Manage". */
const held = collection(tenant => {
  const managed = functionModules(tenant).filter(({ actCode }) => !readOnly.includes(actCode))
  return [...Object.keys(roles), ...managed.map(({ actCode }) => `${actCode}Manage`)]
})

/** Ends the call of whoever does not hold a role. */
export function needRole({ user }: Call, code: keyof typeof roles): void {
  if (!user.officer) throw new Refusal(`没有${roles[code]}的权限`)
}

export const rights: Endpoints = {
  'user/myfunction': ({ user, tenant }) => ({
    userrole: Object.fromEntries(user.officer ? held(tenant).map(code => [code, code]) : []),
    bumenId: user.bumenId,
    bumenName: user.bumenName,
    type: user.type,
  }),
}
