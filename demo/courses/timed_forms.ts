import dayjs from 'dayjs'
import type { FormRecord } from '../../src/courses/forms/form_record'
import { type Call, collection, type Endpoints, query } from '../answers'
import { lines } from '../tenant/module_records'

interface Form extends Omit<FormRecord, 'startTime' | 'status' | 'filled'> {
  /** Times in ms; a form without a beginning is open at once. */
  from?: number
  to: number
  filledBy: string[]
}

/** From when until when in days from now, and who has filled it in already. */
const written = lines(`
港口安全知识问卷考试|-2|9|
新《安全生产法》学习测试||20|13800000001,13800000003
消防设施操作小考|3|10|
党务工作者季度考试（含案例分析题，请预留足够的作答时间）|-6|4|
信息安全意识测试|-30|-10|13800000003
公文写作小测验|-35|-14|
应急处置流程测试|-50|-30|13800000001
劳动保护知识测试|-60|-40|
青年理论学习测试|-75|-60|13800000003
职业健康知识测试|-90|-70|
防汛知识测试|-120|-100|
节能减排知识测试|-150|-130|`)

const forms = collection(tenant =>
  written.map(([title, from, to, filledBy]): Form => {
    const day = (days: string) => dayjs().add(Number(days), 'day').startOf('day').valueOf()
    return {
      ...{ _id: tenant.newId(), title, type: 2, timeLimit: 600, content: `<p>${title}，请在规定时间内完成。</p>` },
      ...{ from: from ? day(from) : undefined, to: day(to) },
      filledBy: filledBy.split(',').flatMap(phone => tenant.account(phone)?._id ?? []),
    }
  }),
)

const formRecord =
  ({ user }: Call) =>
  ({ from, to, filledBy, ...form }: Form): FormRecord => ({
    ...form,
    startTime: from ? dayjs(from).format('YYYY-MM-DD HH:mm') : '',
    status: (from ?? 0) > Date.now() ? 1 : to < Date.now() ? 2 : 3,
    filled: filledBy.includes(user._id) ? 1 : 0,
  })

export const timedForms: Endpoints = {
  'form/queryFormList': call => query(forms(call.tenant), call.fields, formRecord(call)),
}
