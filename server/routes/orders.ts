import { on, paged } from '../core'
import type { Order } from '../data/orders'
import { dateText } from '../records'
import type { World } from '../world'

function row(world: World, { orderNumber, status, lines, days }: Order) {
  const subOrderList = lines.flatMap(([itemCode, size, goodsCount]) => {
    const item = world.goods.find((g) => g.itemCode === itemCode)
    if (!item) return []
    return {
      goodsName: `${item.brandName} ${item.spuName} ${item.itemName}`,
      previewImageUrl: item.previewItemImageUrl,
      actualPrice: item.guidePrice ?? 0,
      size,
      goodsCount,
    }
  })
  return {
    orderNumber,
    orderStatus: status,
    totalPrice: subOrderList.reduce((sum, line) => sum + line.actualPrice * line.goodsCount, 0),
    createTimeStr: `${dateText(Date.now() - days * 86_400_000)} 10:30`,
    subOrderList,
  }
}

on('GET motorOrder/getMyOrderList', ({ world, me, query }) => {
  const mine = world.orders.filter(({ owner }) => owner === me.openId)
  return { dataList: paged(mine, query).map((order) => row(world, order)) }
})
