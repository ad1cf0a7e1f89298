/*
 * Exercises the revised edition's hub and detail screens for an organiser and an ordinary member.
 * The first two tests feed tables of states straight to the functions that choose the buttons. The
 * others open screens on a demo server, often after changing its meetings or making an endpoint
 * fail, and check the visible text, the window on top and the requests sent. A screen that is
 * already open shows a change to the demo's data only once it loads again, hence the explicit
 * refreshes and reopenings.
 */
import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'
import { meetingState, meetings } from '../../demo/meets/meetings'
import { daysAgo, titled } from '../../demo/tenant/module_records'
import { memberButtons, organiserButtons } from '../../src/meets/detail/meeting_details'
import { useTransport } from '../../src/platform/http'
import { dropDialogs } from '../../src/platform/windows/dialogs'
import { findWindow, topWindow } from '../../src/platform/windows/windows'
import { write } from '../form_filling'
import {
  account,
  answering,
  enter,
  find,
  gone,
  handTo,
  meetingCalled,
  onScreen,
  openApp,
  openScreen,
  partOf,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const folder = 'gaiban/funmodule/conferActivities/meeting/'
const organiser = '13800000003'
const member = '13800000004'

const open = (screen: string, params: object) => openScreen(folder + screen, params)
/**
 * Sections marked inert are left out, so the text of a screen lying beneath the current one does
 * not count.
 */
const texts = (selector: string) =>
  [...document.querySelectorAll(`section:not([inert]) ${selector}`)].map(({ textContent }) => textContent)

test('what an organiser can do, by state', () => {
  const cases: [type: number, state: number, buttons: ReturnType<typeof organiserButtons>][] = [
    [101, 0, { change: true, ticket: false }],
    [101, 1, { change: false, ticket: true }],
    [201, 2, { change: false, ticket: true }],
    [401, 3, { change: false, ticket: false }],
    [101, 5, { change: false, ticket: false }],
    [101, -1, { remove: true }],
    [102, 3, {}],
    [402, -1, {}],
  ]
  // toEqual treats a missing key like an undefined one but not like false, so the table tells a
  // button that is withheld from one that does not apply. State -1 offers removal for type 101 and
  // nothing for 402.
  for (const [type, state, buttons] of cases)
    expect(organiserButtons({ type, state }), `${type} ${state}`).toEqual(buttons)
})

test('what a member can do, by the meeting’s state and the own', () => {
  // Who may ask for leave, what the sign-in reads, and whether it does anything.
  const cases: [type: number, state: number, own: number, leave: boolean, text?: string, works?: boolean][] = [
    [101, 0, 1, true, '会议签到', true],
    [101, 0, 4, true, '会议签到', true],
    [101, 1, 2, true, '已签到'],
    [101, 1, 3, true, '会议签到', true],
    [101, 1, 6, true, '会议签到', true],
    [101, 2, 0, false, '会议签到', true],
    [101, 2, 2, false, '已签到'],
    [101, 2, 3, false, '迟到'],
    [101, 2, 4, false, '已请假'],
    [101, 2, 7, false, '会议签到', true],
    [101, 3, 5, false, '缺勤'],
    [101, 4, 4, false, '已结束'],
    [101, 5, 2, false, '已结束'],
    [101, -1, 1, false],
    [102, 2, 1, false, '已结束'],
    [402, 0, 2, false, '已结束'],
  ]
  for (const [type, state, own, leave, text, works = false] of cases) {
    // The cast lets a conference with just type and state through the type check, as the rule is
    // given nothing else about the meeting.
    const { leave: asks, sign } = memberButtons({ state: own, conference: { type, state } as never })
    // A sign-in entry works when it exists and has no colour. Being late (own state 3) still
    // leaves it working in meeting state 1, but in state 2 it turns into the plain word 迟到.
    expect([asks, sign?.text, !!sign && !sign.color], `${type} ${state} ${own}`).toEqual([leave, text, works])
  }
})

test('the hub shows what the rights and the tenant’s mode allow', async () => {
  const all = ['我参与的', '我的待办', '我发起的']
  const cases: [phone: string, type: number, mode: number, tabs: string[], launch?: string][] = [
    [organiser, 1, 1, all, 'meetinglaunch'],
    [organiser, 4, 2, ['我参与的', '我发起的'], 'recordlaunch'],
    [organiser, 2, 5, all],
    [member, 1, 1, ['我参与的', '我的待办']],
    [member, 4, 2, ['我参与的']],
  ]
  for (const [phone, type, mode, tabs, launch] of cases) {
    const demo = await openApp({ phone })
    // The mode is set on the server for this type before the hub opens, because the hub asks for
    // it while loading.
    await demo.fetch(new Request(`http://demo/r/demo/meetingMode?type=${type}&mode=${mode}`, { method: 'POST' }))
    open('myagenda', { type })
    await until(() => expect(texts('.van-tab')).toEqual(tabs))
    // Launching takes both the right and a known mode: the organiser with mode 5 keeps all three
    // tabs but gets no launch button, and a member gets none in a valid mode either.
    await until(() => expect(find('发起') !== undefined).toBe(!!launch))
    expect(find('部门统计') !== undefined).toBe(phone === organiser && type !== 4)
    if (mode === 5) await see('当前租户会议模式配置异常，请于后端配置对应会议记录模式！')
    // The message about a wrong mode would otherwise still be open when the next case starts.
    dropDialogs()
    if (!launch) continue
    await tap('发起')
    await onScreen(folder + launch)
    // Mode 1 leads to the launch of a meeting ('huiyi'), mode 2 to that of a record ('jilu'). The
    // type is passed on unchanged.
    expect(topWindow()!.params).toEqual({ type, mode: mode === 1 ? 'huiyi' : 'jilu' })
  }
  // A successful answer without any mode in it must end in the same message as an unknown mode.
  answering(await openApp({ phone: member }), 'app/conference/tenant/findTConf', { success: true, data: {} })
  open('myagenda', { type: 1 })
  await see('当前租户会议模式配置异常，请于后端配置对应会议记录模式！')
})

test('a hub whose rights did not come waits for another try', async () => {
  const demo = await openApp({ phone: member })
  demo.fail('user/myfunction', 'break')
  const hub = open('myagenda', { type: 1 })
  await tap('确认')
  // The failure must also end the waiting state, or the hub would stay busy behind its reload
  // button.
  expect(hub.state.waiting).toBe(null)
  demo.fail('user/myfunction', null)
  await tap('重新加载')
  await see(titled('第Q季度党员大会'))
  await until(() => expect(hub.state.waiting).toBe(null))
})

test('to-dos that did not come are not told as none', async () => {
  const demo = await openApp({ phone: member })
  demo.fail('app/conference/tenant/findTConf', 'break')
  open('myagenda', { type: 1 })
  await tap('确认')
  await see(titled('第Q季度党员大会'))
  await tap('我的待办')
  // The two endpoints fail in turn. The mode now arrives and the to-dos do not, so the tab has to
  // report a failed load instead of an empty list.
  demo.fail('app/conference/tenant/findTConf', null)
  demo.fail('app/conference/detail/findAllSignIn', 'break')
  await tap('重新加载')
  await tap('确认')
  await tap('我的待办')
  await see('没有加载成功，下拉重试')
  expect(find('暂无会议签到')).toBeUndefined()
})

test('a choice of one filter empties the other; searches and later pages belong to it', async () => {
  const demo = await openApp({ phone: member })
  const [first] = meetings(demo.tenant).filter(({ type }) => type === 101)
  const person = account(demo, member)
  // Twenty-five meetings in which this member signed in on time: enough rows to make the list ask
  // for a second page under the 已签到 filter.
  for (let at = 0; at < 25; at++) {
    const attendances = [{ _id: `x${at}`, userId: person._id, read: true, signed: 'in time' as const, leave: [] }]
    meetings(demo.tenant).push({
      ...first,
      _id: `m${at}`,
      title: `班子会${at}`,
      start: '2026-05-06 09:00',
      end: '2026-05-06 10:00',
      attendances,
    })
  }
  const asked = watchRequests(demo)
  const last = () => asked.filter(([endpoint]) => endpoint.endsWith('detail/query')).at(-1)![1]
  open('myagenda', {})
  await see(titled('第Q季度党员大会'))
  expect(last()).toMatchObject({ page: '1', 'in:conference.type|array-integer': '101,102' })
  // The meeting's state, the member's own state and the page. 进行中 sends 2 in the first field and
  // 已签到 sends 2 in the second; either choice empties the other field and goes back to page 1.
  const fields = () => [last()['in:conference.state|array-integer'], last()['in:state|array-integer'], last().page]
  for (const [item, sent] of [
    ['进行中', ['2', '', '1']],
    ['已签到', ['', '2', '1']],
  ] as const) {
    await tap('筛选')
    await tap(item)
    await gone(item)
    await until(() => expect(fields()).toEqual(sent))
  }
  // A day without leading zeros.
  await see('6日')
  await see('5月')
  const list = document.querySelector('section:not([inert]) .van-pull-refresh')!.parentElement!
  // The scrolling is part of what is retried, because the list grows as rows arrive and its end
  // moves further down.
  await until(() => {
    list.scrollTop = list.scrollHeight
    expect(fields()).toEqual(['', '2', '2'])
  })
  await enter('请输入', '班子会7')
  await tap('搜索')
  await until(() => expect(last()['regex:conference.title']).toBe('班子会7'))
  // Of the titles 班子会0 to 班子会24 just one contains 班子会7, since in 班子会17 another digit stands before
  // the 7.
  await until(() => expect(texts('.van-list button')).toHaveLength(1))
  expect(document.querySelector<HTMLInputElement>('section:not([inert]) input')!.value).toBe('')
})

test('sign-in opens half an hour before the start, while the member waits', async () => {
  const demo = await openApp({ phone: member })
  const meeting = meetingCalled(demo, '党课：读懂高质量发展')
  const detailId = partOf(demo, meeting, member)._id
  // Rewrites the start time in the answers for one attendance and lets other answers through. The
  // time is fixed when this is called, not per request, so loading again does not push the start
  // away.
  const startsIn = (ms: number) => {
    const attendtime = Date.now() + ms
    useTransport(async request => {
      const answer = await demo.fetch(request)
      if (!request.url.includes('detail/findById')) return answer
      const record = await answer.json()
      record.data.conference.attendtime = attendtime
      // Reading the JSON uses up the body of the answer, so a new response has to carry the
      // changed record.
      return new Response(JSON.stringify(record))
    })
  }
  // Looked up anew on each call, since the screen in front changes during the test.
  const button = () => document.querySelector<HTMLButtonElement>('section:not([inert]) .page-foot button:last-child')!
  // Longer than the browser's timers reach.
  startsIn(60 * 86_400_000)
  const early = open('myjoinmeetingdetails', { detailId })
  await see('未开始')
  // Sixty days are 5,184,000,000 ms, and a browser timer holds at most 2,147,483,647. A single
  // timeout of that length would fire at once and open the sign-in, so the test gives it time to
  // do so before looking.
  await settled()
  expect([button().textContent, button().disabled]).toEqual(['会议签到', true])
  early.close()

  // setTimeout stays real, so waits built on it still end while the clock stands still. Date is
  // replaced before startsIn reads it, which puts the start on the same clock as the screen.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] })
  startsIn(31 * 60_000)
  open('myjoinmeetingdetails', { detailId })
  await see('未开始')
  expect(button().disabled).toBe(true)
  // One minute brings the start from 31 to exactly 30 minutes away, the first moment at which
  // sign-in is allowed. The screen has to notice by itself, as nothing reloads it.
  await vi.advanceTimersByTimeAsync(60_000)
  await until(() => expect(button().disabled).toBe(false))
  button().click()
  await onScreen(`${folder}erweimatool`)
  expect(topWindow()!.params).toEqual({ detailId, conferId: meeting._id, title: meeting.title })

  handTo(demo, organiser)
  // The format drops the seconds: at 10:00:40 the start becomes 10:31, which is 30 minutes and 20
  // seconds away. The button is therefore still closed at first, and two minutes are enough to
  // open it.
  meeting.start = dayjs().add(31, 'minute').format('YYYY-MM-DD HH:mm')
  open('meetingdetails', { detaillsId: meeting._id })
  expect((await see('签到二维码')).closest('button')!.disabled).toBe(true)
  await vi.advanceTimersByTimeAsync(2 * 60_000)
  await until(() => expect(find('签到二维码')!.closest('button')!.disabled).toBe(false))
})

test('the figures agree with the lists behind them', async () => {
  const demo = await openApp({ phone: organiser })
  const meeting = meetingCalled(demo, titled('第Q季度党员大会'))
  open('meetingdetails', { detaillsId: meeting._id })
  await see(titled('第Q季度党员大会'))
  await tap('参会人员')
  await see('已阅 12人')
  await tap(/^会议通知/)
  await see('未阅读(6)')
  await tap('已阅读(12)')
  await see('已阅读人数：12')
  // Loading has to be over before requests are watched, because the reminder is expected as the
  // very first one recorded.
  await settled()
  await tap('未阅读(6)')
  // Ten rows a page: the count is that of the whole list.
  const asked = watchRequests(demo)
  await tap('再次提醒')
  await see('提醒成功')
  expect(asked[0]).toMatchObject(['app/conference/sedNotice', { conferId: meeting._id }])

  // Everybody reads it: the reminder goes, and so do the figures of the screen beneath.
  for (const attendance of meeting.attendances) attendance.read = true
  const readers = topWindow()!
  // Refreshing the list of readers must reach the figures on the detail screen as well, which is
  // looked at once this window closes.
  readers.run('refresh')
  await see('未阅读(0)')
  expect(find('再次提醒')).toBeUndefined()
  readers.close()
  await see('未阅 0人')
  await tap(/^会议签到/)
  await see('全部(18)')
  await tap('筛选')
  await tap('已签到')
  // The total follows the filter: 18 are invited, and none of them has signed in.
  await see('全部(0)')
  await see('没有符合条件的人员')

  // Nobody but the organiser reminds.
  for (const attendance of meeting.attendances) attendance.read = false
  // With launchuser naming somebody else the reminder stays away although 18 people have not read
  // the notice, so it is not the count that hides it here.
  open('informdetails', { meetid: meeting._id, launchuser: 'someone' })
  await see('未阅读(18)')
  expect(find('再次提醒')).toBeUndefined()
})

test('an officer runs a colleague’s meeting but for the reminder, and a member can only read it', async () => {
  const demo = await openApp({ phone: organiser })
  const all = meetings(demo.tenant).filter(({ type }) => type === 101)
  // The meetings pass to a colleague, so the account in use holds the officer's rights without
  // having called them.
  for (const meeting of all) meeting.userId = account(demo, '13800000001')._id
  const inState = (state: number) => all.find(meeting => meetingState(meeting) === state)!
  const past = meetingCalled(demo, '党小组会：夜班安全提醒')
  // Without minutes the record offers its upload again.
  past.minutes = undefined

  open('myagenda', { type: 1 })
  await tap('我的待办')
  await tap(past.title)
  await tap('会议记录')
  await tap('点击上传')
  await write('已传达')
  await tap('保存提交')
  await see('已传达')
  await tap('参会人员')
  await see(/^请假管理/)

  open('meetingdetails', { detaillsId: inState(2)._id })
  await tap('签到二维码')
  await see('扫一扫上面的二维码图案，进行签到')

  const next = open('meetingdetails', { detaillsId: inState(0)._id })
  await tap('参会人员')
  await tap(/^会议通知/)
  // At least one person must be unread. With a count of zero the reminder is hidden from the
  // organiser too, and its absence would prove nothing.
  await see(/^未阅读\([1-9]/)
  expect(find('再次提醒')).toBeUndefined()
  topWindow()!.close()
  await tap('会议详情')
  await tap('变更')
  await onScreen(`${folder}changemsg`)
  next.close()

  handTo(demo, member)
  open('meetingdetails', { detaillsId: inState(0)._id })
  await see(inState(0).title)
  // Buttons that come late would be missed by a check for absence, so loading must be finished
  // first.
  await settled()
  expect([find('变更'), find('签到二维码')]).toEqual([undefined, undefined])
  await tap('参会人员')
  await see(/^会议签到/)
  expect(find(/^请假管理/)).toBeUndefined()
})

test('a cancelled meeting is deleted, and gone from the hub; a refusal leaves it open', async () => {
  const demo = await openApp({ phone: organiser })
  open('myagenda', { type: 1 })
  await tap('我发起的')
  await tap('筛选')
  await tap('已取消')
  // Waits until the filter has taken effect before searching: this meeting is in the unfiltered
  // list and not among the cancelled ones.
  await gone(titled('第Q季度党员大会', daysAgo(92)))
  await enter('请输入', '党课')
  await tap('搜索')
  await tap('党课：港口的红色记忆')
  await see('已取消')
  // The window is kept by reference, since after a refusal its closed flag tells whether the
  // screen stayed.
  const detail = findWindow('meetingdetails.html')!
  demo.fail('app/conference/delById', 'refuse')
  await tap('删除')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  expect(detail.closed).toBe(false)
  demo.fail('app/conference/delById', null)
  await tap('删除')
  await see('删除成功')
  await onScreen(`${folder}myagenda`)
  // The list keeps its tab, its search and its filter.
  await see('没有找到“党课”')
  await tap('筛选')
  // The title that comes back does not contain 党课, so choosing a filter drops the search along
  // with the former state.
  await tap('全部')
  await see(titled('第Q季度党员大会', daysAgo(92)))
})

test('a meeting on display outlives a later answer of the wrong shape', async () => {
  const demo = await openApp({ phone: organiser })
  const { _id, title } = meetingCalled(demo, '党小组会：夜班安全提醒')
  open('meetingdetails', { detaillsId: _id })
  await see(title)
  for (const answer of [{}, 'ok', '<h1>请先登录无线网络</h1>']) {
    // From here on each request gets the same answer with an ordinary success status, so the
    // screen can tell that it is unusable by its shape alone: an object without data, a bare word,
    // or a page of markup in a string.
    demo.fetch = async () => Response.json(answer)
    topWindow()!.run('refresh')
    await settled()
    // expect.anything() matches whatever is neither null nor undefined, so the title must still be
    // found while the failure note must not.
    expect([find(title), find('没有加载成功')]).toEqual([expect.anything(), undefined])
  }
})

test('the record offers an upload only while it holds nothing', async () => {
  const demo = await openApp({ phone: organiser })
  const meeting = meetingCalled(demo, '党小组会：夜班安全提醒')
  // If the image's handler ever ran, it would rename the document. The title is compared near the
  // end, after the minutes have been on display.
  meeting.minutes = '<p>双人值守。</p><img src=x onerror="document.title=\'broken in\'">'
  // The changes pile up on one meeting: the second call empties photos and attachments, the third
  // removes the minutes as well, and only then is 点击上传 offered.
  const show = async (changes: Partial<typeof meeting>) => {
    Object.assign(meeting, changes)
    open('meetingdetails', { detaillsId: meeting._id })
    await see(meeting.title)
    await tap('会议记录')
  }
  await show({})
  await see('双人值守。')
  expect([find('拍照上传'), find('点击上传')]).toEqual([undefined, undefined])
  await show({ scenePhotos: [], attachments: [] })
  await see('拍照上传')
  expect(find('点击上传')).toBeUndefined()
  await show({ minutes: undefined })
  await see('（请在PC端编辑提交）')
  await tap('点击上传')
  await onScreen(`${folder}upmeetingrecord`)
  expect(topWindow()!.params).toEqual({ upmeetid: meeting._id })
  expect(document.title).not.toBe('broken in')
  // The organiser comes back to the same tab.
  await write('已传达')
  await tap('保存提交')
  await see('已传达')
})
