import { on } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { FeedOptions, Fetched } from './feed'
import { keyOf, type ListHolder, type usePaging } from './paging'

// Keeps the rows of a list true after a login, a lost answer or a publication, without moving the rider away
// from his place.
//
// - The pages that he sees, and those beside them, are asked for at once; the others when he comes near them.
// - A row stays where it is and takes its newest record. What others have written since isn't added; what he
//   has published himself is.
// - Of his own things (`own`) those that are missing go, unless they may stand on a page that wasn't asked for.
// - After a login none of the rows may be left: then the list starts anew.

interface Renewed<Row> {
  holder: ListHolder<Row>
  /** As `useFeed` gets it. */
  sight: () => number[]
  rowsOf: (answer: Awaited<Fetched<Row>>) => Row[] | undefined
  restart: () => Promise<void>
  drop: (isGone: (row: Row) => boolean) => void
}

export function useRenewal<Row extends object>(
  paging: ReturnType<typeof usePaging>,
  props: FeedOptions<Row>,
  { holder, sight, rowsOf, restart, drop }: Renewed<Row>,
) {
  const outdated = {
    /** The rows were asked for before the present login, or before an answer was lost. */
    all: false,
    /** Pages of such rows that the rider hasn't come near yet. */
    pages: new Set<number>(),
  }
  /** How many rows each of these pages has; one that comes later may add none to the list. */
  let rowsOnPage = 1
  /**
   * After a login the server may have other rows for the rider. Without one, others have only written
   * much since, and he keeps his place.
   */
  let mayBeOthers = false
  /** The id that the rider has published since: that content goes where the server lists it. */
  let published: Id | undefined
  const isPublished = (row: Row) =>
    String(keyOf(row, props.rowKey)).split('-').at(-1) === String(published)

  /** Asks for newer records of the rows on the screen; each stays in its place. */
  async function renew() {
    // An empty list starts anew: after a login it may have rows.
    if (!holder.data.length) return restart()
    // All rows are just coming anew; if that fails, these are renewed at the next occasion.
    outdated.all = !paging.state.init
    if (outdated.all) return
    const held = paging.pagesHeld()
    for (let page = held; page > 0; page--) outdated.pages.add(page)
    rowsOnPage = holder.data.length / held
    await renewNear()
  }

  /** Renews outdated pages that the rider sees, and those beside them. */
  async function renewNear() {
    // Asked after each scroll: without such pages nothing needs to be measured.
    if (!paging.state.init || !outdated.pages.size) return
    const { size } = paging.state
    const held = paging.pagesHeld()
    const pageAt = (part: number) => Math.ceil((part * holder.data.length) / rowsOnPage)
    const [top = 0, bottom = 0] = sight().map(pageAt)
    const near = [...outdated.pages].filter((page) => page >= top - 1 && page <= bottom + 1)
    if (!near.length) return
    const [first, last] = [Math.min(...near), Math.max(...near)]
    const pages = Array.from({ length: last - first + 1 }, (_, index) => first + index)
    const rowsBefore = holder.data
    const calls = pages.map((page) => {
      outdated.pages.delete(page)
      return props.fetch({ page, size }).catch(() => void outdated.pages.add(page))
    })
    const answers = (await Promise.all(calls)).map((answer) => rowsOf(answer))
    const records = answers.flatMap((rows) => rows ?? [])
    const newer = new Map(records.map((row) => [keyOf(row, props.rowKey), row]))
    const isThere = (row: Row) => newer.has(keyOf(row, props.rowKey))
    if (props.own && answers.every(Boolean)) {
      // What is missing at either end may stand on a page that wasn't asked for.
      const from = first === 1 ? 0 : rowsBefore.findIndex(isThere)
      if (from < 0) return restart()
      const lastRows = answers.at(-1)!
      const lastKey = lastRows.length && keyOf(lastRows.at(-1)!, props.rowKey)
      const isKnown = rowsBefore.some((row) => keyOf(row, props.rowKey) === lastKey)
      // A new row above moves the last one down, beyond a full page. A deletion moves up a row that
      // wasn't there before.
      const mayFollow = lastRows.length === size && isKnown
      const isEnd = !lastRows.length || (last === held && !mayFollow)
      const to = isEnd ? Infinity : rowsBefore.findLastIndex(isThere) + 1
      const gone = rowsBefore.slice(from, to).filter((row) => !isThere(row))
      drop((row) => gone.includes(row))
    }
    if (mayBeOthers && newer.size) {
      mayBeOthers = false
      if (!holder.data.some(isThere)) return restart()
    }
    holder.data = holder.data.map((row) => newer.get(keyOf(row, props.rowKey)) ?? row)
    const place = records.findIndex(isPublished)
    if (place >= 0 && !holder.data.some(isPublished))
      holder.data = holder.data.toSpliced((first - 1) * size + place, 0, records[place]!)
  }

  for (const event of ['login', 'logout'] as const) on(event, () => (mayBeOthers = true))
  for (const event of ['login', 'screenOutdated'] as const) on(event, () => (outdated.all = true))
  on('contentPublished', (id) => {
    outdated.all = true
    mayBeOthers = false
    published = id
  })

  return { outdated, renew, renewNear }
}
