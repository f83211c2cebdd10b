import { ref, shallowRef } from 'vue'
import type { $openApi } from '@/api/open_api'
import { readJson } from '@/common/texts/read_json'
import type { Id, Row } from '@/types/envelope'
import type { StoreLogicItem } from '@/types/goods'
import {
  filterGroups,
  firstPageOf,
  type FilterGroup,
  type GoodsFilter,
} from '../moto-filter/goods_filter'
import type { PageParams } from '../moto-list/paging'

export interface CollectionOptions {
  logicItemId: Id
  /** The filter that makes the collection. */
  params: Row
  call: typeof $openApi.motorStore.storeSelectByHome
}

/** Only prices are numbers; a code such as "0012" stays text. */
export function goodsFilter(params: Row): GoodsFilter {
  const { minPrice, maxPrice } = params
  return { ...params, minPrice: Number(minPrice) || 0, maxPrice: Number(maxPrice) || null }
}

/** Reads a value from an address, where records and lists travel as JSON. */
export const readValue = (text = ''): unknown => readJson(text) ?? text

/** The goods of a collection, narrowed by a filter, and the collections beside it. */
export function useCollection({ logicItemId, params, call }: CollectionOptions) {
  const opening: GoodsFilter = { ...goodsFilter(params), sortType: 0 }
  const filter = shallowRef<GoodsFilter>()
  const paramsList = shallowRef<FilterGroup[]>([])
  const sameRecommend = shallowRef<StoreLogicItem[]>([])
  const logicName = ref('')
  const itemIndex = ref(0)

  /**
   * Whether the next answer is to bring the filter's options and the other collections too. Each
   * choice makes a new record, by which answers to an earlier one are known.
   */
  let extras = { options: true, collections: true }
  const conditions = firstPageOf(() => ({
    ...filter.value,
    maxPrice: filter.value!.maxPrice || null,
  }))

  async function fetch({ page, size }: PageParams) {
    const asked = extras
    const body = { ...conditions(page), isReturnParams: asked.options || undefined }
    const answer = await call(body, page, size, asked.collections ? logicItemId : '')
    const isLate = asked !== extras
    if (answer.code !== 200 || isLate) return answer
    if (asked.options) paramsList.value = filterGroups(answer.data.paramsList, filter.value)
    if (asked.collections) {
      sameRecommend.value = answer.data.sameRecommend ?? []
      logicName.value = sameRecommend.value[itemIndex.value]?.logicName ?? logicName.value
    }
    extras = { options: false, collections: false }
    return answer
  }

  /** Takes the record of the filter bar; the list then has to begin anew. */
  function take(record: GoodsFilter) {
    if (record.init) {
      extras = { options: true, collections: true }
      itemIndex.value = 0
      delete record.init
    }
    filter.value = record
  }

  /** Answers the filter of another collection. */
  function choose(index: number) {
    const collection = sameRecommend.value[index]!
    extras = { options: true, collections: false }
    itemIndex.value = index
    logicName.value = collection.logicName
    filter.value = { ...goodsFilter(collection.params ?? {}), sortType: filter.value?.sortType }
    return filter.value
  }

  return {
    opening,
    filter,
    paramsList,
    sameRecommend,
    logicName,
    itemIndex,
    fetch,
    take,
    choose,
  }
}
