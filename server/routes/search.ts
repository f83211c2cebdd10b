import { type Call, on, paged, refuse } from '../core'
import { classesOf, paramsOf, selectGoods } from '../goods_filter'
import { modelRow } from '../vehicles'

/** As the search of goods names what its filter chose. */
interface Condition {
  paramsKey: string
  paramsValue?: unknown
  paramsItem?: string[]
}

const has = (text: string, word: string) => text.toLowerCase().includes(word.toLowerCase())

/** What is found, by the number of the kind. */
const kinds: Record<number, (call: Call, word: string) => object> = {
  3({ world, body }, word) {
    const found = world.models.map((model) => modelRow(world, model))
    return {
      motorModelList: paged(
        found.filter(({ name }) => has(name, word)),
        body,
      ),
    }
  },
  11({ world, body }, word) {
    const named = world.goods.filter(({ brandName, spuName, itemName }) =>
      has(`${brandName} ${spuName} ${itemName}`, word),
    )
    const conditions: Condition[] = body.paramsItemList ?? []
    const filter = conditions.map((one) => [one.paramsKey, one.paramsItem ?? one.paramsValue])
    const found = selectGoods(named, { ...Object.fromEntries(filter), sortType: body.sortType })

    const size = Number(body.size)
    const from = Number(body.scrollId ?? ((body.page ?? 1) - 1) * size)
    return {
      // The last rows bring no cursor.
      scrollId: from + size < found.length ? String(from + size) : undefined,
      storeGoodsList: found.slice(from, from + size),
      subClassList: classesOf(named),
      searchParams: paramsOf(named),
    }
  },
}

on('POST search/globalSearchV3', (call) => {
  const search = kinds[Number(call.body.searchClass)] ?? refuse('这类搜索尚未提供', 501)
  return search(call, String(call.body.keyword).trim())
})
