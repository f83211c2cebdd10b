import type { SearchResult } from '@/types/search'

interface ResultTab {
  name: string
  /** The `searchClass` that the server knows it by. */
  id: number
  /** The answer's field with the rows. */
  key?: keyof SearchResult
  /** Later pages are asked for by number where answers have no cursor. */
  byNumber?: boolean
}

/** The tabs of search results. The first two have components of their own. */
export const resultTabs: ResultTab[] = [
  { name: '综合', id: 0 },
  { name: '装备', id: 11 },
  { name: '资讯', id: 1, key: 'articleList' },
  { name: '视频', id: 2, key: 'articleVideoList' },
  { name: '圈子', id: 5, key: 'circleArticleList' },
  { name: '用户', id: 7, key: 'userList', byNumber: true },
  { name: '二手车', id: 8, key: 'secondList', byNumber: true },
  { name: '问答', id: 9, key: 'circleIssueList', byNumber: true },
  { name: '质量反馈', id: 10, key: 'qualityList' },
]
