import { watch } from 'vue'
import { onShow } from '@/runtime'
import { store } from '@/store'
import type { Answer } from '@/types/envelope'
import { useChoice } from './answer'

/**
 * A record of the rider who is logged in, kept once for all pages that show it.
 * `use()` asks for it where it is missing, `use(true)` also each time that the page shows.
 * `reload()` renews it for all of them.
 */
export function riderAnswer<T>(ask: () => Promise<Answer<T>>) {
  const answer = useChoice(ask)
  const { data, isLoading, load, reload, retry, forget } = answer
  watch(() => store.token, forget, { flush: 'sync' })

  function use(fresh = false) {
    const need = () => {
      if (store.isLogin && !data.value && !isLoading.value) void load()
    }
    watch(() => store.token, need, { immediate: true })
    onShow(() => (fresh && !isLoading.value ? reload() : retry()))
    return answer
  }
  return { ...answer, use }
}
