import { shallowRef } from 'vue'
import type { Answer } from '@/types/envelope'

/** What one call answers, for a page that stands on it alone; `load` asks again after a failure. */
export function useAnswer<T>(ask: () => Promise<Answer<T>>) {
  const data = shallowRef<T>()
  const failed = shallowRef(false)
  let turn = 0

  async function load() {
    const mine = ++turn
    failed.value = false
    const answer = await ask().catch(() => undefined)
    if (mine !== turn) return
    if (answer?.code === 200) data.value = answer.data
    else failed.value = true
  }
  void load()
  return { data, failed, load }
}
