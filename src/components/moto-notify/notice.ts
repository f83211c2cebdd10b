import { followLink } from '@/common/open_link'
import { $openPage } from '@/common/open_page'
import { showToast } from '@/runtime'
import type { FollowRow, InteractItem, NotifyItem } from '@/types/user'

/** Opens the content that a notice is about, at the comment when there is one to show. */
export function openNoticed(data: FollowRow, commentId?: number) {
  const { articleId, articleType, articleStatus } = data
  if (articleStatus !== 1) return showToast('内容不存在或被删除')
  $openPage.openArticle(articleId!, articleType!, undefined, undefined, commentId)
}

/**
 * Tells the rows apart; they have no ids. Their time is another text a minute later, and tells apart only
 * those whose riders are gone.
 */
export const noticeKey = (row: FollowRow & Partial<InteractItem>) =>
  [
    row.interactType,
    row.author?.openId ?? row.time,
    row.articleType,
    row.articleId,
    row.commentId,
  ].join()

/** With the time, though that changes: without it two equal notices, as of two refunds, would be one. */
export const notifyKey = (row: NotifyItem) =>
  [row.title, row.time, row.content, row.linkUrl, row.articleId].join()

/** Follows the link of a notice, if it has one that can be followed. */
export function openNotifyLink({ pathType, linkUrl, articleId, articleType }: NotifyItem) {
  if (pathType === 2 && linkUrl) followLink(linkUrl)
  else if (pathType === 1 && articleId && articleType) $openPage.openArticle(articleId, articleType)
}
