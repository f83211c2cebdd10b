import type { ShareItem } from '@/common/user_operate/share'
import type { Page } from '@/runtime'

/** The item that a pop-up page was opened for. */
export function itemOf({ query }: Page): ShareItem & { articleType: string } {
  const { articleId = '', articleType = '' } = query
  // Records have numbers, by which other screens find the item; goods have codes.
  const isNumber = articleType !== 'STORE_ITEM' && /^\d{1,15}$/.test(articleId)
  return { ...query, articleType, articleId: isNumber ? Number(articleId) : articleId }
}
