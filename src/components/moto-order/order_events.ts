import { on } from '@/runtime'
import type { Amount } from '@/types/order'

/** What is done to an order, and the state in which that leaves it. */
const statusAfter = {
  ORDER_LIST_PAY_SUCCESS: 2,
  ORDER_LIST_COMPLETE: 4,
  ORDER_LIST_CLOSE: 5,
  ORDER_LIST_AFTER_SALE_APPLY: 6,
} as const

interface Listener {
  /** Something was done to an order. Without a number several were paid at once. */
  done: (orderNumber: string, status: number) => void
  /** A page has learnt how an order stands at present, which may be no news. */
  learnt: (orderNumber: string, status: number, payPrice?: Amount) => void
}

/** Tells of all that gives an order a state, wherever it happens. */
export function onOrderStatus({ done, learnt }: Listener) {
  const events = Object.keys(statusAfter) as (keyof typeof statusAfter)[]
  for (const event of events) on(event, (orderNumber) => done(orderNumber, statusAfter[event]))
  on('ORDER_LIST_STATE', learnt)
}
