/*
 * Runs the app against the demo server and checks the tab 支部互动: what its cards say, which screen
 * each one opens with which parameters, and how a reading count travels between a record and the
 * list. The first test opens the app twice. The first opening yields a demo whose answers can be
 * replaced, and the second passes that demo as `again`, so the tab finds the replaced answers when
 * it loads. Each opened window is closed before the next card is pressed, because the cards lie
 * beneath it.
 */
import { expect, test } from 'vitest'
import { moveTo } from '../../demo/tenant/tenant'
import { dropDialogs } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { account, answered, answering, onScreen, openApp, see, tap, until } from '../phone'

test('the tab of the branch shows notice, activities and meetings, and each leads to its own record', async () => {
  const demo = await openApp({ phone: '13800000003' })
  answering(demo, 'noticeDetail/myNoticeDetailList', { data: [], page: 1, pages: 1 })
  answering(demo, 'manage/activity/findActivitys', { data: [], page: 1, pages: 1 })
  const conference = {
    title: '年终大会',
    forbumname: '一支部',
    meetTypeName: '党课',
    formatAttendtime: '2019-02-07 08:00',
  }
  answering(demo, 'app/conference/detail/query', {
    success: true,
    data: { data: [{ _id: 'a', conference }], page: 1, pages: 3 },
  })
  const frame = await openApp({ phone: '13800000003', enter: true, again: demo })
  await tap('支部互动')
  await see('暂无数据')
  const card = (await see('年终大会')).closest('button')!
  // The day comes before the month and both lose their leading zero: 2019-02-07 08:00 becomes 7日
  // and 2月.
  expect(card.textContent).toBe('7日2月年终大会一支部类型：党课')
  const { bumenId } = account(frame, '13800000003')
  // An empty id stands for the one made from the path, so 支部动态 expects `../mine/bumenMine.html`.
  const ways: [what: string, path: string, id: string, params: object][] = [
    ['通知', 'manage/Newnotice', 'Newnotice.html', {}],
    ['党务公开', 'manage/partyAffairs/newslist', '', {}],
    ['支部动态', 'mine/bumenMine', '', { bumenId }],
    ['党员朋友圈', 'forum/tab-webview-subpage-forum', 'forum/tab-webview-subpage-forum.html', {}],
    ['党员积分', 'index/discuss', 'discuss.html', {}],
    ['年终大会', 'funmodule/conferActivities/meeting/myjoinmeetingdetails', '', { detailId: 'a' }],
  ]
  for (const [what, path, id, params] of ways) {
    await tap(what)
    await onScreen(`gaiban/${path}`)
    expect(topWindow()).toMatchObject({ id: id || `../${path}.html`, params })
    topWindow()!.close()
  }
  // The server does not know the meeting, and says so late.
  await answered()
  dropDialogs()
  // A transfer leads into another branch while the app is open.
  moveTo(account(frame, '13800000003'), frame.tenant.branch('2003')!)
  // The tab is left and entered again after the move; its card must then hand over 2003, not the
  // branch read before.
  await tap('掌上党校')
  await answered()
  await tap('支部互动')
  await tap('支部动态')
  await onScreen('gaiban/mine/bumenMine')
  expect(topWindow()!.params).toEqual({ bumenId: '2003' })
})

test('how often something was opened is one number on all screens', async () => {
  await openApp({ phone: '13800000004', enter: true })
  await tap('支部互动')
  const card = async () =>
    (await see('沿江志愿清洁日')).closest('button')!.querySelector('[title=阅读次数]')!.textContent
  const before = Number(await card())
  await tap('沿江志愿清洁日')
  await see(`浏览量${before + 1}`)
  topWindow()!.close()
  // The list catches up after the record has closed, so the card is read again until it shows the
  // new number.
  await until(async () => expect(await card()).toBe(`${before + 1}`))
})
