import type { ContentCard } from './card'
import type { Id, Paged, Row } from './envelope'
import type { MotorModelInfo } from './model'

/** One colour or style of a product. */
export interface StoreItem {
  itemCode: string
  brandName: string
  spuName: string
  itemName: string
  /** Shown as it comes; text where the server has one. */
  price?: number | string | null
  guidePrice?: number
  /** Square. */
  previewItemImageUrl?: string
  itemImageUrl?: string
  browseCount?: number
  favorCount?: number
  /** Out of 10, by its buyers. */
  score?: number
  previewParamsList?: { name: string; value: string }[]
}

/** One purchasable size of a style. */
export interface StoreSku {
  skuCode: string
  itemCode: string
  size: string
  price: number
  inventory: number
  channelId: Id
}

export interface SkuChoice {
  /** One that can't be bought has no cheapest SKU. */
  itemList?: (StoreItem & { minPriceSkuCode?: string })[]
  skuList?: StoreSku[]
  sizeList?: string[]
}

export interface StoreBrandInfo {
  brandId: number
  brandName: string
  brandLogo: string
  aleph?: string
  brandDesc?: string
  bgImageUrl?: string
  bgVideo?: { videoUrl: string }
  fansCount?: number
  goodsCount?: number
  isHeed?: boolean
  partSpuClass?: GoodsClass[]
}

export interface GoodsClass {
  classCode: string
  className: string
  classImageUrl?: string
}

/** A class or brand in a menu of the shop. */
export interface StoreLogicItem {
  logicItemId: number
  logicName: string
  logicImage: string
  /** A glyph that stands for the picture. */
  icon?: string
  /** The filter of the collection, or the brand. */
  params?: Row
  /** Leads to: 1 and 3 a collection, 2 a brand. */
  pathType?: number
}

export interface StoreSection {
  title: string
  subClassList?: StoreLogicItem[]
}

/** A product in all its styles. */
export interface StoreSeries {
  spuCode: string
  spuName: string
  previewItemImage?: string
}

/** What a brand makes. */
export interface BrandClasses {
  masterClassList?: GoodsClass[]
  spuClassList?: GoodsClass[]
  /** By the code of the class. */
  spuModelListMap?: Record<string, StoreSeries[]>
}

/** The styles of a product, with its brand and the other products of that brand. */
export interface SeriesGoods extends StoreBrandInfo {
  spuCardList?: StoreSeries[]
  itemList?: Paged<StoreItem, { page: number }>
}

export interface StoreRecommend {
  classList?: StoreLogicItem[]
  brandList?: StoreLogicItem[]
  rankItemList?: StoreItem[]
  activityTabModel: { activityId: number; title: string; tabUrl: string } | null
  shoppingCarCount: number
}

/** A group of options by which goods are filtered. */
export interface GoodsParams {
  paramsKey: string
  paramsRemark: string
  paramsItem?: string[]
}

/** Parameters of several styles side by side. */
export interface ItemParams {
  /** The parameters' names by key, in the order in which they are shown. */
  motorParamsKey: Record<string, string>
  /** In the order asked for; what is sold no longer is left out. */
  storeParamsList?: ComparedItem[]
}

export interface ComparedItem extends StoreItem {
  itemParams: Record<string, string | number | null>
}

/** The shop's pictures of one style. */
export interface StyleAlbum {
  brandName: string
  spuName: string
  itemName: string
  price?: number | string | null
  imageList?: { imageUrl: string; preViewImageUrl?: string }[]
}

/** The measures of each size; a measure may lack some sizes. */
export interface SizeChart {
  sizeList?: string[]
  keyAndValueList?: { name: string; list?: { size: string; value: string }[] }[]
}

/** Goods that a filter found, with the filters that it offers. */
export interface GoodsFound {
  storeGoodsList: StoreItem[]
  paramsList?: GoodsParams[]
  sameRecommend?: StoreLogicItem[]
  recommendParamsKeys?: string[]
}

/** Goods in classes; `selectKey` has the classes in their order. */
export interface ClassedGoods {
  selectKey?: GoodsClass[]
  dataList?: Paged<StoreItem, { total?: number }>
}

/** All goods of one group that go with a model. */
export interface LinkedGoods {
  selectKey?: GoodsClass[]
  dataList?: Paged<StoreItem & { classCode: string }>
  /** What riders made of them. */
  linkArticleList?: ContentCard[] | null
}

/** Goods that fit a model, a page of one class. */
export type FittingGoods = ClassedGoods & {
  motorInfo?: Pick<MotorModelInfo, 'modelId' | 'modelImage' | 'brandName' | 'modelName'>
}

export interface CouponData {
  couponId: number
  /** Uses the coupon once it has been claimed. */
  couponCode?: string
  /** 1 over an amount, 2 on any amount, 3 percentage, 4 deduction. */
  couponType: number
  /** Yuan off; of a percentage, how many are off. */
  discount?: number
  /** The least amount on which it can be used. */
  withPrice?: number
  couponTitle?: string
  couponDesc?: string
  /** Date, blank, time; empty where there is no limit. */
  validStartTimeStr?: string | null
  validEndTimeStr?: string | null
  /** Can be spent on this alone. */
  itemCode?: string | null
  /** Of an offer: 1 can be claimed, 2 claimed, 3 used. */
  receiveStatus?: number
  /** Of a rider's own: 2 used, 4 expired. */
  status?: number
}
