import { ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { $db } from '@/common/db_api'
import { inGroups } from '@/common/rows/in_groups'
import { useLater } from '@/common/timing/later'
import { searchPages } from '../moto-search/search_pages'
import type { PageQuery } from '@/types/envelope'

/** More codes would make an address that the server refuses. */
const perRequest = 50

/** Goods that the rider has looked at, the last first: all of them, or `limit`. */
async function browsed({ page }: PageQuery, limit?: number) {
  const seen = page === 1 ? await $db.getBrowseGoodRecordList(limit) : []
  const codes = seen.map(({ itemCode }) => String(itemCode))
  const answers = await Promise.all(
    inGroups(codes, perRequest).map($openApi.motorStore.getItemByItemCodeList),
  )
  return answers.flatMap(({ code, data, message }) => {
    if (code !== 200) throw new Error(message)
    return data
  })
}

/** Lists from which riders choose goods. */
export const goodsSources = {
  hot: (page: PageQuery) =>
    $openApi.motorStore.getStoreRankBySelect({ ...page, select: 'HOT', masterClass: 'ALL' }),

  browsed: (page: PageQuery) => browsed(page, 8),
  allBrowsed: (page: PageQuery) => browsed(page),

  favored: (page: PageQuery) => $openApi.motorStore.getMyFavorItemList(page),
}

/** Searches for the typed text once the rider pauses; `searched` is the text of the results. */
export function useGoodsSearch() {
  const keyword = ref('')
  const searched = ref('')
  const later = useLater()
  watch(keyword, (word) => {
    searched.value = ''
    later(500, () => (searched.value = word))
  })

  const search = searchPages({
    query: ({ size }) => ({ size, searchClass: 11, keyword: searched.value }),
    take: ({ storeGoodsList }) => storeGoodsList,
  })
  return { keyword, searched, search }
}
