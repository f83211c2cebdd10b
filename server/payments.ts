/*
 * Packs a set of orders into the payment parameters the app needs, and settles them when that
 * payment is reported. The order numbers and the total travel inside one query string, which
 * takePayment unpacks to find the orders again. It works out the total anew and compares it before
 * markPaid changes the orders in place.
 */
import { refuse } from './core'
import type { Order } from './data/orders'
import { isPayable, priceOfOrder } from './orders'
import type { World } from './world'

export const purchaseOf = ({ purchase, orderNumber }: Order) => purchase ?? `9${orderNumber}`

/**
 * The sum is taken in hundredths and divided once at the end: 1990 and 10 give "20.00".
 */
const amountOf = (orders: Order[]) =>
  (orders.reduce((sum, order) => sum + priceOfOrder(order).pay, 0) / 100).toFixed(2)

const markPaid = (order: Order) =>
  Object.assign(order, { status: 2, payChannel: 'ALI_PAY', paidAt: Date.now() })

/** What the app needs to have these orders paid at once. Those that cost nothing are paid. */
export function paymentOf(orders: Order[]) {
  const [first] = orders
  const amount = amountOf(orders)
  // The text "0.00" is truthy, so it must become a number before the test.
  if (!Number(amount)) orders.forEach(markPaid)
  const numbers = orders.map(({ orderNumber }) => orderNumber).join()
  const prepay = { total_amount: amount, out_trade_no: purchaseOf(first), orders: numbers }
  return {
    ...(orders.length === 1 && !first.isUnnamed && { orderNumber: first.orderNumber }),
    mergerOrderNumber: purchaseOf(first),
    ...(Number(amount) && {
      payParams: { prepayId: new URLSearchParams({ ...prepay, sign: 'q+/=' }).toString() },
    }),
  }
}

/** What Alipay reports to the server. */
export function takePayment(world: World, prepay: string) {
  const fields = new URLSearchParams(prepay)
  const numbers = fields.get('orders')!.split(',')
  const orders = world.orders.filter(({ orderNumber }) => numbers.includes(orderNumber))
  // every() holds for an empty list, hence the separate length test.
  if (!orders.length || !orders.every(isPayable)) refuse('订单已支付或已关闭')
  if (amountOf(orders) !== fields.get('total_amount')) refuse('订单金额已变化')
  orders.forEach(markPaid)
}
