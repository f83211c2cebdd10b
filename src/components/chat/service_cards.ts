import type { StoreItem } from '@/types/goods'
import type { OrderRow, SubOrder } from '@/types/order'

/** Goods that a rider may ask about, wherever he found them. */
export interface ChatGoods {
  itemCode: string
  goodsName: string
  previewImageUrl?: string
  actualUnitPrice?: number | string | null
}

type ChatOrderLine = Pick<SubOrder, 'goodsName' | 'previewImageUrl' | 'goodsCount' | 'size'> &
  Partial<SubOrder>

/** An order from the list, or from its own page, which hands over fewer fields. */
export interface ChatOrder extends Partial<Omit<OrderRow, 'subOrderList'>> {
  orderNumber: string
  subOrderList: ChatOrderLine[]
  actualTotalPrice?: OrderRow['totalPrice']
}

export const orderStatusMap: Record<number, string> = {
  1: '待支付',
  2: '待发货',
  3: '已发货',
  4: '已完成',
  5: '已关闭',
  6: '售后中',
}

export const hasPrice = ({ actualUnitPrice: price }: ChatGoods) => !!price && Number(price) !== 0

export const goodsNameOf = ({ brandName, spuName, itemName }: Partial<StoreItem>) =>
  [brandName, spuName, itemName].filter(Boolean).join(' ')

export const goodsOf = (item: StoreItem, price: ChatGoods['actualUnitPrice']): ChatGoods => ({
  itemCode: item.itemCode,
  goodsName: goodsNameOf(item),
  previewImageUrl: item.previewItemImageUrl,
  actualUnitPrice: price,
})

// Customer service reads these cards: names and order of their members are fixed, and what is
// missing is left out.
const card = (src: string, content: object) => ({ src, content, customerServicePlugin: 0 })

export function serviceGoodsCard(goods: ChatGoods) {
  const { itemCode } = goods
  return card('22', {
    header: goods.goodsName,
    desc: hasPrice(goods) ? `¥${goods.actualUnitPrice}` : '暂无售价',
    pic: goods.previewImageUrl ?? undefined,
    url: `/page/item_detail?id=${itemCode}`,
    itemCode,
  })
}

export function serviceOrderCard(order: ChatOrder) {
  const { orderNumber, subOrderList, createTimeStr, orderStatus, totalPrice } = order
  const [first] = subOrderList
  return card('28', {
    guide: orderNumber,
    name: first?.goodsName ?? undefined,
    desc: first && `${first.size ?? ''}x ${first.goodsCount}`,
    pic: first?.previewImageUrl ?? undefined,
    subOrderList,
    createTimeStr: createTimeStr ?? undefined,
    customField: [
      {
        name: '订单状态：',
        value: orderStatusMap[orderStatus ?? 0],
        customerValue: 'customerValue',
      },
      {
        name: '订单金额：',
        value: `¥${totalPrice ?? order.actualTotalPrice ?? ''}`,
        customerValue: '',
      },
    ],
  })
}
