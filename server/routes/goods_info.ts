import { gone, on } from '../core'
import { paramNames, paramsOfItem } from '../goods_params'
import type { World } from '../world'

const styleOf = (world: World, itemCode: string) => world.goods.find((g) => g.itemCode === itemCode)

on('GET motorStore/getItemParams', ({ world, query }) => ({
  motorParamsKey: paramNames,
  storeParamsList: query.itemCodes.split(',').flatMap((code) => {
    const item = styleOf(world, code)
    return item ? { ...item, itemParams: paramsOfItem(item) } : []
  }),
}))

/** Helmets and what is worn come in sizes. */
const chart = {
  sizeList: ['S', 'M', 'L', 'XL'],
  keyAndValueList: [
    ['头围', '55-56cm', '57-58cm', '59-60cm', '61-62cm'],
    ['重量', '1350g', '', '1420g', ''],
    ['壳体', '', 'M 壳', 'L 壳', 'L 壳'],
    ['内衬厚度', '30mm', '28mm', '', '24mm'],
    ['适合头型', '偏圆', '偏圆', '偏长', '偏长'],
    ['建议身高', '', '', '', ''],
  ].map(([name, ...values]) => ({
    name,
    list: values.flatMap((value, i) => (value ? { size: ['S', 'M', 'L', 'XL'][i], value } : [])),
  })),
}

on('GET motorStore/getItemSizeParams', ({ world, query }) => {
  if (!styleOf(world, query.itemCode)) return gone()
  return 'ABCD'.includes(query.itemCode[0]) ? chart : { sizeList: [], keyAndValueList: [] }
})
