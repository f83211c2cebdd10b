import { shallowReactive } from 'vue'
import { on } from '@/runtime'
import type { Row } from '@/types/envelope'
import { keyOf, type ListHolder, type PageParams, type RowKey, type usePaging } from './paging'

interface Answered {
  code: number
  data?: any
}

/** Answers the server's envelope, or the rows; nothing when it failed. */
export type Fetch = (params: PageParams) => Promise<Answered | Row[] | null | undefined>
const containers = ['dataList', 'contentList', 'commentList', 'circleList']

function rowsOf(answer: Awaited<ReturnType<Fetch>>): Row[] | undefined {
  if (!answer || Array.isArray(answer)) return answer ?? undefined
  if (answer.code !== 200) return undefined
  const { data } = answer
  if (Array.isArray(data)) return data
  const container = containers.find((name) => Array.isArray(data?.[name]))
  return container ? data[container] : []
}

/** Asks for pages and keeps their rows. */
export function useFeed(
  paging: ReturnType<typeof usePaging>,
  props: { fetch?: Fetch; rowKey?: RowKey },
) {
  const holder = shallowReactive<ListHolder & { failed: boolean }>({ data: [], failed: false })
  let asking: PageParams | undefined

  async function load(reset = false) {
    if (!props.fetch) return
    if (asking && !reset && !paging.isLate(asking)) return
    const params = (asking = paging.getParams(reset))
    holder.failed = false
    const answer = await props.fetch(params).catch(() => undefined)
    if (asking === params) asking = undefined
    if (paging.isLate(params)) return
    const rows = rowsOf(answer)
    if (!rows) {
      holder.failed = true
      return paging.hideLoading()
    }
    paging.updataList(rows, holder, params)
  }

  /** Takes newer records for the rows that it holds; each stays in its place. */
  async function renew() {
    const { page, size } = paging.state
    const asked = Array.from({ length: page - 1 }, (_, i) => props.fetch!({ page: i + 1, size }))
    const answers = await Promise.allSettled(asked)
    const records = answers.flatMap((a) => (a.status === 'fulfilled' && rowsOf(a.value)) || [])
    const newer = new Map(records.map((row) => [keyOf(row, props.rowKey), row]))
    holder.data = holder.data.map((row) => newer.get(keyOf(row, props.rowKey)) ?? row)
  }

  on('delectArticle', (id, type) => {
    const gone = keyOf({ id, type })
    const left = holder.data.filter((row) => keyOf(row) !== gone)
    if (left.length === holder.data.length) return
    holder.data = left
    // The rest may no longer fill the view.
    if (left.length) paging.goOn()
    else void load(true)
  })

  return { holder, load, renew }
}
