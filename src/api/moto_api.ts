import { showToast } from '@/runtime'
import type { Answer, Id } from '@/types/envelope'
import { $api } from './api'
import { motorIssue } from './registries/motorIssue'

type Callback = (answer: Answer) => void

const delPost = (articleId: Id) => $api.delCirclelArticleV2({ articleId })

const deletions: Record<string, (id: Id) => Promise<Answer>> = {
  CIRCLE: delPost,
  CIRCLE_BIG_ARTICLE: delPost,
  CIRCLE_VIDEO: delPost,
  REVIEW: (reviewId) => $api.delReview({ reviewId }),
  SECOND: (secondId) => $api.removeSecond({ secondId }),
  CIRCLE_ISSUE: (issueId) => motorIssue.delCirclelIssue({ issueId }),
}

/** Deletes the user's own content of any kind. */
export const $motoApi = {
  async delArticle(id: Id, kind: string, success?: Callback, fail?: Callback) {
    if (!Object.hasOwn(deletions, kind)) return showToast('不支持删除')
    const answer = await deletions[kind]!(id)
    if (answer.code === 200) success?.(answer)
    else fail?.(answer)
  },
}
