import type { Paged, PageQuery } from '@/types/envelope'
import type { CouponData } from '@/types/goods'
import type { OrderGoods } from '@/types/order'
import { getSigned, getSignedIds, postSigned } from '../calls'

type Coupons = Paged<CouponData>

export const motorCoupon = {
  getMyCouponList: getSigned<PageQuery<{ select: string }>, Coupons>('motorCoupon/getMyCouponList'),
  getCouponsCenter: getSigned<PageQuery, Coupons>('motorCoupon/getCouponsCenter'),
  receiveCoupon: getSignedIds('motorCoupon/receiveCoupon', 'couponIds'),
  getRecommendCoupon: () => getSigned<object, CouponData[]>('motorCoupon/getRecommendCoupon')({}),
  getCouponListBySpu: getSigned<GoodsQuery, GoodsCoupons>('motorCoupon/getCouponListBySpu'),
  getMyUsableCouponList: postSigned<UsableQuery, Coupons>('motorCoupon/getMyUsableCouponList'),
}

type GoodsQuery = PageQuery<{ spuCode: string }>
type GoodsCoupons = Paged<CouponData, { maxDiscountPrice: number }>
type UsableQuery = PageQuery<{ goodsList: OrderGoods[] }>
