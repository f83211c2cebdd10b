/*
 * Hands a style over to the share panel, with its price in the title, or to the customer service
 * chat.
 */
import { moneyText } from '@/common/texts/money'
import { $openPage } from '@/common/open_page'
import type { GoodsInfo, GoodsStyle } from '@/types/goods_detail'

export function shareGoods({ skuList }: GoodsInfo, style: GoodsStyle, isFavor: boolean) {
  const { itemCode, previewItemImageUrl, brandName, itemName, minPriceSkuCode } = style
  const cheapest = skuList?.find(({ skuCode }) => skuCode === minPriceSkuCode)
  // The price comes from the SKU list. If no SKU has the style's `minPriceSkuCode`, the title
  // begins with the brand, without a stray 元 or spaces.
  const price = cheapest ? `${moneyText(cheapest.price)}元\u00a0\u00a0` : ''
  $openPage.openUserOperate({
    articleId: itemCode,
    articleType: 'STORE_ITEM',
    shareImageUrl: previewItemImageUrl,
    shareTitle: `${price}${brandName}${itemName}`,
    shareContent: '我在Quorvel发现了一个不错的低价商品，快来看看吧',
    operateList: ['ORDERS', 'SHOP_CAR'],
    isFavor,
  })
}

/** Asks customer service about a style. */
export const openGoodsService = (goodsData: GoodsStyle) => $openPage.openServiceChat({ goodsData })
