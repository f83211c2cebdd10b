/*
 * Coupons in world.coupons are shared by all riders, and what one rider did with them is kept
 * apart in world.heldCoupons, under "openId couponId". Claiming writes 1 there, and the lists
 * merge that status into copies of the shared coupon.
 */
import { type Call, gone, member, on, paged } from '../core'
import { type Coupon, isInCentre } from '../data/coupons'

const held = ({ world, viewer }: Call, { couponId }: Coupon) =>
  world.heldCoupons.get(`${viewer?.openId} ${couponId}`)

/** An offer with what the rider made of it: 1 can be claimed, 2 claimed, 3 used or expired. */
const offered = (call: Call) => (coupon: Coupon) => {
  // No status gives 1, a held status of 1 gives 2, and another such as 2 gives 3.
  const status = held(call, coupon)
  return { ...coupon, receiveStatus: status ? (status === 1 ? 2 : 3) : 1 }
}

on('GET motorCoupon/getCouponListBySpu', (call) => {
  const ofGoods = call.world.coupons.filter(({ spuCode }) => spuCode === call.query.spuCode)
  // The best discount is taken over all coupons of the goods, not just this page, and leaves out
  // types from 3 up. The leading 0 is the answer when there are none, where Math.max would give
  // -Infinity.
  return {
    dataList: paged(ofGoods, call.query).map(offered(call)),
    maxDiscountPrice: Math.max(
      0,
      ...ofGoods.filter(({ couponType }) => couponType < 3).map(({ discount }) => discount),
    ),
  }
})

on(
  'GET motorCoupon/getCouponsCenter',
  member((call) => ({
    dataList: paged(call.world.coupons.filter(isInCentre), call.query).map(offered(call)),
  })),
)

on(
  'GET motorCoupon/getMyCouponList',
  member((call) => {
    const wanted = call.query.select === 'USABLE'
    const mine = call.world.coupons.flatMap((coupon) => {
      const status = held(call, coupon)
      // With USABLE, coupons of status 1 pass; with another select, the held ones of a different
      // status do.
      if (!status || (status === 1) !== wanted) return []
      return { ...coupon, status, couponCode: `Q${coupon.couponId}` }
    })
    return { dataList: paged(mine, call.query) }
  }),
)

on('GET motorCoupon/receiveCoupon', ({ world, me, query }) => {
  for (const id of query.couponIds.split(',')) {
    if (!world.coupons.some(({ couponId }) => couponId === Number(id))) gone()
    const key = `${me.openId} ${id}`
    // A coupon already held keeps its status, so claiming it again does not make a used one
    // usable.
    if (!world.heldCoupons.has(key)) world.heldCoupons.set(key, 1)
  }
})

/** What the mall offers by itself: three, one or none. */
on('GET motorCoupon/getRecommendCoupon', ({ world, me }) => {
  const count = { rider: 3, workshop: 1 }[me.openId] ?? 0
  return world.coupons.filter(isInCentre).slice(0, count)
})
