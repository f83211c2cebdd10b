import { shallowReactive } from 'vue'
import type { Rearm } from './frame'

export interface PageParams {
  page: number
  size: number
}

/** A page's record for one list; `data` holds the rows that it draws. */
export interface ListHolder<T = any> {
  data: T[]
}

export type RowKey<Row = any> = string | ((row: Row) => string | number)

export interface PagingOptions<Row = any> {
  rowKey?: RowKey<Row>
  /** Rows that are asked for at once; 10 without it. */
  pageSize?: number
  /** The server leaves out many rows of a page: only an empty one is beyond the end. */
  sparse?: boolean
}

/** Content is told apart by kind and id, since kinds count their ids apart. */
export const keyOf = (row: Record<string, any>, rowKey?: RowKey) =>
  typeof rowKey === 'function'
    ? rowKey(row)
    : rowKey
      ? row[rowKey]
      : `${row.articleType ?? row.type ?? ''}-${row.articleId ?? row.linkId ?? row.id}`

/** The server's pages shift while people write, so a row can come twice. */
function unseen(rows: any[], held: any[], rowKey?: RowKey) {
  const keys = new Set(held.map((row) => keyOf(row, rowKey)))
  return rows.filter((row) => {
    const key = keyOf(row, rowKey)
    return !keys.has(key) && keys.add(key)
  })
}

/** Which page comes next, and what the answers say about the end. */
export function usePaging(
  rearm: (when: Rearm) => void,
  { rowKey, pageSize, sparse }: PagingOptions,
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
  let turn = 0
  /** Rows on the server's pages up to the last one that came. */
  let passed = 0
  // Kept beside the records, which travel to the server as they are.
  const askedAfter = new WeakMap<PageParams, number>()

  function getParams(reset = false): PageParams {
    if (reset) {
      turn++
      passed = 0
      Object.assign(state, { page: 1, init: false, empty: false, nomore: false, loading: false })
    }
    const params = { page: state.page, size: state.size }
    askedAfter.set(params, turn)
    return params
  }

  /** Answers to older questions, and to one asked twice, come too late. */
  const isLate = (params: PageParams) =>
    askedAfter.get(params) !== turn || params.page !== state.page

  /** Answers how to go back to the present state. */
  function keep() {
    const before = { ...state, loading: false }
    const passedBefore = passed
    return () => {
      Object.assign(state, before)
      passed = passedBefore
    }
  }

  /** Takes in one answer page; `params` is the record that its request carried. */
  function updataList(rows: any[], holder: ListHolder, params: PageParams) {
    if (isLate(params)) return
    if (rows.length) {
      const held = state.init ? holder.data : []
      const fresh = unseen(rows, held, rowKey)
      holder.data = [...held, ...fresh]
      // The server leaves out single rows, so only a much shorter page is the last one.
      state.nomore = !fresh.length || (!sparse && rows.length < state.size / 2)
    } else if (!state.init || !holder.data.length) {
      state.empty = true
      holder.data = []
    } else state.nomore = true
    passed = state.page * state.size
    state.page++
    state.init = true
    state.loading = false
    goOn()
  }

  const goOn = () => rearm(state.nomore || state.empty ? 'arrival' : 'now')

  /** Rows were deleted, so the server's later ones have moved up: its last page has new ones. */
  function movedUp(count: number) {
    if (!state.init) return
    turn++
    passed = Math.max(0, passed - count)
    state.page = Math.floor(passed / state.size) + 1
    state.loading = false
  }

  /** For a page that failed: the next arrival at the end asks for it again. */
  function hideLoading() {
    state.loading = false
    rearm('scroll')
  }

  return {
    state,
    getParams,
    keep,
    isLate,
    updataList,
    hideLoading,
    goOn,
    movedUp,
    pagesHeld: () => Math.ceil(passed / state.size),
  }
}
