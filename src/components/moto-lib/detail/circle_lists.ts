/*
 * Describes the lists of a model as data: each entry joins a label and a key to a `fetch` that
 * turns a page request and the model's two ids into one API call. The caller hands over both ids
 * and the entry picks the one it needs. Entries marked `ofCircle` ask by `circleId`; the two
 * without the mark ask by `modelId`, so they don't depend on a circle.
 */
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import type { Fetched } from '@/components/moto-list/feed'
import type { PageParams } from '@/components/moto-list/paging'

interface CircleList {
  name: string
  select: string
  /** Has nothing to show for a model without a circle. */
  ofCircle?: true
  pageSize?: number
  fetch: (page: PageParams, model: { modelId: number; circleId: number }) => Fetched
}

/**
 * `page` is spread first, so the `select`, `circleId` and `order` given here win over fields of
 * the same name in it.
 */
const postsOf =
  (select: string, order: string): CircleList['fetch'] =>
  (page, { circleId }) =>
    $openApi.motorCircle.getArticleList2circleId({ ...page, select, circleId, order })

/** The lists of a model's circle. */
export const circleLists: CircleList[] = [
  { name: '动态', select: 'circle', ofCircle: true, fetch: postsOf('ALL', 'REPLY') },
  { name: '精华', select: 'essence', ofCircle: true, fetch: postsOf('ALL', 'LEVEL') },
  { name: '改装', select: 'refit', ofCircle: true, fetch: postsOf('CHANGE', 'NEW') },
  {
    name: '问答',
    select: 'issue',
    ofCircle: true,
    fetch: (page, { circleId }) => $api.getIssueList2circleId({ ...page, select: 'ALL', circleId }),
  },
  {
    name: '评分',
    select: 'review',
    pageSize: 20,
    fetch: (page, { modelId }) => $api.getMotorReviewV2({ ...page, modelId, filter: 'ALL' }),
  },
  {
    name: '质量',
    select: 'quality',
    pageSize: 20,
    fetch: (page, { modelId }) =>
      $openApi.motorQuality.getQualityList({ ...page, modelId, select: 'ALL' }),
  },
]
