import { computed, shallowRef, type Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost } from '@/api/refusal'
import { useLater } from '@/common/timing/later'
import { magnitude, product, sum } from '@/common/texts/money'
import { retryForAWhile, useSecondChance } from '@/common/asking/second_chance'
import { onlyNewest } from '@/common/asking/only_newest'
import { showToast } from '@/runtime'
import type { CartCoupon, ShoppingCarPrice } from '@/types/order'
import type { CartRow } from './cart_rows'

interface Cart {
  /** The selected lines. */
  selectedGoods: Ref<CartRow[]>
  isEdit: Ref<boolean>
  isNetworkConnected: Ref<boolean>
}

/**
 * The selection was changed and the rider may go on choosing, or the server is being asked for its
 * price, or has told it. Until then a sum of our own stands, beside the earlier discount.
 */
type State = 'changed' | 'asked' | 'priced'

const noDiscount = { couponTotalPrice: 0, goldTotalPrice: 0, couponList: [] as CartCoupon[] }
const nothing = { totalPrice: 0, actualDiscountPrice: 0, ...noDiscount }

/** The price of the selected lines of the cart. */
export function useCartPrice({ selectedGoods, isEdit, isNetworkConnected }: Cart) {
  const totals = shallowRef(nothing)
  const state = shallowRef<State>('priced')
  const begin = onlyNewest()
  const wasLost = shallowRef(false)
  const later = useLater()

  /** The rider has changed the selection, or a count in it. */
  function outdate() {
    begin()
    showEstimate()
    state.value = 'changed'
  }

  /** Calculates once the rider has paused. */
  function request() {
    outdate()
    later(500, calculate)
  }

  async function calculate() {
    if (isEdit.value) return
    const isNewest = begin()
    const selected = selectedGoods.value
    if (!selected.length) {
      totals.value = nothing
      state.value = 'priced'
      return
    }
    wasLost.value = false
    showEstimate()
    state.value = 'asked'
    if (!isNetworkConnected.value) {
      dropDiscount()
      return showToast('网络开小差了~')
    }

    const goodsList = selected.map(({ channelId, quantity, skuCode }) => ({
      channelId,
      quantity,
      skuCode,
    }))
    const answer = await $openApi.motorShopCar
      .calculateShoppingCarPrice({ goodsList })
      .catch(() => undefined)
    if (!isNewest()) return
    if (answer?.code === 200) showAnswer(answer.data, selected)
    else dropDiscount()
    if (isLost(answer)) {
      wasLost.value = true
      return retryForAWhile()
    }
    // After a quick answer the note 优惠明细计算中 would only flash.
    setTimeout(() => {
      if (isNewest()) state.value = 'priced'
    }, 200)
  }

  useSecondChance(
    () => (wasLost.value ? 'lost' : undefined),
    () => selectedGoods.value.length && calculate(),
  )

  /** The discount of the earlier selection stays in sight until the server names the new one. */
  function showEstimate() {
    const selected = selectedGoods.value
    totals.value = {
      ...totals.value,
      totalPrice: sum(...selected.map((row) => product(row.unitPrice, row.quantity))),
      actualDiscountPrice: sum(...selected.map((row) => row.actualTotalPrice)),
    }
  }
  function dropDiscount() {
    totals.value = { ...totals.value, ...noDiscount }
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

  return {
    totals,
    /** The server has still to price the selection. */
    isCaculateDiscount: computed(() => state.value !== 'priced'),
    /** Nobody has asked for the new discount yet. */
    isOutdated: computed(() => state.value === 'changed'),
    outdate,
    request,
    calculate,
  }
}
