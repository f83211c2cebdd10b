import { $openApi } from '@/api/open_api'
import { useAnswer } from '@/common/answer'

/** What the rider has published, and how it was received; the server words the numbers. */
export function useCreationNumbers() {
  const { data: told } = useAnswer(() => $openApi.motorCommon.getUserPubStatistics())
  const published = () =>
    (
      [
        ['动态', 'circleArticleCountStr', 'CIRCLE'],
        ['问答', 'circleIssueCountStr', 'CIRCLE_ISSUE'],
        ['视频', 'circleVideoCountStr', 'CIRCLE_VIDEO'],
        ['评分', 'reviewCountStr', 'REVIEW'],
      ] as const
    ).map(([name, field, articleType]) => {
      return { name, articleType, data: told.value ? told.value[field] : 0 }
    })
  const received = () =>
    (
      [
        ['获赞数', 'likeCountStr'],
        ['粉丝', 'fansCountStr'],
        ['浏览量', 'browseCountStr'],
        ['评论数', 'commentCountStr'],
      ] as const
    ).map(([name, field]) => ({ name, data: told.value?.[field] || 0 }))

  return { told, published, received }
}
