import { contains, same } from '../../core/client/records'
import type { LabelRow } from '../../core/kit/display/label_rows'
import type { Step } from '../../core/kit/display/steps'
import { type Edition, holderOf, kindOf, type TransferNode, targets, words } from '../transfer_record'

/** Stations that write an introduction letter. */
export const committees = [2, 3, 7]

const marks: Record<number, Step['mark']> = { 0: 'refused', 1: 'open', 2: 'agreed' }

const step = (node: TransferNode, rows: LabelRow[]): Step => ({
  title: holderOf(node),
  mark: marks[Number(node.state)] ?? 'agreed',
  rows,
})

const fees = ({ payment, paymentDateStr }: TransferNode): string =>
  `缴费标准：${payment ?? ''}元\n已缴费到：${paymentDateStr ?? ''}`

/** What an organisation did with a transfer that has left it; nothing for kinds that tell nothing. */
export function handledStep(node: TransferNode, launchApp: (id: string) => void, withTarget = false): Step | undefined {
  const { property, state, opinion, userName, createTimeFormatData, toBumenName } = node
  const said: LabelRow[] = [
    ['审核意见', opinion],
    ['审核人', userName],
    ['审核时间', createTimeFormatData],
  ]
  const returned = same(state, 0)
  if (same(property, 1))
    return step(node, [
      ['党费信息', fees(node)],
      ...(withTarget ? ([['关系转往', toBumenName]] as const) : []),
      ...said,
    ])
  if (contains(committees, property) && !returned) {
    const letter = (
      <button type="button" class="-my-3 min-h-11 text-theme" onClick={() => launchApp(node._id)}>
        查看
      </button>
    )
    return step(node, [...said, ['介绍信', letter]])
  }
  if (returned || contains(targets, property)) return step(node, said)
}

/** Where a transfer stands, under the organisation that has it or had it last. */
export const standing = (node: TransferNode, text: string): Step => step(node, [['当前状态', text]])

const place = ({ provinceName, cityName, districtName }: TransferNode) =>
  [provinceName, cityName, districtName].filter(Boolean).join(' ')

/** Where somebody wants to go, and why. A transfer that names no place has no row for it. */
export function wish(node: TransferNode, edition: Edition): LabelRow[] {
  const { provinceName, toBumenName, opinion, isSubPeyment, isPayment } = node
  return [
    ...(provinceName ? ([['目标地区', place(node)]] as const) : []),
    ['目标支部', toBumenName],
    [`${words[edition].transfer}原因`, opinion],
    ['党费信息', same(isSubPeyment, 1) ? fees(node) : '无缴费记录'],
    ['缴费确认', same(isPayment, 1) ? '已确认' : '未确认'],
  ]
}

/** Who applies, as those who handle the transfer see it. */
export const applicantRows = (node: TransferNode): LabelRow[] => [
  ['姓名', node.applyUserName],
  ['性别', same(node.applyGender, 1) ? '女' : '男'],
  ['年龄', node.applyAge],
  ['民族', node.applyVolk],
  ['所在支部', node.bumenName],
  ['身份证号', node.applyUserID],
  ['人员类别', node.applyTypeName],
]

/** The application, as the applicant follows it. */
export const ownRows = (node: TransferNode, edition: Edition): LabelRow[] => [
  ['申请日期', node.createTimeFormatData],
  ['类型', kindOf(node, words[edition].inside, '系统外转入')],
  ['原党支部', node.bumenName],
  ...wish(node, edition),
  ['备注', node.remarks === '' ? '无' : (node.remarks ?? ' ')],
]
