/*
 * Pays in two steps: the server is asked for an order, then that order's `data` is handed to the
 * phone's payment channel. `orderPay` first checks that the channel is found, supported and
 * installed; `pay` then does both steps and answers true only when the channel resolves to null.
 * Calls on one `paymentCall` result share the `waiting` flag.
 */
import { send } from '../../platform/http'
import { type PaymentChannel, payment } from '../../platform/payment'
import { showConfirm } from '../../platform/windows/dialogs'
import { countChange } from '../../platform/windows/windows'
import type { Dialogs } from './dialogs'
import { apiRoot } from './request_client'
import { parse } from './session_store'

const supported = ['alipay', 'wxpay']

export function paymentCall(talk: Dialogs, gone: () => boolean) {
  /** An order is on its way; a second one must not be made of the same fee. */
  let waiting = false

  async function pay(channel: PaymentChannel, address: string): Promise<boolean> {
    if (waiting) return false
    waiting = true
    const wait = talk.wait('')
    // A failed or aborted request becomes status 0 instead of throwing, so the lines below still
    // end the wait and reset `waiting`.
    const { status, text } = await send(`${address}&&payid=${channel.id}`, { signal: wait.signal })
      .then(async response => ({ status: response.status, text: await response.text() }))
      .catch(() => ({ status: 0, text: '' }))
    const order = status === 200 ? parse<{ data?: unknown }>(text) : null
    wait.end()
    waiting = false
    if (wait.left()) return false
    if (status === 400) talk.systemAlert('请求订单失败!，请重新进入App')
    else if (!order?.data) talk.toast('请求订单失败!')
    else {
      // Null means paid, so a rejection is turned into 'failed' to stay distinct from it. '-100'
      // is told as a cancelled payment, other codes as a failed one.
      const code = await channel.pay(order.data).catch(() => 'failed')
      if (code === null) {
        countChange()
        talk.toast('支付成功！')
      } else talk.toast(code === '-100' ? '取消支付!' : '支付失败!')
      return code === null
    }
    return false
  }

  return {
    /** Pays the order of an endpoint, its query included, through a channel; the callback runs once it is paid. */
    async orderPay(channelId: string, endpoint: string, callback: () => void): Promise<void> {
      const channels = await payment.channels().catch(() => null)
      if (!channels) return talk.toast('获取支付通道失败')
      const channel = channels.find(({ id }) => id === channelId)
      if (!channel || !supported.includes(channelId)) return talk.systemAlert('当前环境不支持此支付通道!')
      if (channel.installed) {
        // Once `gone` answers true the callback is skipped, even for a paid order.
        if ((await pay(channel, apiRoot + endpoint)) && !gone()) callback()
        return
      }
      const question =
        channelId === 'alipay'
          ? '检测到系统未安装“支付宝快捷支付服务”，无法完成支付操作，是否立即安装？'
          : `系统未安装“${channel.description}”服务，无法完成支付，是否立即安装？`
      if (await showConfirm(question, channel.description)) channel.install()
    },
  }
}
