import { shallowReactive } from 'vue'
import { rowKey as ownKey } from '@/common/rows/row_key'
import type { NextReport } from './frame'

export interface PageParams {
  page: number
  size: number
}

/** Holds the rows of a list. */
export interface ListHolder<T = any> {
  data: T[]
}

export type RowKey<Row = any> = string | ((row: Row) => string | number | undefined)

export interface PagingOptions<Row = any> {
  rowKey?: RowKey<Row>
  /** Rows that are asked for at once; 10 without it. */
  pageSize?: number
  /** The server leaves out many rows of a page: only an empty one is beyond the end. */
  sparse?: boolean
  /** The first answer brings all rows. */
  whole?: boolean
}

/** Tells rows apart. Without a `rowKey` by kind and id, since each kind counts its own ids. */
export function keyOf(row: Record<string, any>, rowKey?: RowKey): string | number {
  const ownId = row.articleId ?? row.linkId ?? row.id
  const id = typeof rowKey === 'function' ? rowKey(row) : rowKey ? row[rowKey] : ownId
  // The server may leave it out: such a row is no repeat of another.
  if (id === undefined || id === null) return `row ${ownKey(row)}`
  return rowKey ? id : `${row.articleType ?? row.type ?? ''}-${id}`
}

/** The server's pages shift while people write, so a row can come twice. */
function withoutRepeated(rows: any[], shown: any[], rowKey?: RowKey) {
  const keys = new Set(shown.map((row) => keyOf(row, rowKey)))
  return rows.filter((row) => {
    const key = keyOf(row, rowKey)
    if (keys.has(key)) return false
    keys.add(key)
    return true
  })
}

/** Keeps the number of the next page, and whether the list has ended. */
export function usePaging(
  reportEndAgain: (when: NextReport) => void,
  { rowKey, pageSize, sparse, whole }: PagingOptions,
) {
  const state = shallowReactive({
    page: 1,
    size: pageSize ?? 10,
    /** A first page has arrived since the last reset. */
    init: false,
    loading: false,
    nomore: false,
    empty: false,
  })
  /** Grows when the list starts anew or rows are deleted: answers to older requests don't count. */
  let generation = 0
  /** The generation of each request; the record itself travels to the server as it is. */
  const generations = new WeakMap<PageParams, number>()
  /** The server's rows up to the end of the last page that came, with those that it left out. */
  let spanned = 0
  /** The rows of the pages that have come since the last new one. */
  let repeated: any[] = []

  function getParams(reset = false): PageParams {
    if (reset) {
      generation++
      spanned = 0
      Object.assign(state, { page: 1, init: false, empty: false, nomore: false, loading: false })
    }
    const params = { page: state.page, size: state.size }
    generations.set(params, generation)
    return params
  }

  /** The list has started anew since, or has this page already. */
  const isLate = (params: PageParams) =>
    generations.get(params) !== generation || params.page !== state.page

  /** Answers a function that brings the present state back. */
  function saveState() {
    const savedState = { ...state, loading: false }
    const savedSpan = spanned
    return function restoreState() {
      Object.assign(state, savedState)
      spanned = savedSpan
    }
  }

  /** Takes in one answer page; `params` is the record that its request carried. */
  function updataList(rows: any[], holder: ListHolder, params: PageParams) {
    if (isLate(params)) return
    if (rows.length) {
      const shown = state.init ? holder.data : []
      const newRows = withoutRepeated(rows, shown, rowKey)
      holder.data = [...shown, ...newRows]
      // The server leaves out single rows, so only a much shorter page is the last one.
      const isShort = !sparse && rows.length < state.size / 2
      // What others write pushes the old rows down. Only a server that has no more sends them twice.
      const isOver = !newRows.length && !withoutRepeated(rows, repeated, rowKey).length
      repeated = newRows.length ? [] : [...repeated, ...rows]
      state.nomore = whole || isShort || isOver
    } else if (!state.init || !holder.data.length) {
      state.empty = true
      holder.data = []
    } else state.nomore = true
    if (rows.length) spanned = state.page * state.size
    state.page++
    state.init = true
    state.loading = false
    goOn()
  }

  /** Asks for more rows when the rider gets near the end. */
  function goOn() {
    if (!whole) reportEndAgain(state.nomore || state.empty ? 'onReturn' : 'now')
  }

  /** Rows were deleted, so the server's later ones have moved up: its last page has new ones. */
  function movedUp(count: number) {
    if (!state.init) return
    generation++
    repeated = []
    spanned = Math.max(0, spanned - count)
    state.page = Math.floor(spanned / state.size) + 1
    state.loading = false
    // The rest may no longer fill the view.
    goOn()
  }

  /** For a page that failed: the next arrival at the end asks for it again. */
  function hideLoading() {
    state.loading = false
    reportEndAgain('onScroll')
  }

  return {
    state,
    getParams,
    saveState,
    isLate,
    updataList,
    hideLoading,
    movedUp,
    /** The first one counts also if it came empty: the rider may have added rows since. */
    pagesHeld: () => Math.max(1, Math.ceil(spanned / state.size)),
  }
}
