import type { PageParams } from './paging'

interface Part<Row, Place> {
  rows: Row[]
  /** Where the next page begins. */
  next?: Place
}

/**
 * The `fetch` of a list whose pages each begin where the one before has ended. A page waits for the
 * one before it, and asks for that again if it was lost.
 */
export function chainedPages<Row, Place>(
  ask: (page: PageParams, start?: Place) => Promise<Part<Row, Place> | undefined>,
) {
  type Parts = Map<number, ReturnType<typeof ask>>
  /** The pages since the first one was last asked for. */
  let latest: Parts = new Map()

  async function follow(page: PageParams, parts: Parts) {
    if (page.page === 1) return ask(page)
    const pageBefore = { ...page, page: page.page - 1 }
    const before = await (parts.get(pageBefore.page) ?? keep(pageBefore, parts))
    return before && ask(page, before.next)
  }
  function keep(page: PageParams, parts: Parts): ReturnType<typeof ask> {
    const part = follow(page, parts)
    parts.set(page.page, part)
    const forget = () => parts.delete(page.page)
    part.then((found) => found ?? forget(), forget)
    return part
  }

  return async (page: PageParams) => {
    if (page.page === 1) latest = new Map()
    return (await keep(page, latest))?.rows
  }
}
