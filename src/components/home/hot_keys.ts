import { computed } from 'vue'
import { $api } from '@/api/api'
import { useAnswer } from '@/common/asking/answer'
import { painted } from '@/runtime'
import type { HotKey } from '@/types/app'

/** Stands in the search box until the keywords have come; it is no keyword itself. */
export const searchHint: HotKey = { keyword: '搜点什么...' }

/** The most searched keywords, for the search box and the tab of hot contents. */
export function useHotKeys() {
  const { data } = useAnswer(() => painted().then(() => $api.getHotkey()))
  return computed(() => (data.value?.length ? data.value : [searchHint]))
}
