import { computed, ref, shallowReactive, shallowRef, watch, type Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/asking/answer'
import { useSecondChance } from '@/common/asking/second_chance'
import { throttle } from '@/common/timing/throttle'
import { on, showToast } from '@/runtime'
import type { Answer, Paged, PageQuery } from '@/types/envelope'
import type { ShortVideo } from '@/types/short_video'

export interface ShortVideoSource {
  first: () => Promise<Answer<ShortVideo>>
  /** Asks for the videos after the first; without it there are none. */
  more?: (query: PageQuery, firstId: number) => Promise<Answer<Paged<ShortVideo>>>
  /** Asks again after an empty page, as new videos may have come since. */
  endless?: boolean
}

/** A first video and the ones that follow it, which load while the rider swipes on. */
export function useShortVideos({ first, more, endless }: ShortVideoSource) {
  const videos = shallowRef<ShortVideo[]>([])
  const index = ref(0)
  const current = computed(() => videos.value[index.value])
  const state = shallowReactive({ loading: false, ended: !more })
  const toRecord = useRiderRecords(videos, current)

  let firstId = 0
  const opening = useChoice(first)
  watch(
    opening.data,
    (video) => {
      // After a login the first video is asked for again, and the rider may be elsewhere.
      if (firstId) return
      firstId = video!.articleId
      videos.value = [toRecord(video!)]
      loadMore()
    },
    { flush: 'sync' },
  )

  let nextPage = 1
  let isPageLost = false
  async function loadPage() {
    const isComplete = state.ended && !endless
    if (!more || isComplete || state.loading) return
    state.loading = true
    const answer = await more({ page: nextPage, size: 10 }, firstId).catch(() => undefined)
    state.loading = false
    isPageLost = answer?.code !== 200
    if (answer?.code !== 200) return
    const rows = answer.data.dataList
    state.ended = rows.length === 0
    if (rows.length) nextPage++
    append(rows)
  }
  const loadMore = throttle(loadPage, 1000)
  useSecondChance(
    () => (isPageLost ? 'lost' : undefined),
    () => isPageLost && loadPage(),
  )

  function append(rows: ShortVideo[]) {
    const shownIds = new Set(videos.value.map(({ articleId }) => articleId))
    const fresh = rows.filter((row) => row.videoInfo?.videoUrl && !shownIds.has(row.articleId))
    videos.value = [...videos.value, ...fresh.map(toRecord)]
  }

  /** Loads more from two videos before the end on; after a failure the next swipe tries again. */
  function lookAhead() {
    if (index.value >= videos.value.length - 3) loadMore()
  }

  watch(index, (shown) => {
    if (state.ended && more && shown === videos.value.length - 1)
      showToast('手速太快了吧，视频都被你刷完了', { duration: 2000 })
  })

  on('delectArticle', (id, type) => {
    const deleted = videos.value.findIndex(
      ({ articleId, articleType }) => String(articleId) === String(id) && articleType === type,
    )
    if (deleted < 0) return
    videos.value = videos.value.toSpliced(deleted, 1)
    const hasMovedUp = deleted < index.value
    const wasLast = index.value === videos.value.length
    if (hasMovedUp || wasLast) index.value = Math.max(0, index.value - 1)
    lookAhead()
  })

  return {
    videos,
    index,
    current,
    state,
    opening,
    lookAhead,
  }
}

/**
 * A record holds the rider's likes and follows as it came; after a login or a lost answer the video in
 * front gets a new one. Answers the function that makes records of rows.
 */
function useRiderRecords(videos: Ref<ShortVideo[]>, current: Ref<ShortVideo | undefined>) {
  /** Counts what may have changed them. */
  const changes = ref(0)
  for (const event of ['login', 'logout', 'screenOutdated'] as const)
    on(event, () => changes.value++)
  const knownChanges = new WeakMap<ShortVideo, number>()
  const renewed = useChoice((articleId: number) =>
    $openApi.motorCircle.getCircleArticle({ articleId }),
  )
  watch([current, changes], async ([video, count]) => {
    if (!video || knownChanges.get(video) === count) return
    renewed.forget()
    if (await renewed.load(video.articleId)) knownChanges.set(video, count)
  })
  watch(renewed.data, (newer) => {
    const video = videos.value.find(({ articleId }) => articleId === newer?.articleId)
    if (video) Object.assign(video, newer)
  })

  return (row: ShortVideo) => {
    const video = shallowReactive(row)
    knownChanges.set(video, changes.value)
    return video
  }
}
