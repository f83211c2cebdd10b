import { computed, shallowReactive, shallowRef } from 'vue'
import { reloadAnswers, reloadLost, useSecondChance } from '@/common/asking/second_chance'
import { usePanelActive } from '@/common/screen/panel'
import { on, showToast, usePage } from '@/runtime'
import {
  keyOf,
  type ListHolder,
  type PageParams,
  type PagingOptions,
  type usePaging,
} from './paging'
import { useRenewal } from './renewal'

const usualFields = ['dataList', 'contentList', 'commentList', 'circleList'] as const

/** The names that answers have for their rows. */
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
  /** Asks for a page of rows. */
  fetch: Fetch<Row>
  /** Things of the rider's own: rows that are missing in a newer answer are gone. */
  own?: boolean
  /** Each rider sees other rows, and a guest none of them: they go with a login and a logout. */
  personal?: boolean
  /** A refresh takes the old rows away before the new ones come. */
  clears?: boolean
  /** The answer's name for its rows, if it isn't a usual one. */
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
  /** Where the screen begins and ends in the rows: 0 is the start of the first one, 1 the end of the last. */
  sight = () => [0, 1],
) {
  const isInFront = usePanelActive()
  const holder = shallowReactive<ListHolder<Row> & { failed?: 'lost' | 'refused' }>({
    data: [],
  })
  /** The first rows are on their way. */
  const waiting = computed(() => !holder.data.length && !paging.state.init && !holder.failed)
  /** The rows on the screen answer other criteria than those that the rider has chosen. */
  const stale = shallowRef(false)
  let isFromAnotherDay = false
  const { outdated, renew, renewNear } = useRenewal(paging, props, {
    holder,
    sight,
    rowsOf: (answer) => rowsOf(answer, props.field),
    restart,
    drop,
  })
  let asking: PageParams | undefined
  /** What was taken out since that page was asked for: it may still have these rows. */
  let takenOut: ((row: Row) => boolean)[] = []

  /** Asks for one page and takes in its rows, unless the list has started anew meanwhile. */
  async function take(params: PageParams, whenFailed: (why: 'lost' | 'refused') => void) {
    const wasLost = holder.failed === 'lost'
    asking = params
    takenOut = []
    holder.failed = undefined
    const answer = await props.fetch(params).catch(() => 'lost' as const)
    if (asking === params) asking = undefined
    if (paging.isLate(params)) return
    stale.value = false

    const rows = answer === 'lost' ? undefined : rowsOf(answer, props.field)
    if (rows) {
      if (!paging.state.init) outdated.pages.clear()
      paging.updataList(rows, holder, params)
      const tests = takenOut
      takenOut = []
      if (tests.length) drop((row) => tests.some((isGone) => isGone(row)))
      // Lost pictures are asked for again only after a lost answer: some are gone for good.
      if (wasLost) reloadLost()
      else reloadAnswers()
    } else {
      whenFailed(answer === 'lost' ? 'lost' : 'refused')
      paging.hideLoading()
    }
  }

  /** Asks for the next page; also for the first one, at the start and where it has failed. */
  async function more() {
    if (asking && !paging.isLate(asking)) return
    await take(paging.getParams(), (why) => (holder.failed = why))
  }

  /** Begins anew for other criteria: the old rows don't outlive a failure. */
  async function restart({ clears = false } = {}) {
    outdated.all = false
    isFromAnotherDay = false
    const params = paging.getParams(true)
    if (clears) holder.data = []
    stale.value = true
    await take(params, (why) => {
      holder.data = []
      holder.failed = why
    })
  }

  /** Asks for the first page again; the former rows come back if that fails. */
  async function refresh({ byItself = false } = {}) {
    isFromAnotherDay = false
    if (!paging.state.init) return restart()
    const restoreState = paging.saveState()
    const rowsBefore = holder.data
    if (props.clears) holder.data = []
    await take(paging.getParams(true), (why) => {
      restoreState()
      if (props.clears) holder.data = rowsBefore
      // A phone that has just woken up may have no line yet.
      if (byItself) isFromAnotherDay = why === 'lost'
      else showToast(why === 'lost' ? '网络连接失败' : '加载失败')
    })
  }

  /**
   * Takes out rows that the server no longer has. `quietly`: the list doesn't say that it is empty.
   */
  function drop(isGone: (row: Row) => boolean, { quietly = false } = {}) {
    takenOut.push(isGone)
    const left = holder.data.filter((row) => !isGone(row))
    const count = holder.data.length - left.length
    if (!count) return
    holder.data = left
    paging.state.empty = !left.length && paging.state.nomore && !quietly
    paging.movedUp(count)
  }
  const remove = (keys: (string | number)[], options?: { quietly?: boolean }) =>
    drop((row) => keys.includes(keyOf(row, props.rowKey)), options)

  /** Replaces the rows by changed ones, or adds new ones of the rider's. */
  function setRows(rows: Row[]) {
    holder.data = rows
    paging.state.empty = paging.state.init && !rows.length
  }

  for (const event of ['login', 'logout'] as const)
    on(event, () => {
      if (props.personal) holder.data = []
    })
  on('dayChanged', () => (isFromAnotherDay = true))
  useSecondChance(
    () =>
      holder.failed ??
      (outdated.all || outdated.pages.size || isFromAnotherDay ? 'lost' : undefined),
    async () => {
      // It is called again as the list comes to the front.
      if (!isInFront.value) return
      if (!holder.data.length) return restart()
      if (isFromAnotherDay) return refresh({ byItself: true })
      if (holder.failed) await more()
      await (outdated.all ? renew() : renewNear())
    },
  )
  // Tab pages are for guests too.
  if (usePage().isTab || props.personal) on('logout', renew)
  on('delectArticle', (id, type) => {
    const gone = keyOf({ id, type })
    drop((row) => keyOf(row) === gone)
  })

  return { holder, waiting, stale, more, restart, refresh, renew, renewNear, remove, setRows }
}
