/*
 * Carries an order from preview to after-sale through signed helpers. confirmOrder answers a
 * preview, createOrder a pending payment, getOrderPayParams the same kind of payment for a payment
 * query, and getOrderPayStatus a boolean. After-sale calls go to paths under saleService/, the
 * rest to motorOrder/. Some calls built with getSigned change data, such as updateOrderAddress and
 * completeOrder, so don't repeat them as if they were plain reads.
 */
import type {
  AfterSaleData,
  AfterSaleForm,
  AfterSaleKey,
  AfterSaleRow,
  ReturnableLine,
  ReturnParcel,
} from '@/types/after_sale'
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type {
  MotorExpressInfo,
  OrderInfo,
  OrderKey,
  OrderPreview,
  OrderReview,
  OrderReviewForm,
  OrderRow,
  PaymentQuery,
  PendingPayment,
} from '@/types/order'
import { delSigned, getSigned, needsData, postSigned, rows } from '../calls'

/**
 * Both the general order list and the list of orders waiting for a review use this page type, so
 * one row component can serve the two.
 */
type Orders = Paged<OrderRow>
type AfterSales = Paged<AfterSaleRow>
/**
 * Joined with OrderKey in updateOrderAddress, so the order and the address must both be named.
 */
type AddressKey = { addressId: Id }
/**
 * A review is read by its own orderReviewId; the key of the order doesn't fit here.
 */
type ReviewKey = { orderReviewId: Id }

/** Orders, payment, parcels, reviews of bought goods and after-sale cases. */
export const motorOrder = {
  confirmOrder: postSigned<Row, OrderPreview>('motorOrder/confirmOrder', needsData),
  createOrder: postSigned<Row, PendingPayment>('motorOrder/createOrder', needsData),
  getMyOrderList: getSigned<OrderListQuery, Orders>('motorOrder/getMyOrderList', rows),
  getOrderPayParams: getSigned<PaymentQuery, PendingPayment>(
    'motorOrder/getOrderPayParams',
    needsData,
  ),
  getOrderInfo: getSigned<OrderKey, OrderInfo>('motorOrder/getOrderInfo'),
  updateOrderAddress: getSigned<OrderKey & AddressKey>('motorOrder/updateOrderAddress', null),
  closeOrder: delSigned<OrderKey>('motorOrder/closeOrder', null),
  delOrder: delSigned<OrderKey>('motorOrder/delOrder', null),
  getAfterSalesGoods: getSigned<OrderKey, AfterSaleGoods>('saleService/getAfterSalesGoods'),
  applyAfterSales: postSigned<AfterSaleForm, string | null>('saleService/applyAfterSales', null),
  getMyAfterSaleList: getSigned<PageQuery, AfterSales>('saleService/getMyAfterSaleList', rows),
  getAfterSaleInfo: getSigned<AfterSaleKey, AfterSaleData>('saleService/getAfterSaleInfo'),
  cancelAfterSaleApply: delSigned<AfterSaleKey>('saleService/cancelAfterSaleApply', null),
  addReturnExpressInfo: postSigned<ReturnParcel>('saleService/addReturnExpressInfo', null),
  getExpressInfo: getSigned<{ expressId: Id }, MotorExpressInfo>('motorOrder/getExpressInfo', {}),
  getWaitReviewOrderList: getSigned<PageQuery, Orders>('motorOrder/getWaitReviewOrderList', rows),
  completeOrder: getSigned<OrderKey>('motorOrder/completeOrder', null),
  getOrderReviewInfo: getSigned<ReviewKey, OrderReview>('motorOrder/getOrderReviewInfo'),
  getOrderPayStatus: getSigned<PaymentQuery, boolean>('motorOrder/getOrderPayStatus'),
  pubOrderReview: postSigned<OrderReviewForm>('motorOrder/pubOrderReview', null),
}

type OrderListQuery = PageQuery<{ select: string }>

/** The lines that can go to after-sale, and whom to call. */
interface AfterSaleGoods {
  /**
   * May be missing, so fall back to an empty list before looping.
   */
  subOrderList?: ReturnableLine[]
  /**
   * Kept as text, since a number would lose leading zeros: 010 would become 10.
   */
  phoneNumber: string
  consigneeName: string
}
