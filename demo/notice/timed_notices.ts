/*
 * Keeps the notices that go to everybody at a set time. sendLater lists a notice at once and
 * starts a timer for the messages, while the list query leaves it out until its due time has come.
 */
import dayjs from 'dayjs'
import type { TimedNotice } from '../../src/notice/notices/notice_record'
import { byId, collection, type Endpoints, page } from '../answers'
import { notifyPerson } from '../phone/phones'
import type { Tenant } from '../tenant/tenant'

interface Timed {
  _id: string
  content: string
  /** When it is sent, in ms. */
  due: number
}

const texts = [
  '<p>请在<strong>今天下班前</strong>完成本周工作周报。</p>',
  '<p>本月党费缴纳将于月底截止，请及时缴纳。</p>',
  '<p><strong>节日值班提醒：</strong></p><ul><li>值班人员八点到岗；</li><li>离岗前检查水电。</li></ul>',
  '支部学习笔记检查安排在下周一，请提前准备。',
]

/**
 * Each text is due one day before the one above it, so all are past and the newest stands first.
 */
export const timedNotices = collection((tenant): Timed[] =>
  texts.map((content, at) => ({ _id: tenant.newId(), content, due: dayjs().subtract(at, 'day').valueOf() })),
)

const record = ({ _id, content, due }: Timed): TimedNotice => ({
  _id,
  content,
  createTime: dayjs(due).format('YYYY-MM-DD HH:mm'),
})

/** Everybody gets it when its time has come. */
export function sendLater(tenant: Tenant, content: string, minutes: number): void {
  const timed = { _id: tenant.newId(), content, due: Date.now() + minutes * 60_000 }
  timedNotices(tenant).unshift(timed)
  // The message is plain text, so the tags are cut out; the listed notice keeps its HTML.
  const message = { type: '1101', typeId: timed._id, title: '工作通知', text: content.replace(/<[^>]*>/g, '') }
  // The people are read when the timer fires, not when the notice is written.
  setTimeout(() => {
    for (const { _id } of tenant.people) notifyPerson(tenant, _id, message)
  }, minutes * 60_000)
}

export const timingNotices: Endpoints = {
  'timingNotice/query': ({ tenant, fields }) =>
    page(
      timedNotices(tenant).filter(({ due }) => due <= Date.now()),
      fields,
      record,
    ),
  'timingNotice/findTimNotice': ({ tenant, fields }) => record(byId(timedNotices(tenant), fields.timId)),
}
