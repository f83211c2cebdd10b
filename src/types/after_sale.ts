import type { Id } from './envelope'
import type { AddressInfo, Amount, SubOrder } from './order'

export interface AfterSaleKey {
  serviceNumber: string
}

/** Where goods go back to. */
export type ShopAddress = Pick<
  AddressInfo,
  'consigneeName' | 'phoneNumber' | 'province' | 'city' | 'district' | 'address'
>

/** A goods line that can go back, and what would be refunded. */
export interface ReturnableLine extends SubOrder {
  allowAfterSaleTotalPrice?: Amount
  payPrice?: Amount
  /** Of the freight, what the shop keeps. */
  deductExpressPrice?: Amount
  /** Of services. */
  orderNumber?: string
}

export interface AfterSaleContact {
  consigneeName: string
  phoneNumber: string
  isPhoneValidate: boolean
}

export interface AfterSaleForm {
  afterSaleSubList: {
    afterSaleDesc: string
    afterSaleImages: string[]
    afterSaleReason: string
    subOrderId: Id
    orderNumber?: string
  }[]
  afterSaleType: string
  orderNumber: string
  phoneNumber: string
  userName: string
}

/** A case in the list of orders. */
export interface AfterSaleRow extends AfterSaleKey {
  status: string
  shopLogo?: string
  shopName?: string
  previewImageUrl?: string
  goodsName?: string
  goodsItemName?: string
  goodsSize?: string
  applyCount?: number
  refundPrice?: Amount
}

/** The parcel with which the buyer sends goods back. */
export interface UserExpress {
  expressId: Id
  expressNo: string
  companyCode: string
}

/** The goods of a case, its application and its refund. */
export interface AfterSaleCard extends Partial<SubOrder> {
  afterSaleReason?: string
  applyPrice?: Amount
  applyTimeStr?: string
  afterSaleDesc?: string
  afterSaleImages?: string[] | null
  closeTimeStr?: string
  rejectTimeStr?: string
  refundTimeStr?: string
  refundPayChannel?: string
  returnCouponCount?: number
  returnGold?: number
  shopAddress?: ShopAddress | null
  userExpress?: UserExpress | null
  /** The shop's parcel back after a refusal. */
  shopExpress?: { expressId: Id } | null
}

export interface AfterSaleData {
  status?: string
  afterSaleType?: string
  rejectRemark?: string
  /** The deadline of the present step, ms; 0 is none. */
  remainTime?: number
  afterSaleCard: AfterSaleCard
}

/** What the page of a case's parcel is told of the goods. */
export type LinkGoodsInfo = Pick<
  AfterSaleCard,
  'goodsName' | 'goodsCount' | 'size' | 'previewImageUrl' | 'shopAddress'
>

export interface ReturnParcel extends AfterSaleKey {
  companyCode: string
  companyName: string
  expressNo: string
}

export interface ExpressCompany {
  cpCode: string
  cpName: string
  cpLogo: string
}
