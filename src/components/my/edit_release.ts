/*
 * Picks the editor page by the type of an item and opens it with the item's id, or shows a notice
 * why it can't be edited.
 */
import type { PageRoute } from '@/routes'
import { openPage, showToast } from '@/runtime'
import type { ReleaseCard } from '@/types/content'

const editors: Record<string, PageRoute> = {
  CIRCLE: 'pages/article-pub/circle-article',
  CIRCLE_BIG_ARTICLE: 'pages/article-pub/circle-article',
  CIRCLE_VIDEO: 'pages/article-pub/circle-short-video',
  REVIEW: 'pages/article-pub/review-article',
  SECOND: 'pages/article-pub/second-article',
  CIRCLE_ISSUE: 'pages/article-pub/circle-issue',
  QUALITY: 'pages/article-pub/quality-article',
  MOTOR_TEAM: 'pages/article-pub/team-article',
}
const underWay: Record<number, string> = { 2: '活动已开始,无法编辑', 3: '活动已结束,无法编辑' }

const noEditor = '不支持编辑'

/** Opens the editor of an own item; kinds that riders don't write have none. */
export function editRelease({ id, type, platform, activityStatus = 0 }: ReleaseCard) {
  // A team can be edited only in status 1. Statuses 2 and 3 have their own notices; others, such
  // as the default 0, get the general one.
  if (type === 'MOTOR_TEAM' && activityStatus !== 1)
    return showToast(underWay[activityStatus] ?? noEditor, { duration: 1000 })
  const editor = editors[type]
  // Comparing the page instead of the type covers CIRCLE and CIRCLE_BIG_ARTICLE alike.
  if (editor === editors.CIRCLE && platform === 2) return showToast('该文章仅支持pc端编辑')
  if (!editor) return showToast(noEditor)
  void openPage(editor, { id })
}
