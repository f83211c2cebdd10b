import type { ShareItem } from '@/common/user_operate/share'
import type { Page } from '@/runtime'

/** The item that a pop-up page was opened for. */
export function itemOf({ query }: Page): ShareItem & { articleType: string } {
  const { articleId = '', articleType = '' } = query
  // Other screens know the item by a number. Goods have codes, which may look like numbers.
  const isNumber = articleType !== 'STORE_ITEM' && /^\d{1,15}$/.test(articleId)
  return { ...query, articleType, articleId: isNumber ? Number(articleId) : articleId }
}
