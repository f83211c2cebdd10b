// What goods will cost as orders, one for each shop, and placing these. The preview shows the very
// orders that are placed.
import { cartOf, cartRow, skuOf } from './cart'
import { type Call, refuse } from './core'
import { shops } from './data/cart'
import type { Coupon } from './data/coupons'
import type { Order } from './data/orders'
import { freightTo, newOrderNumber, priceOfOrder } from './orders'
import { nextId } from './world'

/**
 * Nothing checks quantity before linesOf, which gives a quantity below 1 status 2.
 */
interface Wanted {
  skuCode: string
  quantity: number
}

export interface Purchase {
  goodsList: Wanted[]
  /** Parts for maintenance. */
  orderType?: number
  addressId?: number
  isAutoUseCoupon?: boolean
  /**
   * Codes come as a list, but prepare applies at most one of them to a shop's order.
   */
  couponList?: { shopId: number; couponCodeList: string[] }[]
  userRemarkList?: { shopId: number; userRemark: string }[]
}

/** Goods with what hinders their sale: 2 too few are left, 3 choose again, 4 gone. */
function linesOf(call: Call, wanted: Wanted[]) {
  const { world, me } = call
  return wanted.flatMap(({ skuCode, quantity }) => {
    // An unknown code yields no line at all, so a purchase made only of such codes reaches place
    // as an empty list and is refused there.
    const sku = skuOf(world, skuCode)
    if (!sku) return []
    const inCart = cartOf(world, me).find((line) => line.skuCode === skuCode)
    // Cart status 2 becomes 3 and 4 stays 4, whatever the stock. Otherwise the lookup gives
    // undefined and the stock decides: 3 wanted with 2 left gives status 2.
    const found = { 2: 3, 4: 4 }[inCart?.status ?? 1]
    const status = found ?? (sku.inventory < quantity || quantity < 1 ? 2 : 1)
    // Goods that are not in the cart count as the first shop's.
    const shopId = inCart?.shopId ?? shops[0].shopId
    return cartRow(world, { id: 0, owner: me.openId, shopId, skuCode, quantity, status })
  })
}
type Line = ReturnType<typeof linesOf>[number]

/** Of those that `rider` holds 12 are for the first shop, one for both, the others for the second. */
const isForShop = ({ couponId }: Coupon, shopId: number) =>
  couponId === 100_413 || couponId < 100_413 === (shopId === shops[0].shopId)

/** What a coupon takes off, in yuan. */
function discountOf({ couponType, discount, withPrice = 0, itemCode }: Coupon, lines: Line[]) {
  // A coupon with an itemCode counts only the lines of that item; one without counts them all.
  const covered = lines.filter((line) => !itemCode || line.itemCode === itemCode)
  if (!covered.length) return 0
  const total = covered.reduce((sum, line) => sum + line.actualTotalPrice, 0)
  // Here discount is the percentage taken off: 15 on 200 yuan gives round(3000) / 100 = 30,
  // rounded to the cent.
  if (couponType === 3) return Math.round(total * discount) / 100
  // One piece of the cheapest covered goods is free, however many are bought.
  if (couponType === 4) return Math.min(...covered.map(({ unitPrice }) => unitPrice))
  // A fixed amount needs a total of at least withPrice, and is capped at the total so that the
  // goods never cost less than nothing.
  return total < withPrice ? 0 : Math.min(discount, total)
}

function usableFor({ world, me }: Call, lines: Line[]) {
  return world.coupons.flatMap((coupon) => {
    // The same key goes into the order's coupons, and place uses it to mark the coupon as spent.
    const key = `${me.openId} ${coupon.couponId}`
    const ofShop = lines.filter(({ shopId }) => isForShop(coupon, shopId))
    const off = discountOf(coupon, ofShop)
    // Only state 1 in heldCoupons is usable; place sets 2. A coupon that would take nothing off is
    // left out too.
    if (world.heldCoupons.get(key) !== 1 || !off) return []
    return { ...coupon, couponCode: `Q${coupon.couponId}`, key, off }
  })
}

export const usableCoupons = (call: Call) =>
  usableFor(call, linesOf(call, call.body.goodsList)).map(
    ({ key: _, off: __, ...coupon }) => coupon,
  )

/**
 * An id that is not among the rider's own addresses gives undefined and does not fall back to the
 * default. Without an id it is the default, then the first, then undefined if there are none.
 */
export function addressOf({ world, me }: Call, addressId?: number) {
  const mine = world.addresses.filter(({ owner }) => owner === me.openId)
  if (addressId) return mine.find((address) => address.addressId === Number(addressId))
  return mine.find(({ isDefault }) => isDefault) ?? mine[0]
}

/**
 * Builds the orders without storing them or touching stock, cart or coupons, so preview can run it
 * freely; place makes the changes afterwards. Unavailable goods stay in `lines` but enter no
 * order.
 */
export function prepare(call: Call, purchase: Purchase) {
  const { world, me } = call
  const address = addressOf(call, purchase.addressId)
  const lines = linesOf(call, purchase.goodsList)
  const purchaseNumber = newOrderNumber(world)
  // Coupon 100_413 suits both shops. Remembering used codes keeps it to one order; the shop that
  // comes first in `shops` has first choice.
  const taken = new Set<string>()

  const rows = shops.flatMap((shop) => {
    const goods = lines.filter(({ shopId, status }) => shopId === shop.shopId && status === 1)
    if (!goods.length) return []
    const free = usableFor(call, goods).filter(({ couponCode }) => !taken.has(couponCode))
    const wish = purchase.couponList?.find(({ shopId }) => shopId === shop.shopId)
    // Automatic choice takes the largest saving among types below 4. Otherwise it is the first
    // usable coupon whose code the rider listed for this shop, or none.
    const coupon = purchase.isAutoUseCoupon
      ? free.filter(({ couponType }) => couponType < 4).sort((a, b) => b.off - a.off)[0]
      : free.find(({ couponCode }) => wish?.couponCodeList.includes(couponCode))
    if (coupon) taken.add(coupon.couponCode)

    // Each shop gets its own orderNumber, while `purchase` ties together the orders paid for at
    // once. Without an address freight is 0, so a preview still works.
    const order: Order = {
      orderNumber: newOrderNumber(world),
      owner: me.openId,
      status: 1,
      shopId: shop.shopId,
      lines: goods.map(({ itemCode, size, quantity, unitPrice, skuCode }) => ({
        orderSubId: nextId(world),
        itemCode,
        size,
        count: quantity,
        price: unitPrice,
        skuCode,
      })),
      createdAt: Date.now(),
      payUntil: Date.now() + 30 * 60_000,
      purchase: purchaseNumber,
      address,
      remark: purchase.userRemarkList?.find(({ shopId }) => shopId === shop.shopId)?.userRemark,
      freight: address ? freightTo(world, address.adcode, goods) : 0,
      ...(coupon && { coupon: coupon.off, coupons: [coupon.key] }),
    }
    return { shop, order, coupon }
  })

  // 320 points are worth 3.2; parts for maintenance take none.
  const [first] = rows
  // Totals of priceOfOrder are in cents, so 10_000 means 100 yuan. Only the first order gets the
  // points, which keeps them from being counted once per shop.
  if (
    first &&
    me.openId === 'rider' &&
    !purchase.orderType &&
    priceOfOrder(first.order).total >= 10_000
  )
    Object.assign(first.order, { gold: 320, goldPrice: 3.2 })
  return { address, lines, rows }
}

/**
 * Adds in whole cents to avoid floating-point drift: 0.1 and 0.2 become 10 + 20 = 30, hence 0.3.
 * An empty list gives 0.
 */
const yuan = (amounts: number[]) =>
  amounts.reduce((sum, amount) => sum + Math.round(amount * 100), 0) / 100

export function preview(call: Call) {
  const { address, lines, rows } = prepare(call, call.body)
  const orders = rows.map(({ order }) => order)
  // Only goods of status 1 are in an order, so other lines have no row and keep their full price
  // below.
  const couponOf = (line: Line) =>
    line.status === 1 ? rows.find(({ shop }) => shop.shopId === line.shopId)! : undefined
  return {
    address,
    goodsList: lines.map(({ shoppingCarId: _, ...line }) => {
      const row = couponOf(line as Line)
      // The coupon is spread evenly over the whole order: 30 off 200 is a share of 0.15, so a unit
      // price of 99 shows as 84.15. The total is divided by 100 because the coupon is in yuan.
      const share = row ? (row.order.coupon ?? 0) / (priceOfOrder(row.order).total / 100) : 0
      return { ...line, actualUnitPrice: Math.round(line.unitPrice * (1 - share) * 100) / 100 }
    }),
    shopList: shops
      .filter(({ shopId }) => lines.some((line) => line.shopId === shopId))
      .map((shop) => {
        // A shop whose goods are all unavailable is still listed but has no order, hence the
        // zeros.
        const order = orders.find(({ shopId }) => shopId === shop.shopId)
        return { ...shop, expressPrice: order?.freight ?? 0, shopDiscountPrice: order?.coupon ?? 0 }
      }),
    couponList: rows.flatMap(({ shop, order, coupon }) => {
      if (!coupon) return []
      const { key: _, off: actualDiscountPrice, ...record } = coupon
      const useGoodsList = order.lines.map(({ skuCode }) => skuCode)
      return { ...record, shopId: shop.shopId, actualDiscountPrice, useGoodsList }
    }),
    supportPayChannelList: ['ALI_PAY', 'WX_PAY'],
    totalPrice: yuan(orders.map((order) => priceOfOrder(order).total / 100)),
    expressTotalPrice: yuan(orders.map(({ freight = 0 }) => freight)),
    couponTotalPrice: -yuan(orders.map(({ coupon = 0 }) => coupon)),
    goldTotalPrice: yuan(orders.map(({ goldPrice = 0 }) => goldPrice)),
    actualTotalPrice: yuan(orders.map((order) => priceOfOrder(order).pay / 100)),
  }
}

/** What the cart shows before an address is known: the same order without its freight. */
export function priceCart(call: Call) {
  // The rider's default address may already have brought freight into the total, so it is
  // subtracted again below.
  const { expressTotalPrice, ...order } = preview(call)
  const { totalPrice, couponTotalPrice, goldTotalPrice, couponList, goodsList } = order
  return {
    totalPrice,
    couponTotalPrice,
    goldTotalPrice,
    couponList,
    actualTotalPrice: yuan([order.actualTotalPrice, -expressTotalPrice]),
    goodsPriceList: goodsList.map(({ channelId, actualUnitPrice }) => ({
      channelId,
      actualUnitPrice,
    })),
  }
}

/** Takes goods and coupons; the lines leave the cart. */
export function place(call: Call): Order[] {
  const { world, me, body } = call
  // `refuse` throws, and both refusals come before the first change, so a refused purchase leaves
  // stock, coupons and cart as they were.
  if (!addressOf(call, body.addressId)) refuse('请选择收货地址')
  const { lines, rows } = prepare(call, body)
  // One unavailable line stops the whole purchase; otherwise rows would silently leave it out.
  if (!lines.length || lines.some(({ status }) => status !== 1)) refuse('商品库存不足')
  const bought = new Set(lines.map(({ skuCode }) => skuCode))
  for (const { skuCode, quantity } of lines) skuOf(world, skuCode)!.inventory -= quantity
  // Without a shoppingCarId the result is NaN, which matches no cart line. A line leaves the cart
  // only if both its id and its skuCode were bought.
  const inCart = new Set(body.goodsList.map((line: any) => Number(line.shoppingCarId)))
  for (const line of cartOf(world, me))
    if (inCart.has(line.id) && bought.has(line.skuCode))
      world.cart.splice(world.cart.indexOf(line), 1)

  const orders = rows.map(({ order }) => order)
  // State 2 makes usableFor pass over the coupon from now on.
  for (const key of orders.flatMap(({ coupons = [] }) => coupons)) world.heldCoupons.set(key, 2)
  world.orders.push(...orders)
  return orders
}
