import { $openPage } from '@/common/open_page'
import type { ContentCard } from '@/types/card'

/** Icons on the covers of videos and long posts. */
export const kindMarks: Record<string, string> = {
  CIRCLE_VIDEO: '\ue71f',
  ARTICLE_VIDEO: '\ue71f',
  CIRCLE_BIG_ARTICLE: '\ue720',
}

/** Opens a post. Its page shows the author and the cover's size before the rest has come. */
export function openPictured({ id, type, authorInfo, expandCircleArticle: post }: ContentCard) {
  const size = { width: post?.singleImageWidth, height: post?.singleImageHeight }
  $openPage.openArticle(id, type, { author: authorInfo, size })
}
