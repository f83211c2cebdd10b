// The brands that a searched word names, with what they offer.
import { modelRow, brandRow } from './vehicles'
import { has } from './search_posts'
import type { World } from './world'

/**
 * Answers with the first brand whose name matches and its models grouped by class, or undefined
 * for an empty or unmatched word. recommendList holds at most four rows, and only for brands with
 * recommends set.
 */
export function modelBrand(world: World, word: string) {
  const brand = word ? world.brands.find(({ name }) => has(name, word)) : undefined
  if (!brand) return undefined
  const models = world.models.filter(({ brandId }) => brandId === brand.id)
  const rows = models.map((model) => modelRow(world, model))
  const motorModelList: Record<number, typeof rows> = {}
  // A row without a class goes under 13; ??= opens the list when a class first comes up.
  for (const row of rows) (motorModelList[row.motorClass ?? 13] ??= []).push(row)
  return {
    motorBrandInfo: brandRow(brand),
    onSaleCount: models.filter(({ saleStatus }) => saleStatus === 1).length,
    motorModelList,
    recommendList: brand.recommends ? rows.slice(0, 4) : undefined,
  }
}

/** Classes of goods by the first three signs of their codes; older codes have none. */
const classes: Record<string, string> = {
  A97: '头盔',
  B97: '骑行服',
  C97: '手套',
  D97: '鞋子',
  E97: '护具',
  F97: '骑行箱包',
  G97: '电子设备',
  H97: '保养用品',
  M97: '改装件',
  X97: '配件',
}

export function goodsBrand(world: World, word: string) {
  const brand = word ? world.goodsBrands.find(({ brandName }) => has(brandName, word)) : undefined
  // Runs before brand is checked, so without a match it compares with undefined; the next line
  // discards that result.
  const goods = world.goods.filter(({ brandName }) => brandName === brand?.brandName)
  if (!brand || !goods.length) return undefined
  const classOf = ({ itemCode }: { itemCode: string }) => itemCode.slice(0, 3)
  const codes = [...new Set(goods.map(classOf))]
  // Goods whose prefix isn't in classes are missing from partSpuClass, but they are counted and
  // still get up to six places per prefix in recommendClassItemList.
  return {
    ...brand,
    goodsCount: goods.length,
    partSpuClass: codes
      .filter((code) => classes[code])
      .map((classCode) => ({ classCode, className: classes[classCode] })),
    recommendClassItemList: codes.flatMap((code) =>
      goods.filter((item) => classOf(item) === code).slice(0, 6),
    ),
    recommendHotItemList: goods.toSorted((a, b) => b.browseCount - a.browseCount).slice(0, 6),
  }
}
