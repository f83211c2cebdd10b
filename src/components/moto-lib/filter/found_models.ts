import { ref, watch, type Ref } from 'vue'
import { $api } from '@/api/api'
import type { HeldList } from '@/components/moto-list/list'
import type { PageParams } from '@/components/moto-list/paging'
import type { Conditions } from './conditions'

/** Keeps a list and its count with the conditions, one search at a time. */
export function useFoundModels(conditions: Conditions, list: Readonly<Ref<HeldList | null>>) {
  /** "-" after a search that failed. */
  const total = ref<number | '-'>(0)
  const wanted = () => JSON.stringify(conditions.body)

  // The first search waits for the groups of parameters, or for a tap.
  let groups: Promise<boolean> | undefined
  let begin!: () => void
  const tapped = new Promise<true>((resolve) => (begin = () => resolve(true)))
  async function isReady() {
    groups ??= conditions.loadGroups()
    if (await Promise.race([tapped, groups])) return true
    groups = undefined
    begin()
    return false
  }

  let isAsking = false
  function search() {
    begin()
    if (isAsking || !list.value) return
    list.value.backToTop()
    list.value.holder.data = []
    void list.value.reload()
  }
  watch(wanted, search)

  async function fetch(page: PageParams) {
    if (page.page > 1) return $api.searchMotor({ ...page, ...conditions.body })
    isAsking = true
    const canAsk = await isReady()
    const sent = wanted()
    const answer = canAsk
      ? await $api.searchMotor({ ...page, ...conditions.body }).catch(() => undefined)
      : undefined
    isAsking = false
    // What was chosen meanwhile makes this answer a late one.
    if (sent !== wanted()) search()
    else total.value = answer?.code === 200 ? answer.data.total : '-'
    return answer
  }

  return {
    total,
    fetch,
    reset() {
      conditions.reset()
      void conditions.loadGroups()
      search()
    },
  }
}
