import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { whenConfirmed, useAction } from '@/common/asking/action'
import { setMark, useMark } from '@/common/asking/marks'
import { moneyText, sum } from '@/common/texts/money'
import { openPage, showToast, switchTab } from '@/runtime'
import type { Answer, Paged } from '@/types/envelope'
import type { CouponData } from '@/types/goods'

export const couponNames: Record<number, string> = {
  1: '满减券',
  2: '无门槛券',
  3: '折扣券',
  4: '抵扣券',
}

/** A coupon's value as text; a deduction coupon names no amount. */
export function couponValue({ couponType, discount = 0, withPrice }: CouponData) {
  if (couponType === 3) return { amount: String(sum(100, -discount) / 10), unit: '折' }
  if (couponType !== 1 && couponType !== 2) return {}
  const condition = couponType === 1 ? `满${moneyText(withPrice)}元可用` : undefined
  return { sign: '¥', amount: moneyText(discount), condition }
}

/** Without the time of day. */
export const couponDate = (text?: string | null) => text?.split(' ')[0] ?? ''

const markClaimed = (id: number, on: boolean) => setMark('claim', 'COUPON', id, { on })
export const receiveCoupons = (couponIds: number[]) =>
  whenConfirmed($openApi.motorCoupon.receiveCoupon(couponIds), () =>
    couponIds.forEach((id) => markClaimed(id, true)),
  )

/** Takes in offers as they are now: what was claimed may be there to be claimed again. */
export const takeOffers = <Offers extends Paged<CouponData>>(call: Promise<Answer<Offers>>) =>
  whenConfirmed(call, ({ dataList }) => {
    for (const { couponId, receiveStatus } of dataList) markClaimed(couponId, receiveStatus !== 1)
  })

/** An offer that the rider can claim; it is claimed on every screen. */
export function useOffer(coupon: () => CouponData) {
  const mark = useMark('claim', () => {
    const { couponId, receiveStatus } = coupon()
    return { kind: 'COUPON', id: couponId, state: { on: receiveStatus !== 1 } }
  })
  const receiveStatus = computed(() => {
    const { receiveStatus: status } = coupon()
    return status === 1 && mark.value.on ? 2 : status
  })

  const claim = useAction(
    async ({ ask }, done?: () => void) => {
      if (receiveStatus.value !== 1) return
      await ask(receiveCoupons([coupon().couponId]))
      showToast('领取成功', { mask: true })
      done?.()
    },
    { aside: true },
  )
  return { receiveStatus, claim }
}

/** Opens the goods that the coupon is for, else the mall. */
export function spendCoupon({ itemCode }: CouponData) {
  if (itemCode) void openPage('pages/moto-goods/goods-detail', { itemCode })
  else void switchTab('pages/moto-goods/mall')
}
