import { $openPage } from '@/common/open_page'
import { openPage } from '@/runtime'
import type { ReleaseCard } from '@/types/content'

/** Opens what a row of one's own lists stands for; a short video alone, with no feed behind it. */
export function openRelease({ id, type, itemCode }: ReleaseCard) {
  if (type === 'CIRCLE_VIDEO') {
    void openPage('pages/article-detail/circle-short-video', { articleId: id, isRequest: false })
  } else $openPage.openArticle(itemCode ?? id, type)
}
