import type { CircleLink, ContentCard } from './card'
import type { ArticleContext } from './content'
import type { Paged } from './envelope'
import type { SizeChart, StoreBrandInfo, StoreItem, StoreSku } from './goods'

/** A style as the page of its product shows it. */
export interface GoodsStyle extends StoreItem {
  /** After the coupons that the rider can use. */
  discountPrice?: number | string | null
  orderCount?: number
  /** The cheapest that can be bought; none when nothing can. */
  minPriceSkuCode?: string
  /** Guarantees by their code. */
  goodsPrivilegeList?: string[]
  previewParamsList?: { name: string; value: string; paramsKey?: string }[]
  simpleParamsList?: { name: string; value: string }[] | null
  /** Hours until it is sent; 0 when not stated. */
  postTime?: number
  /** 0 is free. */
  expressPrice?: number | string
  isFavor?: boolean
}

/** A product with all that its page shows. */
export interface GoodsInfo {
  spuCode: string
  sameSpuItemList?: GoodsStyle[]
  skuList?: StoreSku[]
  sizeList?: string[]
  sizeParams?: SizeChart | null
  recommendItemList?: StoreItem[]
  contextList?: ArticleContext[]
  storeBrandInfo?: StoreBrandInfo | null
  /** The circle whose questions are asked about the product. */
  linkCircle?: CircleLink | null
  /** Out of 10; "0.0" without any. */
  reviewScoreStr?: string
  /** `rankValue` is the place, absent without one. */
  rankModel?: { rankTypeName?: string; rankValue?: number | string | null } | null
  shoppingCartCount?: number
  bgVideoUrl?: string
}

/** What a delivery to an address costs, and how soon it goes out. */
export type DeliveryTerms = Pick<GoodsStyle, 'postTime' | 'expressPrice' | 'goodsPrivilegeList'>

export type GoodsReviews = Paged<
  ContentCard,
  {
    score?: number
    scoreCount?: number
    /** How many gave five stars, four, down to one. */
    scoreStarsList?: number[]
  }
>
