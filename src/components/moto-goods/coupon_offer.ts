import { shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { on, openPage, storage, usePage } from '@/runtime'
import { store } from '@/store'
import type { CouponData } from '@/types/goods'

const threeDays = 259_200_000

/** Offers coupons to the rider who opens the page, once in three days, and never over another page. */
export function useCouponOffer() {
  const page = usePage()
  const couponList = shallowRef<CouponData[]>([])

  async function ask() {
    const { token } = store
    const { code, data } = await $openApi.motorCoupon.getRecommendCoupon()
    if (code !== 200 || store.token !== token) return
    storage.set('couponRecommendTime', Date.now())
    couponList.value = data ?? []
  }
  if (store.isLogin && Date.now() - (storage.get('couponRecommendTime') ?? 0) >= threeDays)
    ask().catch((error) => console.log('coupons', error))

  on('logout', () => (couponList.value = []))
  watch(
    () => page.shown && couponList.value.length > 0,
    (ready) => {
      if (!ready) return
      void openPage('pages/common/modal/modal-coupon-recommend', { couponList: couponList.value })
      couponList.value = []
    },
  )
}
