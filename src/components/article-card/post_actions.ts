/*
 * Joins opening and forwarding to the read mark of one post. `post` is called anew at each tap, so
 * both actions take the record that the getter gives then.
 */
import { $openPage } from '@/common/open_page'
import type { ContentCard } from '@/types/card'
import { useReadMark } from './read_mark'

/** Opens a post, which greys its title, and forwards it. */
export function usePostActions(post: () => ContentCard) {
  const { isRead, openArticle } = useReadMark(post)
  return {
    isRead,
    openPost() {
      const { title, singleImageUrls, authorInfo } = post()
      openArticle({ title, imageUrl: singleImageUrls, author: authorInfo })
    },
    forward() {
      const { id, type, title, content, expandCircleArticle } = post()
      // Only the first picture goes along; `shareImageUrl` is undefined for a post without any.
      $openPage.openUserOperate({
        articleId: id,
        articleType: type,
        shareImageUrl: expandCircleArticle?.imageUrls?.[0],
        shareTitle: title,
        shareContent: content,
        showOperate: false,
      })
    },
  }
}
