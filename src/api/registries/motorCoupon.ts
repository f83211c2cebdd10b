/*
 * Lists coupons, claims them by id and finds those that fit given goods, through signed helpers. A
 * product page can ask with a spuCode, a basket with its goods lines.
 */
import type { Paged, PageQuery } from '@/types/envelope'
import type { CouponData } from '@/types/goods'
import type { OrderGoods } from '@/types/order'
import { getSigned, getSignedIds, postSigned, rows } from '../calls'

type Coupons = Paged<CouponData>
type Select = PageQuery<{ select: string }>

export const motorCoupon = {
  getMyCouponList: getSigned<Select, Coupons>('motorCoupon/getMyCouponList', rows),
  getCouponsCenter: getSigned<PageQuery, Coupons>('motorCoupon/getCouponsCenter', rows),
  receiveCoupon: getSignedIds('motorCoupon/receiveCoupon', 'couponIds'),
  // The inner request function wants a query object, so the arrow supplies {} and callers pass
  // nothing. It is built anew on each call.
  getRecommendCoupon: () =>
    getSigned<object, CouponData[]>('motorCoupon/getRecommendCoupon', [])({}),
  getCouponListBySpu: getSigned<GoodsQuery, GoodsCoupons>('motorCoupon/getCouponListBySpu', rows),
  getMyUsableCouponList: postSigned<Usable, Coupons>('motorCoupon/getMyUsableCouponList', rows),
}

type GoodsQuery = PageQuery<{ spuCode: string }>
/**
 * maxDiscountPrice may be absent, so test it before doing arithmetic.
 */
type GoodsCoupons = Paged<CouponData, { maxDiscountPrice?: number }>
type Usable = PageQuery<{ goodsList: OrderGoods[] }>
