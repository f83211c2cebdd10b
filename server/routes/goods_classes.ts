/*
 * Supplies the class menu of the shop and the calendar of new goods. Classes hang on the first
 * letter of itemCode, and the subclasses come from the goods found under it. The calendar takes
 * its numbers from the months table, which both the monthly totals and the daily lists read, so
 * the two follow one source.
 */
import { on, paged } from '../core'
import { shopMenu } from '../data/shop_menu'
import { classesOf } from '../goods_filter'
import type { World } from '../world'

/**
 * Skips the first brand and takes up to ten after it, with ids counted up from 90201.
 */
const brands = (world: World) =>
  world.goodsBrands.slice(1, 11).map(({ brandId, brandName, brandLogo }, i) => ({
    logicItemId: 90_201 + i,
    logicName: brandName,
    logicImage: brandLogo,
    pathType: 2,
    params: { brandId },
  }))

on('GET motorStore/getStoreSelectClass', ({ world, query }) => {
  if (query.select === 'RECOMMEND') {
    // The path types repeat every five items: the fifth gets 9 and the sixth starts again with 1.
    const { classList } = shopMenu(world)
    return [
      // The last kind is none that the app knows.
      {
        title: '热门分类',
        subClassList: classList.map((item, i) => ({ ...item, pathType: [1, 3, 1, 3, 9][i % 5] })),
      },
      { title: '推荐品牌', subClassList: brands(world) },
    ]
  }
  const goods = world.goods.filter(({ itemCode }) => itemCode[0] === query.select)
  // A letter without goods gives no group at all, instead of a title above an empty list.
  if (!goods.length) return []
  const classes = classesOf(goods).map(({ className, classImageUrl }, i) => ({
    logicItemId: 90_301 + i,
    logicName: className,
    logicImage: classImageUrl,
    pathType: 3,
    params: { classCode: className },
  }))
  return [{ title: '全部分类', subClassList: classes }]
})

/** How many goods of each class a month brings. */
const months: Record<string, (letter: string) => number> = {
  '2026-01': (letter) => (letter === 'A' ? 0 : 3),
  '2026-10': (letter) => (letter === 'A' ? 25 : 7),
  '2026-12': () => 2,
}
const letters = 'ABCDEFGHMX'

// Adds up the ten letters for each month: 2026-01 gives 0 + 9 × 3 = 27, 2026-10 gives 25 + 9 × 7 =
// 88, and 2026-12 gives 10 × 2 = 20.
on('GET motorStore/newItemCountByMonthly', () =>
  Object.entries(months).map(([dateTime, countOf]) => ({
    dateTime,
    count: [...letters].reduce((sum, letter) => sum + countOf(letter), 0),
  })),
)

on('GET motorStore/pubItemReleaseDate', ({ world, query }) => {
  // The goods keep their stored order, so the table's number takes them from the front: class A
  // has none in 2026-01 and up to 25 in 2026-10. A month outside the table gives undefined, and
  // slice then returns all goods of the class.
  const goods = world.goods.filter(({ itemCode }) => itemCode[0] === query.classCode)
  // The last goods of a class have no price yet.
  const chosen =
    query.status === '0'
      ? goods.slice(-4)
      : goods.slice(0, months[query.releaseDate]?.(query.classCode))
  return { dataList: paged(chosen, query) }
})
