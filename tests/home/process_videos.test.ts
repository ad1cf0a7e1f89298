/*
 * Checks the screen that holds videos and flow charts in two tabs, both filled from
 * `varnostudy/queryStudyList` and told apart by the field `type|integer`. The first test follows
 * paging and the way into a record; the second feeds rows of its own through a replaced transport
 * and reads their text.
 */
import { expect, test, vi } from 'vitest'
import { useTransport } from '../../src/platform/http'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { onScreen, openApp, see, tap, watchRequests } from '../phone'

const flow = '/gaiban/index/flow'

test('videos and flow charts load and open apart from each other', async () => {
  const demo = await openApp({ phone: '13800000004' })
  const asked = watchRequests(demo)
  createWindow(flow).show()
  const row = await see('发展党员工作流程讲解')
  // Scrolling past the end loads page 2 of the videos only. The charts stay at page 1, hence '1:
  // 1', '0: 1', '1: 2'.
  row.closest('.van-tab__panel-wrapper')!.scrollTo(0, 1e6)
  await see('民主生活会流程讲解')
  const lists = asked.filter(([name]) => name === 'varnostudy/queryStudyList').map(([, fields]) => fields)
  expect(lists.map(fields => `${fields['type|integer']}: ${fields.page}`)).toEqual(['1: 1', '0: 1', '1: 2'])
  await tap('支部党员大会怎么开讲解')
  await onScreen('gaiban/study/videoSub1')
  expect(topWindow()).toMatchObject({ id: 'videoSub1.html', params: { studyId: '6102', type: true } })
  topWindow()!.close()
  await tap('流程图')
  await tap('支部党员大会怎么开')
  await onScreen('gaiban/study/videoSub1')
  // A chart opens the same screen as a video, but with type 2 instead of `true`.
  expect(topWindow()!.params).toEqual({ studyId: '6002', type: 2 })
})

test('a row says what its item holds, as plain text', async () => {
  await openApp({ phone: '13800000004' })
  const ran = vi.fn()
  // Inline handlers and scripts look names up globally, so `ran` must be there for a call to be
  // noticed.
  Object.assign(globalThis, { ran })
  const items = [
    { title: '甲', duration: 75, realContent: ' <p>先<b>学习</b></p><img src=x onerror=ran()><script>ran()</script> ' },
    { title: '乙', duration: 3600, realContent: '<p><br></p>' },
    { title: '丙', duration: 0 },
  ]
  const data = items.map((item, _id) => ({ ...item, _id, createTimeFormat: '2026-05-04 10:20' }))
  useTransport(async request => {
    const videos = new URLSearchParams(await request.text()).get('type|integer') === '1'
    return Response.json({ data: videos ? data : [], page: 1, pages: 1 })
  })
  createWindow(flow).show()
  const text = async (title: string) => (await see(title)).closest('button')!.textContent
  // Minutes do not roll over into hours: 75 seconds give 01:15, 3600 give 60:00. An empty
  // paragraph shows nothing, while a missing `realContent` shows 暂无内容.
  expect(await text('甲')).toBe('01:15甲先学习2026-05-04')
  expect(await text('乙')).toBe('60:00乙2026-05-04')
  expect(await text('丙')).toBe('00:00丙暂无内容2026-05-04')
  expect(ran).not.toHaveBeenCalled()
})
