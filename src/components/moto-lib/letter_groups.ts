import { ref, shallowRef } from 'vue'
import { groupByLetter, type LetterGroup } from '@/common/letters'

/** Brands for a list under letters; `load` asks once more where they couldn't be had. */
export function useLetterGroups<Row extends { aleph?: string }>(
  ask: () => Promise<Row[] | undefined>,
) {
  const groups = shallowRef<LetterGroup<Row>[]>([])
  const failed = ref(false)

  async function load() {
    failed.value = false
    const rows = await ask().catch((error) => console.log('brands', error))
    if (rows) groups.value = groupByLetter(rows)
    failed.value = !rows
  }
  void load()
  return { groups, failed, load }
}
