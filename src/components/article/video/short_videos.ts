import { computed, ref, shallowReactive, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/answer'
import { useSecondChance } from '@/common/second_chance'
import { throttle } from '@/common/throttle'
import { on, showToast } from '@/runtime'
import { store } from '@/store'
import type { Answer, Paged, PageQuery } from '@/types/envelope'
import type { ShortVideo } from '@/types/short_video'

export interface ShortVideoSource {
  first: () => Promise<Answer<ShortVideo>>
  /** What follows; without it there is only the first. */
  more?: (query: PageQuery, firstId: number) => Promise<Answer<Paged<ShortVideo>>>
  /** After an empty page the next one may have come in the meantime. */
  endless?: boolean
}

/** One video, and those that the server lets follow while the rider swipes on. */
export function useShortVideos({ first, more, endless }: ShortVideoSource) {
  const videos = shallowRef<ShortVideo[]>([])
  const index = ref(0)
  const current = computed(() => videos.value[index.value])
  const state = shallowReactive({ loading: false, ended: !more })
  let page = 1
  let firstId = 0
  let isMoreLost = false

  /** Whose marks a record has. */
  const readers = new WeakMap<ShortVideo, string>()
  function take(row: ShortVideo) {
    const video = shallowReactive(row)
    readers.set(video, store.token)
    return video
  }
  const renewed = useChoice((articleId: number) =>
    $openApi.motorCircle.getCircleArticle({ articleId }),
  )
  watch([current, () => store.token], ([video, token]) => {
    if (!video || readers.get(video) === token) return
    readers.set(video, token)
    void renewed.load(video.articleId)
  })
  watch(renewed.data, (data) => {
    const video = videos.value.find(({ articleId }) => articleId === data!.articleId)
    if (video) Object.assign(video, data)
  })

  function append(rows: ShortVideo[]) {
    const held = new Set(videos.value.map((video) => video.articleId))
    const fresh = rows.filter((row) => row.videoInfo?.videoUrl && !held.has(row.articleId))
    videos.value = [...videos.value, ...fresh.map(take)]
  }

  async function load() {
    if (!more || (state.ended && !endless) || state.loading) return
    state.loading = true
    const answer = await more({ page, size: 10 }, firstId).catch(() => undefined)
    state.loading = false
    isMoreLost = answer?.code !== 200
    if (answer?.code !== 200) return
    const rows = answer.data.dataList
    state.ended = !rows.length
    if (!state.ended) page++
    append(rows)
  }
  useSecondChance(
    () => (isMoreLost ? 'lost' : undefined),
    () => isMoreLost && load(),
  )

  const loadMore = throttle(load, 1000)
  /** Asks for more two videos before the end, after a failure at the next swipe. */
  const lookAhead = () => index.value >= videos.value.length - 3 && loadMore()

  watch(index, (at) => {
    if (state.ended && more && at === videos.value.length - 1)
      showToast('手速太快了吧，视频都被你刷完了', { duration: 2000 })
  })

  on('delectArticle', (id, type) => {
    const gone = videos.value.findIndex(
      ({ articleId, articleType }) => String(articleId) === String(id) && articleType === type,
    )
    if (gone < 0) return
    videos.value = videos.value.toSpliced(gone, 1)
    if (gone < index.value || index.value === videos.value.length)
      index.value = Math.max(0, index.value - 1)
    lookAhead()
  })

  const opening = useChoice(first)
  watch(
    opening.data,
    (video) => {
      // After a login it comes once more.
      if (firstId) return
      firstId = video!.articleId
      videos.value = [take(video!)]
      loadMore()
    },
    { flush: 'sync' },
  )

  return {
    videos,
    index,
    current,
    state,
    opening,
    lookAhead,
  }
}
