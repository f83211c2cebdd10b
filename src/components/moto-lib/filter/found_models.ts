import { ref, watch, type Ref } from 'vue'
import { $api } from '@/api/api'
import type { HeldList } from '@/components/moto-list/list'
import type { PageParams } from '@/components/moto-list/paging'
import type { Conditions } from './conditions'

/** Searches again whenever the conditions change, but only once at a time. */
export function useFoundModels(conditions: Conditions, list: Readonly<Ref<HeldList | null>>) {
  /** "-" while it isn't known. */
  const total = ref<number | '-'>('-')
  const criteria = () => JSON.stringify(conditions.body)

  let isSearching = false
  function search() {
    if (isSearching || !list.value) return
    list.value.backToTop()
    void list.value.reload({ clears: true })
  }
  watch(criteria, search)

  async function fetch(page: PageParams) {
    const ask = () => $api.searchMotor({ ...page, ...conditions.body })
    if (page.page > 1) return ask()

    isSearching = true
    total.value = '-'
    const searched = criteria()
    const asked = ask()
    const answer = await asked.catch(() => undefined)
    isSearching = false
    // Something else was chosen meanwhile: the list starts anew and drops this answer.
    if (searched !== criteria()) search()
    else if (answer?.code === 200) total.value = answer.data.total ?? '-'
    return asked
  }

  return {
    total,
    fetch,
    reset() {
      conditions.reset()
      // Without a former choice nothing has changed that would start the search.
      search()
    },
  }
}
