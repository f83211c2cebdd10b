/*
 * Asks for recommended coupons when a page opens for a logged-in rider and the last answer is at
 * least three days old. The modal waits until that page is shown.
 */
import { watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { mapped, useChoice } from '@/common/asking/answer'
import { now } from '@/platform/clock'
import { on, openPage, storage, usePage } from '@/runtime'
import { store } from '@/store'

const threeDays = 259_200_000

/** Offers coupons as the page opens, once in three days, and never over another page. */
export function useCouponOffer() {
  const page = usePage()
  const { data, load, forget } = useChoice(() =>
    mapped($openApi.motorCoupon.getRecommendCoupon(), (coupons) => coupons ?? []),
  )
  if (store.isLogin && now() - (storage.get('couponRecommendTime') ?? 0) >= threeDays) void load()

  on('logout', forget)
  // An empty list is truthy, so an answer without coupons starts the three days as well.
  watch(data, (coupons) => {
    if (coupons) storage.set('couponRecommendTime', now())
  })
  watch(
    () => page.shown && data.value,
    (couponList) => {
      if (!couponList) return
      if (couponList.length)
        void openPage('pages/common/modal/modal-coupon-recommend', { couponList })
      // Otherwise the same list would open again whenever the rider comes back to the page.
      forget()
    },
  )
}
