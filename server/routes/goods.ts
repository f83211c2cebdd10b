/*
 * Lists goods by rank, by given codes or by the rider's favourites. The last two go through
 * byCode, which keeps the order of the codes and leaves out those that no longer match a style.
 */
import { on, paged } from '../core'
import { findStyle } from '../products'
import type { World } from '../world'

/** Goods by their codes, in the order given. */
const byCode = (world: World, codes: string[]) =>
  codes.flatMap((code) => findStyle(world, code) ?? [])

/**
 * Names the numeric field that a ranking sorts by, highest first.
 */
const orders = { HOT: 'browseCount', SCORE: 'score', FAVOR: 'favorCount' } as const

on('GET motorStore/getStoreRankBySelect', ({ world, query }) => {
  const { select, masterClass } = query
  const order = orders[select as keyof typeof orders]
  // The class is the beginning of the item code, so A keeps the codes that start with A.
  const rows = world.goods.filter(
    ({ itemCode }) => masterClass === 'ALL' || itemCode.startsWith(masterClass),
  )
  return {
    dataList: paged(
      rows.toSorted((a, b) => b[order] - a[order]),
      query,
    ),
  }
})

on('GET motorStore/getItemByItemCodeList', ({ world, query }) =>
  byCode(world, query.itemCodeList.split(',')),
)

on('GET motorStore/getMyFavorItemList', ({ world, me, query }) => {
  // Keys read "openId STORE_ITEM code", so the third part is the code. A set keeps the order of
  // insertion; reversed, the latest favourite comes first.
  const mine = [...world.favors].filter((key) => key.startsWith(`${me.openId} STORE_ITEM `))
  const codes = mine.toReversed().map((key) => key.split(' ')[2])
  return { dataList: paged(byCode(world, codes), query) }
})
