import { accepted, same } from '../../core/client/records'
import { readPage } from '../../core/kit/lists/pages'
import { send } from '../../platform/http'
import { readJson } from '../../platform/json'
import { settings } from '../../settings'
import type { Bank, QuestionRow } from './paper_draft'
import type { RecipientNode } from './recipient_tree'

/** The back office's server. It knows no session of the app. */

async function request(path: string, init?: RequestInit): Promise<unknown> {
  const response = await send(settings.officeRoot + path, {
    signal: AbortSignal.timeout(30_000),
    credentials: 'include',
    ...init,
  })
  if (!response.ok) throw new Error(`${path} answers ${response.status}`)
  const text = await response.text()
  try {
    return text ? readJson(text) : null
  } catch {
    return text
  }
}

const read = (path: string, fields: Record<string, string> = {}) => {
  const query = new URLSearchParams(fields)
  return request(`${path}${query.size ? `?${query}` : ''}`)
}

/** The records that an answer holds; ids may come as numbers. */
function records<T extends { _id: string }>(answer: unknown): T[] {
  const page = readPage<T>(answer)
  if (!page) throw new Error('the answer holds no list')
  return page.items.filter(item => item?._id).map(item => ({ ...item, _id: String(item._id) }))
}

interface Classification {
  _id: string
  name: string
}

export const readClassifications = async () =>
  records<Classification>(await read('web/examClassification/queryClassification.do'))

/** The banks of a classification, or all of them. */
export const readBanks = async (examLabelId?: string) =>
  records<Bank>(
    await (examLabelId
      ? read('web/managementQuestionBank/findAllBankByClassifId.do', { examLabelId })
      : read('web/managementQuestionBank/findBankByDiffCondition.do', { type: '1' })),
  )

export interface QuestionPage {
  rows: QuestionRow[]
  page: number
  pages: number
}

export async function readQuestions(bankId: string, page: number): Promise<QuestionPage> {
  const answer = await read('web/examQuestions/findAllExamQuestions.do', { bankId, page: String(page), size: '10' })
  const rows = records<QuestionRow>(answer).map(row => ({ ...row, type: Number(row.type) }))
  const paging = answer as Partial<QuestionPage> | null
  return { rows, page: Number(paging?.page) || page, pages: Number(paging?.pages) || 1 }
}

export async function readRecipients(): Promise<RecipientNode[]> {
  const answer = await read('web/examPaper/bumenAndUserTreeByCode.do')
  if (!Array.isArray(answer)) throw new Error('the answer holds no tree')
  return answer.filter(node => node?.id)
}

/** The server says no; the message is its reason, if it gives one. */
export class Refusal extends Error {}

/** Saves a paper. Whatever the server answers counts, unless it refuses or asks for a login. */
export async function savePaper(fields: Record<string, string>): Promise<void> {
  const answer = await request('diurExamPaper/upsert.do', { method: 'POST', body: new URLSearchParams(fields) })
  const { fl = true, me, message } = (answer ?? {}) as { fl?: unknown; me?: string; message?: string }
  if (answer !== null && !(same(fl, true) && accepted(answer, { bare: true }))) throw new Refusal(me || message)
}
