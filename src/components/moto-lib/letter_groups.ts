import { shallowRef } from 'vue'
import type { Failure } from '@/common/answer'
import { groupByLetter, type LetterGroup } from '@/common/letters'

/** Brands for a list under letters; `load` asks once more where they couldn't be had. */
export function useLetterGroups<Row extends { aleph?: string }>(
  ask: () => Promise<Row[] | undefined>,
) {
  const groups = shallowRef<LetterGroup<Row>[]>([])
  const failed = shallowRef<Failure>()

  async function load() {
    failed.value = undefined
    const rows = await ask().catch((error) => {
      console.log('brands', error)
      failed.value = 'lost'
    })
    if (rows) groups.value = groupByLetter(rows)
    else failed.value ??= 'refused'
  }
  void load()
  return { groups, failed, load }
}
