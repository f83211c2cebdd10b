import { computed, shallowReactive, shallowRef } from 'vue'
import { retryLost, useSecondChance } from '@/common/second_chance'
import { on, showToast, usePage } from '@/runtime'
import {
  keyOf,
  type ListHolder,
  type PageParams,
  type PagingOptions,
  type usePaging,
} from './paging'

const usualFields = ['dataList', 'contentList', 'commentList', 'circleList'] as const

/** What answers call their rows. */
type RowField =
  | (typeof usualFields)[number]
  | 'circleIssueList'
  | 'memberRankList'
  | 'motorModelList'
  | 'motorModelRankModelList'
  | 'previewCardList'
  | 'relateArticleList'
  | 'releaseList'
  | 'searchMotorList'
  | 'storeGoodsList'

interface Answered<Row> {
  code: number
  data?: Row[] | { [Field in RowField]?: Row[] } | null
}

/** The server's envelope, or the rows; nothing when it failed. */
export type Fetched<Row = any> = Promise<Answered<Row> | Row[] | null | undefined>
export type Fetch<Row = any> = (params: PageParams) => Fetched<Row>

export interface FeedOptions<Row = any> extends PagingOptions<Row> {
  /** Asks for a page; the list then loads, keeps and pages its rows by itself. */
  fetch?: Fetch<Row>
  /** A refresh takes the old rows away before the new ones come. */
  clears?: boolean
  /** What the answer calls its rows, where that is none of the usual names. */
  field?: RowField
}

function rowsOf<Row>(answer: Awaited<Fetched<Row>>, field?: RowField): Row[] | undefined {
  if (Array.isArray(answer)) return answer
  if (answer?.code !== 200) return undefined
  const { data } = answer
  if (Array.isArray(data)) return data
  const rowField = field ?? usualFields.find((name) => Array.isArray(data?.[name]))
  return (rowField && data?.[rowField]) ?? []
}

/** Asks for pages and keeps their rows. */
export function useFeed<Row extends object>(
  paging: ReturnType<typeof usePaging>,
  props: FeedOptions<Row>,
) {
  const holder = shallowReactive<ListHolder<Row> & { failed?: 'lost' | 'refused' }>({
    data: [],
  })
  /** The first rows are on their way. A page that draws its own cells also draws the waiting. */
  const waiting = computed(
    () => !!props.fetch && !holder.data.length && !paging.state.init && !holder.failed,
  )
  /** The rows on the screen answer other criteria than those that the rider has chosen. */
  const stale = shallowRef(false)
  let asking: PageParams | undefined

  /**
   * Asks for the next page, for the first one again, or for that of other criteria. A refresh that
   * fails leaves what stood; rows that answer other criteria don't outlive it.
   */
  async function load(what: 'more' | 'refresh' | 'restart' = 'more') {
    if (!props.fetch) return
    if (what === 'more' && asking && !paging.isLate(asking)) return
    const restoreState = what === 'refresh' && paging.state.init ? paging.saveState() : undefined
    const rowsBefore = holder.data
    if (restoreState && props.clears) holder.data = []
    const params = paging.getParams(what !== 'more')
    asking = params
    holder.failed = undefined
    stale.value = what === 'restart'
    let answer: Awaited<Fetched<Row>>
    let isLost = false
    try {
      answer = await props.fetch(params)
    } catch {
      isLost = true
    }
    if (asking === params) asking = undefined
    if (paging.isLate(params)) return
    stale.value = false

    const rows = rowsOf(answer, props.field)
    if (rows) {
      paging.updataList(rows, holder, params)
      retryLost()
      return
    }
    if (restoreState) {
      restoreState()
      holder.data = rowsBefore
      showToast(isLost ? '网络连接失败' : '加载失败')
    } else {
      if (what === 'restart') holder.data = []
      holder.failed = isLost ? 'lost' : 'refused'
    }
    paging.hideLoading()
  }

  /** Asks for newer records of the rows that stand; each stays in its place. */
  async function renew() {
    if (!holder.data.length) return load('refresh')
    const { size } = paging.state
    const pages = Array.from({ length: paging.pagesHeld() }, (_, index) => index + 1)
    const calls = pages.map((page) => props.fetch!({ page, size }).catch(() => undefined))
    const answers = await Promise.all(calls)
    const records = answers.flatMap((answer) => rowsOf(answer, props.field) ?? [])
    const newer = new Map(records.map((row) => [keyOf(row, props.rowKey), row]))
    // After another rider's login the list may have none of the rows.
    if (newer.size && !holder.data.some((row) => newer.has(keyOf(row, props.rowKey))))
      return load('refresh')
    holder.data = holder.data.map((row) => newer.get(keyOf(row, props.rowKey)) ?? row)
  }

  /** Takes out rows that the server has no longer. */
  function drop(isGone: (row: Row) => boolean) {
    const left = holder.data.filter((row) => !isGone(row))
    const count = holder.data.length - left.length
    if (!count) return
    holder.data = left
    paging.movedUp(count)
    // The rest may no longer fill the view.
    if (left.length || !paging.state.nomore) paging.goOn()
    else paging.state.empty = true
  }
  const remove = (keys: (string | number)[]) =>
    drop((row) => keys.includes(keyOf(row, props.rowKey)))

  useSecondChance(
    () => holder.failed,
    () => (holder.failed ? load() : renew()),
  )
  // Tab pages are for guests too. A call made within the event itself would still carry the login.
  if (usePage().isTab) on('logout', () => setTimeout(renew))
  on('delectArticle', (id, type) => {
    const gone = keyOf({ id, type })
    drop((row) => keyOf(row) === gone)
  })

  return { holder, waiting, stale, load, renew, remove }
}
