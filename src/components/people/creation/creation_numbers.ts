/*
 * Asks once for the rider's statistics and derives two lists from that single answer, one a kind
 * of content and one a kind of reaction. The tables at the top fix the order, the labels and the
 * field that each entry reads. Both lists are computed, so they fill themselves when the answer
 * comes.
 */
import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAnswer } from '@/common/asking/answer'

const kinds = [
  { name: '动态', field: 'circleArticleCountStr', articleType: 'CIRCLE' },
  { name: '问答', field: 'circleIssueCountStr', articleType: 'CIRCLE_ISSUE' },
  { name: '视频', field: 'circleVideoCountStr', articleType: 'CIRCLE_VIDEO' },
  { name: '评分', field: 'reviewCountStr', articleType: 'REVIEW' },
] as const
const echoes = [
  { name: '获赞数', field: 'likeCountStr' },
  { name: '粉丝', field: 'fansCountStr' },
  { name: '浏览量', field: 'browseCountStr' },
  { name: '评论数', field: 'commentCountStr' },
] as const

/** The counts of the rider's contents and of the reactions to them, as the server's texts. */
export function useCreationNumbers() {
  const answer = useAnswer(() => $openApi.motorCommon.getUserPubStatistics())
  const numbers = answer.data
  const published = computed(() =>
    kinds.map(({ name, field, articleType }) => {
      // Empty fields of the answer stay empty.
      const data = numbers.value ? numbers.value[field] : '-'
      return { name, articleType, data }
    }),
  )
  // Until the answer is there each entry shows '-'. After that an empty or absent count becomes 0,
  // unlike in `published`, which passes it on as it is.
  const received = computed(() =>
    echoes.map(({ name, field }) => ({
      name,
      data: numbers.value ? numbers.value[field] || 0 : '-',
    })),
  )
  return { answer, numbers, published, received }
}
