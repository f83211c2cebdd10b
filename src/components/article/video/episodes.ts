import { computed, watch } from 'vue'
import { $api } from '@/api/api'
import { useAction } from '@/common/action'
import { useChoice } from '@/common/answer'
import { useContentRecord } from '@/components/article/content_record'
import { showToast } from '@/runtime'
import type { FilmData } from '@/types/content'
import type { Answer } from '@/types/envelope'
import type { VideoCard } from './article-scroll-video-list.vue'

/** A film and the other episodes of its programme, any of which may take its place. */
export function useEpisodes(start: FilmData) {
  let { articleId } = start
  const content = useContentRecord(start, async (): Promise<Answer<FilmData>> => {
    const id = articleId
    const answer = await $api.getArticleInfoV2({ articleId: id })
    const canPlay = answer.code === 200 && Boolean(answer.data.videoInfo)
    // Another episode that can't be had, or is gone, leaves the film that plays.
    return canPlay || id === film.value.articleId ? answer : { ...answer, code: 0 }
  })
  const film = content.record

  const { data: programme, load } = useChoice((articleId: number) =>
    $api.getArticleLinkVideo({ articleId }),
  )
  watch(film, ({ articleId, articleType }) => {
    if (!programme.value && articleType === 'ARTICLE_VIDEO') void load(articleId)
  })
  const episodes = computed(() =>
    (programme.value?.previewCardList ?? []).map(
      ({ id, title = '', singleImageUrls: imageUrl = '', expandVideo }): VideoCard => ({
        id,
        title,
        imageUrl,
        time: expandVideo?.time ?? '',
      }),
    ),
  )

  const play = useAction(async ({ wait }, index: number) => {
    const before = articleId
    const id = Number(episodes.value[index]!.id)
    if (id === before) return
    articleId = id
    if (await wait(content.reload())) return
    articleId = before
    showToast('视频加载失败')
  })

  return { ...content, film, programme, episodes, play }
}
