import type { GoodsParams } from '@/types/goods'

/**
 * The conditions of a list of goods. The names chosen in a group of options stand under its key.
 */
export interface GoodsFilter {
  /** 0 the server's order, 1 sales, 2 and 3 price, 4 the newest. */
  sortType?: number
  minPrice?: number
  /** 0 and null: no limit. */
  maxPrice?: number | null
  /** "ALL" for every class. */
  classCode?: string | null
  /** The choice starts over. Not for the server. */
  init?: boolean
  [field: string]: unknown
}

export interface FilterGroup extends Omit<GoodsParams, 'paramsItem'> {
  paramsItem: { name: string; isChoose: boolean }[]
  /** The chosen names, in the order of the taps. */
  paramsItemList: string[]
}

/** Groups of options as `moto-goods-filter` takes them; what stands in the filter is chosen. */
export const filterGroups = (
  groups?: GoodsParams[] | null,
  filter: GoodsFilter = {},
): FilterGroup[] =>
  (groups ?? []).map(({ paramsItem: names = [], ...group }) => {
    const chosen = [filter[group.paramsKey]].flat()
    return {
      ...group,
      paramsItem: names.map((name) => ({ name, isChoose: chosen.includes(name) })),
      paramsItemList: names.filter((name) => chosen.includes(name)),
    }
  })

/**
 * Keeps the conditions of a list's first page for its later pages, because choices in the panel
 * change the filter before they are confirmed. `const conditions = firstPageOf(() => …)`, then
 * `conditions(page)` in `fetch`.
 */
export function firstPageOf<Conditions>(read: () => Conditions) {
  let first: Conditions | undefined
  return (page: number): Conditions => {
    if (page === 1 || !first) first = JSON.parse(JSON.stringify(read())) as Conditions
    return first
  }
}
