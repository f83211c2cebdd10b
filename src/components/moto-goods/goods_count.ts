import { ref, watch, type Ref } from 'vue'
import { showToast } from '@/runtime'

/** The most pieces of one thing in an order, and the notice for more. */
const limitOf = (stock: number) =>
  stock > 99 ? { most: 99, notice: '每单最多可购买99个' } : { most: stock, notice: '库存不足' }

/** How many are bought. The count is empty while the rider types another. */
export function useGoodsCount(count: Ref<number | undefined>, stock: () => number) {
  const insufficientInventory = ref(false)
  const mayGrowAgain = () => (insufficientInventory.value = false)
  watch(stock, mayGrowAgain)

  function take(wanted: number) {
    const { most, notice } = limitOf(stock())
    const isTooMany = wanted > most
    insufficientInventory.value = isTooMany
    count.value = isTooMany ? Math.max(1, most) : wanted
    if (isTooMany) showToast(notice, { duration: 2000 })
  }

  return {
    insufficientInventory,
    plus: () => take((count.value ?? 0) + 1),
    minus() {
      mayGrowAgain()
      if ((count.value ?? 0) > 1) count.value!--
      else showToast('低于数量最小范围', { duration: 2000, mask: true })
    },
    type: (digit: string) => take(Number(`${count.value ?? ''}${digit}`)),
    erase() {
      mayGrowAgain()
      count.value = Math.floor((count.value ?? 0) / 10) || undefined
    },
    /** Makes an empty count 1. */
    settle: () => (count.value ||= 1),
  }
}
