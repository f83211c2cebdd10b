import { $openApi } from '@/api/open_api'
import { $db } from '@/common/db_api'
import { chainedPages } from '@/components/moto-list/chained_pages'
import type { ContentCard } from '@/types/card'

/** Pages of the contents that were opened on this phone, with the server's present cards. */
export const useBrowseHistory = () =>
  chainedPages<ContentCard, number>(async ({ size }, offset = 0) => {
    const rows: ContentCard[] = []
    // Deleted contents have no card any more: older visits fill their places.
    while (rows.length < size) {
      const visits = await $db.getBrowseHistoryRecordList(offset, size)
      if (!visits.length) break
      const articleIds = visits.map(({ articleId, articleType }) => ({
        articleId,
        type: articleType,
      }))
      const { code, data } = await $openApi.common.getPreviewCardByArticle({ articleIds })
      if (code !== 200) return
      rows.push(...data)
      offset += visits.length
    }
    return { rows, next: offset }
  })
