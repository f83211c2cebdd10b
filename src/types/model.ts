import type { ModelBanner } from './app'
import type { ContentCard } from './card'
import type { Id, PageQuery } from './envelope'
import type { AlbumPhoto } from './media'
import type { Author } from './user'

/** A motorcycle model as lists show it. */
export interface MotorModelRow {
  modelId: number
  modelName: string
  brandName?: string
  /** Brand and model, as the search has them. */
  name?: string
  /** The same, as the comparison has them. */
  motorName?: string
  /** A code of MOTO_MODEL_CLASS. */
  motorClass?: number
  energyType?: string
  modelImageUrl?: string
  preViewImageUrl?: string
  priceStr?: string
  /** Yuan, 0 for none. */
  minPrice?: number
  maxPrice?: number
  saleStatus?: number
  reviewScore?: number
  isTest?: boolean
  /** Of a filter's answer: how many versions meet the conditions. */
  motorTypeCount?: number
  /** mm, in a filter's answer. */
  seatHeight?: number
}

/** A model that a content is about. */
export interface LinkedModel extends MotorModelRow {
  circleId?: number
}

export interface ModelParam {
  name: string
  value: string | number
  unit?: string
}

export interface ModelTestValue extends ModelParam {
  /** Place in the ranking of this test. */
  rank: number
  /** 较差, 一般, 较好, 优秀, or nothing. */
  rating?: string
}

export interface ModelRankPlace {
  name: string
  rankValue: number
  /** 'browse' among all models, 'performance_1' among those of its class. */
  rankType: string
}

/** The tabs of a model's page. */
export type ModelTab = 'introduction' | 'maintenance' | 'upgrade' | 'circle'

/** A motorcycle model as its own page loads it. */
export interface MotorModelInfo {
  modelId: number
  modelName: string
  brandId: number
  brandName: string
  brandLogo?: string
  /** A code of MOTO_MODEL_CLASS. */
  modelClass?: number
  energyType?: string
  modelImage?: string
  /** From all sides, in turning order. */
  model3DImageList?: string[]
  imageCount?: number
  priceStr?: string
  /** Yuan, 0 for none. */
  minPrice?: number
  maxPrice?: number
  /** "0.0" for none. */
  reviewScoreStr?: string
  rankMapList?: ModelRankPlace[]
  newMotorType?: { motorTypeId: number; typeYear: string }
  modelTypeCount?: number
  isFavor?: boolean
  circleId?: number
  circleMemberCount?: number
  /** Posts of its circle by class, "ALL" for all of them. */
  circleArticleCountList?: { articleClass: string | number; count: number }[]
  /** Quick actions that the model has. */
  operateList?: { name: string; isShow: boolean }[]
  motorParams?: ModelParam[]
  motorTestValueList?: ModelTestValue[]
  /** The version whose tests are shown. */
  motorId?: number
  appBannerModelList?: ModelBanner[]
  upArticleList?: { id: number; type: string; title: string; previewImageUrl: string }[]
}

/** The circle of a model as the model's own page shows it. */
export interface ModelCircle {
  circleInfo?: {
    circleId: number
    circleName?: string
    memberCount?: number
    modifyArticleCount?: number
    levelArticleCount?: number
    /** Place of the model among the most looked at, 0 for none. */
    hotRank?: number
  } | null
  modifyMemberList?: Author[] | null
}

/** What riders made of a model. */
export interface ModelInfoExpand {
  reviewList?: ContentCard[] | null
  circleIssueList?: ContentCard[] | null
  levelArticleList?: ContentCard[] | null
  articleList?: ContentCard[] | null
  sencondList?: ContentCard[] | null
  carFriendAlbum?: { total?: number; dataList?: AlbumPhoto[] } | null
}

export interface MotorModelList {
  motorModelList: MotorModelRow[]
}

/** One version of a model. */
export interface MotorTypeInfo {
  motorTypeId: number
  motorTypeName: string
  price: number
  saleStatus: number
  /** Missing of a few. */
  typeYear?: string
  isTest: boolean
}

/** A version as it is handed to the page that asked for one. */
export interface TypeChoice {
  motorId: number
  motorName: string
  price: number
  isTest: boolean | undefined
}

/** A version, or all of them, with the model that it is of. */
export interface VersionChoice {
  /** null for all. */
  motorTypeId: number | null
  motorTypeName: string
  modelId: number
  modelImage?: string
}

/** A version as the comparison and its own page show it. */
export interface MotorVersion {
  motorId: number
  motorName: string
  brandName: string
  modelId?: number
  modelName?: string
  modelImage?: string
  price?: number
}

export interface MotorBrandInfo {
  /** The initial of the name. */
  aleph?: string
  brandId: number
  brandName: string
  logImageUrl: string
  brandDesc?: string
}

export interface BrandModels {
  motorBrandInfo: MotorBrandInfo
  recommendList?: MotorModelRow[]
  motorModelList?: MotorModelRow[]
  /** Classes whose models come first. */
  sortMotorClass?: number[]
}

export interface RecommendedBrand {
  brandId: number
  brandName: string
  brandLogo: string
}

export interface ModelFilterGroup {
  paramsKey: string
  paramsRemark: string
  paramsItem?: string[]
}

export type RankQuery = PageQuery<{
  reqRankParams?: {
    brandId?: Id
    searchClass?: number
    searchPrice?: { minPrice: number; maxPrice: number }
    type: number
    type2?: number
  }
}>

/** A model or a brand in a ranking. */
export interface RankedModel {
  modelId?: number
  modelName?: string
  brandId?: number
  brandName?: string
  brandImage?: string
  preViewImageUrl?: string
  priceStr?: string
  /** Places won since the last ranking, below 0 for those lost. */
  rankValueChange?: number
  hotValue?: number
  reviewScore?: number
  testValue?: number | string
}

export interface ModelRank {
  motorModelRankModelList: RankedModel[]
}

export interface MonthCount {
  /** yyyy-MM */
  dateTime: string
  count: number
}
