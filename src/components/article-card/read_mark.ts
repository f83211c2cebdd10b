import { shallowRef } from 'vue'
import { $db } from '@/common/db_api'
import { $openPage } from '@/common/open_page'
import type { ContentCard } from '@/types/card'

/** Greys an item that was opened before. */
export function useReadMark(item: () => Pick<ContentCard, 'id' | 'type'>) {
  const isRead = shallowRef(false)
  const { id, type } = item()
  $db.getBrowseArticleRecord(id, type).then(
    (visits) => {
      if (visits.length) isRead.value = true
    },
    (error) => console.log('浏览记录', error),
  )

  return {
    isRead,
    /** `listData` stands on the item's page until that has loaded. */
    openArticle(listData?: object) {
      isRead.value = true
      $openPage.openArticle(item().id, item().type, listData)
    },
  }
}
