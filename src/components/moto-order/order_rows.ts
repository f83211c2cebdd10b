import type { HeldList } from '@/components/moto-list/list'
import { on } from '@/runtime'
import type { OrderRow } from '@/types/order'
import { onOrderStatus } from './order_events'
import { presentStatus } from './order_state'

type OrderList<Row extends object> = Pick<HeldList<Row>, 'rows' | 'setRows' | 'remove' | 'reload'>

/** As the server sent them; an unpaid order whose time is up shows as closed. */
export const orderRows = (rows: OrderRow[]) =>
  rows.map((row) => ({ ...row, orderStatus: presentStatus(row.orderStatus, row.expireTimeStamp) }))

export const isOrder = (row: object, orderNumber: string): row is OrderRow =>
  'orderNumber' in row && row.orderNumber === orderNumber

/** Gives an order of a list what is new about it. */
export function renewOrder<Row extends object>(
  list: Pick<HeldList<Row>, 'rows' | 'setRows'> | undefined,
  orderNumber: string,
  news: Partial<OrderRow>,
) {
  list?.setRows(list.rows.map((row) => (isOrder(row, orderNumber) ? { ...row, ...news } : row)))
}

/** Keeps a list of all kinds of orders in step with what is done to them, wherever that is. */
export function useOrderRows<Row extends object>(all: () => OrderList<Row> | undefined) {
  const reload = () => void all()?.reload()

  onOrderStatus({
    done: (number, status) =>
      number ? renewOrder(all(), number, { orderStatus: status }) : reload(),
    learnt: (number, orderStatus, payPrice) =>
      renewOrder(all(), number, { orderStatus, ...(payPrice && { totalPrice: payPrice }) }),
  })
  on('ORDER_PLACED', reload)
  on('ORDER_LIST_AFTER_SALE_CANCEL', reload)
  // Who has just deleted the last order needn't be told that there is none.
  on('ORDER_LIST_DELETE', (number) => all()?.remove([number], { quietly: true }))
}
