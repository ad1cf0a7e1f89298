import type { Check, Draft } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { type Action, form, type RecordForm, type Row } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { holderOf, type LetterParams, type TransferNode } from '../transfer_record'

const opinion: Row = { kind: 'area', field: 'opinion', label: '本级意见', hint: '请输入本级意见', required: true }
const target = { field: 'toBumenName', label: '关系转往' } as const
const opinionGiven: Check = ['opinion', '请填写本级意见']

interface NodeForm {
  rows: (string | Row)[][]
  /** Before the transfer goes on, and before it is returned. */
  checks: Check[]
  returnChecks?: Check[]
  /** What the button says that lets it go on. */
  passes: string
  /** The kind of letter that must be written first. */
  letter?: number
}

/** What each kind of letter is called by the screen that writes it. */
const letterFlags: Record<number, number> = { 2: 1, 3: 2, 7: 3 }

const ownBranch: NodeForm = {
  rows: [
    [{ kind: 'fact', ...target }],
    [
      '党费确认',
      { kind: 'text', field: 'payment', label: '缴费标准：', hint: '请输入金额', unit: '元', required: true },
      {
        kind: 'moment',
        precision: 'month',
        field: 'paymentDateStr',
        label: '已缴费到：',
        hint: '请选择日期',
        required: true,
      },
    ],
    [opinion],
  ],
  checks: [
    ['payment', '请填写党费金额'],
    ['payment', '请填写数字', payment => /^\d+$/.test(payment.trim())],
    ['paymentDateStr', '请填写已缴费到的日期'],
    opinionGiven,
  ],
  passes: '办理',
}

/** A committee names the destination where the application holds only a text, or where it has the last word. */
function committee({ property, toBumenId }: TransferNode): NodeForm {
  const isLast = same(property, 5)
  const letter = letterFlags[property]
  const named: Check = ['toBumenName', '请填写转往']
  return {
    rows: [
      [
        toBumenId && !isLast ? { kind: 'fact', ...target } : { kind: 'area', ...target, hint: '请填写转往', lines: 1 },
        opinion,
      ],
    ],
    checks: [opinionGiven, ...(toBumenId ? [] : [named])],
    returnChecks: [opinionGiven, ...(isLast ? [named] : [])],
    passes: letter ? '办理并开介绍信' : '办理',
    letter,
  }
}

const arrival = (property: number): NodeForm => ({
  rows: [same(property, 6) ? [{ kind: 'fact', ...target }, opinion] : [opinion]],
  checks: [opinionGiven],
  passes: same(property, 6) ? '办理' : '办理关系转入',
})

function formOf(node: TransferNode): NodeForm {
  const property = Number(node.property)
  if (property === 1) return ownBranch
  return property === 4 || property === 6 ? arrival(property) : committee(node)
}

/** What an organisation says to a transfer that waits for it: it goes on, or it goes back. */
export function nodeForm(vek: Vek, node: TransferNode): RecordForm {
  const { rows, checks, returnChecks = checks, passes, letter } = formOf(node)
  const isArrival = same(node.property, 4) || same(node.property, 6)
  const fields = (state: number) => (draft: Draft) => ({
    _id: node._id,
    state,
    ...Object.fromEntries(
      Object.entries(draft)
        .filter(([field]) => !(isArrival && field === target.field))
        .map(([field, text]) => [field, String(text).trim()]),
    ),
  })

  /** The letter comes first. Once it is there, a transfer that did not go through is only sent again. */
  let written = !letter
  let send = () => {}
  vek.window.on('toNames', ({ xinStatus }: { xinStatus?: number }) => {
    if (!same(xinStatus, 1)) return
    written = true
    send()
  })
  const write: Action['first'] = (vek, _, go) => {
    send = go
    if (written) go()
    else vek.open('hangItroduceXin.html', { flag: letter, flowId: node._id } satisfies LetterParams)
  }

  const shared = { save: 'organParty/upOrgan' }
  return form({
    title: (isArrival && node.toBumenName) || holderOf(node),
    start: { [target.field]: node.toBumenName ?? '' } as Draft,
    rows,
    actions: [
      {
        ...shared,
        text: '退回',
        checks: returnChecks,
        fields: fields(0),
        done: finish('退回成功'),
      },
      {
        ...shared,
        text: passes,
        checks,
        first: write,
        fields: fields(2),
        done: finish('提交成功'),
      },
    ],
  })
}
