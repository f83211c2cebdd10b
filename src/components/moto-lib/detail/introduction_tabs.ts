import type { ModelInfoExpand, MotorModelInfo } from '@/types/model'

interface SectionTab {
  name: string
  select: string
  /** Only for models with a circle. */
  ofCircle?: true
  /** The list of the section; when it is empty the tab is left out. */
  list?: Exclude<keyof ModelInfoExpand, 'carFriendAlbum'>
}

/** In the order of the sections in `model-detail-introduce`, by which the tabs find them. */
const tabs: SectionTab[] = [
  { name: '车型', select: 'MODEL' },
  { name: '相关车型', select: 'RELATIVE' },
  { name: '摩友相册', select: 'ALBUM', ofCircle: true },
  { name: '互助问答', select: 'ISSUE', ofCircle: true, list: 'circleIssueList' },
  { name: '精华内容', select: 'LEVEL', ofCircle: true, list: 'levelArticleList' },
  { name: '口碑评分', select: 'REVIEW', ofCircle: true, list: 'reviewList' },
  { name: '二手车', select: 'SECOND', list: 'sencondList' },
  { name: '相关资讯', select: 'ARTICLE', list: 'articleList' },
  { name: '摩友动态', select: 'TWEET', ofCircle: true },
]

/** The sections of a model's introduction; all of them until the answer has come. */
export function introductionTabs(
  { modelId, circleId }: Pick<MotorModelInfo, 'modelId' | 'circleId'>,
  expand?: ModelInfoExpand,
) {
  const hasNoCircle = Boolean(modelId) && !circleId
  return tabs.filter(({ ofCircle, list }) => {
    if (ofCircle && hasNoCircle) return false
    if (list && expand) return Boolean(expand[list]?.length)
    return true
  })
}
