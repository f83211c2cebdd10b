import { shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import type { ContentCard } from '@/types/card'
import type { GoodsInfo, GoodsReviews } from '@/types/goods_detail'
import type { AlbumPhoto } from '@/types/media'

const { getStoreFriendAlbum, getSpuReviewListV2 } = $openApi.motorStore

/** The first photos, reviews and questions about a product; one that is refused stays as it was. */
export function usePreviews(goods: () => GoodsInfo | undefined) {
  const album = shallowRef<{ photos: AlbumPhoto[]; total: number }>({ photos: [], total: 0 })
  const reviews = shallowRef<GoodsReviews>({ dataList: [] })
  const questions = shallowRef<ContentCard[]>([])

  async function loadAlbum(spuCode: string) {
    const { code, data } = await getStoreFriendAlbum({ spuCode, page: 1, size: 9 })
    if (code === 200) album.value = { photos: data.dataList ?? [], total: data.total }
  }
  async function loadReviews(spuCode: string) {
    const { code, data } = await getSpuReviewListV2({ spuCode, page: 1, size: 3, select: 'ALL' })
    if (code === 200) reviews.value = { ...data, dataList: data.dataList ?? [] }
  }
  async function loadQuestions(circleId: number) {
    const { code, data } = await $api.getIssueList2circleId({
      ...{ page: 1, size: 2, select: 'NEW' },
      circleId,
    })
    if (code === 200) questions.value = data.dataList ?? []
  }

  watch(goods, (info) => {
    if (!info) return
    const circleId = info.linkCircle?.circleId
    const loads = [loadAlbum(info.spuCode), loadReviews(info.spuCode)]
    if (circleId) loads.push(loadQuestions(circleId))
    for (const load of loads) load.catch((error) => console.log('goods', error))
  })

  return { album, reviews, questions }
}
