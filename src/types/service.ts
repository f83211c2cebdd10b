import type { Id } from './envelope'
import type { GoodsParams, StoreItem } from './goods'
import type { Amount, CartCoupon, OrderGoods, OrderPreviewGoods } from './order'
import type { PointDistance, PointPlace } from './point'

/** What is done to a vehicle; the first two are done in a store. */
export type ServiceKind = 'MAINTENANCE' | 'TIRE' | 'BRAKE' | 'AIR_FILTER' | 'GUARD_BAR'

/** A store that does maintenance. */
export interface ServiceShopInfo {
  serviceShopId: number
  name: string
  /** 1 a partner's, 2 our own. */
  type?: number
  previewImageUrl?: string
  score?: number
  scoreCount?: number
  distanceStr?: string
  location?: PointPlace & PointDistance
  servicePhone?: string
  /** Keys of MOTO_STORE_TYPE. */
  shopServiceList?: string[]
}

/** What a model needs: its oil, a tyre size. */
export interface MotorParam {
  paramsKey?: string
  name: string
  value: string
  unit?: string
  classCode?: string
}

/** One part of a project; its count is the rider's. */
export interface ServiceGoods extends StoreItem {
  classCode: string
  minPriceSkuCode: string
  minPriceChannelId: Id
  minPriceInventory?: number
  quantity?: number
  /** Litres that the vehicle takes, of an oil. */
  recommendCount?: number | string
  previewParamsList?: { name: string; value: string; paramsKey?: string }[]
}

export interface ServiceProjectInfo {
  projectKey: string
  projectName: string
  /** Shown in place of the name. */
  className?: string
  classCodeList?: string[]
}

/** The projects of a kind and the parts that fit a model; what there is none of may be missing. */
export interface ServiceMatch {
  projectSimpleList?: ServiceProjectInfo[]
  goodsList?: ServiceGoods[]
  motorParamList?: MotorParam[]
}

export interface ServicePartsFound {
  storeGoodsList: ServiceGoods[]
  /** Where they were asked for. */
  paramsList?: GoodsParams[]
  recommendParamsKeys?: string[]
}

/** A project as it is priced and ordered. */
export interface OrderedProject {
  serviceProject: string
  goodsList: OrderGoods[]
}

/** What a choice of maintenance costs. */
export interface ServicePrice {
  totalPrice: number
  actualTotalPrice: number
  /** The work alone. */
  serviceTotalPrice?: number
  expressTotalPrice?: number
  /** Negative or 0. */
  couponTotalPrice?: number
  /** Of work in a store. */
  servicePriceList?: ProjectPrice[]
  couponList?: CartCoupon[]
}

export interface ProjectPrice {
  serviceProject: string
  workPrice: number
  totalPrice: number
  actualTotalPrice: number
}

/** A day on which a store may have time. */
export interface ServiceDay {
  week: string
  day: string
  /** 1 where the choice may begin. */
  flag: number
  periods?: ServicePeriod[]
}

export interface ServicePeriod {
  period: string
  /** Set while it can be booked. */
  flag: number | boolean
  /** Goes out as it came. */
  stamp: string
}

/** What a model's owner has to know about its maintenance. */
export interface MaintainVideoInfo {
  motorParams?: {
    motorName?: string
    motorParams?: { engine_oil_mark?: string; engine_oil_quantity?: string | number }
  }
  isManualPdf?: boolean
  relateVideoList?: { videoId: Id; imageUrl: string; videoType: number; classType: number }[]
}

/** A project of an order that isn't placed yet. */
export interface PreviewedProject extends ProjectPrice {
  serviceProjectName: string
  goodsList?: { skuCode: string; classModel?: { className?: string } }[]
}

/** A project with its parts, those that can be had and those that can't. */
export interface OrderedProjectRow {
  serviceProject: string
  serviceProjectName: string
  workPrice: number
  remark: string
  goodsList: ClassedGoodsLine[]
  noInventoryGoodsList: ClassedGoodsLine[]
}
export interface ClassedGoodsLine extends OrderPreviewGoods {
  className?: string
  /** Stands for the price of what can't be had. */
  actualTotalPrice?: Amount
}

/** What was done to a vehicle, in a list. */
export interface WorkOrderRecord {
  workOrderNumber: string
  completeTimeStr: string
  totalMileage: number
  projectList?: string[]
  serviceShop?: ServiceShopInfo
}

/** What was done to a vehicle, with all that the store noted. */
export interface WorkOrderInfo {
  workOrderModel: {
    brandLogo?: string
    brandName?: string
    modelName?: string
    registerNumber?: string
    totalMileage?: number
    modelVin?: string
  }
  serviceShop?: ServiceShopInfo
  completeTimeStr?: string
  mileagePreviewImage?: string
  mileageImage?: string
  /** Small and large, in the same order. */
  checkPreviewImageList?: string[]
  checkImageList?: string[]
  workOrderSubParamsList?: { projectName: string; serviceParamsList?: ServiceNote[] }[]
  infoConfirm?: { workerName?: string; consumerSignatureTimeStr?: string }
}

export interface ServiceNote {
  paramsName: string
  paramsKey: string
  /** single_image, multi_image, multi_select, or a single text. */
  inputClass: string
  valueList?: string[]
}
