// Products in their styles, and what can be bought of each.
import type { Style } from './data/products'
import type { World } from './world'

const all = (world: World): Style[] => [...world.productStyles, ...world.goods]

export const findStyle = (world: World, code: string) =>
  all(world).find(({ itemCode }) => itemCode === code)

export const stylesOf = (world: World, spu: string) =>
  all(world).filter(({ spuCode }) => spuCode === spu)

export const skusOf = (world: World, styles: Style[]) =>
  world.skus.filter((sku) => styles.some(({ itemCode }) => itemCode === sku.itemCode))
