// Carts and their lines. Amounts are added in whole cents.
import type { CartLine } from './data/cart'
import { findStyle, privilegesOf } from './products'
import type { Viewer } from './records'
import type { World } from './world'

export const cartOf = (world: World, viewer: Viewer) =>
  viewer ? world.cart.filter(({ owner }) => owner === viewer.openId) : []

/** What is sold no longer doesn't count. */
export const countIn = (lines: CartLine[]) => lines.filter(({ status }) => status !== 4).length

const cents = (yuan: number | string) => Math.round(Number(yuan) * 100)

export const skuOf = (world: World, code: string) =>
  world.skus.find(({ skuCode }) => skuCode === code)

/** A line as the app shows it, before any coupon. */
export function cartRow(world: World, line: CartLine) {
  const { skuCode, itemCode, size, price, inventory, channelId } = skuOf(world, line.skuCode)!
  const style = findStyle(world, itemCode)!
  const { id: shoppingCarId, shopId, status, quantity } = line
  return {
    shoppingCarId,
    shopId,
    status,
    quantity,
    skuCode,
    itemCode,
    size,
    inventory,
    channelId,
    spuCode: line.spuCode ?? style.spuCode,
    brandName: style.brandName,
    spuName: style.spuName,
    itemName: style.itemName,
    previewImageUrl: style.previewItemImageUrl,
    previewItemImageUrl: style.previewItemImageUrl,
    goodsPrivilegeList: privilegesOf(style),
    unitPrice: Number(price),
    actualUnitPrice: Number(price),
    actualTotalPrice: (cents(price) * quantity) / 100,
  }
}
