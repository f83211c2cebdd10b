import { computed, onBeforeUnmount, watch, type Ref } from 'vue'
import { $api } from '@/api/api'
import { useChoice } from '@/common/asking/answer'
import type { VideoSource } from '@/types/media'

/** Small encodings start sooner and are sharp enough on a phone. */
export const pickSource = (sources: VideoSource[]) =>
  sources.find(({ clarity }) => clarity === 480) ??
  sources.find(({ clarity }) => clarity === 720) ??
  sources[0]

/** The source for small players; of two with the same clarity the later one is newer. */
export const pickSmallest = (sources: VideoSource[]) =>
  sources.toSorted((a, b) => b.clarity - a.clarity).at(-1)

/** The address of a video, in the encoding that plays. */
export function useVideoSource(
  videoId: () => number | string,
  pick: typeof pickSmallest = pickSource,
) {
  const { data, failed, turnTo, reload } = useChoice(async (id: number | string) => {
    const answer = await $api.getVideoInfo({ videoId: id })
    if (answer.code !== 200) return { ...answer, data: { id, url: '' } }
    const url = pick(answer.data.videoSourceList ?? [])?.url ?? ''
    // A record without a film counts as refused.
    return { ...answer, code: url ? 200 : 0, data: { id, url } }
  })
  // The same film may come with another address after a login, and goes on playing.
  const source = computed<typeof data.value>((playing) =>
    playing?.id === data.value?.id ? playing : data.value,
  )
  watch(
    videoId,
    (id) => {
      if (id) void turnTo(id)
    },
    { immediate: true },
  )
  return { url: computed(() => source.value?.url ?? ''), failed, reload }
}

/** Phones have few decoders, and a removed element keeps its own for a while. */
export const useRelease = (video: Readonly<Ref<HTMLVideoElement | null>>) =>
  onBeforeUnmount(() => {
    video.value?.removeAttribute('src')
    video.value?.load()
  })
