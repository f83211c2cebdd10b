import { $openApi } from '@/api/open_api'
import { $db } from '@/common/db_api'
import type { PageParams } from '@/components/moto-list/paging'
import type { ContentCard } from '@/types/card'

/** Pages of what was opened on this phone, as the server shows it today. */
export function useBrowseHistory() {
  /** Visits that have been looked up. */
  let passed = 0

  async function fetch({ page, size }: PageParams) {
    let offset = page === 1 ? 0 : passed
    const cards: ContentCard[] = []
    // Deleted contents have no card any more: older visits fill their places.
    while (cards.length < size) {
      const visits = await $db.getBrowseHistoryRecordList(offset, size)
      if (!visits.length) break
      const articleIds = visits.map(({ articleId, articleType }) => ({
        articleId,
        type: articleType,
      }))
      const { code, data } = await $openApi.common.getPreviewCardByArticle({ articleIds })
      if (code !== 200) return
      cards.push(...data)
      offset += visits.length
    }
    passed = offset
    return cards
  }

  /** One at a time: each page begins where the one before it has ended. */
  let before: Promise<unknown> = Promise.resolve()
  return (page: PageParams) => {
    const cards = before.then(() => fetch(page))
    before = cards.catch(() => {})
    return cards
  }
}
