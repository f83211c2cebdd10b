import { computed, reactive, toRefs } from 'vue'
import { $api } from '@/api/api'
import { useChoice } from '@/common/answer'
import type { MotorBrandInfo } from '@/types/model'
import { filterLevel, filterOrder, filterPrice, filterSize, paramFields } from './tables'

/** The handles' values from which on the price or height has no limit. */
const noPrice = 36
const noHeight = 27

interface PriceRange {
  name: string
  /** Yuan. */
  min: number
  max: number | null
}

const nothing = () => ({
  /** Places in their tables. */
  price: undefined as number | undefined,
  size: undefined as number | undefined,
  order: undefined as number | undefined,
  /** Codes, in the order chosen. */
  classes: [] as number[],
  brand: undefined as MotorBrandInfo | undefined,
  /** Options by the key of their group. */
  params: {} as Record<string, string[]>,
  /** Set with the slider; its handles count ten thousands. */
  priceRange: undefined as PriceRange | undefined,
  priceHandles: [0, 40] as [number, number],
  heightHandle: 31,
  /** cm, null for any. */
  height: null as number | null,
})

const toggled = <Entry>(list: Entry[], entry: Entry) =>
  list.includes(entry) ? list.filter((one) => one !== entry) : [...list, entry]

/** The place that a query names in a table, if any. An empty text is no 0. */
const placeIn = (table: readonly unknown[], text = '', first = 0) => {
  const place = /^\d+$/.test(text) ? Number(text) - first : -1
  return place in table ? place : undefined
}

function nameRange(low: number, high: number) {
  if (high >= noPrice) return low ? `${low}万以上` : '价格不限'
  return low ? `${low}-${high}万元` : `${high}万元以下`
}

function searchPrice({ price, priceRange }: ReturnType<typeof nothing>) {
  if (priceRange) {
    const { min: minPrice, max: maxPrice } = priceRange
    return { searchPrice: minPrice || maxPrice ? { minPrice, maxPrice } : null }
  }
  if (price === undefined) return {}
  const { min: minPrice, max: maxPrice } = filterPrice[price]!
  return { searchPrice: maxPrice === Infinity ? null : { minPrice, maxPrice } }
}

/** All that a rider can ask of a vehicle. */
export function useConditions(query: { type?: string; price?: string }) {
  const state = reactive(nothing())
  const known = useChoice(() => $api.getSearchParams())
  const groups = computed(() => known.data.value ?? [])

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
      max: high < noPrice ? high * 10_000 : null,
    }
  }
  const chooseSize = (size: number) => (state.size = size === state.size ? undefined : size)
  const chooseOrder = (order: number) => (state.order = order === state.order ? undefined : order)
  const chooseClass = (code: number) => (state.classes = toggled(state.classes, code))
  const chooseParam = (key: string, option: string) =>
    (state.params[key] = toggled(state.params[key] ?? [], option))
  const setHeight = () =>
    (state.height = state.heightHandle < noHeight ? state.heightHandle + 159 : null)

  const params = computed(() =>
    groups.value.flatMap(({ paramsKey: key }) =>
      (state.params[key] ?? []).map((option) => ({ key, option })),
    ),
  )
  /** All but the order and the height, each with what takes it back. */
  const chips = computed(() => {
    const { brand, price, priceRange, classes, size } = state
    const chosen: { name: string; remove: () => unknown }[] = []
    const add = (name: string, remove: () => unknown) => chosen.push({ name, remove })

    if (brand) add(brand.brandName, () => (state.brand = undefined))
    if (price !== undefined) add(filterPrice[price]!.name, () => choosePrice())
    if (priceRange) add(priceRange.name, () => choosePrice())
    for (const code of classes) add(filterLevel[code - 1]!.name, () => chooseClass(code))
    if (size !== undefined) add(filterSize[size]!.name, () => (state.size = undefined))
    for (const { key, option } of params.value) add(option, () => chooseParam(key, option))
    return chosen
  })

  const type = placeIn(filterLevel, query.type, 1)
  if (type !== undefined) state.classes = [type + 1]
  const price = placeIn(filterPrice, query.price)
  if (price !== undefined) choosePrice(price)

  return reactive({
    ...toRefs(state),
    groups,
    chips,
    count: computed(
      () => chips.value.length - (state.priceRange ? 1 : 0) + (state.order === undefined ? 0 : 1),
    ),
    priceName: computed(
      () => state.priceRange?.name ?? filterPrice[state.price ?? -1]?.name ?? '价格不限',
    ),
    heightName: computed(() => {
      if (state.heightHandle >= noHeight) return '不限'
      return state.heightHandle ? String(state.heightHandle + 159) : '160以下'
    }),
    /** As the search takes them. */
    body: computed(() => ({
      ...Object.fromEntries(
        groups.value.flatMap(({ paramsKey: key }) =>
          state.params[key]?.length ? [[paramFields[key] ?? key, state.params[key]]] : [],
        ),
      ),
      ...(state.brand && { brandId: state.brand.brandId }),
      ...searchPrice(state),
      ...(state.classes.length && { searchClass: state.classes }),
      ...(state.size !== undefined && {
        searchDisplacement: { max: filterSize[state.size]!.max, min: filterSize[state.size]!.min },
      }),
      height: state.height,
      ...filterOrder[state.order ?? -1]?.sort,
    })),
    choosePrice,
    setPriceRange,
    chooseSize,
    chooseOrder,
    chooseClass,
    chooseParam,
    setHeight,
    /** Answers whether they came. */
    loadGroups: known.load,
    reset() {
      Object.assign(state, nothing())
    },
  })
}

export type Conditions = ReturnType<typeof useConditions>
