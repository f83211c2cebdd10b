import type { ContentCard } from './card'
import type { CircleRow } from './circle'
import type { Id } from './envelope'
import type { GoodsClass, GoodsParams, StoreBrandInfo, StoreItem } from './goods'
import type { MotorBrandInfo, MotorModelRow } from './model'
import type { OrderRow } from './order'
import type { Author } from './user'

export interface SearchQuery {
  keyword: string
  /** 0 all kinds, 4 circles, 12 the rider's own orders; `resultTabs` has the others. */
  searchClass: number
  page?: number
  size: number
  /** Of the last answer. */
  scrollId?: string | null
  /** Narrows the posts to those with this word, too. */
  addKeyword?: string
  /** Of goods. */
  paramsItemList?: GoodsCondition[]
  sortType?: number
}

/** One value, or the chosen names of a group of options. */
export interface GoodsCondition {
  paramsKey: string
  paramsValue?: unknown
  paramsItem?: string[]
}

/** The rows stand in a list named by the kind. */
export interface SearchResult {
  scrollId?: string
  searchBrandInfo?: FoundModelBrand | null
  storeBrandInfo?: FoundGoodsBrand | null
  /** Models and goods that bear the word in their name. */
  searchDataList?: DirectHit[]
  /** Words that often stand beside the one searched. */
  topWordsList?: string[]
  articleList?: ContentCard[]
  articleVideoList?: ContentCard[]
  motorModelList?: MotorModelRow[]
  circleList?: CircleRow[]
  circleArticleList?: ContentCard[]
  userList?: FoundUser[]
  secondList?: ContentCard[]
  circleIssueList?: ContentCard[]
  qualityList?: ContentCard[]
  storeGoodsList?: StoreItem[]
  orderList?: OrderRow[]
  subClassList?: GoodsClass[]
  searchParams?: GoodsParams[]
}

export interface FoundModelBrand {
  motorBrandInfo: MotorBrandInfo
  onSaleCount: number
  /** By class. */
  motorModelList?: Record<string, MotorModelRow[]>
  recommendList?: MotorModelRow[]
}

export interface FoundGoodsBrand extends StoreBrandInfo {
  /** Of all classes; their codes begin with that of the class. */
  recommendClassItemList?: StoreItem[]
  recommendHotItemList?: StoreItem[]
}

export interface FoundGoods {
  itemCode: string
  name: string
  preViewImageUrl?: string
  priceStr?: string
}
/** `linkType` 1 is a model, any other a product. */
export type DirectHit = { linkType: number } & (MotorModelRow | FoundGoods)

export interface FoundUser extends Omit<Author, 'name' | 'userLevel'> {
  nickName: string
}

/** What the server suggests while the rider types. */
export interface SearchHint {
  name: string
  /** 1 a brand, 2 a model, 3 a brand of goods, 4 a product. */
  searchLinkClass: number
  previewImageUrl?: string
  linkId: Id
}
