import type { Vek } from '../../core/client/vek'
import type { LabelRow } from '../../core/kit/display/label_rows'
import type { Card } from '../../core/kit/display/record_card'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import { launchApp } from '../letters'
import {
  type FlowParams,
  flowState,
  holderOf,
  type IntakeRow,
  kindOf,
  type TransferNode,
  words,
} from '../transfer_record'
import { committees } from './flow_steps'

const isOpen = ({ state }: TransferNode) => Number(state) === 1

interface Look {
  /** What a transfer within the system is called. */
  inside?: string
  /** For those who handle transfers, whose rows name the applicant and where the transfer began. */
  handles?: boolean
  /** Who has it now: always, while it runs, or not at all. */
  now?: 'always' | 'running'
  /** What a transfer into the system is called. */
  others?: string
}

/** A transfer as lists tell of it. */
export function flowRows(
  node: TransferNode,
  { inside = words.revised.inside, handles, now, others }: Look,
): LabelRow[] {
  const has = handles ? holderOf(node) : node.nowBumenName
  const state = <span class={[isOpen(node) && 'text-bad']}>{flowState(node)}</span>
  return [
    ...(handles ? ([['申请人', node.applyUserName]] as const) : []),
    ['申请日期', node.createTimeFormatData],
    ['原党支部', handles ? node.oldBumenName : node.bumenName],
    ['目标党支部', handles ? node.oldToBumenName : node.toBumenName],
    ['类型', kindOf(node, inside, others)],
    ...(now === 'always' || (now && isOpen(node)) ? ([['正在审批', has]] as const) : []),
    ['当前状态', state],
  ]
}

export const openFlow =
  ({ flowUUid }: TransferNode) =>
  (vek: Vek) =>
    vek.open('myTransferProcessHanding.html', { flowUUid } satisfies FlowParams)

/** Opens the screen on which organisations act; `shenState` says whether there is something to do. */
export const openHandling = (
  vek: Vek,
  { flowUUid, applyUserId: userId }: TransferNode,
  shenState: FlowParams['shenState'],
) => vek.open('transferAuditInput.html', { flowUUid, userId, shenState } satisfies FlowParams)

const { inside } = words.classic
const handledCard = (node: TransferNode): Card => ({
  title: kindOf(node, inside),
  rows: flowRows(node, { inside, handles: true, now: 'running' }),
  open: vek => openHandling(vek, node, node.state),
})

/** The letter of a transfer is that of the first organisation that wrote one. */
function showLetter(vek: Vek, { flowUUid }: TransferNode): void {
  vek.ajax<{ data?: TransferNode[] }>('organParty/queryOrganUUid', { flowUUid }, answer => {
    const first = answer?.data?.find(({ property }) => committees.includes(Number(property)))
    if (first) launchApp(vek, first._id)
  })
}

const empty = '暂无转接记录'

export default listScreen({
  results: (): RecordList<TransferNode> => ({
    title: '查看审批结果',
    endpoint: 'organParty/findUserOrganall',
    clears: true,
    empty,
    card: (node): Card => ({
      title: kindOf(node, inside),
      rows: flowRows(node, { inside, now: 'running' }),
      open: openFlow(node),
    }),
  }),
  approvals: (): RecordList<TransferNode> => ({
    title: '组织关系接转审批',
    endpoint: 'organParty/findOrgan',
    clears: true,
    empty,
    fields: () => ({ 'in:state|array-integer': '0,1,2' }),
    card: handledCard,
  }),
  letters: (vek): RecordList<TransferNode> => ({
    title: '打印介绍信',
    endpoint: 'organParty/findOrgan',
    clears: true,
    empty: '暂无介绍信',
    note: '已下载生成的介绍信请转发到微信中进行保存',
    fields: () => ({ 'in:state|array-integer': '2', 'in:property|array-integer': '2,3,7' }),
    card: (node): Card => ({
      ...handledCard(node),
      action: { label: '下载生成介绍信', onTap: () => showLetter(vek, node) },
    }),
  }),
  intakes: (): RecordList<IntakeRow> => ({
    title: '填报历史',
    endpoint: 'organParty/findAudingOrgan',
    empty: '暂无填报记录',
    card: ({ _id: organId, applyUserId, applyUserName, bumenName, toBumenName, createTimeFormatData }): Card => ({
      rows: [
        ['姓名', applyUserName],
        ['原支部', bumenName],
        ['转入支部', toBumenName],
        ['填报日期', createTimeFormatData],
      ],
      open: vek => vek.open('fillDetails.html', { applyUserId, organId }),
    }),
  }),
})
