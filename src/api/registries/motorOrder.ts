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
import { delSigned, getSigned, postSigned, rows } from '../calls'

type Orders = Paged<OrderRow>

/** Orders, payment, parcels, reviews of bought goods and after-sale cases. */
export const motorOrder = {
  confirmOrder: postSigned<Row, OrderPreview>('motorOrder/confirmOrder', {
    goodsList: [],
    shopList: [],
  }),
  createOrder: postSigned<Row, PendingPayment>('motorOrder/createOrder', 'required'),
  getMyOrderList: getSigned<OrderListQuery, Orders>('motorOrder/getMyOrderList', rows),
  getOrderPayParams: getSigned<PaymentQuery, PendingPayment>(
    'motorOrder/getOrderPayParams',
    'required',
  ),
  getOrderInfo: getSigned<OrderKey, OrderInfo>(
    'motorOrder/getOrderInfo',
    { subOrderList: [] },
    'required',
  ),
  updateOrderAddress: getSigned<OrderKey & { addressId: Id }>(
    'motorOrder/updateOrderAddress',
    'optional',
  ),
  closeOrder: delSigned<OrderKey>('motorOrder/closeOrder', 'optional'),
  delOrder: delSigned<OrderKey>('motorOrder/delOrder', 'optional'),
  getAfterSalesGoods: getSigned<OrderKey, AfterSaleGoods>(
    'saleService/getAfterSalesGoods',
    { subOrderList: [] },
    'required',
  ),
  applyAfterSales: postSigned<AfterSaleForm, string | null>(
    'saleService/applyAfterSales',
    'optional',
  ),
  getMyAfterSaleList: getSigned<PageQuery, Paged<AfterSaleRow>>(
    'saleService/getMyAfterSaleList',
    rows,
  ),
  getAfterSaleInfo: getSigned<AfterSaleKey, AfterSaleData>('saleService/getAfterSaleInfo'),
  cancelAfterSaleApply: delSigned<AfterSaleKey>('saleService/cancelAfterSaleApply', 'optional'),
  addReturnExpressInfo: postSigned<ReturnParcel>('saleService/addReturnExpressInfo', 'optional'),
  getExpressInfo: getSigned<{ expressId: Id }, MotorExpressInfo>('motorOrder/getExpressInfo', {
    logisticsTraceDetailList: [],
  }),
  getWaitReviewOrderList: getSigned<PageQuery, Orders>('motorOrder/getWaitReviewOrderList', rows),
  completeOrder: getSigned<OrderKey>('motorOrder/completeOrder', 'optional'),
  getOrderReviewInfo: getSigned<{ orderReviewId: Id }, OrderReview>(
    'motorOrder/getOrderReviewInfo',
  ),
  getOrderPayStatus: getSigned<PaymentQuery, boolean>('motorOrder/getOrderPayStatus'),
  pubOrderReview: postSigned<OrderReviewForm>('motorOrder/pubOrderReview', 'optional'),
}

type OrderListQuery = PageQuery<{ select: string }>

/** The lines that can go to after-sale, and whom to call. */
interface AfterSaleGoods {
  subOrderList: ReturnableLine[]
  phoneNumber: string
  consigneeName: string
}
