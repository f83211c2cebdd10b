import { shallowRef } from 'vue'
import { $api } from '@/api/api'
import type { HotKey } from '@/types/app'

/** Stands in the search box until the keywords have come; nobody wants to find it. */
export const searchHint: HotKey = { keyword: '搜点什么...' }

/** What riders search for most, for the search box and the tab of hot contents. */
export function useHotKeys() {
  const hotKeys = shallowRef([searchHint])
  void $api.getHotkey().then(({ code, data }) => {
    if (code === 200 && data.length) hotKeys.value = data
  })
  return hotKeys
}
