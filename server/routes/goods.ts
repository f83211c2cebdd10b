import { on, paged } from '../core'
import { findStyle } from '../products'
import type { World } from '../world'

/** Goods by their codes, in the order given. */
const byCode = (world: World, codes: string[]) =>
  codes.flatMap((code) => findStyle(world, code) ?? [])

on('GET motorStore/getStoreRankBySelect', ({ world, query }) => {
  // Those made by rule have a class of their own.
  const few = world.goods.filter(({ className }) => !className)
  const hot = few.toSorted((a, b) => (a.guidePrice ?? 0) - (b.guidePrice ?? 0))
  return { dataList: paged(hot.slice(0, 12), query) }
})

on('GET motorStore/getItemByItemCodeList', ({ world, query }) =>
  byCode(world, query.itemCodeList.split(',')),
)

on('GET motorStore/getMyFavorItemList', ({ world, me, query }) => {
  const mine = [...world.favors].filter((key) => key.startsWith(`${me.openId} STORE_ITEM `))
  const codes = mine.toReversed().map((key) => key.split(' ')[2])
  return { dataList: paged(byCode(world, codes), query) }
})
