/*
 * Serves the shop's front page, its recommended goods, brands and filtered lists. Both filter
 * routes share one handler, which takes the filters from the body and the page from the query.
 */
import { cartOf, countIn } from '../cart'
import { type Call, on, paged } from '../core'
import { activities } from '../data/appconfig'
import { picture } from '../data/pictures'
import { shopMenu, siblings } from '../data/shop_menu'
import { paramsOf, selectGoods } from '../goods_filter'

on('GET motorStore/getStoreRecommendV2', ({ world, viewer }) => ({
  ...shopMenu(world),
  rankItemList: world.goods.slice(0, 10),
  activityTabModel:
    viewer?.openId === 'newcomer'
      ? null
      : { activityId: activities[0].id, title: '骑行装备节', tabUrl: picture('g1') },
  shoppingCarCount: countIn(cartOf(world, viewer)),
}))

on('GET motorStore/getStoreItemRecommendV2', ({ world, query }) => {
  // The selection is either RECOMMEND for all goods or the first letter of the item codes.
  const isShown = ({ itemCode }: { itemCode: string }) =>
    query.select === 'RECOMMEND' || itemCode[0] === query.select
  return { dataList: paged(world.goods.filter(isShown), query) }
})

on('GET motorStore/getStoreBrand', ({ world }) => world.goodsBrands)

/**
 * The choices for filtering are made from the whole class, not from the filtered goods, so setting
 * one filter doesn't remove the others.
 */
const collection = ({ world, query, body }: Call) => ({
  storeGoodsList: paged(selectGoods(world.goods, body), query),
  sameRecommend: query.logicItemId ? siblings(world, Number(query.logicItemId)) : undefined,
  paramsList: body.isReturnParams
    ? paramsOf(selectGoods(world.goods, { classCode: body.classCode }))
    : undefined,
})
on('POST motorStore/storeSelectByHome', collection)
on('POST motorStore/storeSelectByParams', collection)
