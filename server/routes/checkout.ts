/*
 * Takes an order from preview through creation to payment. Order type 2 goes to the service
 * functions and the rest to the goods functions, but both end in `paymentOf`, which receives a
 * list of orders. The app can fetch the payment parameters again while an order is payable, and
 * polls the status until `paidAt` is set.
 */
import { place, preview, usableCoupons } from '../checkout'
import { type Call, on, paged, refuse } from '../core'
import { isPayable, orderOf, ordersOf, payChannelsOf } from '../orders'
import { paymentOf, purchaseOf, takePayment } from '../payments'
import { placeService, previewService } from '../service_checkout'

/** Work in a store, not goods. */
const isService = ({ body }: Call) => body.orderType === 2

on('POST motorOrder/confirmOrder', (call) =>
  isService(call) ? previewService(call) : preview(call),
)

on('POST motorOrder/createOrder', (call) =>
  paymentOf(isService(call) ? placeService(call) : place(call)),
)

on('POST motorCoupon/getMyUsableCouponList', (call) => ({
  dataList: paged(usableCoupons(call), call.body),
}))

on('GET motorOrder/getOrderPayParams', (call) => {
  const order = orderOf(call)
  // Checks the state before the channel, so a paid or closed order gets that message whatever
  // channel was asked for.
  if (!isPayable(order)) refuse('订单已支付或已关闭')
  if (!payChannelsOf(order).includes(call.query.payChannel)) refuse('订单不支持该支付方式')
  return paymentOf([order])
})

on('GET motorOrder/getOrderPayStatus', (call) => {
  const { orderNumber, mergerOrderNumber } = call.query
  const orders = orderNumber
    ? [orderOf(call)]
    : ordersOf(call).filter((order) => purchaseOf(order) === mergerOrderNumber)
  // `every` is true for an empty list, so the length check keeps an unknown merged number from
  // counting as paid.
  return orders.length > 0 && orders.every(({ paidAt }) => paidAt)
})

on('POST _dev/alipay', ({ world, body }) => takePayment(world, body.prepay))
