import { shallowReactive } from 'vue'
import { wait } from '@/common/timing/wait'
import { emit, on } from '@/runtime'
import { store } from '@/store'
import type { Amount, OrderRow, SubOrder } from '@/types/order'
import { orderIs, presentStatus } from './order_state'

// The newest known states of orders, from the server or after the rider's own actions, shared by
// lists, pages and sheets. Rows and records are never written to.

interface Known {
  status: number
  totalPrice?: Amount
  /** Tells which is newer; a list is as old as its request. */
  asOf: number
}
let clock = 0
const orders = shallowReactive(new Map<string, Known>())
/** Lines that were reviewed, also where their record is older. */
const reviewed = shallowReactive(new Set<string>())
export function forgetOrders() {
  orders.clear()
  reviewed.clear()
}

/** The state of an order, where it is known. */
export const statusOf = (orderNumber: string) => orders.get(orderNumber)?.status

export const isReviewed = ({ orderSubId, reviewStatus }: Partial<SubOrder>) =>
  reviewStatus === 1 || reviewed.has(String(orderSubId))
on('ORDER_LIST_REVIEW_PUB', (_, orderSubId) => void reviewed.add(String(orderSubId)))

/** An order of a list in its newest known state. */
export function presentOrder<Row extends OrderRow>(row: Row): Row {
  const { status = row.orderStatus, totalPrice = row.totalPrice } =
    orders.get(row.orderNumber) ?? {}
  return { ...row, orderStatus: status, totalPrice }
}

/** An order is unpaid only at first: a server that says so later hasn't heard of its payment yet. */
const isBehind = (status: number, known?: Known) =>
  status === orderIs.unpaid && known !== undefined && known.status !== orderIs.unpaid

let heard: Promise<unknown> | undefined
/**
 * Call it when several orders were paid at once. Nothing tells which ones, and the server calls them
 * unpaid until it has heard of the money, so lists wait for that, at most 8 s.
 */
export function severalPaid(hasHeard: () => Promise<boolean | undefined>) {
  async function hear() {
    let pause = 500
    // To a guest the question would bring the login page.
    while (store.isLogin && pause < 20_000 && !(await hasHeard())) {
      await wait(pause)
      pause *= 2
    }
    emit('severalOrdersPaid')
  }
  heard = Promise.race([hear(), wait(8000)])
}

/** Asks for a list of orders and learns their states. What is newer than the request stays. */
export async function knowOrders<Rows extends OrderRow[] | undefined>(ask: () => Promise<Rows>) {
  await heard
  const asOf = ++clock
  const rows = await ask()
  for (const row of rows ?? []) {
    const { orderNumber, orderStatus, totalPrice } = row
    const status = presentStatus(orderStatus, row)
    const before = orders.get(orderNumber)
    if ((before && before.asOf > asOf) || isBehind(status, before)) continue
    orders.set(orderNumber, { status, totalPrice, asOf })
    // Paid or cancelled elsewhere: other tabs may still have it.
    if (before && before.status !== status) emit('orderMoved', orderNumber, status)
  }
  return rows
}

function setStatus(orderNumber: string, status: number, price?: Amount) {
  const totalPrice = price || orders.get(orderNumber)?.totalPrice
  orders.set(orderNumber, { status, totalPrice, asOf: ++clock })
}

// The server's answers about single orders (order_truth.ts).
on('ORDER_LIST_STATE', (orderNumber, status, price) => {
  const before = orders.get(orderNumber)
  if (isBehind(status, before)) return
  setStatus(orderNumber, status, price)
  if (before?.status !== status) emit('orderMoved', orderNumber, status)
})
/** The state of an order after each event. */
const statusAfter = {
  ORDER_LIST_PAY_SUCCESS: orderIs.paid,
  ORDER_LIST_COMPLETE: orderIs.done,
  ORDER_LIST_CLOSE: orderIs.closed,
  ORDER_LIST_AFTER_SALE_APPLY: orderIs.inAfterSale,
}
for (const event of Object.keys(statusAfter) as (keyof typeof statusAfter)[])
  on(event, (orderNumber) => {
    const status = statusAfter[event]
    setStatus(orderNumber, status)
    // Also when it had this state before: its second after-sale case is a new row.
    emit('orderMoved', orderNumber, status)
  })
