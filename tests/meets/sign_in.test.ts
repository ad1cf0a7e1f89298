/*
 * Plays sign-in by QR ticket through the real screens against the demo server. The organiser's
 * detail screen shows a code and keeps a request to qrSinId open; a member's scan answers that
 * request, which raises the box offering the next ticket. The tests carry a ticket between the two
 * people by reading the picture on the screen, and handTo changes who is acting on the one phone.
 * Requests are watched, held back or lost by replacing the transport or demo.fetch, and results
 * are checked both on the screen and in the demo's own records.
 */
import { expect, test, vi } from 'vitest'
import { attendanceState, meetingState } from '../../demo/meets/meetings'
import { titled } from '../../demo/tenant/module_records'
import { files } from '../../src/platform/files'
import { useTransport } from '../../src/platform/http'
import { readPicture } from '../../src/platform/scanner'
import { phoneStore } from '../../src/platform/storage'
import { pressBack } from '../../src/platform/windows/back_key'
import { shownBox } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { scan } from '../form_filling'
import {
  askAs,
  find,
  gone,
  handTo,
  meetingCalled,
  openApp,
  openScreen,
  partOf,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const folder = '/gaiban/funmodule/conferActivities/meeting/'
const organiser = '13800000003'
const member = '13800000004'

const title = titled('第Q季度党员大会')
const open = (screen: string, params: object) => openScreen(folder + screen, params)

/** Opens the ticket as the organiser does, and reads its text from the code on the screen. */
async function shownTicket(not?: string): Promise<string> {
  // The whole reading is repeated until it succeeds: a code that is not drawn yet, or a picture
  // that still holds the ticket given in not, throws and starts another round.
  return until(async () => {
    // A closing window can still be in the page with its old code, so sections marked as leaving
    // are passed over.
    const code = document.querySelector<HTMLImageElement>('section:not(.leaving) img[alt="签到二维码"]')
    // readPicture takes a path, so the image has to be stored as a file first.
    await files.write('_doc/ticket.png', await (await fetch(code!.src)).blob())
    const text = (await readPicture('_doc/ticket.png'))?.text
    expect(text).toMatch(/^type=/)
    expect(text).not.toBe(not)
    return text!
  })
}

/** Titles on other pages of the same screen may read like a button. */
async function tapFoot(text: string): Promise<void> {
  // A function rather than an element, so that each retry and the final click look at the page as
  // it is then. The text must match exactly, and a disabled button counts as missing.
  const button = () =>
    [...document.querySelectorAll<HTMLElement>('section:not([inert]) .page-foot button:enabled')].find(
      it => it.textContent === text,
    )
  await until(() => expect(button()).toBeDefined())
  button()!.click()
}

test('a member scans the ticket; the organiser’s wait ends and offers the next one', async () => {
  const demo = await openApp({ phone: organiser })
  const meeting = meetingCalled(demo, title)
  const detail = open('meetingdetails', { detaillsId: meeting._id })
  await tap('签到二维码')
  await see('扫一扫上面的二维码图案，进行签到')
  const ticket = await shownTicket()

  // The organiser's detail window stays open underneath with its wait still running; only the
  // person acting changes.
  handTo(demo, member)
  const mine = open('myjoinmeetingdetails', { detailId: partOf(demo, meeting, member)._id })
  await tapFoot('会议签到')
  await see('二维码扫描')
  // A code may be broken into lines.
  await scan(ticket.replace('&', '&\n'))
  await see(titled('第Q季度党员大会'))
  await tap('确认签到')
  await see('签到成功')
  await see('已签到')
  expect(topWindow()).toBe(mine)
  expect(attendanceState(meeting, partOf(demo, meeting, member))).toBe(2)

  // This box answers the organiser's wait, and it comes up while the member's window is still on
  // top.
  await until(() => expect(shownBox()?.text).toBe('林雪签到成功\n是否继续扫描签到！'))
  // The next ticket is asked for by 确认, so the organiser must be acting again before it is tapped.
  // The member's window is closed so that the detail window is the top one at the end.
  handTo(demo, organiser)
  mine.close()
  await tap('确认')
  // Passing the first ticket makes this wait for a different one instead of reading the old
  // picture again.
  const next = await shownTicket(ticket)
  pressBack()
  await gone('扫一扫上面的二维码图案，进行签到')
  expect(topWindow()).toBe(detail)
  // The figures have followed.
  await tap('参会人员')
  await see(/应到 18人实到 1人/)

  // Nobody has used the second ticket, so the refusal below is about the member being signed in
  // already and not about a spent code.
  handTo(demo, member)
  open('erweimatool', { conferId: meeting._id, title: meeting.title })
  await scan(next)
  await see('您已经签到，无需重复签到')
})

test('a ticket that is left ends its wait without a word; one that answers late shows nothing', async () => {
  const demo = await openApp({ phone: organiser })
  // The requests themselves are kept, because their signals tell later whether each wait was given
  // up.
  const waits: Request[] = []
  useTransport(request => {
    if (request.url.includes('qrSinId')) waits.push(request)
    return demo.fetch(request)
  })
  open('meetingdetails', { detaillsId: meetingCalled(demo, title)._id })
  await see(titled('第Q季度党员大会'))
  await tap('签到二维码')
  const first = await shownTicket()
  await until(() => expect(waits).toHaveLength(1))
  await tap('点一下屏幕即可关闭')
  await gone('点一下屏幕即可关闭')
  // Closing the ticket must abort the request, and the abort must not surface as a failure box.
  expect([waits[0].signal.aborted, shownBox()]).toEqual([true, null])
  await tap('签到二维码')
  await shownTicket(first)
  // Here the whole window goes while the ticket is still shown, which has to end the second wait
  // just as closing the ticket ended the first.
  topWindow()!.close()
  await until(() => expect(waits.map(({ signal }) => signal.aborted)).toEqual([true, true]))

  open('meetingdetails', { detaillsId: meetingCalled(demo, title)._id })
  // The details must have loaded before the transport below holds answers back, or their own
  // loading could be caught by it.
  await see(titled('第Q季度党员大会'))
  // The empty function only satisfies the type: the promise runs its executor at once, so the real
  // resolve is in place before anything calls it.
  let ticketComes = () => {}
  const ticket = new Promise<void>(resolve => {
    ticketComes = resolve
  })
  useTransport(async request => {
    if (request.url.includes('qrSinId')) waits.push(request)
    const answer = await demo.fetch(request)
    // The server has handled the request by now and only the delivery waits, so the ticket exists
    // but reaches the screen after it was left.
    await ticket
    return answer
  })
  await tap('签到二维码')
  pressBack()
  ticketComes()
  await settled()
  // The list still holds the two waits from above; a third would mean that the late ticket began
  // to wait although its screen was gone.
  expect(waits).toHaveLength(2)
})

test('a ticket outlives a line that the host ends because nothing is said on it', async () => {
  const demo = await openApp({ phone: organiser })
  open('meetingdetails', { detaillsId: meetingCalled(demo, title)._id })
  await see(titled('第Q季度党员大会'))
  const waits: [path: string, end: (answer: Response) => void][] = []
  // Taken out before demo.fetch is replaced, since calling it through demo afterwards would end in
  // the replacement itself.
  const { fetch } = demo
  demo.fetch = request =>
    request.url.includes('qrSinId')
      ? new Promise(resolve => waits.push([new URL(request.url).pathname, resolve]))
      : fetch.call(demo, request)
  await tap('签到二维码')
  await until(() => expect(waits).toHaveLength(1))
  const begun = performance.now()
  // Moves the clock a minute on, so that the 504 below seems to end a long silent wait without the
  // test having to sit through it.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(begun + 60_000)
  waits[0][1](new Response('', { status: 504 }))
  // The ticket is part of the path, so two equal paths mean that the same ticket is waited on
  // again and no new one was issued.
  await until(() => expect(waits.map(([path]) => path)).toEqual([waits[0][0], waits[0][0]]))
  clock.mockRestore()
  expect([shownBox(), !!find('扫一扫上面的二维码图案，进行签到')]).toEqual([null, true])
})

test('a wait that breaks off and a ticket that is refused say so, and the next one works', async () => {
  const demo = await openApp({ phone: organiser })
  open('meetingdetails', { detaillsId: meetingCalled(demo, title)._id })
  await see(titled('第Q季度党员大会'))
  // Two endpoints with two failures each, and a phone without connection, make five cases.
  // finSingin fails while the ticket is fetched, qrSinId/ while it is waited on; a refusal shows
  // the server's words, a break the general network message.
  const cases: [fail: () => void, mend: () => void, words: string][] = [
    ...(['finSingin', 'qrSinId/'] as const).flatMap(name =>
      (['refuse', 'break'] as const).map((failure): [() => void, () => void, string] => [
        () => demo.fail(`app/conference/${name}`, failure),
        () => demo.fail(`app/conference/${name}`, null),
        failure === 'refuse' ? '演示服务器拒绝了这次请求' : '网络请求失败！',
      ]),
    ),
    [() => phoneStore.write('connection', 'none'), () => phoneStore.write('connection', 'wireless'), '无网络连接！'],
  ]
  for (const [fail, mend, words] of cases) {
    fail()
    await tap('签到二维码')
    await see(words)
    await tap('确认')
    await see('二维码已停用，请关闭后重新打开')
    await tap('点一下屏幕即可关闭')
    // Mended only after the ticket is closed, so the next round, and the ticket after the loop,
    // start from a working state.
    mend()
  }
  await tap('签到二维码')
  await shownTicket()
  await see('扫一扫上面的二维码图案，进行签到')
  // A dead line may leave the wait open.
  dispatchEvent(new Event('offline'))
  await see('无网络连接！')
  await tap('确认')
  await see('二维码已停用，请关闭后重新打开')
})

test('nobody is signed in by a spent or foreign ticket, nor twice when the answer is lost', async () => {
  const demo = await openApp({ phone: organiser })
  const meeting = meetingCalled(demo, title)
  const other = meetingCalled(demo, '支部委员会：研究近期工作')
  const ask = (endpoint: string, fields?: Record<string, string>) =>
    askAs(demo, organiser, `app/conference/${endpoint}`, fields)
  const issue = async (conferId: string): Promise<string> => (await ask('finSingin', { conferId })).data._id
  // Both tickets are genuine; the first merely belongs to another meeting, which separates that
  // refusal from the one for made-up text.
  const [foreign, ticket] = [await issue(other._id), await issue(meeting._id)]
  handTo(demo, member)
  const scanner = () => open('erweimatool', { conferId: meeting._id, title: meeting.title })
  for (const [text, words] of [
    [foreign, '这个二维码不属于本次签到'],
    ['type=2&ticket=made-up', '这不是有效的签到二维码'],
    ['6901234567892', '这不是有效的签到二维码'],
  ]) {
    const window = scanner()
    await scan(text)
    await see(words)
    await tap('确认')
    await see(/已停止扫描/)
    // A rejected code must not leave anything to confirm.
    expect(find('确认签到')).toBeUndefined()
    await tap('继续扫描')
    await until(() => expect(find('继续扫描')).toBeUndefined())
    window.close()
  }

  scanner()
  await scan(ticket)
  await see('确认签到')
  // An answer that does not say yes is none.
  useTransport(async () => new Response('{"success":false}'))
  // The first of three attempts on one scanned ticket. The transport answers by itself here, so
  // the server hears nothing of it.
  await tap('确认签到')
  await see('签到失败，请稍后重试')
  // The server signs the member in, and its answer gets lost.
  useTransport(async request => {
    await demo.fetch(request)
    throw new Error('lost')
  })
  await tap('确认签到')
  await see('没有收到回复，刚才的操作可能已经成功，请确认后再重试')
  await tap('确认')
  useTransport(request => demo.fetch(request))
  const asked = watchRequests(demo)
  await tap('确认签到')
  await see('您已经签到，无需重复签到')
  // The third attempt must reach the server, and with a single request, for the member to learn
  // that the second had worked.
  expect(asked.map(([endpoint]) => endpoint)).toEqual(['app/conference/sinConfer'])
  const states = meeting.attendances.map(attendance => attendanceState(meeting, attendance))
  // Three taps on 确认签到 leave exactly one attendance signed in.
  expect(states.filter(state => state === 2)).toHaveLength(1)
  // Whoever begins to wait only now hears of it, too.
  expect((await ask(`qrSinId/${encodeURIComponent(ticket)}`)).message).toBe('林雪签到成功')
  expect(meetingState(other)).toBe(2)
  expect(attendanceState(other, partOf(demo, other, member))).toBeLessThan(2)
})
