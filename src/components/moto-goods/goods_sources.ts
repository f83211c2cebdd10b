import { onScopeDispose, ref, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { $db } from '@/common/db_api'
import type { PageQuery } from '@/types/envelope'

/** Where riders look for goods to choose from. */
export const goodsSources = {
  hot: (page: PageQuery) =>
    $openApi.motorStore.getStoreRankBySelect({ ...page, select: 'HOT', masterClass: 'ALL' }),

  async browsed({ page }: PageQuery) {
    const seen = page === 1 ? await $db.getBrowseGoodRecordList(8) : []
    const codes = seen.map(({ itemCode }) => String(itemCode))
    return codes.length ? $openApi.motorStore.getItemByItemCodeList(codes) : []
  },

  favored: (page: PageQuery) => $openApi.motorStore.getMyFavorItemList(page),
}

/** Looks for what is typed once the rider pauses; `searched` is what the results belong to. */
export function useGoodsSearch() {
  const keyword = ref('')
  const searched = ref('')
  let scrollId: string | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  const start = (word: string) => {
    searched.value = word
    scrollId = undefined
  }
  watch(keyword, (word) => {
    clearTimeout(timer)
    start('')
    if (word) timer = setTimeout(start, 500, word)
  })
  onScopeDispose(() => clearTimeout(timer))

  async function search(page: PageQuery) {
    const query = { ...page, searchClass: 11, scrollId, keyword: searched.value }
    const { code, data } = await $api.globalSearch(query)
    if (code !== 200) return
    if (query.keyword === searched.value) scrollId = data.scrollId
    return data.storeGoodsList ?? []
  }
  return { keyword, searched, search }
}
