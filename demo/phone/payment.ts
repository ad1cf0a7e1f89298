import { anyone, collection, done, type Endpoints, Refusal } from '../answers'

interface Order {
  payRecordId: string
  totalFee: string
  paid: boolean
}

/** Orders by id; the records that they pay for ask here whether that has been done. */
export const orders = collection(() => new Map<string, Order>())

export const payment: Endpoints = {
  // The phone asks without its session.
  'wxPay/unifiedOrder': anyone(({ fields, tenant, origin }) => {
    const { payRecordId, totalFee } = fields
    if (!(Number(totalFee) > 0)) throw new Refusal('金额有误')
    const orderId = tenant.newId()
    orders(tenant).set(orderId, { payRecordId, totalFee, paid: false })
    return { data: { orderId, notify: `${origin}r/wxPay/notify/${orderId}` } }
  }),
  /** Told by the payment service. */
  'wxPay/notify/': anyone(({ rest, tenant }) => {
    const order = orders(tenant).get(rest)
    if (!order) throw new Refusal('没有这个订单')
    order.paid = true
    return done
  }),
}
