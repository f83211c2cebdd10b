import { computed, shallowRef } from 'vue'
import { readList } from '@/common/read_json'

/** Codes as a page's query has them. */
export const readCodes = (text?: string) =>
  readList<string>(text).filter((code) => code && typeof code === 'string')

/** Goods chosen from several lists; one that stands in two of them is chosen in both. */
export function useChosenGoods(start: string[]) {
  /** Each code with a number that sorts it: by its list, then by its row there. */
  const places = shallowRef(new Map(start.map((code, i) => [code, i])))
  const codeList = computed(() =>
    [...places.value].toSorted(([, a], [, b]) => a - b).map(([code]) => code),
  )

  function toggle(itemCode: string, list: number, row: number) {
    const next = new Map(places.value)
    if (!next.delete(itemCode)) next.set(itemCode, (list + 1) * 1e6 + row)
    places.value = next
  }
  return { codeList, has: (code: string) => places.value.has(code), toggle }
}
