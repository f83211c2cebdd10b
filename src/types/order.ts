import type { ArticleData } from './content'
import type { Id } from './envelope'
import type { CouponData } from './goods'
import type { PreviewedProject, ServiceShopInfo } from './service'

/** Yuan; text where the server has one. */
export type Amount = number | string | null

/** A goods line as it is ordered. */
export interface OrderGoods {
  skuCode: string
  channelId: Id
  quantity: number
  goldCount?: number
}

/** A goods line as the rider sees it before he orders. */
export interface OrderPreviewGoods extends OrderGoods {
  shopId: number
  /** 1 can be bought, 2 too few are left, 4 is sold no longer, others can't be bought as they are. */
  status: number
  inventory: number
  itemCode: string
  unitPrice?: Amount
  /** After coupons. */
  actualUnitPrice?: Amount
  brandName?: string
  spuName?: string
  itemName?: string
  size?: string
  previewImageUrl?: string
  /** Guarantees by their code. */
  goodsPrivilegeList?: string[]
}

/** One row of the cart. With a `status` besides 1 and 4 its style or size must be chosen again. */
export interface ShoppingCarGoods extends OrderPreviewGoods {
  shoppingCarId: number
  spuCode: string
  actualTotalPrice?: Amount
  previewItemImageUrl?: string
}

/** A row as it was added or changed, and how many the cart has now. */
export interface ChangedCartLine extends ShoppingCarGoods {
  shoppingCarCount: number
}

export interface CartForm extends Omit<OrderGoods, 'channelId'> {
  channelId?: Id
  isComputePrice?: boolean
  /** Changes this row. */
  shoppingCarId?: Id
  isUpdate?: boolean
}

export interface ShoppingCar {
  goodsList?: ShoppingCarGoods[]
  shopList?: { shopId: number; shopName: string }[]
  total?: number
}

/** What a selection costs. */
export interface ShoppingCarPrice {
  totalPrice: number
  actualTotalPrice: number
  /** Negative or 0. */
  couponTotalPrice: number
  /** The part that is paid with points. */
  goldTotalPrice?: number
  couponList?: CartCoupon[]
  /** In the order of the lines sent. */
  goodsPriceList?: { channelId: Id; actualUnitPrice: number }[]
}

/** A coupon that the server has applied. */
export interface CartCoupon {
  couponTitle: string
  /** `skuCode`s of what it covers. */
  useGoodsList?: string[]
  /** What it takes off. */
  actualDiscountPrice: number
}

/** What a buyer wrote about a thing; `score` is out of 10. */
export interface OrderReview extends ArticleData {
  score: number
  goodsSize?: string
  goodsCount: number
  goodsName: string
  previewGoodsImage?: string
  itemCode: string
}

export interface AddressInfo {
  addressId: number
  consigneeName: string
  phoneNumber: string
  province: string
  city: string
  district: string
  address: string
  adcode: string
  isDefault: boolean
  shopId?: number
}

/** An address that the rider has chosen; some pages are told its number alone. */
export type ChosenAddress = Pick<AddressInfo, 'addressId'> & Partial<AddressInfo>

/** One goods line of an order. */
export interface SubOrder {
  orderSubId: number
  goodsName: string
  previewImageUrl: string
  /** The chosen style. */
  goodsItemName?: string
  size?: string
  goodsCount: number
  itemCode: string
  guidePrice?: Amount
  /** Of one piece, after reductions; `actualTotalPrice` of all of them. */
  actualPrice?: Amount
  actualTotalPrice?: Amount
  goodsPrivilegeList?: string[]
  /** As that of an order. */
  status: number
  /** 1: reviewed. */
  reviewStatus?: number
  /** The state of its after-sale case; SUCCESS: refunded. */
  afterSaleStatus?: string
  serviceNumber?: string
}

/** What an order has in lists and on its own page. */
interface OrderBase {
  orderNumber: string
  /** 1 goods, 2 a service at a store. */
  orderType?: number | string
  shopName?: string
  shopLogo?: string
  /** When an unpaid order closes, in ms. */
  expireTimeStamp?: number
  createTimeStr?: string
  workOrderNumber?: string
  /** 6: the record of the maintenance can be read. */
  workOrderStatus?: number | string
}

/** An order in a list. `orderIs` (`moto-order/order_state.ts`) names its states. */
export interface OrderRow extends OrderBase {
  subOrderList: SubOrder[]
  orderStatus: number
  supportPayChannel?: string[]
  /** What is to be paid or was. */
  totalPrice: Amount
  isPay?: boolean
  isTimeOver?: boolean
}

/** An order on its own page. */
export interface OrderInfo extends OrderBase {
  subOrderList?: SubOrder[]
  status: number
  motorExpressInfoList?: MotorExpressInfo[]
  address?: Partial<AddressInfo>
  supportPayChannelList?: string[]
  payChannel?: string
  /** Of the goods alone; `payPrice` is what is to be paid or was. */
  totalPrice?: Amount
  expressTotalPrice?: Amount
  /** Below 0 it lowers the price. */
  updatePrice?: Amount
  goldCount?: number
  goldTotalPrice?: Amount
  couponTotalPrice?: Amount
  payPrice?: Amount
  actualTotalPrice?: Amount
  tradeNumber?: string
  payTimeStr?: string
  expressTimeStr?: string
  finishTimeStr?: string
  userRemark?: string
  /** When a sent order counts as received, in ms. */
  completeTimeStamp?: number
  expressExpireTimeStr?: string
  /** Of a service: where, when and to which vehicle it is done. */
  serviceShop?: ServiceShopInfo
  appointmentTimeStr?: string
  motorModel?: { motorName?: string; brandLogo?: string }
}

/** A parcel and its way, newest entry first. */
export interface MotorExpressInfo {
  /** None: all lines of the order. */
  orderSubIdList?: number[]
  logisticsCompanyName?: string
  logisticsCompanyLogo?: string
  mailNo?: string
  logisticsStatusDesc?: string
  logisticsTraceDetailList?: LogisticsTraceDetail[]
}

export interface LogisticsTraceDetail {
  logisticsStatus: string
  timeStr: string
  desc: string
}

/** An order before it is placed, and what it will cost. */
export interface OrderPreview {
  address?: AddressInfo | null
  goodsList?: OrderPreviewGoods[]
  shopList?: OrderPreviewShop[]
  /** The coupons that were applied. */
  couponList?: AppliedCoupon[]
  supportPayChannelList?: string[]
  /** Of the goods alone; `actualTotalPrice` is what is to be paid. */
  totalPrice?: Amount
  expressTotalPrice?: Amount
  /** Negative or 0. */
  couponTotalPrice?: Amount
  /** The part that is paid with points. */
  goldTotalPrice?: Amount
  actualTotalPrice?: Amount
  /** Of work in a store: the work alone, and the projects with their parts. */
  serviceTotalPrice?: Amount
  servicePriceList?: PreviewedProject[]
}

export interface AppliedCoupon extends CouponData {
  shopId: number
  /** What it takes off, and the goods that it covers by their `skuCode`. */
  actualDiscountPrice?: Amount
  useGoodsList?: string[]
}

export interface OrderPreviewShop {
  shopId: number
  shopName: string
  shopLogo?: string
  expressPrice?: Amount
  /** What its coupon takes off. */
  shopDiscountPrice?: Amount
}

export interface OrderKey {
  orderNumber: string
}

/** What the server has prepared for a payment. */
export interface PendingPayment {
  /** Missing where several orders are paid at once. */
  orderNumber?: string | null
  mergerOrderNumber?: string | null
  /** Missing where nothing is left to pay. */
  payParams?: { prepayId?: string } | null
}

export interface PaymentQuery extends Partial<OrderKey> {
  payChannel: string
  mergerOrderNumber?: string
}

export interface OrderReviewForm extends Partial<OrderKey> {
  content?: string
  imageUrlList: string[]
  orderSubId: Id
  /** 0 to 10, two for each star. */
  score: number
  isShareCircle: boolean
}
