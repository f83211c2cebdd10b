import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost, lacksLogin, showRefusal } from '@/api/refusal'
import { retryForAWhile, useSecondChance } from '@/common/asking/second_chance'
import { onlyNewest } from '@/common/asking/only_newest'
import { showToast } from '@/runtime'
import type { AddressInfo, ChosenAddress, OrderPreview } from '@/types/order'

/** The notice after a tap that was to order or to pay, but has only brought a new price. */
export const tellNewPrice = () => showToast('订单金额已更新')

/** What has become of a change that the rider wishes. */
export type Outcome =
  /** It shows, with its price. */
  | 'priced'
  /** A newer request was sent meanwhile. That has the change too, and tells its outcome. */
  | 'overtaken'
  /** It couldn't be priced, and he was told so: all is as it was before. */
  | 'dropped'
  /** It couldn't be priced, but he wasn't told: it goes along with the next request, before any order. */
  | 'waits'

/**
 * An order that isn't placed yet. A change, such as another address, shows only once the server has
 * priced the order with it. So order and price always belong together: both are of the last good
 * answer.
 */
export function usePriced<Wish extends { address?: ChosenAddress }>(
  first: Wish,
  questionOf: (wish: Wish) => object,
  /** Asks again for a missing or old price; `price` by default. */
  askAgain?: (change: object, manner: { quietly: boolean }) => unknown,
) {
  /** The last good answer, and the wish that it belongs to. */
  const data = shallowRef<OrderPreview>()
  const priced = shallowRef(first)
  /** That wish with the changes that are being priced or wait for it. */
  let wanted = first
  /** The page takes no taps until the price is there. */
  const isLoading = ref(false)
  /** A price that was lost, or may be old, is asked for again by itself: the page takes taps meanwhile. */
  let isRetrying = false
  /** Why there is no price, or why it may not hold any more. It is asked for again by itself. */
  const missing = shallowRef<'lost' | 'refused'>()
  const begin = onlyNewest()
  const address = computed(() => {
    const answered = data.value?.address ?? undefined
    const chosen = priced.value.address
    // Servers may answer the default address whatever the rider has chosen.
    const isOverruled = chosen?.consigneeName && chosen.addressId !== answered?.addressId
    return isOverruled ? (chosen as AddressInfo) : answered
  })

  /** Prices the order, with a change if there is one. `quietly` tells the rider of no failure. */
  async function price(change: Partial<Wish> = {}, { quietly = false } = {}): Promise<Outcome> {
    const isNewest = begin()
    const wish = { ...wanted, ...change }
    wanted = wish
    // An address that is chosen again was edited: the price was for its former place.
    const addressBefore = address.value?.addressId
    if (addressBefore && change.address?.addressId === addressBefore) missing.value = 'lost'
    // The price shown may be old: until the new one is there, a tap on 立即支付 asks first.
    if (quietly && data.value) missing.value ??= 'lost'
    if (quietly && missing.value === 'lost') isRetrying = true
    else isLoading.value = true
    const question = questionOf(wish)
    const answer = await $openApi.motorOrder.confirmOrder(question).catch(() => undefined)
    if (!isNewest()) return 'overtaken'
    isLoading.value = false
    isRetrying = false
    if (answer?.code === 200) {
      priced.value = wish
      data.value = answer.data
      missing.value = undefined
      return 'priced'
    }
    // Without a login he isn't told either: he is led there, and the order is priced again after it.
    const waits = quietly || lacksLogin(answer)
    if (isLost(answer)) {
      missing.value = 'lost'
      // Not after each retry: they would never end.
      if (!quietly) retryForAWhile()
    } else if (waits || !data.value) missing.value = 'refused'
    if (waits) return 'waits'
    wanted = priced.value
    showRefusal(answer, '获取订单信息失败')
    return 'dropped'
  }
  useSecondChance(
    () => (isLoading.value || isRetrying ? undefined : missing.value),
    () => (askAgain ?? price)({}, { quietly: true }),
  )
  onScopeDispose(begin)

  return {
    data,
    address,
    isLoading,
    /** Why there is nothing to show. */
    failed: computed(() => (data.value ? undefined : missing.value)),
    /** Whether this price holds; otherwise the order is priced first. Look at `isLoading` before. */
    isCurrent: computed(() => data.value !== undefined && !missing.value),
    price,
    priced,
    wanted: () => wanted,
  }
}
