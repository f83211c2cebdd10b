import type { ModelParam } from './model'

/** A version's equipment; what it lacks has no record. */
export interface ConfigureItem {
  /** Comes with the version; otherwise it can be ordered. */
  isNormal: boolean
  value?: string | null
  /** Yuan on top. */
  price?: number | string | null
}

export interface ParamsVersion {
  motorId: number
  modelId: number
  motorName: string
  price?: number
  motorParams: Record<string, string | null>
  motorConfigures: Record<string, ConfigureItem | null>
}

/** Versions side by side; rows stand in the order of the two maps of keys. */
export interface ParamsTable {
  motorParamsList?: ParamsVersion[]
  motorParamsKey: Record<string, { name: string; params_class: number; params_class_name: string }>
  motorConfigureKey: Record<
    string,
    { configureName: string; configureClass: number; configureClassName: string }
  >
  motorSaleStatusList?: number[]
}

export interface SimpleParams {
  motorModelInfo: { modelName?: string; preViewImageUrl?: string }
  motorParamsMap: Record<string, ModelParam>
  motorConfigure?: { configureName: string; configureImgUrl?: string }[]
}

/** One version, as lists of chosen ones show it. */
export interface ListedVersion {
  motorId: number
  motorName: string
  brandName?: string
  /** Yuan, 0 for none. */
  price?: number
  isTest?: boolean
}

export interface VersionPicture {
  imageUrl: string
  preViewImageUrl?: string
  /** 1 outside, 2 details, 3 official, 4 features. */
  imageClass: number
}

/** One version, as its own page shows it. */
export interface VersionDetail extends ListedVersion {
  modelId: number
  modelName: string
  /** A code of MOTO_MODEL_CLASS. */
  motorClass?: number
  saleStatus: number
  circleId?: number
  imageModalList?: VersionPicture[] | null
  motorRealTestList?: ModelParam[] | null
  motorParams?: ModelParam[] | null
  motorConfigure?: { configureClass: number; configureName: string }[] | null
  operateList?: { name: string }[] | null
}

/** What a version costs on the road, in yuan. */
export interface PriceCount {
  /** 0: it has no price. */
  basePrice: number
  mustPrice: number
  mustList?: { name: string; value: number | string; remark?: string }[]
  modelInfo?: { motorName: string; modelName: string; modelId: number }
}

type Values = Record<string, string | number | null>

/** One of two versions that stand against each other. */
export interface DepthVersion {
  modelId: number
  modelName: string
  brandName: string
  motorName: string
  modelImageUrl?: string
  priceStr?: string
  totalPrice?: number
  totalPriceStr?: string
  buyTaxStr?: string
  goodTags?: string[] | null
  motorClass?: number
  browseRank?: number | string | null
  performanceRank?: number | string | null
  motorBaseParams?: Values
  motorRealTestValueList?: ModelParam[] | null
  motorConfigure?: { configureName: string; isNormal: boolean }[] | null
  motorBreakParams?: Values
  motorShockAbsorberParams?: Values
  motorTireParams?: Values
  motorBodyParams?: Values
  motorPkImages?: VersionPicture[] | null
}

/** Names of rows, in their order. */
export type ParamLabels = Record<string, { comment: string; unit?: string | null }>

export interface DepthComparison {
  depathPkModelList?: DepthVersion[]
  baseParamsMap: ParamLabels
  brakeParamsMap: ParamLabels
  shockAbsorberParamsMap: ParamLabels
  tireParamsMap: ParamLabels
  bodyParamsMap: ParamLabels
}
