import { type Call, on, paged, refuse } from '../core'
import { modelRow } from '../vehicles'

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
    const found = world.goods.filter(({ brandName, spuName, itemName }) =>
      has(`${brandName} ${spuName} ${itemName}`, word),
    )
    return { scrollId: `goods-${word}`, storeGoodsList: paged(found, body) }
  },
}

on('POST search/globalSearchV3', (call) => {
  const search = kinds[Number(call.body.searchClass)] ?? refuse('这类搜索尚未提供', 501)
  return search(call, String(call.body.keyword).trim())
})
