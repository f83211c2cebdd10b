import type { Id, PageQuery } from './envelope'

/** A motorcycle model as lists show it. */
export interface MotorModelRow {
  modelId: number
  modelName: string
  brandName?: string
  /** Brand and model, as the search has them. */
  name?: string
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
}

/** A model that a content is about. */
export interface LinkedModel extends MotorModelRow {
  circleId?: number
}

/** A motorcycle model as its own page loads it. */
export interface MotorModelInfo extends MotorModelRow {
  brandName: string
  modelImage: string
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

/** A version as the comparison and its own page show it. */
export interface MotorVersion {
  motorId: number
  motorName: string
  brandName: string
  modelId?: number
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
  recommendList: MotorModelRow[]
  motorModelList: MotorModelRow[]
  /** Classes whose models come first. */
  sortMotorClass: number[]
}

export interface RecommendedBrand {
  brandId: number
  brandName: string
  brandLogo: string
}

export interface ModelFilterGroup {
  paramsKey: string
  paramsRemark: string
  paramsItem: string[]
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
