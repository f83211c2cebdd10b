import { shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { useLater } from '@/common/later'
import { magnitude, product, sum } from '@/common/money'
import { showToast } from '@/runtime'
import type { CartCoupon, ShoppingCarPrice } from '@/types/order'
import type { CartRow } from './cart_rows'

interface Selection {
  lines: () => CartRow[]
  isEdit: () => boolean
  isNetworkConnected: () => boolean
  coverDuring: <T>(request: Promise<T>) => Promise<T>
}

const noDiscount = { couponTotalPrice: 0, goldTotalPrice: 0, couponList: [] as CartCoupon[] }

/** What the selected lines cost, as the server says; a sum of our own stands until then. */
export function useCartPrice({ lines, isEdit, isNetworkConnected, coverDuring }: Selection) {
  const totals = shallowRef({ totalPrice: 0, actualDiscountPrice: 0, ...noDiscount })
  /** The server has not priced the selection yet. */
  const isCaculateDiscount = shallowRef(false)
  /** The amounts on screen are those of an earlier selection. */
  const isOutdated = shallowRef(false)
  let newest = 0
  const later = useLater()

  /** What was selected has changed: an answer that is on its way no longer counts. */
  function outdate() {
    newest++
    isOutdated.value = true
    isCaculateDiscount.value = true
  }

  const dropDiscount = () => (totals.value = { ...totals.value, ...noDiscount })

  /** Shows a sum of our own until the server has answered. */
  function estimate(selected: CartRow[]) {
    totals.value = {
      ...(selected.length ? totals.value : noDiscount),
      totalPrice: sum(...selected.map((row) => product(row.unitPrice, row.quantity))),
      actualDiscountPrice: sum(...selected.map((row) => row.actualTotalPrice)),
    }
  }

  function showAnswer(data: ShoppingCarPrice, selected: CartRow[]) {
    totals.value = {
      totalPrice: data.totalPrice,
      actualDiscountPrice: data.actualTotalPrice,
      couponTotalPrice: magnitude(data.couponTotalPrice),
      goldTotalPrice: data.goldTotalPrice ?? 0,
      couponList: data.couponList ?? [],
    }
    // Several lines can share a channel; the server keeps their order.
    const unpriced = new Set(selected)
    for (const { channelId, actualUnitPrice } of data.goodsPriceList ?? []) {
      const row = [...unpriced].find((line) => String(line.channelId) === String(channelId))
      if (!row) continue
      row.actualUnitPrice = actualUnitPrice
      unpriced.delete(row)
    }
  }

  async function calculate() {
    if (isEdit()) return
    const question = ++newest
    const selected = lines()
    isOutdated.value = false
    isCaculateDiscount.value = selected.length > 0
    estimate(selected)
    if (!selected.length) return
    if (!isNetworkConnected()) {
      dropDiscount()
      return showToast('网络开小差了~')
    }

    const goodsList = selected.map(({ channelId, quantity, skuCode }) => ({
      channelId,
      quantity,
      skuCode,
    }))
    const call = $openApi.motorShopCar.calculateShoppingCarPrice({ goodsList })
    const answer = await coverDuring(call).catch(() => undefined)
    // Lines may have been turned off meanwhile.
    if (question !== newest) return
    // After a quick answer the note 优惠明细计算中 would only flash.
    setTimeout(() => {
      if (question === newest) isCaculateDiscount.value = false
    }, 200)
    if (answer?.code === 200) showAnswer(answer.data, selected)
    else dropDiscount()
  }

  /** Calculates once the rider has paused. */
  function request(ms = 500) {
    outdate()
    later(ms, calculate)
  }

  return { totals, isCaculateDiscount, isOutdated, outdate, request, calculate }
}
