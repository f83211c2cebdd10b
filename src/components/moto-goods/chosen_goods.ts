import { computed, shallowRef } from 'vue'
import { readList } from '@/common/texts/read_json'

/** Codes as a page's query has them. */
export const readCodes = (text?: string) =>
  readList<string>(text).filter((code) => code && typeof code === 'string')

/** Goods chosen from several lists; one that stands in two of them is chosen in both. */
export function useChosenGoods(start: string[]) {
  /** The chosen codes with the place where each was chosen; those from the start stand first. */
  const places = shallowRef(new Map(start.map((code, row) => [code, { list: -1, row }])))
  /** In the order of the lists and of the rows there. */
  const codeList = computed(() =>
    [...places.value]
      .toSorted(([, a], [, b]) => a.list - b.list || a.row - b.row)
      .map(([code]) => code),
  )

  function toggle(itemCode: string, list: number, row: number) {
    const changed = new Map(places.value)
    if (changed.has(itemCode)) changed.delete(itemCode)
    else changed.set(itemCode, { list, row })
    places.value = changed
  }
  return { codeList, has: (code: string) => places.value.has(code), toggle }
}
