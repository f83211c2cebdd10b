/*
 * Keeps the film that plays together with the episodes of its programme. A change of the film's
 * record fetches the programme, from which `episodes` derives its cards; `play` fetches a chosen
 * one and puts it in the film's place.
 */
import { computed, shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { useContentRecord } from '@/components/article/content_record'
import { showLoading, showToast } from '@/runtime'
import type { FilmData, Programme } from '@/types/content'
import type { VideoCard } from './article-scroll-video-list.vue'

/** A film and the other episodes of its programme, any of which may take its place. */
export function useEpisodes(start: FilmData) {
  // `ask` reads this variable at each call, so after `play` has changed it a reload fetches the
  // new episode.
  let { articleId } = start
  const ask = () => $api.getArticleInfoV2({ articleId })
  const { record: film, state, load, take } = useContentRecord<FilmData>(start, ask)

  const programme = shallowRef<Programme>()
  watch(film, async ({ articleId, articleType }) => {
    // One programme serves all its episodes, so it is kept once found. After a failed request it
    // is still undefined, and the next change of film tries again.
    if (programme.value || articleType !== 'ARTICLE_VIDEO') return
    const answer = await $api.getArticleLinkVideo({ articleId }).catch(() => undefined)
    if (answer?.code === 200) programme.value = answer.data
  })
  const episodes = computed(() =>
    (programme.value?.previewCardList ?? []).map(
      ({ id, title = '', singleImageUrls: imageUrl = '', expandVideo }): VideoCard => ({
        ...{ id, title, imageUrl },
        time: expandVideo?.time ?? '',
      }),
    ),
  )

  /** One that can't be had leaves the film that plays. */
  async function play(index: number) {
    const id = Number(episodes.value[index]!.id)
    if (id === film.value.articleId) return
    const done = showLoading('加载中')
    const answer = await $api.getArticleInfoV2({ articleId: id }).catch(() => undefined)
    done()
    if (answer?.code !== 200 || !answer.data.videoInfo) return showToast('视频加载失败')
    // Set only once the answer has proved usable; until then `load` still asks for the old film.
    articleId = id
    take(answer.data)
  }

  return { film, state, load, programme, episodes, play }
}
