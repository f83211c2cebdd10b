import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost, lacksLogin, showRefusal } from '@/api/refusal'
import { useSecondChance } from '@/common/second_chance'
import { onlyNewest } from '@/common/only_newest'
import { showToast } from '@/runtime'
import type { AddressInfo, ChosenAddress, OrderPreview } from '@/types/order'

/** After a tap that was to order or to pay, and has only brought the price. */
export const tellNewPrice = () => showToast('订单金额已更新')

/**
 * An order that isn't placed yet. Every change is priced before it shows, and one that the server
 * doesn't price leaves all as it was: what is ordered is always what the last good answer has priced.
 */
export function usePriced<Wish extends { address?: ChosenAddress }>(
  first: Wish,
  questionOf: (wish: Wish) => object,
  /** Asks again for what was lost; `price` where nothing else follows from it. */
  askAgain?: (change: object, manner: { quietly: boolean }) => unknown,
) {
  const data = shallowRef<OrderPreview>()
  const isLoading = ref(false)
  const failed = shallowRef<'lost' | 'refused'>()
  /** The address may have changed since, which the server alone knows. */
  const outdated = shallowRef<'lost' | 'refused'>()
  /** What `data` was priced with. */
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

  /** False when this change can't be had. */
  async function price(change: Partial<Wish> = {}, { quietly = false } = {}) {
    const isNewest = begin()
    const wish = { ...wanted, ...change }
    wanted = wish
    // Chosen once more, it was edited: what stands was priced for another place.
    const addressBefore = address.value?.addressId
    if (addressBefore && change.address?.addressId === addressBefore) outdated.value = 'lost'
    isLoading.value = true
    const call = $openApi.motorOrder.confirmOrder(questionOf(wish)).catch(() => undefined)
    const answer = await call
    // The newer question holds this change too.
    if (!isNewest()) return true
    isLoading.value = false
    failed.value = undefined
    if (answer?.code !== 200) {
      // After the login the same can be had.
      if (!lacksLogin(answer)) wanted = priced.value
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

  /** Only then may it be ordered: otherwise it is priced first. */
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
