import { motoConst } from '../moto_const'

interface Listed {
  /** Absent where the server has none. */
  motorClass?: number
  saleStatus?: number
}

const classOf = ({ motorClass }: Listed) => motorClass ?? 0
const onMarket = ({ saleStatus }: Listed) => saleStatus === 1 || saleStatus === 2
const className = (code: number) => motoConst.getMotoType(code) || '其他'

/** By class, preferred classes first; what can be bought stands above all that can't. */
export function arrangeModels<Model extends Listed>(
  models: readonly Model[],
  preferredClasses: readonly number[] = [],
) {
  const isPreferred = (model: Model) => preferredClasses.includes(classOf(model))
  const placeOf = (model: Model) => preferredClasses.indexOf(classOf(model))
  const sorted = [
    ...models.filter(isPreferred).toSorted((a, b) => placeOf(a) - placeOf(b)),
    ...models.filter((model) => !isPreferred(model)).toSorted((a, b) => classOf(a) - classOf(b)),
  ]
  return [...sorted.filter(onMarket), ...sorted.filter((model) => !onMarket(model))]
}

/** "全部" (0) and the classes that arranged models have, in their order. */
export const classTabs = (arranged: readonly Listed[]) => [
  { code: 0, name: '全部' },
  ...[...new Set(arranged.map(classOf))].filter(Boolean).map((code) => ({
    code,
    name: className(code),
  })),
]

/**
 * The heading above the model at `index` of the whole arranged list, empty where the class goes on.
 * With `ofOneStatus` only models of one sale status are shown: there each status has headings of its
 * own, which needn't say that the models can't be bought.
 */
export function modelHeading(arranged: readonly Listed[], index: number, ofOneStatus = false) {
  const model = arranged[index]!
  const before = arranged[index - 1]
  const isSameClass = before && classOf(before) === classOf(model)
  const isSameStatus = before?.saleStatus === model.saleStatus
  if (isSameClass && (isSameStatus || !ofOneStatus)) return ''
  const name = className(classOf(model))
  return onMarket(model) || ofOneStatus ? name : `未在售·${name}`
}
