import { computed, watch } from 'vue'
import { $api } from '@/api/api'
import { useAction } from '@/common/asking/action'
import { useChoice } from '@/common/asking/answer'
import { useContentRecord } from '@/components/article/content_record'
import { showToast } from '@/runtime'
import type { FilmData } from '@/types/content'
import type { Answer } from '@/types/envelope'
import type { VideoCard } from './article-scroll-video-list.vue'

/** A film and the other episodes of its programme, any of which may take its place. */
export function useEpisodes(start: FilmData) {
  /** The film that is shown, or the episode that was chosen to replace it. */
  let chosenId = start.articleId

  const content = useContentRecord(start, async (): Promise<Answer<FilmData>> => {
    const articleId = chosenId
    const answer = await $api.getArticleInfoV2({ articleId })
    const canPlay = answer.code === 200 && Boolean(answer.data.videoInfo)
    const isOtherEpisode = articleId !== film.value.articleId
    // Counts as refused, so the film that plays stays.
    if (isOtherEpisode && !canPlay) return { ...answer, code: 0 }
    return answer
  })
  const film = content.record

  const { data: programme, load: loadProgramme } = useChoice((articleId: number) =>
    $api.getArticleLinkVideo({ articleId }),
  )
  watch(film, ({ articleId, articleType }) => {
    if (!programme.value && articleType === 'ARTICLE_VIDEO') void loadProgramme(articleId)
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
    const previousId = chosenId
    const episodeId = Number(episodes.value[index]!.id)
    if (episodeId === previousId) return
    chosenId = episodeId
    const isLoaded = await wait(content.reload())
    if (isLoaded) return
    chosenId = previousId
    showToast('视频加载失败')
  })

  return { ...content, film, programme, episodes, play }
}
