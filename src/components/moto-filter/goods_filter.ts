import type { GoodsParams } from '@/types/goods'

/** What a list of goods is asked for; besides these, a list of names for each group of options. */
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

/** Groups of options as `moto-goods-filter` takes them. */
export const filterGroups = (groups?: GoodsParams[] | null): FilterGroup[] =>
  (groups ?? []).map((group) => ({
    ...group,
    paramsItem: group.paramsItem.map((name) => ({ name, isChoose: false })),
    paramsItemList: [],
  }))

/**
 * What is chosen in the panel changes the filter before it is confirmed. Later pages of a list
 * repeat what its first one was asked for: `const conditions = firstPageOf(() => …)`, then
 * `conditions(page)` in `fetch`.
 */
export function firstPageOf<Conditions>(read: () => Conditions) {
  let first: Conditions | undefined
  return (page: number): Conditions => {
    if (page === 1 || !first) first = JSON.parse(JSON.stringify(read())) as Conditions
    return first
  }
}
