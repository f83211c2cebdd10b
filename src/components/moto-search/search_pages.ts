import { $api } from '@/api/api'
import { chainedPages } from '@/components/moto-list/chained_pages'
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

/** The `fetch` of a list of search results. Each answer brings the cursor of the next page. */
export function searchPages<Row>({ query, take, byNumber, ask = $api.globalSearch }: Pages<Row>) {
  return chainedPages<Row, string>(async (page, scrollId) => {
    // Without a cursor the first page would come again.
    if (page.page > 1 && !scrollId && !byNumber) return { rows: [] }
    const search = query(page)
    const { code, data } = await ask(scrollId ? { ...search, scrollId } : search)
    if (code !== 200) return
    return { rows: take(data, page.page) ?? [], next: data.scrollId }
  })
}
