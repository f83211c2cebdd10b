// Products in their styles, and what can be bought of each.
import { type Product, products, sizeParams, type Style } from './data/products'
import { sizesOf } from './data/skus'
import type { World } from './world'

const all = (world: World): Style[] => [...world.productStyles, ...world.goods]

export const findStyle = (world: World, code: string) =>
  all(world).find(({ itemCode }) => itemCode === code)

export const stylesOf = (world: World, spu: string) =>
  all(world).filter(({ spuCode }) => spuCode === spu)

export const skusOf = (world: World, styles: Style[]) =>
  world.skus.filter((sku) => styles.some(({ itemCode }) => itemCode === sku.itemCode))

/** What the shop promises of a style. */
export const privilegesOf = ({ goodsPrivilegeList = ['QUALITY_SECURITY', 'POST_FREE'] }: Style) =>
  goodsPrivilegeList

/** Most products have no entry of their own. */
export function productOf({ spuCode, itemCode }: Style): Product {
  const sizeList = sizesOf(itemCode)
  const sizes = sizeList.length ? { sizeList, sizeParams } : {}
  return products[spuCode] ?? { ...sizes, related: 5, photos: 5, score: '8.2', circleId: 1 }
}
