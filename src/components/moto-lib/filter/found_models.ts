import { ref, watch, type Ref } from 'vue'
import { $api } from '@/api/api'
import type MotoList from '@/components/moto-list/moto-list.vue'
import type { PageParams } from '@/components/moto-list/paging'
import type { Conditions } from './conditions'

/** Keeps a list and its count with the conditions, one search at a time. */
export function useFoundModels(
  conditions: Conditions,
  list: Readonly<Ref<InstanceType<typeof MotoList> | null>>,
) {
  const total = ref(0)
  const wanted = () => JSON.stringify(conditions.body)

  // The first search waits for the groups of parameters, or for a choice.
  let begin!: () => void
  const begun = new Promise<void>((resolve) => (begin = resolve))
  void conditions.loadGroups().then((came) => came && begin())

  let isRunning = false
  function search() {
    begin()
    if (isRunning) return
    list.value?.backToTop()
    void list.value?.reload()
  }
  watch(wanted, search)

  async function fetch(page: PageParams) {
    if (page.page > 1) return $api.searchMotor({ ...page, ...conditions.body })
    isRunning = true
    await begun
    const sent = wanted()
    try {
      const answer = await $api.searchMotor({ ...page, ...conditions.body })
      if (answer.code === 200 && sent === wanted()) total.value = answer.data.total
      return answer
    } finally {
      isRunning = false
      // What was chosen meanwhile makes this answer a late one.
      if (sent !== wanted()) search()
    }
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
