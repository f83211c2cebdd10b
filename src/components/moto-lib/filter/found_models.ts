import { ref, watch, type Ref } from 'vue'
import { $api } from '@/api/api'
import type { HeldList } from '@/components/moto-list/list'
import type { PageParams } from '@/components/moto-list/paging'
import type { Conditions } from './conditions'

/** Searches again whenever the conditions change, but only once at a time. */
export function useFoundModels(conditions: Conditions, list: Readonly<Ref<HeldList | null>>) {
  /** "-" after a search that failed. */
  const total = ref<number | '-'>(0)
  const criteria = () => JSON.stringify(conditions.body)

  let isSearching = false
  function search() {
    if (isSearching || !list.value) return
    list.value.backToTop()
    list.value.holder.data = []
    void list.value.reload()
  }
  watch(criteria, search)

  async function fetch(page: PageParams) {
    const ask = () => $api.searchMotor({ ...page, ...conditions.body })
    if (page.page > 1) return ask()

    isSearching = true
    const searched = criteria()
    const answer = await ask().catch(() => undefined)
    isSearching = false
    // The rider has chosen something else meanwhile.
    if (searched !== criteria()) search()
    else total.value = answer?.code === 200 ? answer.data.total : '-'
    return answer
  }

  return {
    total,
    fetch,
    reset() {
      conditions.reset()
      search()
    },
  }
}
