import { on } from '@/runtime'
import type { OrderRow } from '@/types/order'
import { isOverdue } from './order_state'

/** A `moto-list` of orders. */
export interface OrderList {
  holder: { data: any[] }
  state: { empty: boolean }
  remove: (keys: string[]) => void
  reload: () => unknown
}

/** As the server sent them; an unpaid order whose time is up shows as closed. */
export const orderRows = (rows: OrderRow[]) =>
  rows.map((row) =>
    isOverdue(row.orderStatus, row.expireTimeStamp) ? { ...row, orderStatus: 5 } : row,
  )

/** Changes the rows that `isMeant`, by new records. */
export function changeRows(
  list: OrderList | undefined,
  isMeant: (row: any) => boolean,
  change: object,
) {
  if (list?.holder.data.some(isMeant))
    list.holder.data = list.holder.data.map((row) => (isMeant(row) ? { ...row, ...change } : row))
}

/** Keeps a list of all kinds of orders in step with what is done to them, wherever that is. */
export function useOrderRows(all: () => OrderList | undefined) {
  const setStatus = (orderNumber: string, orderStatus: number) =>
    changeRows(all(), (row) => row.orderNumber === orderNumber && row.orderStatus !== orderStatus, {
      orderStatus,
    })

  on('ORDER_LIST_STATE', setStatus)
  on('ORDER_LIST_CLOSE', (number) => setStatus(number, 5))
  // Without a number several orders were paid at once.
  on('ORDER_LIST_PAY_SUCCESS', (number) => (number ? setStatus(number, 2) : all()?.reload()))
  on('ORDER_LIST_COMPLETE', (number) => setStatus(number, 4))
  on('ORDER_LIST_AFTER_SALE_APPLY', (number) => setStatus(number, 6))
  on('ORDER_LIST_AFTER_SALE_CANCEL', () => all()?.reload())
  on('ORDER_LIST_DELETE', (number) => {
    const list = all()
    list?.remove([number])
    // Who has just deleted the last order needn't be told that there is none.
    if (list) list.state.empty = false
  })
}
