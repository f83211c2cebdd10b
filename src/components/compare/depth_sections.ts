/*
 * Turns the server's comparison of two versions into sections with rows of text or with pictures.
 * `depthSections` lays out the titles in their fixed order, lets the builders work out the
 * contents, and joins both by section id. The builders share `row`, which fills in dashes and
 * neutral marks, and `larger` and `smaller`, which turn two numbers into a side. Nothing is kept
 * between calls, so the result depends on the answer alone.
 */
import { magnitude } from '@/common/texts/money'
import type { DepthComparison, DepthVersion, ParamLabels, VersionPicture } from '@/types/compare'

/** One of the two versions: 1 the left, 2 the right one, 0 neither. */
type Side = 0 | 1 | 2
export type Equipped = 'standard' | 'optional' | 'none'

export interface DepthRow {
  name: string
  value1: string
  value2: string
  /** The better one. */
  advantageModel: Side
  /** The one with the larger value. */
  maxModel: Side
}

export interface DepthSection {
  id: string
  tab: string
  name: string
  data?: DepthRow[]
  /** The rows are equipment, with `Equipped` as their values. */
  isConfigure?: boolean
  images?: [left: VersionPicture[], right: VersionPicture[]]
}

function larger(left: number, right: number): Side {
  if (left === right) return 0
  return left > right ? 1 : 2
}
/**
 * Mirrors `larger` for figures where less is better: 5 against 7 gives 1, the left side, and a tie
 * gives 0.
 */
function smaller(left: number, right: number): Side {
  if (left === right) return 0
  return left < right ? 1 : 2
}

/**
 * `||` turns 0 and an empty text into the dash too, so a figure that was read as 0 shows as '-'.
 * `marks` is spread last and so overrides the neutral sides.
 */
const row = (name: string, value1: unknown, value2: unknown, marks: Partial<DepthRow> = {}) => ({
  name,
  value1: String(value1 || '-'),
  value2: String(value2 || '-'),
  advantageModel: 0 as const,
  maxModel: 0 as const,
  ...marks,
})

/** Only figures that are both there can be compared. */
const areKnown = (left: number, right: number) => left > 0 && right > 0

/**
 * Without versions it still gives its three rows, filled with dashes. The better side is judged by
 * the numeric total, while the cells show the server's own texts.
 */
function prices(one?: DepthVersion, two?: DepthVersion): DepthRow[] {
  const [left, right] = [magnitude(one?.totalPrice), magnitude(two?.totalPrice)]
  return [
    row('落地价格', one?.totalPriceStr, two?.totalPriceStr, {
      advantageModel: areKnown(left, right) ? smaller(left, right) : 0,
    }),
    row('裸车价格', one?.priceStr, two?.priceStr),
    row('购置税', one?.buyTaxStr, two?.buyTaxStr),
  ]
}

/**
 * Keys whose larger figure is also the better one; for other basic parameters the larger side is
 * marked without being called better.
 */
const largerIsBetter = ['engine_displacement_precise', 'fuel_tank']

function basics(labels: ParamLabels, one: DepthVersion, two: DepthVersion) {
  return Object.entries(labels).flatMap(([key, { comment, unit }]) => {
    // Missing and unreadable values both end as 0: `Number('')` is 0 already, and `|| 0` replaces
    // NaN. Below, 0 therefore means unknown.
    const [left = 0, right = 0] = [one, two].map(
      ({ motorBaseParams }) => Number(motorBaseParams?.[key] ?? '') || 0,
    )
    // A row needs at least one known figure. With 0 and 17 it stays, as '-' and '17', but gets no
    // marks.
    if (!left && !right) return []
    const maxModel = left && right ? larger(left, right) : 0
    const advantageModel = largerIsBetter.includes(key) ? maxModel : 0
    return row(unit ? `${comment}(${unit})` : comment, left, right, { maxModel, advantageModel })
  })
}

/** Which result is better; other tests have no better one. */
const betterIn: Record<string, typeof larger> = {
  零百加速: smaller,
  油耗: smaller,
  制动距离: smaller,
  轮上马力: larger,
  续航里程: larger,
}

function tests(one: DepthVersion, two: DepthVersion) {
  const [first, second] = [one.motorRealTestValueList ?? [], two.motorRealTestValueList ?? []]
  const withUnit = (value?: string | number, unit = '') => (value ? `${value}${unit}` : '')

  const ofFirst = first.map(({ name, value, unit }) => {
    const other = second.find((test) => test.name === name)
    // A test that the second version lacks gives NaN here, which fails `areKnown`, so no side is
    // marked. For 制动距离, 38 against 41 goes through `smaller` and gives 1; a name that `betterIn`
    // doesn't list gives undefined, which becomes 0 in the row.
    const [left, right] = [Number(value), Number(other?.value)]
    const better = areKnown(left, right) ? betterIn[name]?.(left, right) : 0
    return row(name, withUnit(value, unit), withUnit(other?.value, unit), {
      advantageModel: better ?? 0,
    })
  })
  // The list above walks the first version's tests, so those that only the second one has would be
  // lost without this step. They come last, with a dash on the left.
  const ofSecondAlone = second
    .filter(({ name }) => !first.some((test) => test.name === name))
    .map(({ name, value, unit }) => row(name, '', withUnit(value, unit)))
  return [...ofFirst, ...ofSecondAlone]
}

/**
 * Equipment is matched by name. The set keeps each name once, in the order of first appearance, so
 * the first version's equipment leads. A lacking item gets the word 'none', which `row` doesn't
 * turn into a dash.
 */
function equipment(one: DepthVersion, two: DepthVersion) {
  const [first, second] = [one.motorConfigure ?? [], two.motorConfigure ?? []]
  const state = (list: typeof first, name: string): Equipped => {
    const item = list.find(({ configureName }) => configureName === name)
    if (!item) return 'none'
    return item.isNormal ? 'standard' : 'optional'
  }
  const names = new Set([...first, ...second].map(({ configureName }) => configureName))
  return [...names].map((name) => row(name, state(first, name), state(second, name)))
}

type Values = DepthVersion['motorBodyParams']

/**
 * The labels decide which rows exist and in what order; a row stays even if both values are
 * missing. Only two numeric values get a larger side: '320' against '300' gives 1, while a text
 * such as '120/70' leaves it at 0.
 */
function values(labels: ParamLabels, one: Values, two: Values) {
  const isNumber = (value: unknown) => Boolean(value) && !Number.isNaN(Number(value))
  return Object.entries(labels ?? {}).map(([key, { comment, unit }]) => {
    const [left, right] = [one?.[key], two?.[key]]
    const maxModel = isNumber(left) && isNumber(right) ? larger(Number(left), Number(right)) : 0
    return row(comment + (unit ?? ''), left, right, { maxModel })
  })
}

/**
 * The price entry has to stay first, because `depthSections` fills the section at index 0 when
 * there aren't two versions. The ids must match the keys of `filled`.
 */
const titles: [id: string, tab: string, name?: string][] = [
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
]

/** Two versions against each other; empty sections before they are known. */
export function depthSections(answer?: DepthComparison): DepthSection[] {
  const [one, two] = answer?.depathPkModelList ?? []
  const sections = titles.map(([id, tab, name = tab]): DepthSection => ({ id, tab, name }))
  if (!answer || !one || !two) {
    // An answer with fewer than two versions ends here as well. The other sections keep their
    // titles but have no `data`.
    sections[0]!.data = prices()
    return sections
  }

  // `Number` lets the class match whether it comes as a number or as a text.
  const pictures = (wanted: number) => ({
    images: [one, two].map((version) =>
      (version.motorPkImages ?? []).filter(({ imageClass }) => Number(imageClass) === wanted),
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
  // A picture of either version, whatever its class, keeps both picture sections, so one of them
  // may hold two empty lists.
  const hasPictures = one.motorPkImages?.length || two.motorPkImages?.length
  function isShown({ id }: DepthSection) {
    // Of the sections with rows, just these two vanish when they have none.
    if (id === 'test' || id === 'configuration') return filled[id]!.data!.length > 0
    return hasPictures || !id.endsWith('Picture')
  }
  return sections.filter(isShown).map((section) => ({ ...section, ...filled[section.id] }))
}
