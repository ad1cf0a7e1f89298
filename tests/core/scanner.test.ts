/*
 * Checks how scanned texts are read, first through the two parsing functions alone and then
 * through the scanner windows. The tests with windows start from a fresh openApp and hand a text,
 * a picture or a camera image to one of two scanner screens. What follows depends on the type in
 * the text and on the screen: a sign-in by ticket, the login of a computer, an evaluation, or the
 * bare text on display. Requests are recorded by watchRequests, so its place in a test decides
 * which of them the expected list must contain. The tests that replace browser functions put them
 * back at their end.
 */
import QRCode from 'qrcode'
import { expect, test, vi } from 'vitest'
import { evaluations } from '../../demo/assessment/evaluations'
import { eanBars } from '../../demo/phone/codes'
import { issueTicket, type TicketType } from '../../demo/tenant/tickets'
import { storedLogin } from '../../src/core/client/session_store'
import { firstValue, getUrlPre } from '../../src/home/scanned_texts'
import { phoneStore } from '../../src/platform/storage'
import { pressBack } from '../../src/platform/windows/back_key'
import { topWindow } from '../../src/platform/windows/windows'
import { scan } from '../form_filling'
import { willChoose } from '../media'
import { answering, askAs, find, gone, onScreen, openApp, openScreen, see, tap, until, watchRequests } from '../phone'

/**
 * The two screens are not interchangeable: tickets of type 5 and evaluations are used here with
 * the classic one, and the revised one merely shows such texts.
 */
const classic = 'dy/index/tools/barcode_scan2'
const revised = 'gaiban/tools/barcode_scan2'

test('what a scanned text says', () => {
  // The text is cut at "&" and not at "?", so in "x?type=3" the first name is "x?type" and no type
  // is found, while "p?a=1&type=22" gives 22. Case does not count, the first of two equal names
  // wins, and a value goes on after a second "=".
  const named: [text: string, name: string, value: string | null][] = [
    ['type=1&id=ab12', 'id', 'ab12'],
    ['TYPE=3&x=1', 'type', '3'],
    ['x?type=3', 'type', null],
    ['p?a=1&type=22', 'type', '22'],
    ['subtype=4&type=2', 'type', '2'],
    ['type=2&type=3', 'type', '2'],
    ['id=a=b&type', 'id', 'a=b'],
    ['id=a=b&type', 'type', null],
  ]
  for (const [text, name, value] of named) expect(getUrlPre(text, name), text).toBe(value)
  // Here the name is ignored and the first pair counts. The words "null" and "undefined" are
  // treated like an empty value, as is a first piece without "=".
  const first: [text: string, value: string | null][] = [
    ['http://a/p?baseid=77&type=22', '77'],
    ['whatever=5&type=22', '5'],
    ['p?baseid=null&type=22', null],
    ['p?baseid=undefined', null],
    ['p?baseid=&type=22', null],
    ['p?77&type=22', null],
  ]
  for (const [text, value] of first) expect(firstValue(text), text).toBe(value)
})

test('a ticket of each kind signs in once', async () => {
  const demo = await openApp({ phone: '13800000002' })
  // Types 2 and 3 share the address of the check but not that of the sign-in, and type 4 sends its
  // id as activityId. The classic screen ends with a text without an exclamation mark.
  const cases: [path: string, type: TicketType, check: string, signIn: string, field: string, done: string][] = [
    [revised, 2, 'notice/sinQrv', 'app/conference/sinConfer', 'conferId', '签到成功！'],
    [revised, 3, 'notice/sinQrv', 'notice/sinConfer', 'conferId', '签到成功！'],
    [revised, 4, 'manage/activity/sinQrv', 'manage/activity/sinConfer', 'activityId', '签到成功！'],
    [classic, 5, 'notice/sinQrv', 'app/newconference/sinConfer', 'conferId', '签到成功'],
  ]
  for (const [path, kind, check, signIn, field, done] of cases) {
    const came = vi.fn()
    const singId = issueTicket(demo.tenant, kind, '77', came)
    // Recording starts before the scan, so the exact comparison below also rules out a third
    // request.
    const asked = watchRequests(demo)
    const scanner = openScreen(path)
    // Line feeds in a code do not count.
    await scan(singId.replace('&', '\n&'))
    await see('会议签到')
    await tap('确认签到')
    await until(() => expect(scanner.closed).toBe(true))
    await see(done)
    // The check comes before the sign-in, and both carry the whole text of the ticket as singId,
    // without the line feed that was scanned.
    expect(asked).toEqual([
      [check, { singId }],
      [signIn, { [field]: '77', singId }],
    ])
    expect(came).toHaveBeenCalledOnce()
  }
  // A new ticket for the same meeting does not help: the user signed in to 77 with type 5 in the
  // last round of the loop.
  openScreen(classic)
  await scan(issueTicket(demo.tenant, 5, '77'))
  await see('您已经签到，无需重复签到')
})

test('a ticket that cannot be used says why, and nobody is signed in', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const came = vi.fn()
  const spent = issueTicket(demo.tenant, 3, '77', came)
  openScreen(revised)
  await scan(spent)
  // Someone else is quicker.
  await askAs(demo, '13800000004', 'notice/sinConfer', { singId: spent, conferId: '77' })
  // The check had passed at the scan, so this refusal can come only from the sign-in itself.
  await tap('确认签到')
  await see('这个二维码已经使用过，请扫描新的二维码')
  await tap('确认')
  // The question stays, so that the user can try again.
  await see('确认签到')
  // The one call belongs to the other person's sign-in; the refused attempt adds none.
  expect(came).toHaveBeenCalledOnce()

  // These three fail at the check already, right after the scan: one used up, one issued with -1
  // and thus expired, and one that the server never gave out.
  const others: [text: string, words: string][] = [
    [spent, '这个二维码已经使用过，请扫描新的二维码'],
    [issueTicket(demo.tenant, 3, '78', came, -1), '二维码已过期，请扫描新的二维码'],
    ['type=4&ticket=made-up', '这不是有效的签到二维码'],
  ]
  for (const [text, words] of others) {
    const scanner = openScreen(revised)
    await scan(text)
    await see(words)
    await tap('确认')
    expect(find('二维码扫描')).toBeDefined()
    // A scanner left open would satisfy the search for the title in the next round.
    scanner.close()
  }
})

test('a sign-in that the server denies without a word is no success', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const scanner = openScreen(revised)
  await scan(issueTicket(demo.tenant, 3, '77'))
  // Set after the scan, so that the check is still answered by the demo server and only the
  // sign-in gets this answer.
  answering(demo, 'notice/sinConfer', { success: false })
  await tap('确认签到')
  await see('签到失败，请稍后重试')
  expect([scanner.closed, find('签到成功！')]).toEqual([false, undefined])
})

test('a computer is signed in with the stored login', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const page = await (await demo.fetch(new Request('http://demo/r/demo/codes'))).text()
  // The page is HTML, where "&" is written as "&#38;"; it has to be turned back before the text
  // equals what a scanner would read.
  const text = page.match(/type=1&#38;id=\d+/)![0].replace('&#38;', '&')
  const id = getUrlPre(text, 'id')!
  storedLogin.write('13800000001', 'wrong')
  const scanner = openScreen(classic)
  await scan(text)
  await see('电脑端确认登录')
  // Recording starts after the scan, so the list holds just what the confirmation sends.
  const asked = watchRequests(demo)
  await tap('确认登录')
  // A refusal leaves the question, so that the user can try again.
  await see('手机号或密码错误')
  await tap('确认')
  expect(asked).toEqual([['user/qRcodeLogin', { _id: id, type: '1', phone: '13800000001', password: 'wrong' }]])
  expect(scanner.closed).toBe(false)
  scanner.close()

  // The same text is scanned again: a refused login does not use up the code.
  storedLogin.write('13800000001', 'demo1234')
  const second = openScreen(classic)
  await scan(text)
  await tap('确认登录')
  await see('登录成功！')
  await tap('确认')
  expect(second.closed).toBe(true)

  const third = openScreen(classic)
  await scan(text)
  await see('确认登录')
  // The connection goes after the question has appeared, so it is the confirmation that has to
  // notice it. The scanner then stays open, as after a refusal.
  phoneStore.write('connection', 'none')
  await tap('确认登录')
  await see('无网络连接！')
  await tap('确认')
  await see('确认登录')
  expect(third.closed).toBe(false)
})

test('without a stored password nothing is sent to the computer', async () => {
  const demo = await openApp({ phone: '13800000001' })
  // Recording starts before the window opens, so the empty list at the end covers the scan too.
  const asked = watchRequests(demo)
  openScreen(revised)
  await scan('type=1&id=ab12')
  await see(/手机上没有保存您的登录密码/)
  expect(((await see('确认登录')).closest('button') as HTMLButtonElement).disabled).toBe(true)
  expect(asked).toEqual([])
})

test('the classic scanner opens evaluations, and leaves with them', async () => {
  const { tenant } = await openApp({ phone: '13800000001' })
  const [{ _id: baseid }] = evaluations(tenant)
  const rows = [
    ['22', 'dy/theme/partyAssess/detail'],
    ['21', 'dy/theme/partyCommit/detail'],
  ]
  for (const [kind, path] of rows) {
    const scanner = openScreen(classic)
    await scan(`p?baseid=${baseid}&type=${kind}&selfState=1&otherState=0`)
    await onScreen(path)
    const detail = topWindow()!
    expect(detail.id).toBe(baseid)
    // States from the code arrive as texts, and a ruleType that the code lacks arrives as null.
    const params = { baseid, selfState: '1', otherState: '0', ruleType: null, issao: true }
    expect(detail.params).toEqual(params)
    await see(/^(党建考核|民主评议)$/)
    await until(() => expect(detail.idle).toBe(true))
    pressBack()
    // One press of the back key closes the detail and the scanner beneath it.
    expect([scanner.closed, detail.closed]).toEqual([true, true])
  }
  openScreen(classic)
  // The word "null" is no id, so no detail opens and the scanner stays on top, stopped.
  await scan('p?baseid=null&type=22')
  await see(/^已停止扫描/)
  await onScreen(classic)
})

test('a text that a scanner does not know is shown', async () => {
  await openApp({ phone: '13800000003' })
  const cases = [
    [revised, 'type=5&ticket=1'],
    [revised, 'p?baseid=77&type=22'],
    [classic, 'x?type=3'],
    [classic, '欢迎参观'],
  ]
  for (const [path, text] of cases) {
    const scanner = openScreen(path)
    await scan(text)
    await see(text)
    await tap('确认')
    scanner.close()
  }
})

function drawn(width: number, height: number) {
  const canvas = document.createElement('canvas')
  // The size comes before the painting, because setting the width or height of a canvas wipes it.
  Object.assign(canvas, { width, height })
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  pen.fillStyle = '#000'
  return { canvas, pen }
}

test('the bars of a product in a picture are shown as digits, whatever they look like', async () => {
  await openApp({ phone: '13800000003' })
  // An EAN-13 code has 95 modules. At 4 pixels each they take 380, which leaves a white margin of
  // 40 on both sides of the 460.
  const { canvas, pen } = drawn(460, 200)
  for (const [at, bar] of [...eanBars('6901234567892')].entries())
    if (bar === '1') pen.fillRect(40 + at * 4, 30, 4, 140)
  const content = await new Promise<Blob | null>(done => canvas.toBlob(done))
  openScreen(revised)
  willChoose(new File([content!], 'bars.png', { type: 'image/png' }))
  await tap('相册')
  await see('6901234567892')
  await tap('确认')
  // Name and type promise a picture but the content is text; the user gets the same message as for
  // a picture without a code.
  willChoose(new File(['no picture'], 'empty.png', { type: 'image/png' }))
  await tap('相册')
  await see('图片中没有找到二维码')
})

test('the camera is read, and free whenever the scanner is not at work', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const { canvas, pen } = drawn(640, 480)
  // A captured canvas gives a new frame only when something is painted, so one pixel in the corner
  // is repainted to keep the picture running.
  const repaint = setInterval(() => pen.fillRect(0, 0, 1, 1), 30)
  const streams: MediaStream[] = []
  const asked = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => {
    streams.push(canvas.captureStream(30))
    return streams.at(-1)!
  })
  // One entry for each stream handed out so far: [true, false] means that the first has ended and
  // the second is running.
  const free = () => streams.map(stream => stream.getTracks().every(track => track.readyState === 'ended'))
  openScreen(revised)
  await see('暂 停')
  await gone('...载入中...')
  const visible = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  // Checked without waiting: the camera has to be released while the event is being handled.
  expect(free()).toEqual([true])
  visible.mockRestore()
  document.dispatchEvent(new Event('visibilitychange'))
  await until(() => expect(free()).toEqual([true, false]))

  const code = document.createElement('canvas')
  await QRCode.toCanvas(code, issueTicket(demo.tenant, 2, '77'), { width: 300 })
  // The code is 300 pixels wide, so 170 and 90 put it in the middle of 640 by 480.
  pen.drawImage(code, 170, 90)
  await see('确认签到')
  // The camera is free as soon as the question appears, although the scanner is still open.
  expect(free()).toEqual([true, true])
  clearInterval(repaint)
  asked.mockRestore()
})

test('without a permission for the camera the other ways stay open', async () => {
  await openApp({ phone: '13800000003' })
  // Browsers reject with this name when the user or a policy denies the camera.
  const refusal = new DOMException('no', 'NotAllowedError')
  const asked = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(refusal)
  openScreen(revised)
  await see(/没有使用相机的权限/)
  await see('相册')
  await scan('欢迎参观')
  await see('欢迎参观')
  asked.mockRestore()
})
