/*
 * Loads the rows of each order tab and keeps lists that are already loaded in step with events.
 * fetchOrders asks one of three endpoints, depending on the tab, and gives each row a key.
 * useOrderTabs then finds a tab's list through listOf and reloads it, removes rows by key or
 * rewrites them. The keys link both halves, so a change to how they are built must reach the event
 * handlers too.
 */
import { $openApi } from '@/api/open_api'
import type { HeldList } from '@/components/moto-list/list'
import type { PageParams } from '@/components/moto-list/paging'
import { on } from '@/runtime'
import type { AfterSaleRow } from '@/types/after_sale'
import type { Answer, Paged } from '@/types/envelope'
import type { OrderRow } from '@/types/order'
import { knowOrders } from './known_orders'
import { useOrderList } from './order_list'
import { orderIs } from './order_state'

const { motorOrder } = $openApi

/** The tabs of a rider's orders, with the state of an order that each of them holds. */
export const orderTabs = [
  { name: '全部', select: 'ALL' },
  { name: '待付款', select: 'PAYMENT', orderStatus: orderIs.unpaid },
  { name: '待发货', select: 'SHIPMENT', orderStatus: orderIs.paid },
  { name: '待收货', select: 'RECEIPT', orderStatus: orderIs.sent },
  { name: '退款/售后', select: 'SERVICE', orderStatus: orderIs.inAfterSale },
  { name: '待评价', select: 'REVIEW', orderStatus: orderIs.done },
]
export type OrderTab = (typeof orderTabs)[number]

async function rowsOf<T>(asked: Promise<Answer<Paged<T>>>) {
  const { code, data } = await asked
  // A failed answer gives undefined, while a good one without rows gives an empty array, so the
  // two stay distinguishable for the caller.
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
  const rows = await knowOrders(() => rowsOf(motorOrder.getMyOrderList({ ...page, select })))
  return rows?.map((row) => ({ ...row, key: row.orderNumber }))
}
const reviewKey = (orderNumber: string, orderSubId: unknown) => `${orderNumber}-${orderSubId}`

/** Moves orders from tab to tab when their state changes, here or on other pages. */
export function useOrderTabs(listOf: (name: string) => HeldList<TabRow> | undefined) {
  // The select must be one from orderTabs, or reading the name throws. A tab without a list yet
  // gives undefined, which the callers pass over.
  const listIn = (select: string) => listOf(orderTabs.find((row) => row.select === select)!.name)
  const renew = (...selects: string[]) => selects.forEach((select) => listIn(select)?.reload())

  // With status 2 the SHIPMENT list is reloaded and the number is removed from the other state
  // tabs. ALL is spared, since it isn't bound to one state.
  on('orderMoved', (orderNumber, status) => {
    for (const { select, orderStatus } of orderTabs) {
      if (orderStatus === status) renew(select)
      else if (select !== 'ALL') listIn(select)?.remove([orderNumber])
    }
  })
  on('severalOrdersPaid', () => renew('PAYMENT', 'SHIPMENT'))
  useOrderList(() => listIn('ALL'))
  on('ORDER_PLACED', () => renew('PAYMENT'))

  // Matching rows are replaced by copies and the others stay the same objects. Both numbers are
  // compared as text, so 12 and '12' match.
  function setCaseStatus(serviceNumber: string, status: string) {
    const list = listIn('SERVICE')
    const isMeant = (row: TabRow) =>
      'serviceNumber' in row && String(row.serviceNumber) === String(serviceNumber)
    list?.setRows(list.rows.map((row) => (isMeant(row) ? ({ ...row, status } as TabRow) : row)))
  }
  on('ORDER_LIST_AFTER_SALE_STATE', setCaseStatus)
  on('ORDER_LIST_AFTER_SALE_CANCEL', (serviceNumber) => {
    setCaseStatus(serviceNumber, 'CLOSED')
    // Only the case number is at hand here, not the order's state, so both lists are reloaded.
    renew('RECEIPT', 'SHIPMENT')
  })

  on('ORDER_LIST_REVIEW_PUB', (orderNumber, orderSubId) =>
    listIn('REVIEW')?.remove([reviewKey(orderNumber, orderSubId)]),
  )
  // Keys under REVIEW also hold a line's id, so the order number alone matches none; the keys of
  // its rows are collected first.
  on('ORDER_LIST_DELETE', (orderNumber) => {
    const reviews = listIn('REVIEW')
    const rows =
      reviews?.rows.filter((row) => 'orderNumber' in row && row.orderNumber === orderNumber) ?? []
    reviews?.remove(
      rows.map(({ key }) => key),
      { quietly: true },
    )
  })
}
