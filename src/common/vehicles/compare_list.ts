import { computed } from 'vue'
import { showToast } from '@/runtime'
import { delPkMotoId, setPkMotoId, store } from '@/store'

const limit = 10

/** The versions that the rider sets aside for a comparison. `fullText` refuses one too many. */
export function useCompareList(fullText: string) {
  const isFull = computed(() => store.pkMotoIdList.length >= limit)
  const has = (id: number) => store.pkMotoIdList.includes(id)

  function add(id: number) {
    if (has(id)) return
    if (isFull.value) showToast(fullText, { duration: 2000 })
    else setPkMotoId(id)
  }
  return {
    isFull,
    has,
    add,
    remove: delPkMotoId,
    toggle: (id: number) => (has(id) ? delPkMotoId(id) : add(id)),
  }
}
