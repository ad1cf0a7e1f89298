/*
 * Describes the two halves of a member's card as tables of label, field and optional text
 * function, and turns a record into rows by them. The tables are the source for the types too: the
 * field names in them make up `CardField`, from which `MemberRecord` gets its optional properties.
 * A new row therefore also adds its field to the record type.
 */
import type { LabelRow } from '../core/kit/display/label_rows'
import { personType } from './organization_record'

/**
 * Without the third entry a field's value is shown as it comes.
 */
type CardRow<Field = string> = readonly [label: string, field: Field, text?: (code: unknown) => string]

/** Turns a code into its text; a code that the record lacks stays empty, so that nothing is claimed about it. */
const coded = (other: string, texts: Record<number, string>) => (code: unknown) =>
  code === undefined || code === null || code === '' ? '' : (texts[Number(code)] ?? other)

/**
 * Any code but 0 counts as yes: 0 and '0' give 否, 1 gives 是, and a missing code gives an empty
 * text.
 */
const yesNo = coded('是', { 0: '否' })

/**
 * `as const` keeps the field names as literals, which `CardField` relies on; `satisfies` checks
 * the shape without widening them to `string`.
 */
export const basicRows = [
  ['性别', 'gender', coded('女', { 0: '男' })],
  ['身份证号', 'userID'],
  ['民族', 'volk'],
  ['出生日期', 'birthday'],
  ['手机号', 'phone'],
  ['家庭住址', 'address'],
  ['籍贯', 'nativeAddress'],
  ['健康状况', 'healthState', coded('不健康', { 0: '健康' })],
  ['邮箱', 'email'],
  ['QQ号', 'qq'],
  ['微信号', 'WXID'],
  ['学历', 'education'],
  ['入学时间', 'enterSchoolDate'],
  ['毕业时间', 'graduationDate'],
  ['毕业学校', 'academy'],
  ['专业', 'specialty'],
  ['个人简历', 'bio'],
  ['工作岗位', 'postId', coded('未知', { 1: '管理岗位', 2: '技术岗位', 3: '技能岗位' })],
  ['开始时间', 'jobStartDate'],
  ['结束时间', 'jobEndDate'],
  ['税后工资', 'wage'],
  ['工作单位', 'jobOrganization'],
  ['职务', 'duty'],
  ['单位地址', 'jobOrganizationAddress'],
] as const satisfies CardRow[]

export const partyRows = [
  ['党员类别', 'type', personType],
  ['转正日期', 'regParty'],
  ['所属支部', 'bumenName'],
  ['党籍状态', 'partyState'],
  ['失联党员', 'outContact', yesNo],
  ['失联日期', 'outConDate'],
  ['流动党员', 'ivflow', yesNo],
  ['外出流向', 'flowTo'],
  ['流动活动证号', 'flowId'],
  ['兼合式党员', 'partTimePartyMan', yesNo],
  ['兼合党组织名称', 'partTimePartyName'],
  [
    '档案情况',
    'recordState',
    coded('有党员档案', { 1: '档案已遗失', 2: '存放单位待核实', 3: '已遗忘存放单位', 4: '其他' }),
  ],
  ['档案存放单位', 'recordStorage'],
  ['档案备注说明', 'recordRemark'],
  ['进入当前支部日期', 'joinBumenDate'],
  ['进入当前支部类型', 'joinBumenType', coded('新发展', { 1: '补录', 2: '重新入党', 3: '追认', 4: '恢复党籍' })],
  ['是否离退休干部', 'retiree', yesNo],
] as const satisfies CardRow[]

type CardField = (typeof basicRows | typeof partyRows)[number][1]

/** All that the organisation keeps about a member. */
export type MemberRecord = { name: string; bumenName?: string } & { [field in CardField]?: string | number }

/**
 * Keeps the order of the table and drops nothing, so a field that the record lacks still yields
 * its row.
 */
export const cardRows = (rows: readonly CardRow<CardField>[], member: MemberRecord): LabelRow[] =>
  rows.map(([label, field, text]) => [label, text ? text(member[field]) : member[field]])
