import { $openPage } from '@/common/open_page'
import type { ContentCard } from '@/types/card'

/** Tells on a cover that more than pictures is behind it. */
export const kindMarks: Record<string, string> = {
  CIRCLE_VIDEO: '\ue71f',
  ARTICLE_VIDEO: '\ue71f',
  CIRCLE_BIG_ARTICLE: '\ue720',
}

/** The page that opens shows author and cover at once. */
export function openPictured({ id, type, authorInfo, expandCircleArticle: post }: ContentCard) {
  const size = { width: post?.singleImageWidth, height: post?.singleImageHeight }
  $openPage.openArticle(id, type, { author: authorInfo, size })
}
