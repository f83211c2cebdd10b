// Orders as the app receives them, and what they cost. Amounts are added in whole cents.
import { EXPRESS_COMPANY } from '../src/common/tables/shop'
import { skuOf } from './cart'
import { type Call, gone } from './core'
import { shops } from './data/cart'
import type { Order, OrderLine, Parcel } from './data/orders'
import { findStyle, privilegesOf } from './products'
import { dateText } from './records'
import { workInfo } from './service'
import { nextId, type World } from './world'

/**
 * Rounds because products such as 0.29 * 100 come out just under the whole number; a missing
 * amount counts as 0.
 */
const cents = (yuan = 0) => Math.round(yuan * 100)
const hour = 3_600_000

/** A moment as year-month-day hours:minutes:seconds, by the clocks in China. */
export const timeText = (at?: number) =>
  at ? `${dateText(at)} ${new Date(at + 8 * hour).toISOString().slice(11, 19)}` : ''

export const newOrderNumber = (world: World) => `1790000000000${nextId(world)}`

/** The far west costs more and takes longer, and so does the second warehouse. */
export function deliveryTerms(adcode: string, channelId = 1) {
  // Both surcharges can apply: an adcode that begins with 65 and channel 2 give postTime 144 and
  // expressPrice 42.
  const isFar = /^(54|65)/.test(adcode)
  const isSecond = channelId === 2
  return {
    postTime: (isFar ? 72 : 24) * (isSecond ? 2 : 1),
    expressPrice: (isFar ? 30 : 0) + (isSecond ? 12 : 0),
  }
}
/** One parcel: what the dearest of its goods costs. */
export function freightTo(world: World, adcode: string, lines: Pick<OrderLine, 'skuCode'>[]) {
  const channelOf = ({ skuCode = '' }) => skuOf(world, skuCode)?.channelId
  const prices = lines.map((line) => deliveryTerms(adcode, channelOf(line)).expressPrice)
  // The 0 covers an empty list of lines, for which Math.max would give -Infinity.
  return Math.max(0, ...prices)
}

/**
 * Reading has effects: it starts the clocks of the rider's orders and closes purchased ones whose
 * time to pay is over. orderOf goes through here too, so a single order is brought up to date in
 * the same way.
 */
export function ordersOf({ world, me }: Call) {
  const mine = world.orders.filter(({ owner }) => owner === me.openId)
  for (const order of mine) {
    // Has to come first: a clock that still holds a duration would look long past to isPayable,
    // and a purchased order would be closed at once.
    startClocks(order)
    // The samples leave it to the app to see that their time is up.
    if (order.purchase && order.status === 1 && !isPayable(order)) closeOrder(world, order)
  }
  // filter made a new array, so sorting in place leaves world.orders as it was.
  return mine.sort((one, other) => other.createdAt - one.createdAt)
}

/** The last case of a line, also a closed one. */
export const afterSaleOf = (world: World, orderSubId: number) =>
  world.afterSales.findLast((row) => row.orderSubId === orderSubId)

/**
 * Only the last case decides, and a line without one is treated as closed.
 */
const isInAfterSale = (world: World, { orderSubId }: OrderLine) =>
  (afterSaleOf(world, orderSubId)?.status ?? 'CLOSED') !== 'CLOSED'

/** One line that goes back takes the whole order into after-sale. */
export const statusOf = (world: World, { lines, status }: Order) =>
  lines.some((line) => isInAfterSale(world, line)) ? 6 : status

/** The rider's own order that `query` or `body` names. */
export const orderOf = (call: Call, number: string = call.query.orderNumber): Order =>
  ordersOf(call).find(({ orderNumber }) => orderNumber === number) ?? gone()

/** Samples say how long they still run when somebody first looks. */
export const momentOf = (clock?: number) => (clock && clock < 1e11 ? Date.now() + clock : clock)

/**
 * momentOf leaves anything from 1e11 up alone, so a clock once turned into a moment stays put
 * however often orders are read: 900000 becomes fifteen minutes from the first look.
 */
function startClocks(order: Order) {
  order.payUntil = momentOf(order.payUntil)
  order.receivedAt = momentOf(order.receivedAt)
}

export const isPayable = ({ status, payUntil = 0 }: Order) => status === 1 && payUntil > Date.now()

/** Gives back what the order held. */
export function closeOrder(world: World, order: Order) {
  // Stock is added back on each call, so this may run only once for an order; status 5 keeps
  // ordersOf from closing it again.
  order.status = 5
  for (const key of order.coupons ?? []) world.heldCoupons.set(key, 1)
  for (const { skuCode, count } of order.lines) {
    const sku = world.skus.find((row) => row.skuCode === skuCode)
    if (sku) sku.inventory += count
  }
}

/** What is to be paid, in cents, and what each line has of it. */
export function priceOfOrder(order: Order) {
  // Changes to the goods' price are spread over the lines by their portion of the total, while
  // freight and labour count in pay alone. Two at 100 and one at 50, with updatePrice -10, coupon
  // 25 and freight 12, give total 25000, off -3500, pay 22700 and shares of 17200 and 4300.
  const { lines, freight, updatePrice, coupon, goldPrice, service } = order
  const goods = lines.map(({ price, count }) => cents(price) * count)
  const total = goods.reduce((sum, price) => sum + price, 0)
  const off = cents(updatePrice) - cents(coupon) - cents(goldPrice)
  const pay = Math.max(0, total + cents(freight) + cents(service?.labour) + off)
  // Each share is rounded by itself, so their sum may differ by some cents from total plus off.
  const shares = goods.map((price) => Math.max(0, price + Math.round((off * price) / total)))
  return { total, pay, shares }
}

export function subOrder(world: World, order: Order, line: OrderLine) {
  const { orderSubId, itemCode, size, count, price, reviewed } = line
  const style = findStyle(world, itemCode)!
  // Shares go by position and indexOf compares objects, so line has to be the very one in
  // order.lines, not a copy.
  const share = priceOfOrder(order).shares[order.lines.indexOf(line)]
  // actualPrice is rounded for one piece, so times count it can miss actualTotalPrice: 100 yuan
  // for three gives 33.33 each.
  return {
    orderSubId,
    itemCode,
    size,
    goodsCount: count,
    guidePrice: price,
    goodsName: `${style.brandName} ${style.spuName}`,
    goodsItemName: style.itemName,
    previewImageUrl: style.previewItemImageUrl,
    actualPrice: Math.round(share / count) / 100,
    actualTotalPrice: share / 100,
    goodsPrivilegeList: privilegesOf(style),
    status: isInAfterSale(world, line) ? 6 : order.status,
    reviewStatus: reviewed ? 1 : 0,
    afterSaleStatus: afterSaleOf(world, orderSubId)?.status,
    serviceNumber: afterSaleOf(world, orderSubId)?.serviceNumber,
  }
}

/** What lists and the order's own page call the same. */
function common(world: World, order: Order) {
  // The order's shopId has to be in shops, or this throws.
  const { shopName, shopLogo } = shops.find(({ shopId }) => shopId === order.shopId)!
  const { orderNumber, type = 1, payUntil = 0, workOrderStatus, workOrderNumber } = order
  return {
    orderNumber,
    orderType: type,
    shopName,
    shopLogo,
    workOrderStatus,
    workOrderNumber,
    expireTimeStamp: payUntil,
    createTimeStr: timeText(order.createdAt),
    subOrderList: order.lines.map((line) => subOrder(world, order, line)),
  }
}

export const payChannelsOf = ({ payChannels = ['ALI_PAY', 'WX_PAY'] }: Order) => payChannels

/**
 * totalPrice is what is to be paid here, with freight and discounts; in orderInfo it is goods and
 * labour before them, and payPrice holds the amount to pay.
 */
export const orderRow = (world: World, order: Order) => ({
  ...common(world, order),
  orderStatus: statusOf(world, order),
  supportPayChannel: payChannelsOf(order),
  totalPrice: priceOfOrder(order).pay / 100,
  isPay: !!order.paidAt,
})

/**
 * trace runs from newest to oldest, so its first entry gives the current state. Times are counted
 * from since, five hours a step: of three entries the first gets 15 hours, the last 5.
 */
export function parcel({ orderSubIds, company, mailNo, trace }: Parcel, since: number) {
  const carrier = EXPRESS_COMPANY.find(({ cpCode }) => cpCode === company)
  return {
    orderSubIdList: orderSubIds,
    logisticsCompanyName: carrier?.cpName,
    logisticsCompanyLogo: carrier?.cpLogo,
    mailNo,
    logisticsStatusDesc: trace[0]?.[1] ?? '',
    logisticsTraceDetailList: trace.map(([logisticsStatus, desc], i) => ({
      logisticsStatus,
      desc,
      timeStr: timeText(since + (trace.length - i) * 5 * hour),
    })),
  }
}

export function orderInfo(world: World, order: Order) {
  const { total, pay } = priceOfOrder(order)
  const { address, createdAt } = order
  // Parcels count from createdAt while sentAt is missing. workInfo is spread last and only for
  // type 2, so its fields win over others of the same name.
  return {
    ...common(world, order),
    status: statusOf(world, order),
    motorExpressInfoList: (order.parcels ?? []).map((row) =>
      parcel(row, order.sentAt ?? createdAt),
    ),
    address: address && {
      ...address,
      address: address.province + address.city + address.district + address.address,
    },
    supportPayChannelList: payChannelsOf(order),
    payChannel: order.payChannel ?? '',
    totalPrice: (total + cents(order.service?.labour)) / 100,
    expressTotalPrice: order.freight ?? 0,
    updatePrice: order.updatePrice ?? 0,
    goldCount: order.gold ?? 0,
    goldTotalPrice: order.goldPrice ?? 0,
    couponTotalPrice: -(order.coupon ?? 0),
    payPrice: pay / 100,
    actualTotalPrice: pay / 100,
    tradeNumber: order.paidAt ? `2026${order.orderNumber}` : '',
    payTimeStr: timeText(order.paidAt),
    expressTimeStr: timeText(order.sentAt),
    finishTimeStr: timeText(order.doneAt),
    userRemark: order.remark ?? '',
    completeTimeStamp: order.receivedAt ?? 0,
    expressExpireTimeStr: order.sendBy ?? '',
    ...(order.type === 2 && workInfo(world, order.service)),
  }
}
