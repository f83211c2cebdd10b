import { computed, reactive, toRefs } from 'vue'
import { $api } from '@/api/api'
import { useAnswer } from '@/common/asking/answer'
import type { Row } from '@/types/envelope'
import type { ModelFilterGroup, MotorBrandInfo } from '@/types/model'
import { filterLevel, filterOrder, filterPrice, filterSize, paramFields } from './tables'

/** A slider's handle at this value or beyond sets no limit. */
const unlimitedPrice = 36
const unlimitedHeight = 27
/** cm at a handle; the first place stands for all below 160. */
const heightAt = (handle: number) => handle + 159

interface PriceRange {
  name: string
  /** Yuan. */
  min: number
  max: number | null
}

const noConditions = () => ({
  /** Places in their tables. */
  price: undefined as number | undefined,
  size: undefined as number | undefined,
  order: undefined as number | undefined,
  /** Codes, in the order chosen. */
  classes: [] as number[],
  brand: undefined as MotorBrandInfo | undefined,
  /** Options by the key of their group. */
  params: {} as Record<string, string[]>,
  /** Set with the slider. */
  priceRange: undefined as PriceRange | undefined,
  /** Ten thousands of yuan. */
  priceHandles: [0, 40] as [number, number],
  heightHandle: 31,
  /** cm, null for any. */
  height: null as number | null,
})
type State = ReturnType<typeof noConditions>

const toggled = <Entry>(list: Entry[], entry: Entry) =>
  list.includes(entry) ? list.filter((other) => other !== entry) : [...list, entry]

function nameRange(low: number, high: number) {
  if (high >= unlimitedPrice) return low ? `${low}万以上` : '价格不限'
  return low ? `${low}-${high}万元` : `${high}万元以下`
}

/** null for any price, undefined when none was chosen. */
function searchPrice({ price, priceRange }: State) {
  if (priceRange) {
    const { min: minPrice, max: maxPrice } = priceRange
    return minPrice || maxPrice ? { minPrice, maxPrice } : null
  }
  if (price === undefined) return undefined
  const { min: minPrice, max: maxPrice } = filterPrice[price]!
  return maxPrice === Infinity ? null : { minPrice, maxPrice }
}

/** The conditions as the search takes them. Only the height is sent even when none was chosen. */
function searchBody(state: State, groups: ModelFilterGroup[]) {
  const body: Row = { height: state.height }
  for (const { paramsKey } of groups) {
    const options = state.params[paramsKey]
    if (options?.length) body[paramFields[paramsKey] ?? paramsKey] = options
  }
  if (state.brand) body.brandId = state.brand.brandId
  const price = searchPrice(state)
  if (price !== undefined) body.searchPrice = price
  if (state.classes.length) body.searchClass = state.classes
  if (state.size !== undefined) {
    const { min, max } = filterSize[state.size]!
    body.searchDisplacement = { min, max }
  }
  if (state.order !== undefined) Object.assign(body, filterOrder[state.order]!.sort)
  return body
}

/** All conditions of the search for models. */
export function useConditions(query: { type?: string; price?: string }) {
  const state = reactive(noConditions())
  const { data } = useAnswer(() => $api.getSearchParams())
  const groups = computed(() =>
    (data.value ?? []).map(({ paramsItem = [], ...group }) => ({ ...group, paramsItem })),
  )

  function choosePrice(price?: number) {
    state.priceRange = undefined
    state.price = price === state.price ? undefined : price
    const { min, max } = filterPrice[state.price ?? filterPrice.length - 1]!
    state.priceHandles = [min / 10_000, Math.min(40, max / 10_000)]
  }
  function setPriceRange() {
    const [low, high] = state.priceHandles.toSorted((a, b) => a - b) as [number, number]
    state.price = undefined
    state.priceRange = {
      name: nameRange(low, high),
      min: low * 10_000,
      max: high < unlimitedPrice ? high * 10_000 : null,
    }
  }
  function chooseSize(size: number) {
    state.size = size === state.size ? undefined : size
  }
  function chooseOrder(order: number) {
    state.order = order === state.order ? undefined : order
  }
  function chooseClass(code: number) {
    state.classes = toggled(state.classes, code)
  }
  function chooseParam(key: string, option: string) {
    state.params[key] = toggled(state.params[key] ?? [], option)
  }
  function setHeight() {
    state.height = state.heightHandle < unlimitedHeight ? heightAt(state.heightHandle) : null
  }

  /** The chosen conditions, without the order and the height; `remove` takes one back. */
  const chips = computed(() => {
    const { brand, price, priceRange, classes, size, params } = state
    const chosen: { key: string; name: string; remove: () => void }[] = []
    const add = (name: string, remove: () => void, group = '') =>
      chosen.push({ key: group + name, name, remove })

    if (brand) add(brand.brandName, () => (state.brand = undefined))
    if (price !== undefined) add(filterPrice[price]!.name, () => choosePrice())
    if (priceRange) add(priceRange.name, () => choosePrice())
    for (const code of classes) add(filterLevel[code - 1]!.name, () => chooseClass(code))
    if (size !== undefined) add(filterSize[size]!.name, () => (state.size = undefined))
    for (const { paramsKey } of groups.value)
      for (const option of params[paramsKey] ?? [])
        add(option, () => chooseParam(paramsKey, option), paramsKey)
    return chosen
  })

  const classCode = Number(query.type)
  if (filterLevel[classCode - 1]) state.classes = [classCode]
  // Number('') would be the first price.
  const price = query.price ? Number(query.price) : -1
  if (filterPrice[price]) choosePrice(price)

  return reactive({
    ...toRefs(state),
    groups,
    chips,
    /** How many conditions the page counts: the order is one, a price set with the slider isn't. */
    count: computed(() => {
      const others = state.priceRange ? chips.value.length - 1 : chips.value.length
      return state.order === undefined ? others : others + 1
    }),
    priceName: computed(() => {
      if (state.priceRange) return state.priceRange.name
      return state.price === undefined ? '价格不限' : filterPrice[state.price]!.name
    }),
    heightName: computed(() => {
      if (state.heightHandle >= unlimitedHeight) return '不限'
      return state.heightHandle ? String(heightAt(state.heightHandle)) : '160以下'
    }),
    body: computed(() => searchBody(state, groups.value)),
    choosePrice,
    setPriceRange,
    chooseSize,
    chooseOrder,
    chooseClass,
    chooseParam,
    setHeight,
    reset() {
      Object.assign(state, noConditions())
    },
  })
}

export type Conditions = ReturnType<typeof useConditions>
