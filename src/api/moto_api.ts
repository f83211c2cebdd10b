/*
 * Picks the delete call that fits the kind of content; an unknown kind sends nothing and resolves
 * with code 0 instead of rejecting.
 */
import type { Answer, Id } from '@/types/envelope'
import { $api } from './api'
import { motorIssue } from './registries/motorIssue'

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
  async delArticle(id: Id, kind: string): Promise<Answer> {
    // The own-key check keeps an inherited name such as 'constructor' from being taken for a
    // deletion.
    const remove = Object.hasOwn(deletions, kind) && deletions[kind]
    return remove ? remove(id) : { code: 0, message: '不支持删除', data: undefined }
  },
}
