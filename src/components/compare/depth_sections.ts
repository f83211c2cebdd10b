import { compare } from '@/common/money'
import type { DepthComparison, DepthVersion, ParamLabels, VersionPicture } from '@/types/compare'

/** Which of the two: 0 for neither, else the left (1) or the right (2) one. */
type Side = 0 | 1 | 2
export type Equipped = 'standard' | 'optional' | 'none'

export interface DepthRow {
  name: string
  value1: string
  value2: string
  /** Is better. */
  advantageModel: Side
  /** Is larger. */
  maxModel: Side
}

export interface DepthSection {
  id: string
  tab: string
  name: string
  data?: DepthRow[]
  /** The values say what each side has. */
  isConfigure?: boolean
  images?: [left: VersionPicture[], right: VersionPicture[]]
}

const winner = (left: number, right: number): Side => (left === right ? 0 : left > right ? 1 : 2)
const other = (side: Side): Side => (side ? (side === 1 ? 2 : 1) : 0)
const row = (name: string, value1: unknown, value2: unknown, marks: Partial<DepthRow> = {}) => ({
  name,
  value1: String(value1 || '-'),
  value2: String(value2 || '-'),
  advantageModel: 0 as const,
  maxModel: 0 as const,
  ...marks,
})

/** Two amounts or figures that are both there. */
const areKnown = (left: number, right: number) => left > 0 && right > 0

function prices(one?: DepthVersion, two?: DepthVersion): DepthRow[] {
  const [left, right] = [one?.totalPrice ?? 0, two?.totalPrice ?? 0]
  const cheaper = compare(left, right) < 0 ? 1 : compare(left, right) > 0 ? 2 : 0
  return [
    row('落地价格', one?.totalPriceStr, two?.totalPriceStr, {
      advantageModel: areKnown(left, right) ? cheaper : 0,
    }),
    row('裸车价格', one?.priceStr, two?.priceStr),
    row('购置税', one?.buyTaxStr, two?.buyTaxStr),
  ]
}

const largerIsBetter = ['engine_displacement_precise', 'fuel_tank']

function basics(labels: ParamLabels, one: DepthVersion, two: DepthVersion) {
  return Object.entries(labels).flatMap(([key, { comment, unit }]) => {
    const [left = 0, right = 0] = [one, two].map(
      ({ motorBaseParams }) => Number(motorBaseParams?.[key] ?? '') || 0,
    )
    if (!left && !right) return []
    const maxModel = left && right ? winner(left, right) : 0
    const advantageModel = largerIsBetter.includes(key) ? maxModel : 0
    return row(unit ? `${comment}(${unit})` : comment, left, right, { maxModel, advantageModel })
  })
}

const lowerTests = ['零百加速', '油耗', '制动距离']
const higherTests = ['轮上马力', '续航里程']

function tests({ motorRealTestValueList: first }: DepthVersion, two: DepthVersion) {
  const rest = [...(two.motorRealTestValueList ?? [])]
  const withUnit = (value?: string | number, unit = '') => (value ? `${value}${unit}` : '')
  const paired = (first ?? []).map(({ name, value, unit }) => {
    const index = rest.findIndex((test) => test.name === name)
    const [pair] = index < 0 ? [] : rest.splice(index, 1)
    const [left, right] = [Number(value), Number(pair?.value)]
    const higher = areKnown(left, right) ? winner(left, right) : 0
    const advantageModel = lowerTests.includes(name)
      ? other(higher)
      : higherTests.includes(name)
        ? higher
        : 0
    return row(name, withUnit(value, unit), withUnit(pair?.value, unit), { advantageModel })
  })
  return [...paired, ...rest.map(({ name, value, unit }) => row(name, '', withUnit(value, unit)))]
}

function equipment(one: DepthVersion, two: DepthVersion) {
  const [first, second] = [one.motorConfigure ?? [], two.motorConfigure ?? []]
  const state = (list: typeof first, name: string): Equipped => {
    const item = list.find(({ configureName }) => configureName === name)
    return item ? (item.isNormal ? 'standard' : 'optional') : 'none'
  }
  const names = new Set([...first, ...second].map(({ configureName }) => configureName))
  return [...names].map((name) => row(name, state(first, name), state(second, name)))
}

type Values = DepthVersion['motorBodyParams']

function values(labels: ParamLabels, one: Values, two: Values) {
  return Object.entries(labels ?? {}).map(([key, { comment, unit }]) => {
    const [left, right] = [one?.[key], two?.[key]]
    const isText = [left, right].some((value) => !value || Number.isNaN(Number(value)))
    const maxModel = isText ? 0 : winner(Number(left), Number(right))
    return row(comment + (unit ?? ''), left, right, { maxModel })
  })
}

/** Two versions against each other; before they are known, the frame that they will fill. */
export function depthSections(answer?: DepthComparison): DepthSection[] {
  const [one, two] = answer?.depathPkModelList ?? []
  const sections: DepthSection[] = [
    ['price', '价格对比'],
    ['basic', '基础对比'],
    ['test', '实测对比', '实测数据对比'],
    ['configuration', '配置对比'],
    ['brake', '刹车对比'],
    ['shockAbsorber', '悬挂对比'],
    ['tire', '轮胎对比'],
    ['params', '车体参数对比'],
    ['appearancePicture', '外观图片'],
    ['detailPicture', '细节图片'],
  ].map(([id = '', tab = '', name = tab]) => ({ id, tab, name }))
  if (!answer || !one || !two) {
    sections[0]!.data = prices()
    return sections
  }

  const pictures = (wanted: number) => ({
    images: [one, two].map((version) =>
      (version.motorPkImages ?? []).filter(({ imageClass }) => imageClass === wanted),
    ) as DepthSection['images'],
  })
  const filled: Record<string, Partial<DepthSection>> = {
    price: { data: prices(one, two) },
    basic: { data: basics(answer.baseParamsMap ?? {}, one, two) },
    test: { data: tests(one, two) },
    configuration: { data: equipment(one, two), isConfigure: true },
    brake: { data: values(answer.brakeParamsMap, one.motorBreakParams, two.motorBreakParams) },
    shockAbsorber: {
      data: values(
        answer.shockAbsorberParamsMap,
        one.motorShockAbsorberParams,
        two.motorShockAbsorberParams,
      ),
    },
    tire: { data: values(answer.tireParamsMap, one.motorTireParams, two.motorTireParams) },
    params: { data: values(answer.bodyParamsMap, one.motorBodyParams, two.motorBodyParams) },
    appearancePicture: pictures(1),
    detailPicture: pictures(2),
  }
  const hasNone = (id: string) => {
    if (id === 'test' || id === 'configuration') return !filled[id]!.data!.length
    return id.endsWith('Picture') && !one.motorPkImages?.length && !two.motorPkImages?.length
  }
  return sections
    .filter(({ id }) => !hasNone(id))
    .map((section) => ({ ...section, ...filled[section.id] }))
}
