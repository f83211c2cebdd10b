import { $openPage } from '@/common/open_page'
import { openPage } from '@/runtime'
import type { ReleaseCard } from '@/types/content'

/**
 * Opens the item of a row in the rider's own lists; a short video alone, with no feed behind it.
 */
export function openRelease({ id, type, itemCode }: ReleaseCard) {
  if (type === 'CIRCLE_VIDEO') {
    void openPage('pages/article-detail/circle-short-video', { articleId: id, isRequest: false })
  } else $openPage.openArticle(itemCode ?? id, type)
}
