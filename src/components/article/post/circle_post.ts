/*
 * Picks the request that fits the kind of post and hands it, with a provisional record, to the
 * shared content record, which swaps in the answer. The menu is built from whichever record is
 * current.
 */
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import type { ShareInfo } from '@/common/open_page'
import { noMarks, useContentRecord } from '@/components/article/content_record'
import { usePage } from '@/runtime'
import type { CirclePost } from '@/types/content'

const loaders = {
  CIRCLE: $openApi.motorCircle.getCircleArticle,
  CIRCLE_BIG_ARTICLE: $openApi.motorCircle.getCircleArticle,
  // Questions have a request of their own, which takes the page's id as `issueId`.
  CIRCLE_ISSUE: ({ articleId }: { articleId: number }) =>
    $api.getCircleIssueDetail({ issueId: articleId }),
}

/** The post or question of the page; until it has loaded, its title and author from the opener. */
export function useCirclePost(articleType: keyof typeof loaders) {
  const { query, data } = usePage()
  const articleId = Number(query.id)
  const { title, author } = data.initDate ?? {}
  const start: CirclePost = {
    articleId,
    articleType,
    articleTitle: title,
    author,
    ...noMarks,
  }
  const ask = () => loaders[articleType]({ articleId })
  const { record: post, ...content } = useContentRecord(start, ask)

  /** Opens the menu of the post. */
  function openAction(share: Omit<ShareInfo, 'articleId' | 'articleType'>) {
    // Read on opening, not earlier: the record is replaced when the answer comes, and until then
    // both fields are undefined.
    const { permissionList: operateList, linkCircle } = post.value
    content.openMenu({ ...share, operateList, circleId: linkCircle?.circleId })
  }

  return { articleId, post, ...content, openAction }
}
