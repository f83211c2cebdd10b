/*
 * Fetches short previews whenever a product's record changes. One watcher starts the requests
 * without waiting for any of them, and the returned computed values put empty lists where answers
 * are absent.
 */
import { computed, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/asking/answer'
import type { GoodsInfo, GoodsReviews } from '@/types/goods_detail'

const { getStoreFriendAlbum, getSpuReviewListV2 } = $openApi.motorStore

/** The first photos, reviews and questions about a product. */
export function usePreviews(goods: () => GoodsInfo | undefined) {
  const album = useChoice((spuCode: string) => getStoreFriendAlbum({ spuCode, page: 1, size: 9 }))
  const reviews = useChoice((spuCode: string) =>
    getSpuReviewListV2({ spuCode, page: 1, size: 3, select: 'ALL' }),
  )
  const questions = useChoice((circleId: number) =>
    $api.getIssueList2circleId({ page: 1, size: 2, select: 'NEW', circleId }),
  )

  // Not immediate: goods already present when this is set up load nothing until they change.
  watch(goods, (info) => {
    if (!info) return
    void album.turnTo(info.spuCode)
    void reviews.turnTo(info.spuCode)
    const circleId = info.linkCircle?.circleId
    // Questions hang on the linked circle, not on the product; without a circle id none are
    // requested.
    if (circleId) void questions.turnTo(circleId)
  })

  // `total` stays undefined without an answer, which keeps "not known" apart from 0.
  return {
    album: computed(() => ({
      photos: album.data.value?.dataList ?? [],
      total: album.data.value?.total,
    })),
    reviews: computed<GoodsReviews>(() => ({
      ...reviews.data.value,
      dataList: reviews.data.value?.dataList ?? [],
    })),
    reviewsAnswer: reviews,
    questions: computed(() => questions.data.value?.dataList ?? []),
  }
}
