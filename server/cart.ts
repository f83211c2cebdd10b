// Carts and what they cost. Amounts are added in whole cents.
import type { CartLine } from './data/cart'
import { findStyle } from './products'
import type { Viewer } from './records'
import type { World } from './world'

export const cartOf = (world: World, viewer: Viewer) =>
  viewer ? world.cart.filter(({ owner }) => owner === viewer.openId) : []

const cents = (yuan: number | string) => Math.round(Number(yuan) * 100)

export const skuOf = (world: World, code: string) =>
  world.skus.find(({ skuCode }) => skuCode === code)

/** A line as the app shows it, before any coupon. */
export function cartRow(world: World, line: CartLine) {
  const { skuCode, itemCode, size, price, inventory, channelId } = skuOf(world, line.skuCode)!
  const style = findStyle(world, itemCode)!
  const { id: shoppingCarId, shopId, status, quantity } = line
  return {
    ...{ shoppingCarId, shopId, status, quantity, skuCode, itemCode, size, inventory, channelId },
    spuCode: line.spuCode ?? style.spuCode,
    brandName: style.brandName,
    spuName: style.spuName,
    itemName: style.itemName,
    previewImageUrl: style.previewItemImageUrl,
    previewItemImageUrl: style.previewItemImageUrl,
    goodsPrivilegeList: style.goodsPrivilegeList ?? ['QUALITY_SECURITY', 'POST_FREE'],
    unitPrice: Number(price),
    actualUnitPrice: Number(price),
    actualTotalPrice: (cents(price) * quantity) / 100,
  }
}

interface Wanted {
  skuCode: string
  channelId: number
  quantity: number
}

/** 20 yuan off 199 of helmets and clothes, 1 in 100 paid with points. */
export function priceOf(world: World, wanted: Wanted[]) {
  const lines = wanted.flatMap((line) => {
    const sku = skuOf(world, line.skuCode)
    return sku ? { ...line, itemCode: sku.itemCode, total: cents(sku.price) * line.quantity } : []
  })
  const add = (rows: typeof lines) => rows.reduce((sum, { total }) => sum + total, 0)
  const total = add(lines)
  const covered = lines.filter(({ itemCode }) => 'AB'.includes(itemCode[0]))
  const coupon = add(covered) >= 19_900 ? 2000 : 0
  const gold = total >= 10_000 ? Math.floor(total / 100) : 0
  const off = (line: (typeof lines)[number]) =>
    covered.includes(line) ? (coupon * line.total) / add(covered) : 0
  return {
    totalPrice: total / 100,
    actualTotalPrice: (total - coupon - gold) / 100,
    couponTotalPrice: -coupon / 100,
    goldTotalPrice: gold / 100,
    couponList: coupon
      ? [
          {
            couponTitle: '装备满199减20',
            useGoodsList: covered.map(({ skuCode }) => skuCode),
            actualDiscountPrice: -coupon / 100,
          },
        ]
      : [],
    goodsPriceList: lines.map((line) => ({
      channelId: line.channelId,
      actualUnitPrice: Math.round((line.total - off(line)) / line.quantity) / 100,
    })),
  }
}
