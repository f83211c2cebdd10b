import { $openApi } from '@/api/open_api'
import type { PageParams } from '@/components/moto-list/paging'
import { on } from '@/runtime'
import type { AfterSaleRow } from '@/types/after_sale'
import type { Answer, Paged } from '@/types/envelope'
import type { OrderRow } from '@/types/order'
import { changeRows, type OrderList, orderRows, useOrderRows } from './order_rows'

const { motorOrder } = $openApi

/** The tabs of a rider's orders, with the state of an order that each of them holds. */
export const orderTabs = [
  { name: '全部', select: 'ALL' },
  { name: '待付款', select: 'PAYMENT', orderStatus: 1 },
  { name: '待发货', select: 'SHIPMENT', orderStatus: 2 },
  { name: '待收货', select: 'RECEIPT', orderStatus: 3 },
  { name: '退款/售后', select: 'SERVICE', orderStatus: 6 },
  { name: '待评价', select: 'REVIEW', orderStatus: 4 },
]
type OrderTab = (typeof orderTabs)[number]

async function rowsOf<T>(asked: Promise<Answer<Paged<T>>>) {
  const { code, data } = await asked
  return code === 200 ? (data.dataList ?? []) : undefined
}

type TabRow = (OrderRow | AfterSaleRow) & { key: string }

/** Each row with its `key`: an order stands under 待评价 once for each of its lines. */
export async function fetchOrders(
  page: PageParams,
  { select }: OrderTab,
): Promise<TabRow[] | undefined> {
  if (select === 'SERVICE') {
    const rows = await rowsOf(motorOrder.getMyAfterSaleList(page))
    return rows?.map((row) => ({ ...row, key: row.serviceNumber }))
  }
  if (select === 'REVIEW') {
    const rows = await rowsOf(motorOrder.getWaitReviewOrderList(page))
    return rows?.map((row) => ({
      ...row,
      key: reviewKey(row.orderNumber, row.subOrderList[0]?.orderSubId),
    }))
  }
  const rows = await rowsOf(motorOrder.getMyOrderList({ ...page, select }))
  return rows && orderRows(rows).map((row) => ({ ...row, key: row.orderNumber }))
}
const reviewKey = (orderNumber: string, orderSubId: unknown) => `${orderNumber}-${orderSubId}`

/** Moves orders from tab to tab as things are done to them, here and on other pages. */
export function useOrderTabs(listOf: (name: string) => OrderList | undefined) {
  const listIn = (select: string) => listOf(orderTabs.find((row) => row.select === select)!.name)
  const leave = (select: string, number: string) => listIn(select)?.remove([number])
  const renew = (...selects: string[]) => selects.forEach((select) => listIn(select)?.reload())

  useOrderRows(() => listIn('ALL'))
  on('ORDER_LIST_STATE', (number, status) => {
    const isOutdated = (row: any) => row.orderNumber === number && row.orderStatus !== status
    const formerTabs = ['PAYMENT', 'SHIPMENT', 'RECEIPT'].filter((select) =>
      listIn(select)?.holder.data.some(isOutdated),
    )
    if (!formerTabs.length) return
    for (const select of formerTabs) leave(select, number)
    const newTab = orderTabs.find(({ orderStatus }) => orderStatus === status)
    if (newTab) renew(newTab.select)
  })
  on('ORDER_LIST_AFTER_SALE_STATE', (number, status) =>
    changeRows(listIn('SERVICE'), (row) => row.serviceNumber === number, { status }),
  )
  on('ORDER_LIST_CLOSE', (number, formerStatus) => {
    const formerTab = orderTabs.find(({ orderStatus }) => orderStatus === formerStatus)
    if (formerTab) leave(formerTab.select, number)
  })
  on('ORDER_LIST_PAY_SUCCESS', (number) => {
    if (number) leave('PAYMENT', number)
    else renew('PAYMENT')
    renew('SHIPMENT')
  })
  on('ORDER_LIST_COMPLETE', (number) => {
    leave('RECEIPT', number)
    renew('REVIEW')
  })
  on('ORDER_LIST_AFTER_SALE_APPLY', (number) => {
    leave('SHIPMENT', number)
    leave('RECEIPT', number)
    renew('SERVICE')
  })
  on('ORDER_LIST_AFTER_SALE_CANCEL', (number) => {
    const isMeant = (row: any) => row.serviceNumber === number
    changeRows(listIn('SERVICE'), isMeant, { status: 'CLOSED' })
    renew('RECEIPT', 'SHIPMENT')
  })
  on('ORDER_LIST_REVIEW_PUB', (number, orderSubId) =>
    listIn('REVIEW')?.remove([reviewKey(number, orderSubId)]),
  )
  on('ORDER_LIST_DELETE', (number) => {
    const reviews = listIn('REVIEW')
    const rows = reviews?.holder.data.filter((row) => row.orderNumber === number) ?? []
    reviews?.remove(rows.map(({ key }) => key))
  })
}
