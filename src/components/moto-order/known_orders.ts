import { shallowReactive } from 'vue'
import { emit, on } from '@/runtime'
import type { Amount, OrderRow } from '@/types/order'
import { presentStatus } from './order_state'

// How orders stand by the newest word, from the server or of what the rider did: one truth for lists,
// pages and sheets. Rows and records are never written to.

interface Known {
  status: number
  totalPrice?: Amount
}
const orders = shallowReactive(new Map<string, Known>())
export const forgetOrders = () => orders.clear()

/** The state of an order, where it is known. */
export const statusOf = (orderNumber: string) => orders.get(orderNumber)?.status

/** An order of a list as it stands now. */
export function presentOrder<Row extends OrderRow>(row: Row): Row {
  const { status = row.orderStatus, totalPrice = row.totalPrice } =
    orders.get(row.orderNumber) ?? {}
  return { ...row, orderStatus: status, totalPrice }
}

/** Takes in what the server has sent for a list. */
export function knowOrders(rows: OrderRow[]) {
  for (const row of rows) {
    const { orderNumber, orderStatus, totalPrice } = row
    const status = presentStatus(orderStatus, row)
    const before = orders.get(orderNumber)
    orders.set(orderNumber, { status, totalPrice })
    // Paid or cancelled elsewhere: other tabs may still have it.
    if (before && before.status !== status) emit('orderMoved', orderNumber, status)
  }
  return rows
}

function setStatus(orderNumber: string, status: number, price?: Amount) {
  const before = orders.get(orderNumber)
  orders.set(orderNumber, { status, totalPrice: price || before?.totalPrice })
  if (before?.status !== status) emit('orderMoved', orderNumber, status)
}

// What the server has answered about one order (order_truth.ts).
on('ORDER_LIST_STATE', setStatus)
/** What is done to an order, and the state in which that leaves it. */
const statusAfter = {
  ORDER_LIST_PAY_SUCCESS: 2,
  ORDER_LIST_COMPLETE: 4,
  ORDER_LIST_CLOSE: 5,
  ORDER_LIST_AFTER_SALE_APPLY: 6,
} as const
for (const event of Object.keys(statusAfter) as (keyof typeof statusAfter)[])
  on(event, (orderNumber) => {
    const isOneOrder = Boolean(orderNumber)
    if (isOneOrder) setStatus(orderNumber, statusAfter[event])
  })
