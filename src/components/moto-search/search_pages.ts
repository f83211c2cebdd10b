import { $api } from '@/api/api'
import type { PageParams } from '@/components/moto-list/paging'
import type { Answer } from '@/types/envelope'
import type { SearchQuery, SearchResult } from '@/types/search'

interface Pages<Row> {
  query: (page: PageParams) => SearchQuery
  /** Takes the rows out of an answer. */
  take: (found: SearchResult, page: number) => Row[] | undefined
  /** Later pages are asked for by number where answers have no cursor. */
  byNumber?: boolean
  ask?: (query: SearchQuery) => Promise<Answer<SearchResult>>
}

/**
 * The `fetch` of a list of search results. Each answer brings the cursor of the next page, so a page
 * waits for the one before it, and asks for that again where it was lost.
 */
export function searchPages<Row>({ query, take, byNumber, ask = $api.globalSearch }: Pages<Row>) {
  type Answers = Map<number, Promise<SearchResult | undefined>>
  /** What each page has brought since the first was last asked for. */
  let latest: Answers = new Map()

  async function search(page: PageParams, answers: Answers): Promise<SearchResult | undefined> {
    let scrollId: string | undefined
    if (page.page > 1) {
      const pageBefore = { ...page, page: page.page - 1 }
      const before = await (answers.get(pageBefore.page) ?? keep(pageBefore, answers))
      if (!before) return
      scrollId = before.scrollId
      // Without a cursor the first page would come again.
      if (!scrollId && !byNumber) return {}
    }
    const { code, data } = await ask(scrollId ? { ...query(page), scrollId } : query(page))
    return code === 200 ? data : undefined
  }
  function keep(page: PageParams, answers: Answers) {
    const answer = search(page, answers)
    answers.set(page.page, answer)
    const forget = () => answers.delete(page.page)
    answer.then((found) => found ?? forget(), forget)
    return answer
  }

  return async (page: PageParams) => {
    if (page.page === 1) latest = new Map()
    const found = await keep(page, latest)
    return found && (take(found, page.page) ?? [])
  }
}
