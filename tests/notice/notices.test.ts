/*
 * Tests notices, meetings and work notices from publishing to reading. Two tests feed the rules
 * for labels and buttons with fixed times; the others run the app against a demo server that keeps
 * one store for all accounts. Where publisher and receiver both act, handTo passes the phone from
 * one to the other, and the windows kept from openScreen are closed or refreshed so that no list
 * loaded for the earlier user misleads. Pushes are gathered by pushesTo, which has to be in place
 * before the step that sends them.
 */
import { expect, test, vi } from 'vitest'
import { type Notice, notices } from '../../demo/notice/notices'
import { timedNotices } from '../../demo/notice/timed_notices'
import { phones } from '../../demo/phone/phones'
import type { Demo } from '../../demo/server'
import { storedLogin } from '../../src/core/client/session_store'
import { meetingButtons } from '../../src/notice/notices/notice_details'
import { noticeLabel } from '../../src/notice/notices/notice_lists'
import type { NoticeRecord } from '../../src/notice/notices/notice_record'
import { pressBack } from '../../src/platform/windows/back_key'
import { pendingToast, shownBox } from '../../src/platform/windows/dialogs'
import { allWindows, topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  enter,
  find,
  gone,
  handTo,
  moduleOf,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'
import { tick } from '../picker_form'

const officer = '13800000003'
const member = '13800000004'
const classicOfficer = '13800000001'
const classicMember = '13800000002'

const called = (demo: Demo, title: string): Notice => notices(demo.tenant).find(notice => notice.title === title)!

/** What reaches the phone of somebody. */
function pushesTo(demo: Demo, phone: string): { type: string; typeId: string }[] {
  // Filled as pushes arrive, so callers keep the array and look into it after the step that sends.
  const got: { type: string; typeId: string }[] = []
  // The payload is JSON inside a text, and is parsed so that tests can compare its type and
  // typeId.
  const write = (message: object) => got.push(JSON.parse((message as { payload: string }).payload))
  // Adds a device under a key of its own, which leaves the other entries alone. A second call for
  // the same number replaces the first, whose array then gets nothing more.
  phones(demo.tenant).set(`phone of ${phone}`, { number: 1, device: 'android', owner: account(demo, phone), write })
  return got
}

test('how things stand with a notice, by its state and the clock', () => {
  // Months count from zero, so 2 is March. Hours 8, 10 and 12 of that day fall before, during and
  // after the meeting from 9 to 11.
  const at = (hours: number) => new Date(2026, 2, 8, hours).getTime()
  const meeting = { startTimen: '2026-03-08 09:00', endTimen: '2026-03-08 11:00' }
  // States and marks come as numbers or as text, and both must be understood. A state of -1 alone
  // gives a plain notice no label but calls a meeting withdrawn, and a meeting that is over says
  // so even to those who signed in.
  const cases: [notice: object, isMeeting: boolean, hour: number, label?: string][] = [
    [{ state: 0 }, false, 10, '未阅'],
    [{ state: '1' }, false, 10, '已阅'],
    [{ state: -1 }, false, 10, undefined],
    [{ state: -1, delMeet: '-1' }, false, 10, '通知已撤销'],
    [{ state: 0 }, true, 8, '未阅'],
    [{ state: 1 }, true, 8, '已阅'],
    [{ state: 0 }, true, 10, '待签到'],
    [{ state: 1, isdao: '1' }, true, 10, '已签到'],
    [{ state: 1, isdao: 1 }, true, 12, '已结束'],
    [{ state: -1 }, true, 12, '已撤销'],
    [{ state: 1, delMeet: -1 }, true, 10, '通知已撤销'],
  ]
  for (const [notice, isMeeting, hour, label] of cases) {
    // Only a meeting gets the two times, since spreading false adds nothing. The fields of the
    // case come last and so win over the defaults.
    const row = { _id: '1', noticeId: '2', noticeTitle: '', ...(isMeeting && meeting), ...notice }
    expect(noticeLabel(row, isMeeting, at(hour))?.[0], JSON.stringify([row, hour])).toBe(label)
  }
})

// Withdrawing a meeting takes away signing in and the minutes but not the chat: at 15 it can still
// be joined and at 25 still be read, while at 5 only the word for withdrawn is left.
test('what publisher and receivers can do about a meeting, by the clock', () => {
  // Buttons in brackets only tell.
  const cases: [notice: Partial<NoticeRecord>, isdaoq: unknown, organises: boolean, now: number, buttons: string][] = [
    [{}, 0, true, 5, ''],
    [{}, 0, false, 5, ''],
    [{}, 0, true, 15, '上传记录 签到二维码 加入聊天'],
    [{ minType: 1 }, 0, true, 15, '签到二维码 加入聊天'],
    [{}, '0', false, 15, '二维码签到 加入聊天'],
    [{}, 1, false, 15, '(已签到) 加入聊天'],
    [{}, 0, true, 25, '上传记录 (已结束) 聊天记录'],
    [{}, 1, false, 25, '(已结束) 聊天记录'],
    [{ delMeet: -1 }, 0, true, 5, '(已撤销)'],
    [{ delMeet: -1 }, 0, true, 15, '(已撤销) 加入聊天'],
    [{ delMeet: '-1' }, 1, false, 25, '(已撤销) 聊天记录'],
  ]
  for (const [notice, isdaoq, organises, now, expected] of cases) {
    // The meeting lasts from 10 to 20, so 5, 15 and 25 are before, during and after it. The case
    // is spread last to set minType or delMeet.
    const record = { _id: '1', userId: '2', title: '', notType: 1, minType: 0, attendtime: 10, endTime: 20, ...notice }
    // A place without a button holds something falsy, which becomes an empty list here and so
    // drops out.
    const shown = meetingButtons(record, isdaoq, organises, now).flatMap(button => button || [])
    expect(shown.map(({ text, act }) => (act ? text : `(${text})`)).join(' ')).toBe(expected)
  }
})

test('an officer publishes a notice, a member reads it, and those who have not are reminded', async () => {
  const demo = await openApp({ phone: officer })
  const inbox = openScreen('gaiban/manage/Newnotice', {})
  await tap('发布')
  await tap('下一步')
  await onScreen('gaiban/manage/commentN')
  await tap('发布')
  await see('请填写通知公告主题')
  await tap('确认')
  // Screens beneath stay in the document but are inert, so the selector reaches the one in front.
  // The fields are told apart by their order alone: subject first, unit second.
  const [title, unit] = document.querySelectorAll<HTMLInputElement>('section:not([inert]) input')
  for (const [input, text] of [
    [title, '春节放假安排'],
    [unit, '办公室'],
  ] as const) {
    input.value = text
    // Setting a value by script sends no event, and without one the form would not learn of the
    // text.
    input.dispatchEvent(new Event('input'))
  }
  await enter('请输入', '放假七天\n请提前安排好工作。')
  await tap('通知人员')
  await tap('中共江岸集团委员会')
  await tap('科技党总支')
  await tap('软件研发党支部')
  // Somebody from the member's own branch whose number does not start with 138, and so none of the
  // accounts above. This person never opens the notice and is the one to be reminded.
  const other = demo.tenant.members(account(demo, member).bumenId).find(({ phone }) => !phone.startsWith('138'))!
  await tick('林雪')
  await tick(other.name)
  await tap('确认(2)')
  await onScreen('gaiban/manage/commentN')
  await see(`${other.name},林雪`)

  // What was written stays when it does not arrive.
  demo.fail('notice/insert', 'refuse')
  await tap('发布')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  demo.fail('notice/insert', null)
  // Registered after the refused attempt and before the accepted one, so the single push expected
  // belongs to the notice that was really published.
  const pushed = pushesTo(demo, member)
  await tap('发布')
  await see('发布成功')
  // Publishing has to lead back to the very window it began from; a new list with the same path
  // would not do.
  await until(() => expect(topWindow()).toBe(inbox))
  await see('春节放假安排')
  const notice = called(demo, '春节放假安排')
  expect(pushed).toMatchObject([{ type: '811', typeId: notice._id }])

  handTo(demo, member)
  inbox.close()
  const own = openScreen('gaiban/manage/Newnotice', {})
  await see('春节放假安排')
  await tap('春节放假安排')
  await see('放假七天 请提前安排好工作。')
  await see(/已读 ?1人/)
  pressBack()
  // The list was loaded before the notice was opened, so its label has to change on return without
  // a new request by the test. The lookup is repeated because the row may be drawn again
  // meanwhile.
  await until(() => expect(find('春节放假安排')!.closest('button')!.textContent).toContain('已阅'))
  own.close()

  handTo(demo, officer)
  openScreen('gaiban/manage/commentNotice', { noticeId: notice._id })
  await tap('阅读情况')
  await see('未读(1人)')
  await see(other.name)
  const reminded = pushesTo(demo, other.phone)
  await tap('提醒未读人员')
  await see('通知发送成功')
  expect(reminded).toMatchObject([{ type: '811', typeId: notice._id }])
  // Still the one push from publishing: the reminder went to the person who had not read, not to
  // the member who had.
  expect(pushed).toHaveLength(1)
})

test('a receiver signs in to the meeting with the publisher’s ticket, and minutes follow', async () => {
  const demo = await openApp({ phone: officer })
  const notice = called(demo, '数据安全培训')
  const waits: string[] = []
  // Kept to be called with demo as its this, which a method loses once it is taken off its object.
  const usual = demo.fetch
  demo.fetch = async request => {
    // An address without the mark splits into one part and leaves ticket undefined, so only the
    // requests that carry a ticket are noted.
    const [, ticket] = request.url.split('qrSinId/')
    if (ticket) waits.push(decodeURIComponent(ticket))
    return usual.call(demo, request)
  }
  const detail = openScreen('gaiban/manage/AnnouncDetail', { noticeId: notice._id })
  await see(/实到 ?0人/)
  await tap('签到二维码')
  await until(() => expect(waits).toHaveLength(1))

  handTo(demo, member)
  const mine = openScreen('gaiban/manage/AnnouncDetail', { noticeId: notice._id })
  await tap('二维码签到')
  await tap('输入')
  // Puts a line break before the first '&' of the ticket; signing in has to succeed all the same.
  await enter('粘贴或输入二维码的文字', waits[0].replace('&', '\n&'))
  await tap('确定')
  await see('会议签到')
  await tap('确认签到')
  await see('已签到')
  // This message is meant for the publisher, whose detail is still open beneath the member's and
  // hears of the sign-in there.
  await until(() => expect(shownBox()?.text).toBe('林雪签到成功\n是否继续扫描签到！'))
  handTo(demo, officer)
  mine.close()
  await tap('取消')
  await see(/实到 ?1人/)
  // Once the member's window and the message are gone, the publisher is back at the detail, and
  // its count has risen from 0 to 1.
  expect(topWindow()).toBe(detail)

  await tap('到会情况')
  await onScreen('gaiban/manage/mettingP')
  await see('林雪')
  pressBack()
  await tap('上传记录')
  await tap('发布')
  await see('请填会议简要记录内容')
  await tap('确认')
  await enter('请输入', '明确了三项整改措施。')
  await tap('发布')
  await see('发布成功')
  await tap('确认')
  await see('明确了三项整改措施。')
  // A meeting has one set of minutes, so the button leaves once they are there, as in the case
  // with minType 1 above.
  await gone('上传记录')
})

test('the chat of a meeting gets what it asks for, and nothing of it stands in the page’s marks', async () => {
  const demo = await openApp({ phone: member })
  // These characters would cut a query apart if they went in as they are. Read back through
  // searchParams, the password has to be whole.
  storedLogin.write(member, 'a&b =c')
  const notice = called(demo, '新员工见面会')
  openScreen('gaiban/manage/AnnouncDetail', { noticeId: notice._id })
  await tap('聊天记录')
  await see('聊天室')
  const { id, address, serial } = topWindow()!
  const { searchParams, pathname } = new URL(address)
  // The id is the address without its query. As the page's data-screen carries that id, the number
  // and the password stay out of the markup.
  expect(id).toBe(`${location.origin}${pathname}`)
  // Spread into pairs, so the order of the parameters is compared along with their values.
  expect([...searchParams]).toEqual([
    ['_phone', member],
    ['_password', 'a&b =c'],
    ['qiniuRoot', `${location.origin}/files/`],
    ['chatRoomId', notice._id],
    ['history', '1'],
    ['httpRoot', `${location.origin}/r/`],
  ])
  expect(document.querySelector(`[data-window="${serial}"]`)!.getAttribute('data-screen')).toBe(id)
})

test('a meeting of organisational life asks for its times first, and for a category before a branch', async () => {
  const demo = await openApp({ phone: officer })
  const list = openScreen('gaiban/manage/MeetNotice', {})
  await tap('发布')
  await onScreen('gaiban/manage/MeetN')
  await tap('发布单位')
  await see('选择或者填写发布单位前请选择会议分类！')
  await tap('确认')
  await tap('发布')
  await see('请选择正确会议开始时间')
  await tap('确认')
  for (const label of ['会议开始时间', '会议结束时间']) {
    await tap(label)
    // An hour that is still to come.
    const [year] = [...document.querySelectorAll('section:not([inert]) .van-picker-column')].filter(column =>
      column.checkVisibility(),
    )
    // The second row of the first visible column, which holds the years. Columns of a picker that
    // is not shown may remain in the page, hence the test for visibility.
    const next = [...year.querySelectorAll<HTMLElement>('.van-picker-column__item')][1]
    next.click()
    await tap('确认')
  }
  await tap('发布')
  await see('请填写会议主题')
  await tap('确认')
  await tap('会议分类')
  await see('党员大会')
  expect(find('主题党日')).toBeUndefined()
  await tap('确认')
  const unit = [...document.querySelectorAll<HTMLTextAreaElement>('section:not([inert]) textarea')][0]
  // File inputs are left out because a browser throws when a script gives them a text as value.
  const inputs = document.querySelectorAll<HTMLInputElement>('section:not([inert]) input:not([type=file])')
  // One text goes into all the fields, the unit included, so the next attempt can fail on the
  // branch alone.
  for (const input of [...inputs, unit]) {
    input.value = '年度党员大会'
    input.dispatchEvent(new Event('input'))
  }
  // A name alone is no branch.
  await tap('发布')
  await see('请选择部门！')
  await tap('确认')
  document.querySelector<HTMLElement>('section:not([inert]) [aria-label=选择发布单位]')!.click()
  await tap('中共江岸集团委员会')
  await tap('科技党总支')
  await tap('软件研发党支部')
  await enter('请输入', '总结全年工作')
  await tap('发布')
  await see('请选择到会人员')
  await tap('确认')
  await tap('到会人员')
  await tap('中共江岸集团委员会')
  await tap('科技党总支')
  await tap('软件研发党支部')
  await tick('林雪')
  await tap('确认(1)')
  await see('林雪')
  const asked = watchRequests(demo)
  await tap('发布')
  await see('发布成功')
  await until(() => expect(topWindow()).toBe(list))
  const [, sent] = asked.find(([name]) => name === 'notice/insert')!
  // The form has no position to send, and it travels as the word 'null' rather than being left
  // out.
  expect(sent).toMatchObject({
    notType: '1',
    mtype: '1',
    meetId: '1',
    forBumenId: account(demo, officer).bumenId,
    images: '',
    'gpsPoint.latitude': 'null',
    'gpsPoint.longitude': 'null',
    signDistance: '300',
    preAlertHour: '60',
    alerted: '0',
    isupfile: '1',
    userIds: account(demo, member)._id,
  })
  // The place reads like the subject because the loop above gave both the same text.
  await see(/会议地点：年度党员大会/)
})

test('a classic notice goes through its module to the people chosen, and anyone can remind the others', async () => {
  const demo = await openApp({ phone: classicOfficer })
  const list = openScreen('dy/manage/inform/list', {})
  await tap('发布')
  await tap('下一步')
  await see('请选择通知公告类型')
  await tap('支部公告')
  // The module goes, and comes back.
  const back = answering(demo, 'reuseFunctionCategory/findReuseFunctionListFunctionType', { success: true, data: [] })
  // Asked again, the server has no modules, and the one that was chosen disappears. The choice has
  // to go with it: going on asks for a type, and after the module's return it must be tapped anew.
  topWindow()!.refresh()
  await gone('支部公告')
  // The same words were shown a moment ago, so they have to be gone first, or the next check could
  // be met by the old message.
  await until(() => expect(pendingToast()).toBeUndefined())
  await tap('下一步')
  expect(pendingToast()).toBe('请选择通知公告类型')
  back()
  topWindow()!.refresh()
  await tap('支部公告')
  await tap('下一步')
  await onScreen('dy/manage/inform/launch')
  await tap('提交')
  await see('标题')
  const [title, unit] = document.querySelectorAll<HTMLInputElement>('section:not([inert]) input')
  for (const input of [title, unit]) {
    input.value = '工会体检通知'
    input.dispatchEvent(new Event('input'))
  }
  await enter('请输入', '周五上午八点，空腹。')
  await tap('提交')
  await see('通知人员')
  // One receiver from each edition. The first will read the notice, the second will be left to
  // remind.
  const receivers = [classicMember, member].map(phone => account(demo, phone))
  const people = receivers.map(({ _id: id, name }) => ({ id, name }))
  // The choice reaches the form as an event at its window: the ids and names to send, and the line
  // to show.
  topWindow()!.fire('joinpeople', { selectArr: people, joinpeople: ' 刘晓梅...等2人参加会议！' })
  await see('刘晓梅...等2人参加会议！')
  const asked = watchRequests(demo)
  await tap('提交')
  await see('提交成功')
  await until(() => expect(topWindow()).toBe(list))
  await see('工会体检通知')
  // The screen for choosing a module must have closed with the form, or going back from the list
  // would end there.
  expect(allWindows()).not.toContainEqual(expect.objectContaining({ path: 'dy/manage/inform/classlist' }))
  const [, sent] = asked.find(([name]) => name === 'newnotice/insert')!
  expect(sent.userIds).toBe(people.map(({ id }) => id).join(';'))

  handTo(demo, classicMember)
  // The list was loaded for the officer and has to be loaded again for its new user before its
  // marks mean anything.
  list.run('refresh')
  await answered()
  await tap('工会体检通知')
  await see('周五上午八点，空腹。')
  await see('暂无上传附件。')
  await tap('阅读情况')
  // Two were chosen and one has just opened it, which leaves one.
  await see('未阅(1人)')
  const reminded = pushesTo(demo, member)
  await tap('未阅人员再次通知')
  await see('通知成功！')
  expect(reminded).toHaveLength(1)
  pressBack()
  pressBack()
  // The mark has followed by itself.
  await until(() => expect(find('工会体检通知')!.closest('button')!.textContent).toContain('已阅'))

  // It stands in the list of its own module.
  for (const [code, listed] of [
    ['zhiBuGongGao', true],
    ['tongZhiGongGao', false],
  ] as const) {
    const own = openScreen('dy/manage/inform/list', { classsid: moduleOf(demo, code)._id })
    // Waits for a row of some kind, so that a list still empty is not taken for one without this
    // notice.
    await see(/未阅|已阅/)
    expect(!!find('工会体检通知')).toBe(listed)
    own.close()
  }
})

test('a work notice reaches everybody at its time, its markup shown only on its own page', async () => {
  const demo = await openApp({ phone: member })
  const pushed = pushesTo(demo, member)
  const body = new URLSearchParams({ text: '<p>请 <b>今天</b> 提交周报</p>', minutes: '1' })
  // Only timeouts and the clock are replaced; promises and frames run on, so screens still draw.
  // It comes before the request so that the minute is counted on the replaced clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  await demo.fetch(new Request('http://demo/r/demo/timedNotice', { method: 'POST', body }))
  const [{ _id: typeId }] = timedNotices(demo.tenant)
  const list = openScreen('gaiban/manage/timin/timinMessage', {})
  await see('本月党费缴纳将于月底截止，请及时缴纳。')
  // Before the minute is over there is neither a push nor a row in the list.
  expect([pushed, find('请 今天 提交周报')]).toEqual([[], undefined])
  vi.advanceTimersByTime(60_000)
  expect(pushed).toMatchObject([{ type: '1101', typeId }])
  list.run('refresh')
  // In the list the tags are stripped and the words remain as one line.
  await tap('请 今天 提交周报')
  // Here the markup is live, so the bold word is an element of its own and can be found by itself.
  await see('今天')
  expect(topWindow()).toMatchObject({ id: `timinDateil${typeId}.html`, params: { timId: typeId } })
})

test('a file that comes with minutes opens, or says why not', async () => {
  const demo = await openApp({ phone: member })
  openScreen('gaiban/manage/AnnouncDetail', { noticeId: called(demo, '新员工见面会')._id })
  const file = await see('点击查看附件')
  // Clear of the buttons at the foot.
  file.scrollIntoView({ block: 'center' })
  const usual = demo.fetch
  // Only the attachment is missing; other requests go through as before, so the screen itself
  // keeps working.
  demo.fetch = async request =>
    request.url.endsWith('agenda.pdf') ? new Response('', { status: 404 }) : usual.call(demo, request)
  await tap('点击查看附件')
  await until(() => expect(shownBox()).toMatchObject({ title: '我的软件', text: '文件打开失败: 404' }))
  await tap('确认')
  demo.fetch = usual
  // Gives back an object because null is how a browser says that no window was opened.
  const opened = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  await tap('点击查看附件')
  await see('文件下载中！')
  await until(() => expect(opened).toHaveBeenCalledOnce())
})

test('the personal tab is marked until the last notice has been read', async () => {
  const demo = await openApp({ phone: member })
  const { _id } = account(demo, member)
  // Everybody's notices are marked as read by this user and then one is unmarked, so exactly one
  // is left to keep the dot.
  for (const { read } of notices(demo.tenant)) read.add(_id)
  const last = called(demo, '关于启用新版门禁系统的通知')
  last.read.delete(_id)
  const { serial } = openScreen('gaiban/index/me', {})
  const dot = () => document.querySelector(`[data-window="${serial}"] .van-badge--dot`)
  await until(() => expect(dot()).toBeTruthy())
  await answered()
  await tap('我的通知')
  await tap(last.title)
  await see('阅读情况')
  await answered()
  pressBack()
  // The first step back ends at the list, with the tab still covered. The dot goes after the
  // second, when the tab is in front again.
  expect(dot()).toBeTruthy()
  pressBack()
  await until(() => expect(dot()).toBeNull())
})
