import { now } from '@/platform/clock'
import type { OrderInfo } from '@/types/order'

/** How an order stands, as its `status` or `orderStatus` says it; a line of an order has one too. */
export const orderIs = { unpaid: 1, paid: 2, sent: 3, done: 4, closed: 5, inAfterSale: 6 }

/** The names of an order's state, by the place that shows them; other states have none. */
export const orderStates: Record<number, { title: string; card: string }> = {
  [orderIs.unpaid]: { title: '等待付款', card: '等待付款' },
  [orderIs.paid]: { title: '等待卖家发货', card: '待发货' },
  [orderIs.sent]: { title: '卖家已发货', card: '待收货' },
  [orderIs.done]: { title: '交易完成', card: '交易完成' },
  [orderIs.closed]: { title: '交易关闭', card: '交易关闭' },
  [orderIs.inAfterSale]: { title: '售后中', card: '售后中' },
}

/** The names of a parcel's states. */
export const parcelStates: Record<string, string> = {
  ACCEPT: '已揽收',
  TRANSPORT: '运输中',
  DELIVERING: '运输中',
  SIGN: '已签收',
  WAIT_ACCEPT: '待揽收',
  SEND_ON: '转单或修改地址转寄',
  ARRIVE_CITY: '到达目的城市',
  STA_INBOUND: '已放入快递柜或驿站',
  AGENT_SIGN: '已代签收',
  STA_SIGN: '从快递柜或者驿站取出',
  RETURN_SIGN: '退回签收',
  FAILED: '包惠异常',
  REFUSE_SIGN: '拒收',
  DELIVER_ABNORMAL: '派件异常',
  RETENTION: '滞留件',
  ISSUE: '问题件',
  RETURN: '退回件',
  DAMAGE: '破损',
  CANCEL_ORDER: '揽件取消',
}

type Deadlines = Pick<OrderInfo, 'expireTimeStamp' | 'completeTimeStamp'>
/** A record's state at this moment: the server may close it a little after its time is up. */
export function presentStatus(status: number, deadlines: Deadlines) {
  const isOver = (deadline = 0) => deadline > 0 && deadline <= now()
  if (status === orderIs.unpaid && isOver(deadlines.expireTimeStamp)) return orderIs.closed
  if (status === orderIs.sent && isOver(deadlines.completeTimeStamp)) return orderIs.done
  return status
}
