import type { World } from './world'

type Goods = World['goods'][number]

/** The groups of options, with the parameter of the goods that each is about. */
const groups = [
  { paramsKey: 'material', paramsRemark: '材质' },
  { paramsKey: 'colour', paramsRemark: '颜色' },
]
const valuesOf = (item: Goods, remark: string) =>
  item.previewParamsList?.find(({ name }) => name === remark)?.value.split('、') ?? []

const orders: Record<number, (a: Goods, b: Goods) => number> = {
  1: (a, b) => b.browseCount - a.browseCount,
  2: (a, b) => a.price - b.price,
  3: (a, b) => b.price - a.price,
  4: (a, b) => b.itemCode.slice(1).localeCompare(a.itemCode.slice(1)),
}

/** The goods that meet the conditions of the app's filter, in the order asked for. */
export function selectGoods(goods: Goods[], filter: Record<string, any>) {
  const { minPrice, maxPrice, classCode, sortType } = filter
  const found = goods.filter(
    (item) =>
      item.price >= (Number(minPrice) || 0) &&
      item.price <= (Number(maxPrice) || Infinity) &&
      (!classCode ||
        classCode === 'ALL' ||
        [item.itemCode[0], item.className].includes(classCode)) &&
      groups.every(({ paramsKey, paramsRemark }) => {
        const wanted = [filter[paramsKey] ?? []].flat()
        return !wanted.length || valuesOf(item, paramsRemark).some((v) => wanted.includes(v))
      }),
  )
  return sortType ? found.toSorted(orders[Number(sortType)]) : found
}

/** The groups of options that tell these goods apart. */
export const paramsOf = (goods: Goods[]) =>
  groups
    .map((group) => ({
      ...group,
      paramsItem: [...new Set(goods.flatMap((item) => valuesOf(item, group.paramsRemark)))],
    }))
    .filter(({ paramsItem }) => paramsItem.length)

/** The classes within the goods, as chips show them. */
export const classesOf = (goods: Goods[]) =>
  [...new Map(goods.map((item) => [item.className, item])).values()]
    .filter(({ className }) => className)
    .map(({ className, previewItemImageUrl }) => ({
      classCode: className,
      className,
      classImageUrl: previewItemImageUrl,
    }))
