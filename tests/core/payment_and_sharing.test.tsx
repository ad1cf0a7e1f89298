/*
 * Drives paying, sharing and the confirm popup as a signed-in user would, against the demo server.
 * Before each test the app is opened anew and vek is bound to the window on top, so no test
 * inherits the client of another. Payments are judged by the toast, the callback and the orders
 * the demo server holds, while shares go to a mocked service that records its messages. The popup
 * test registers a small screen of its own and works the popup from outside through a captured
 * variable.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { orders } from '../../demo/phone/orders'
import type { Demo } from '../../demo/server'
import { sharedAddress } from '../../src/core/client/sharing'
import { createVek, type Vek } from '../../src/core/client/vek'
import { useConfirmPopup } from '../../src/core/kit/page/confirm_popup'
import { useTransport } from '../../src/platform/http'
import { payment } from '../../src/platform/payment'
import { type ShareMessage, sharing } from '../../src/platform/share'
import { pressBack } from '../../src/platform/windows/back_key'
import { pendingToast, shownBox } from '../../src/platform/windows/dialogs'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { gone, openApp, see, tap, until } from '../phone'

let demo: Demo
let vek: Vek

beforeEach(async () => {
  demo = await openApp({ phone: '13800000001' })
  vek = createVek(topWindow()!)
})

const order = 'wxPay/unifiedOrder?totalFee=12.5&payRecordId=77'

test('a payment: paid, cancelled or failed, and a missing service is installed first', async () => {
  const paid = vi.fn()
  for (const [outcome, told, calls] of [
    ['取消支付', '取消支付!', 0],
    ['支付失败', '支付失败!', 0],
    ['未安装', '支付失败!', 0],
  ] as const) {
    // Not awaited, so that the test can go on to tap the outcome while the payment is still under
    // way.
    vek.orderPay('wxpay', order, paid)
    await tap(outcome)
    await until(() => expect(pendingToast()).toBe(told))
    expect(paid).toHaveBeenCalledTimes(calls)
  }
  // The number of orders so far is the baseline: the install question must leave it unchanged, and
  // slice(before) later picks out only what came after it.
  const before = orders(demo.tenant).size
  // This call follows the '未安装' round, and now the question about installing comes first. Agreeing
  // ends the call without an order or a payment, so paying has to be started again.
  const asking = vek.orderPay('wxpay', order, paid)
  await see('系统未安装“微信支付”服务，无法完成支付，是否立即安装？')
  await tap('确认')
  await asking
  expect(orders(demo.tenant).size).toBe(before)

  vek.orderPay('wxpay', order, paid)
  // A second tap makes no second order.
  vek.orderPay('wxpay', order, paid)
  await tap('支付成功')
  await until(() => expect(pendingToast()).toBe('支付成功！'))
  expect(paid).toHaveBeenCalledOnce()
  // A Map yields its values in the order they were added, so the slice holds just the new orders.
  // The arrays must also agree in length, which means a second order from the double tap would
  // fail here.
  expect([...orders(demo.tenant).values()].slice(before)).toMatchObject([
    { payRecordId: '77', totalFee: '12.5', paid: true },
  ])
})

test('an order that the server does not give is never paid', async () => {
  const pay = vi.fn(async () => null)
  const channel = { id: 'alipay', description: '支付宝', installed: true, install() {}, pay }
  // Both channels are listed as installed and share one pay mock. 'other' differs by its id alone,
  // which is what gets it turned down further on.
  const channels = vi.spyOn(payment, 'channels').mockResolvedValue([channel, { ...channel, id: 'other' }])
  const sent: Request[] = []
  const cases: [answer: Response, told: string][] = [
    [new Response('', { status: 400 }), '请求订单失败!，请重新进入App'],
    [new Response('', { status: 500 }), '请求订单失败!'],
    [Response.json({ success: false, message: '已缴费' }), '请求订单失败!'],
  ]
  // A failure may be told in a box or in a toast, so the box is looked at first and the toast only
  // when there is none.
  const told = () => shownBox()?.text ?? pendingToast()
  for (const [answer, message] of cases) {
    // From here on requests end in this function instead of the demo server, and each is recorded
    // before its answer is given.
    useTransport(async request => {
      sent.push(request)
      return answer
    })
    await vek.orderPay('alipay', 'pay/order', () => {})
    expect(told()).toBe(message)
    // An open box has to go before the next round, or told would read the old text again.
    if (shownBox()) pressBack()
  }
  // The payment id is joined with '&&' even though 'pay/order' has no query, and this exact
  // address is what the test holds fast.
  expect([sent[0].method, sent[0].url]).toEqual(['GET', `${location.origin}/r/pay/order&&payid=alipay`])
  vek.orderPay('other', order, () => {})
  await see('当前环境不支持此支付通道!')
  pressBack()
  channels.mockRejectedValue(new Error('no channels'))
  await vek.orderPay('alipay', order, () => {})
  expect(pendingToast()).toBe('获取支付通道失败')
  // Three requests are the three rounds of the loop. Neither the unsupported channel nor the
  // failed channel lookup sent one, and pay was never reached.
  expect([pay.mock.calls.length, sent.length]).toEqual([0, 3])
  channels.mockRestore()
})

test('where a shared link leads', () => {
  const server = `${location.origin}/`
  // The flag true gives the classic column and false the revised one. Only the 'module/' link
  // differs between them: it gains 'r/' in the revised case, while 'share/news/5' gets it in both
  // and a complete address is left alone.
  const cases: [link: string, classic: string, revised: string][] = [
    [
      'module/share/imgText.html?newsId=5',
      `${server}module/share/imgText.html?newsId=5`,
      `${server}r/module/share/imgText.html?newsId=5`,
    ],
    ['share/news/5', `${server}r/share/news/5`, `${server}r/share/news/5`],
    ['https://a.example/b.html', 'https://a.example/b.html', 'https://a.example/b.html'],
  ]
  for (const [link, classic, revised] of cases) {
    expect([sharedAddress(link, true), sharedAddress(link, false)]).toEqual([classic, revised])
  }
})

test('only what has been sent to an authorized service counts as shared', async () => {
  const sent: ShareMessage[] = []
  const service = { id: 'weixin', authorized: false, authorize: vi.fn(async () => true), send: vi.fn(async () => true) }
  // push returns the new length, which is at least 1, so the mock records the message and reports
  // success in one step.
  service.send.mockImplementation(async (...message: unknown[]) => sent.push(message[0] as ShareMessage) > 0)
  const services = vi.spyOn(sharing, 'services').mockResolvedValue([service])
  const done = vi.fn()
  // With 31 characters the title is one over the 30 that content keeps. The title itself is passed
  // on whole, and it fills content when no summary is given.
  const shared = { title: '题'.repeat(31), link: 'share/news/5', logo: 'a.png' }
  await vek.share(shared, done)
  await vek.share({ ...shared, summary: '字'.repeat(31), scene: 'WXSceneTimeline' }, done)
  const message = { href: `${location.origin}/r/share/news/5`, title: shared.title, thumbs: ['a.png'] }
  expect(sent).toEqual([
    { ...message, content: '题'.repeat(30), extra: { scene: 'WXSceneSession' } },
    { ...message, content: '字'.repeat(30), extra: { scene: 'WXSceneTimeline' } },
  ])
  expect(done).toHaveBeenCalledTimes(2)

  // authorized stays false on the mock, so permission is asked for on each share and this single
  // refusal hits the next one. The refused send and the unknown service 'qq' follow, and none of
  // the three may call done or show a message. The list of services is fetched once for all five
  // shares.
  service.authorize.mockResolvedValueOnce(false)
  await vek.share(shared, done)
  service.send.mockResolvedValueOnce(false)
  await vek.share(shared, done)
  await vek.share({ ...shared, service: 'qq' }, done)
  expect([done.mock.calls.length, services.mock.calls.length, shownBox(), pendingToast()]).toEqual([
    2,
    1,
    null,
    undefined,
  ])
  services.mockRestore()
})

test('the confirm popup of a screen acts once, and only on a yes', async () => {
  // Set when the screen below runs its setup, hence the wait for it before the first use.
  let popup!: ReturnType<typeof useConfirmPopup>
  screens['test/popup'] = {
    load: async () => ({
      default: defineComponent(() => {
        popup = useConfirmPopup()
        return () => <popup.ConfirmPopup />
      }),
    }),
  }
  const window = createWindow('/test/popup')
  window.show()
  await until(() => expect(popup).toBeDefined())
  const act = vi.fn()
  const overlay = () => document.querySelector<HTMLElement>(`[data-window="${window.serial}"] .van-overlay`)!.click()
  // Each way out must close the popup without acting, and the back key must take only the popup
  // and leave the window open.
  for (const leave of [() => tap('取消'), () => tap('关闭'), overlay, pressBack]) {
    popup.initPoper('提示', '确定撤回吗？', act)
    await see('确定撤回吗？')
    await leave()
    await gone('确定撤回吗？')
  }
  expect([act.mock.calls.length, window.closed]).toEqual([0, false])
  popup.initPoper('提示', '确定撤回吗？', act)
  // The button is held and clicked twice in a row, so the second click arrives before the popup
  // has gone and must do nothing.
  const yes = await see('确定')
  yes.click()
  yes.click()
  await gone('确定撤回吗？')
  expect(act).toHaveBeenCalledOnce()

  // While it fades out, the back key is meant for the screen already.
  const { style } = document.documentElement
  const usual = style.getPropertyValue('--van-duration-base')
  // Two seconds make sure that the back key comes during the fade. The value sits on the root
  // element, beyond this window, so it is put back straight after.
  style.setProperty('--van-duration-base', '2s')
  popup.initPoper('提示', '确定撤回吗？', act)
  await tap('取消')
  pressBack()
  style.setProperty('--van-duration-base', usual)
  expect(window.closed).toBe(true)
})
