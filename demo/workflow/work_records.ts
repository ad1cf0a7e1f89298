import type { WorkRecord } from '../../src/workflow/journal/work_record'
import { type Call, collection, type Endpoints, needFields, query, Refusal } from '../answers'
import { daysAgo } from '../tenant/module_records'

interface Entry extends WorkRecord {
  /** Who wrote it. */
  userId: string
}

const places = ['党员活动室', '第一会议室', '培训教室', '谈心谈话室', '港区现场会议室', '多功能报告厅', '书记接待室']
const officers = ['王海涛', '李志明', '张建军', '刘洋', '赵鹏', '孙伟', '何平']
const types = Array.from({ length: 12 }, (_, at) => at + 1)

/** Two people keep the journal; the newest entries of a type come first. */
const entries = collection((tenant): Entry[] => {
  const writers = ['13800000003', '13800000004'].map(phone => tenant.account(phone)!)
  return types.flatMap(type =>
    // One type has more than a page holds, the last none yet.
    Array.from({ length: type === 12 ? 0 : type === 4 ? 26 : 6 }, (_, at): Entry => {
      const writer = writers[at % writers.length]
      const monthly = type === 2 || type === 3
      const subDate = monthly ? daysAgo(15 + 30 * Math.floor(at / 2), 'YYYY-MM-01') : daysAgo(1 + 5 * at)
      const toUserName = type === 2 ? writer.name : officers[(type + at) % officers.length]
      return {
        _id: tenant.newId(),
        userId: writer._id,
        type,
        subDate,
        ...(type <= 3 || type === 5 ? { toUserName } : {}),
        ...(type === 2 ? { jobName: writer.postName } : {}),
        ...(type === 5 ? { userName: writer.name } : {}),
        ...(type > 3 ? { place: places[(type + at) % places.length] } : {}),
      }
    }),
  )
})

/** An officer reads what all have written, anybody else the own entries. */
const readable = ({ tenant, user }: Call) => entries(tenant).filter(({ userId }) => user.officer || userId === user._id)

export const workRecords: Endpoints = {
  'workRecord/query': call => query(readable(call), call.fields, ({ userId: _, ...record }) => record),
  'workRecord/upsert'({ tenant, user, fields }) {
    const { access_token: _, ...sent } = fields
    if (!types.includes(Number(sent.type))) throw new Refusal('没有这种工作记录')
    needFields(sent, ['subDate'], '请选择日期')
    const record = { ...sent, _id: tenant.newId(), userId: user._id, type: Number(sent.type), subDate: sent.subDate }
    // Whoever writes a monthly report writes about the own work.
    entries(tenant).unshift(record.type === 2 ? { ...record, toUserName: user.name } : record)
    return { success: true }
  },
}
