/*
 * Brand pages are built from world.goodsBrands and world.goods, which are joined by brandName, not
 * by id. brandOf turns the id from the query into a brand or answers gone, and goodsOf collects
 * its goods for counts, classes and series. Following a brand is a mark in world.favors, which
 * brandInfo reads back as isHeed.
 */
import { type Call, gone, on, paged } from '../core'
import { mark } from '../data/marks'
import { classesOf, selectGoods } from '../goods_filter'
import type { World } from '../world'

const brandOf = (world: World, id: string) =>
  world.goodsBrands.find(({ brandId }) => brandId === Number(id)) ?? gone()
/**
 * The name must be written the same in both places, or the brand shows no goods.
 */
const goodsOf = (world: World, { brandName }: { brandName: string }) =>
  world.goods.filter((item) => item.brandName === brandName)

function brandInfo({ world, query, viewer }: Call, id = query.brandId) {
  const brand = brandOf(world, id)
  const goods = goodsOf(world, brand)
  return {
    ...brand,
    goodsCount: goods.length,
    isHeed: world.favors.has(mark(viewer?.openId, 'GOODS_BRAND', brand.brandId)),
    partSpuClass: classesOf(goods).slice(0, 10),
  }
}
on('GET motorStore/brandInfo', (call) => brandInfo(call))

on('POST motorStore/getGoodsByBrandV2', ({ world, query, body }) => {
  // The total counts what passed the filter, before the page is cut.
  const found = selectGoods(goodsOf(world, brandOf(world, query.brandId)), body)
  return { dataList: paged(found, query), total: found.length }
})

/**
 * Gives one entry for each spuCode, filled from its first item and placed by its last. Items a1,
 * b1, a2 are reversed to a2, b1, a1; the map keeps the place of a2 but takes the value of a1, and
 * reversing again gives b1, a1.
 */
const series = (goods: World['goods']) =>
  [...new Map(goods.toReversed().map((item) => [item.spuCode, item])).values()]
    .toReversed()
    .map(({ spuCode, spuName, previewItemImageUrl }) => ({
      spuCode,
      spuName,
      previewItemImage: previewItemImageUrl,
    }))

const masters: Record<string, string> = {
  A: '头盔',
  B: '骑行服',
  C: '手套',
  D: '鞋子',
  E: '护具',
  F: '骑行箱包',
  G: '电子设备',
  H: '保养用品',
  M: '改装件',
  X: '配件',
}

on('GET motorStore/getBrandClass', ({ world, query }) => {
  const all = goodsOf(world, brandOf(world, query.brandId))
  // Taken from all goods of the brand, before the filter on the next line, so the master classes
  // stay the same whichever is chosen.
  const letters = [...new Set(all.map(({ itemCode }) => itemCode[0]))]
  const goods = selectGoods(all, { classCode: query.masterClass })
  const spuClassList = classesOf(goods)
  // ALL has no entry in masters and gets the fallback name, as would an unlisted letter. The
  // series below are matched by className against classCode, so they rely on classesOf using the
  // class name as its code. A class shows at most six.
  return {
    masterClassList: ['ALL', ...letters].map((classCode) => ({
      classCode,
      className: masters[classCode] ?? '全部',
    })),
    spuClassList,
    spuModelListMap: Object.fromEntries(
      spuClassList.map(({ classCode }) => [
        classCode,
        series(goods.filter(({ className }) => className === classCode)).slice(0, 6),
      ]),
    ),
  }
})

on('GET motorStore/getGoodsBySpuCode', (call) => {
  const { world, query } = call
  const goods = world.goods.filter(({ spuCode }) => spuCode === query.spuCode)
  const itemList = { page: Number(query.page), dataList: paged(goods, query) }
  // Without a brand the items are the whole answer. With one, the brand and its series are added,
  // but the items are still chosen by spuCode alone.
  if (!query.brandId) return { itemList }
  const spuCardList = series(goodsOf(world, brandOf(world, query.brandId)))
  return { ...brandInfo(call), itemList, spuCardList }
})

const follow =
  (set: boolean) =>
  ({ world, me, query }: Call) => {
    // The brand is looked up first, so no mark is made for an unknown id. Adding or deleting twice
    // has the same result as once.
    const key = mark(me.openId, 'GOODS_BRAND', brandOf(world, query.brandId).brandId)
    if (set) world.favors.add(key)
    else world.favors.delete(key)
  }
on('GET motorStoreOperate/heedBrand', follow(true))
on('DELETE motorStoreOperate/delheedBrand', follow(false))
