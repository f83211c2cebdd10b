import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost, lacksLogin, showRefusal } from '@/api/refusal'
import { useSecondChance } from '@/common/second_chance'
import { onlyNewest } from '@/common/only_newest'
import { showToast } from '@/runtime'
import type { AddressInfo, ChosenAddress, OrderPreview } from '@/types/order'

/** The notice after a tap that was to order or to pay, but has only brought a new price. */
export const tellNewPrice = () => showToast('订单金额已更新')

/**
 * An order that isn't placed yet. A change shows once it is priced; one that can't be priced leaves
 * all as it was. So an order always has the price of the last good answer.
 */
export function usePriced<Wish extends { address?: ChosenAddress }>(
  first: Wish,
  questionOf: (wish: Wish) => object,
  /** Asks again after a lost answer; `price` by default. */
  askAgain?: (change: object, manner: { quietly: boolean }) => unknown,
) {
  const data = shallowRef<OrderPreview>()
  const isLoading = ref(false)
  const failed = shallowRef<'lost' | 'refused'>()
  /** The address may have changed since, which the server alone knows. */
  const outdated = shallowRef<'lost' | 'refused'>()
  /** The wish that `data` was priced with. */
  const priced = shallowRef(first)
  /** The same with the changes that are still being priced. */
  let wanted = first
  const begin = onlyNewest()
  const address = computed(() => {
    const answered = data.value?.address ?? undefined
    const chosen = priced.value.address
    // Servers may answer the default address whatever the rider has chosen.
    const isOverruled = chosen?.consigneeName && chosen.addressId !== answered?.addressId
    return isOverruled ? (chosen as AddressInfo) : answered
  })

  /** False if the change couldn't be priced. */
  async function price(change: Partial<Wish> = {}, { quietly = false } = {}) {
    const isNewest = begin()
    const wish = { ...wanted, ...change }
    wanted = wish
    // An address that is chosen again was edited: the price was for its former place.
    const addressBefore = address.value?.addressId
    if (addressBefore && change.address?.addressId === addressBefore) outdated.value = 'lost'
    isLoading.value = true
    const call = $openApi.motorOrder.confirmOrder(questionOf(wish)).catch(() => undefined)
    const answer = await call
    // The newer request has this change too.
    if (!isNewest()) return true
    isLoading.value = false
    failed.value = undefined
    if (answer?.code !== 200) {
      // After a login the change may succeed, so it stays wanted. So does one that this silent request
      // has overtaken: the rider isn't told that it failed.
      const staysWanted = lacksLogin(answer) || (quietly && isLost(answer))
      if (!staysWanted) wanted = priced.value
      if (!data.value) failed.value = answer ? 'refused' : 'lost'
      if (isLost(answer)) outdated.value = 'lost'
      if (lacksLogin(answer)) outdated.value = 'refused'
      if (!quietly) showRefusal(answer, '获取订单信息失败')
      return false
    }
    outdated.value = undefined
    priced.value = wish
    data.value = answer.data
    return true
  }
  useSecondChance(
    () => {
      if (!isLoading.value) return failed.value ?? outdated.value
    },
    () => (askAgain ?? price)({}, { quietly: true }),
  )
  onScopeDispose(begin)

  /** Whether the price is up to date; otherwise the order is priced before it is placed. */
  const isCurrent = computed(() => data.value !== undefined && !outdated.value)
  return {
    data,
    address,
    isLoading,
    failed,
    isCurrent,
    outdated,
    price,
    priced,
    wanted: () => wanted,
  }
}
