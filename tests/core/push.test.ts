/*
 * Follows push messages from the line that delivers them to the window that each one opens. Most
 * tests start the demo app through openFrame, hand a message to its phone with push, and then look
 * at the top window or at the texts on screen. The first two tests leave the demo out and feed
 * onPush through a replaced transport, and one calls readPayload directly. Clock, timers, system
 * name and visibility are replaced where a test needs them, and they must be set before the
 * message that is to meet them.
 */
import { expect, test, vi } from 'vitest'
import { meetings } from '../../demo/meets/meetings'
import { type Push, phones, sendPush } from '../../demo/phone/phones'
import type { Demo } from '../../demo/server'
import { readPayload } from '../../src/core/shell/frame/push_messages'
import { useTransport } from '../../src/platform/http'
import { notifications } from '../../src/platform/notifications'
import { onPush } from '../../src/platform/push'
import { runtime } from '../../src/platform/runtime'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { answering, find, gone, onScreen, openApp, see, settled, tap, until, watchRequests } from '../phone'

/**
 * Resolves only when the first phone of the tenant has its `write`, the function through which
 * messages come in. A test may therefore push as soon as this returns.
 */
async function openFrame(path: string): Promise<Demo> {
  const demo = await openApp({ phone: '13800000003' })
  // No notice has these ids.
  answering(demo, 'notice/noticeDetail', null)
  createWindow(path).show()
  await until(() => expect([...phones(demo.tenant).values()][0]?.write).toBeDefined())
  return demo
}

/**
 * The spread comes last, so a test names just the fields that differ: `{ type: '812' }` still has
 * typeId '5' and shows no notification.
 */
const push = (demo: Demo, message: Partial<Push>) =>
  sendPush(demo.tenant, { type: '811', typeId: '5', title: '通知', text: '请查看', notify: false, ...message })

/**
 * Both properties change before the event goes out, so a listener sees the new state whichever of
 * the two it reads.
 */
function inFront(shown: boolean): void {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(!shown)
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(shown ? 'visible' : 'hidden')
  document.dispatchEvent(new Event('visibilitychange'))
}

test('a server in trouble is asked for messages again', async () => {
  // With setTimeout alone replaced, promises and streams go on as usual while the pauses between
  // attempts pass without real waiting.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // One answer for each attempt: a failure, a page that holds no message, and a message. In the
  // page `{ color: red }` is no JSON, while `{}` is JSON without a title; neither may reach
  // `heard` or raise an error.
  const answers = [
    new Response('', { status: 502 }),
    new Response('<style>\n{ color: red }\n{}\n</style>\n'),
    new Response('{"title":"通知","payload":"x"}\n'),
  ]
  useTransport(async () => answers.shift() ?? new Response('', { status: 404 }))
  const heard = vi.fn()
  // preventDefault keeps a thrown error from being reported elsewhere, so that the count below is
  // what decides.
  const thrown = vi.fn((event: Event) => event.preventDefault())
  addEventListener('error', thrown)
  onPush('http://push.example/', heard)
  await vi.advanceTimersByTimeAsync(20_000)
  vi.useRealTimers()
  useTransport(null)
  removeEventListener('error', thrown)
  expect([heard.mock.calls.length, answers.length, thrown.mock.calls.length]).toEqual([1, 0, 0])
})

test('a line that had lasted is opened again at once', async () => {
  // The clock moves only when a request is made, by a minute each time. A line that ends at once
  // thus seems to have lasted 60 seconds.
  let time = 0
  vi.spyOn(performance, 'now').mockImplementation(() => time)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const heard = vi.fn()
  const answers = ['', '{"title":"通知","payload":"x"}\n']
  useTransport(async () => {
    time += 60_000
    // After both answers the next line stays open for good, so the reconnecting comes to rest
    // until stop() ends it.
    return answers.length ? new Response(answers.shift()) : new Promise(() => {})
  })
  const stop = onPush('http://push.example/', heard)
  // While timers are faked, vi.waitFor moves them on in small steps and soon gives up. A long
  // pause before the second request would therefore fail here.
  await vi.waitFor(() => expect(heard).toHaveBeenCalledOnce())
  stop()
})

test('every code opens its screen in the revised frame, and no other code does', async () => {
  const demo = await openFrame('/gaiban/main')
  // The two agenda rows need the id of a meeting that the tenant has: one stored as type 201 is
  // expected to open with type 2, one stored as 402 with type 4.
  const meeting = (stored: number) => meetings(demo.tenant).find(({ type }) => type === stored)!._id
  const hub = 'funmodule/conferActivities/meeting/myagenda'
  // Paths are relative to gaiban/, and a window id that is left out equals the path: ['4', '5',
  // 'exam/header'] expects 'exam/header.html'. The comparison allows further params, so a row
  // names only those that matter.
  const cases: [type: string, typeId: string, path: string, params?: object, id?: string][] = [
    ['1', '5', 'study/videoSub', { studyId: '5' }],
    ['2', '5', 'study/voiceSub', { studyId: '5' }],
    ['3', '5', 'study/docSub', { studyId: '5' }],
    ['4', '5', 'exam/header'],
    ['80', '5', 'forum/messageDetail', { messageId: '5' }],
    ['90', '5', 'study/gainedDetail', { gainedId: '5' }],
    ['99', '5', 'news/detail', { newsId: '5' }],
    ['100', '5', 'commentDetail', { parentId: '5' }],
    ['101', '5', 'forum/messageDetail', { messageId: '5' }],
    ['401', '5', 'commentDetail', { parentId: '5' }],
    ['701', '5', 'forum/groupDetail', { groupId: '5' }],
    ['702', '5', 'forum/groupDetail', { groupId: '5' }],
    ['709', '5', 'forum/groupDetail', { groupId: '5' }],
    ['802', '5', 'manage/mailboxDetail', { mailboxId: '5' }],
    ['811', '5', 'manage/commentNotice', { noticeId: '5' }],
    ['812', '5', 'manage/AnnouncDetail', { noticeId: '5' }],
    ['831', '5', 'manage/activityDetail', { activityId: '5' }],
    ['850', meeting(201), hub, { type: 2 }, 'myagenda'],
    ['880', meeting(402), hub, { type: 4 }, 'myagenda'],
    ['901', '5', 'mine/myMessage'],
    ['1101', '5', 'manage/timin/timinDateil', { timId: '5' }, 'timinDateil5'],
    ['1200', '5', 'mine/myMessage'],
    ['1201', '5', 'manage/partyMemberDeveloper/joinApplyer', { type: 5 }, 'joinApplyer'],
    ['1202', '5', 'manage/partyMemberDeveloper/myjoinExperise', {}, 'myjoinExperise'],
    ['1220', '5', 'manage/workPlan/finishWait', {}, 'finishWait'],
    ['1221', '5', 'mine/myMessage'],
    ['1230', '1', 'funmodule/affair/bespeak/index', { moduleCode: 'leadbespeak' }, 'leadbespeak'],
    ['1230', '2', 'funmodule/affair/simpleone/index', { moduleCode: 'partyExperice' }, 'partyExperice'],
    ['1230', '3', 'funmodule/affair/simpletwo/index', { moduleCode: 'appeal' }, 'appeal'],
  ]
  for (const [type, typeId, path, params = {}, id = path] of cases) {
    push(demo, { type, typeId })
    await onScreen(`gaiban/${path}`)
    expect(topWindow()).toMatchObject({ id: `${id}.html`, params })
    // Neighbouring rows such as 702 and 709 open the same path. If the window stayed, onScreen
    // would be content with the previous one, and the frame would not be on top at the end.
    topWindow()!.close()
  }
  // The last one is an affair whose template no module has.
  for (const [type, typeId] of [...['849', '881', '900', '911'].map(code => [code, '1']), ['1230', '9']]) {
    push(demo, { type, typeId })
  }
  // That nothing opens cannot be waited for, so all messages get time to take effect before the
  // frame is looked at.
  await settled()
  expect(topWindow()!.path).toBe('gaiban/main')
})

test('the classic frame opens workflow nodes and nothing else', async () => {
  const demo = await openFrame('/dy/main')
  // In the revised frame this code opens a notice; here it has to leave the frame on top.
  push(demo, { type: '811' })
  await settled()
  expect(topWindow()!.path).toBe('dy/main')
  // The id is a list parted by commas: 12 becomes the workflow and 34 its node, while 56 is not
  // among the params compared.
  push(demo, { type: '911', typeId: '12,34,56' })
  await onScreen('dy/theme/proposal/detail')
  const params = { workflowId: '12', workflowNodeId: '34', state: '1', flowTitle: '节点处理' }
  expect(topWindow()).toMatchObject({ id: 'detail.html', params })
})

test('a payload is read in each form that a system gives it', () => {
  const record = { type: '811', typeId: 5 }
  const text = JSON.stringify(record)
  // Each row gives system, payload, aps and expected result. Android reads JSON text, and '5'
  // yields null because it parses to a number, not a record. On iOS the text is taken from
  // `content` when aps is there; without aps the payload itself is read, as text or as an object.
  const cases: [typeof runtime.system, unknown, object | undefined, unknown][] = [
    ['android', text, undefined, record],
    ['android', 'no JSON', undefined, null],
    ['android', '5', undefined, null],
    ['android', undefined, undefined, null],
    ['ios', { content: text }, {}, record],
    ['ios', undefined, {}, null],
    ['ios', text, undefined, record],
    ['ios', record, undefined, record],
  ]
  for (const [phone, payload, aps, read] of cases) {
    expect(readPayload({ title: '', payload, aps }, phone)).toEqual(read)
  }
})

test('a notification opens its screen when it is tapped, also after others', async () => {
  const demo = await openFrame('/gaiban/main')
  // The spy lets the real timers run but keeps their callbacks, so the one set for 8000 ms can be
  // called below without waiting eight seconds.
  const timers = vi.spyOn(globalThis, 'setTimeout')
  push(demo, { title: '第一条', notify: true })
  push(demo, { title: '第二条', type: '812', notify: true })
  await see('第二条')
  expect(topWindow()!.path).toBe('gaiban/main')
  // The older of the two is tapped. It must open its own screen, that of 811, and not the one of
  // the later message, and the later one must stay visible.
  await tap('第一条')
  await onScreen('gaiban/manage/commentNotice')
  await gone('第一条')
  await see('第二条')
  // Nobody has to put it away.
  for (const [leave, time] of timers.mock.calls) if (time === 8000) leave()
  await gone('第二条')
})

test('a message about the screen on top loads that one anew', async () => {
  const demo = await openFrame('/gaiban/main')
  const asked = watchRequests(demo)
  const loads = () => asked.filter(([name]) => name === 'recruit/queryme').length
  // In the second round the screen is already on top, so a count of 2 shows that it has loaded
  // again.
  for (const count of [1, 2]) {
    push(demo, { type: '1202' })
    await until(() => expect(loads()).toBe(count))
  }
  // A single close leads back to the frame, which proves that the second message put no further
  // window on the first.
  topWindow()!.close()
  expect(topWindow()!.path).toBe('gaiban/main')
})

test('iOS in front posts a message again, once, and opens it too', async () => {
  const demo = await openFrame('/gaiban/main')
  runtime.system = 'ios'
  const post = vi.spyOn(notifications, 'post')
  push(demo, { notify: true })
  await see('通知:请查看')
  // The screen opens without a tap. It is closed before the tap, so that its second appearance can
  // come only from the notification.
  await onScreen('gaiban/manage/commentNotice')
  topWindow()!.close()
  await tap('通知:请查看')
  await onScreen('gaiban/manage/commentNotice')
  topWindow()!.close()
  const [phone] = phones(demo.tenant).values()
  // This record goes straight to the phone, with numbers for type and id and with `localMsg` set.
  // It still opens its screen but is not posted again, hence the single post at the end.
  phone.write!({ title: '通知', text: '', payload: { type: 812, typeId: 6, localMsg: true } })
  await onScreen('gaiban/manage/AnnouncDetail')
  expect(post).toHaveBeenCalledOnce()
})

test('in the background a message opens its screen unseen, and coming back clears the badge', async () => {
  const demo = await openFrame('/gaiban/main')
  runtime.system = 'ios'
  const badge = vi.spyOn(notifications, 'setBadge')
  // The app has to be hidden before the message arrives; the badge may be cleared only by the
  // return to the front.
  inFront(false)
  push(demo, {})
  await onScreen('gaiban/manage/commentNotice')
  expect(badge).not.toHaveBeenCalled()
  inFront(true)
  expect(badge).toHaveBeenCalledExactlyOnceWith(0)
  expect(find('通知:请查看')).toBeUndefined()
})

test('an article is timed from its showing to its hiding, in whole seconds', async () => {
  const demo = await openFrame('/gaiban/main')
  const asked = watchRequests(demo)
  const reports = () => asked.filter(([name]) => name.endsWith('insertRecordMessage')).map(([, fields]) => fields)
  const now = vi.spyOn(performance, 'now')
  // 0.4 seconds come to 0 whole seconds and are not reported. 2.7 seconds are cut to '2', not
  // rounded to 3, so two visits give one report.
  for (const seconds of [0.4, 2.7]) {
    // The clock is set before the push because the time of showing is read while the window opens:
    // 1000 at the start and 3700 at closing make 2700 ms.
    now.mockReturnValue(1000)
    push(demo, { type: '99' })
    await onScreen('gaiban/news/detail')
    now.mockReturnValue(1000 + seconds * 1000)
    topWindow()!.close()
  }
  await until(() => expect(reports()).toHaveLength(1))
  expect(reports()[0]).toMatchObject({
    type: '99',
    straight: '1',
    typeId: '5',
    time: '2',
  })
})
