import dayjs from 'dayjs'
import { anyone, done, type Endpoints, Refusal } from '../answers'
import { feeById } from '../transfer/fees'
import { orders } from './orders'

export const payment: Endpoints = {
  // The phone asks without its session.
  'wxPay/unifiedOrder': anyone(({ fields, tenant, origin }) => {
    const { payRecordId, totalFee } = fields
    const fee = feeById(tenant, payRecordId)
    if (!(Number(totalFee) > 0) || Number(totalFee) < Number(fee?.payable ?? 0)) throw new Refusal('金额有误')
    if (Number(fee?.status)) throw new Refusal('该月党费已缴纳')
    // A payment that was broken off goes on with the same order, so that no month has two.
    const begun = fee && [...orders(tenant)].find(([, order]) => order.payRecordId === payRecordId)
    const orderId = begun?.[0] ?? crypto.randomUUID()
    orders(tenant).set(orderId, { payRecordId, totalFee, paid: false })
    return { data: { orderId, notify: `${origin}r/wxPay/notify/${orderId}` } }
  }),
  /** Told by the payment service. */
  'wxPay/notify/': anyone(({ rest, tenant, request }) => {
    const order = orders(tenant).get(rest)
    if (!order || request.method !== 'POST') throw new Refusal('没有这个订单')
    Object.assign(order, { paid: true, paidAt: dayjs().format('YYYY-MM-DD') })
    return done
  }),
}
