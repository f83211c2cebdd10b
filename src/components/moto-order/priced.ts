import { onScopeDispose, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/common/refusal'
import { useSecondChance } from '@/common/second_chance'
import type { OrderPreview } from '@/types/order'

/**
 * An order that isn't placed yet. Every change is priced before it shows, and one that the server
 * doesn't price leaves all as it was: what is ordered is always what the last good answer has priced.
 */
export function usePriced<Wish extends object>(first: Wish, bodyOf: (wish: Wish) => object) {
  const data = shallowRef<OrderPreview>()
  const isLoading = ref(false)
  const failed = shallowRef<'lost' | 'refused'>()
  const priced = shallowRef(first)
  /** With the changes that are still being priced. */
  let wanted = first
  let turn = 0

  /** False when the server wants no such order. */
  async function price(change: Partial<Wish> = {}) {
    const mine = ++turn
    const wish = { ...wanted, ...change }
    wanted = wish
    isLoading.value = true
    const asked = $openApi.motorOrder.confirmOrder(bodyOf(wish)).catch(() => undefined)
    const answer = await asked
    // The newer question holds this change too.
    if (mine !== turn) return true
    isLoading.value = false
    failed.value = undefined
    if (answer?.code !== 200) {
      wanted = priced.value
      if (!data.value) failed.value = answer ? 'refused' : 'lost'
      showRefusal(answer, '获取订单信息失败')
      return false
    }
    priced.value = wish
    data.value = answer.data
    return true
  }
  useSecondChance(() => failed.value, price)
  onScopeDispose(() => turn++)

  return { data, isLoading, failed, price, priced, wanted: () => wanted, reload: () => price() }
}
