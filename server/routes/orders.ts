/*
 * Lets a rider list, open, finish, close, delete and re-address orders. Each handler for a single
 * order gets it from `orderOf`, tests its status and then changes that object in place, so later
 * requests see the change. Status 1 permits closing and a new address, 3 permits completion, and 4
 * or above permits deletion.
 */
import { type Call, gone, on, paged, refuse } from '../core'
import type { Address } from '../data/addresses'
import {
  closeOrder,
  isPayable,
  freightTo,
  orderInfo,
  orderOf,
  orderRow,
  ordersOf,
  statusOf,
  subOrder,
} from '../orders'

const selections: Record<string, number> = { PAYMENT: 1, SHIPMENT: 2, RECEIPT: 3 }

on('GET motorOrder/getMyOrderList', (call) => {
  // An absent or unknown `select` gives undefined, and the filter below then keeps every order.
  const status = selections[call.query.select]
  const mine = ordersOf(call).filter((order) => !status || statusOf(call.world, order) === status)
  return { dataList: paged(mine, call.query).map((order) => orderRow(call.world, order)) }
})

on('GET motorOrder/getOrderInfo', (call) => orderInfo(call.world, orderOf(call)))

/** A row for each line that waits for its review. */
const unreviewed = (call: Call) =>
  ordersOf(call)
    .filter((order) => statusOf(call.world, order) === 4)
    .flatMap((order) => order.lines.map((line) => ({ order, line })))
    .filter(({ line }) => !line.reviewed)

on('GET motorOrder/getWaitReviewOrderList', (call) => ({
  dataList: paged(unreviewed(call), call.query).map(({ order, line }) => ({
    ...orderRow(call.world, order),
    subOrderList: [subOrder(call.world, order, line)],
  })),
}))

on('GET motorOrder/completeOrder', (call) => {
  const order = orderOf(call)
  // Tests the status that `statusOf` works out, while the next step writes 4 into the stored
  // field.
  if (statusOf(call.world, order) !== 3) refuse('订单状态已更新')
  Object.assign(order, { status: 4, doneAt: Date.now() })
})

on('DELETE motorOrder/closeOrder', (call) => {
  const order = orderOf(call)
  if (order.status !== 1) refuse('订单状态已更新')
  closeOrder(call.world, order)
})

on('DELETE motorOrder/delOrder', (call) => {
  const { orders } = call.world
  const order = orderOf(call)
  // An order still stored as 1 but no longer payable is closed first, so the test below reads the
  // status that `closeOrder` leaves.
  const isExpired = order.status === 1 && !isPayable(order)
  if (isExpired) closeOrder(call.world, order)
  if (order.status < 4) refuse('订单还不能删除')
  // `indexOf` compares by identity, so `orderOf` must hand out the stored object: for a copy it
  // would give -1, and `splice` would then remove the last order.
  orders.splice(orders.indexOf(order), 1)
})

on('GET motorOrder/updateOrderAddress', (call) => {
  const order = orderOf(call)
  if (order.status !== 1) refuse('订单状态已更新')
  // The owner must match as well as the id, so another rider's address counts as not found.
  const isAsked = ({ addressId, owner }: Address) =>
    addressId === Number(call.query.addressId) && owner === call.me.openId
  const address = call.world.addresses.find(isAsked) ?? gone()
  // Freight depends on the destination's `adcode`, so it has to change together with the address.
  Object.assign(order, { address, freight: freightTo(call.world, address.adcode, order.lines) })
})
