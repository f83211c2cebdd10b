/*
 * Reads question lists and circles, deletes a question and fetches one for editing. The key
 * getIssueList leads to the path getIssueListV2, so key and path must be searched for separately.
 */
import type { CircleRow } from '@/types/circle'
import type { ContentCard } from '@/types/card'
import type { CirclePost } from '@/types/content'
import type { Id, Paged, PageQuery } from '@/types/envelope'
import { del, get, getPath, getSigned, rows } from '../calls'

/** Questions. */
export const motorIssue = {
  getIssueCircleList: getPath<void, CircleRow[]>('motorIssue/getIssueCircleList', []),
  getIssueList: getSigned<ListQuery, Paged<ContentCard>>('motorIssue/getIssueListV2', rows),
  delCirclelIssue: del<{ issueId: Id }>('motorIssue/delCirclelIssue', null),
  getEditIssueArticle: get<{ issueId: Id }, CirclePost>('motorIssue/getEditIssueArticle'),
}

/**
 * Any text passes as select, so the compiler won't catch a misspelt value.
 */
type ListQuery = PageQuery<{ select: string }>
