import { onBeforeUnmount, ref, watch, type Ref } from 'vue'
import { $api } from '@/api/api'
import type { VideoSource } from '@/types/media'

/** Small encodings start sooner and are sharp enough on a phone. */
export const pickSource = (sources: VideoSource[]) =>
  [480, 720].flatMap((lines) => sources.filter(({ clarity }) => clarity === lines))[0] ?? sources[0]

/** For a small picture; of two alike the later one is the newer. */
export const pickSmallest = (sources: VideoSource[]) =>
  sources.toSorted((a, b) => b.clarity - a.clarity).at(-1)

/** The address of a video, in the encoding that plays; a failed change keeps the one before. */
export function useVideoSource(
  videoId: () => number | string,
  failed = () => {},
  pick: typeof pickSmallest = pickSource,
) {
  const url = ref('')
  watch(
    videoId,
    async (id) => {
      if (!id) return
      const answer = await $api.getVideoInfo({ videoId: id }).catch(() => undefined)
      if (id !== videoId()) return
      const source = answer?.code === 200 && pick(answer.data.videoSourceList ?? [])
      if (source) url.value = source.url
      else failed()
    },
    { immediate: true },
  )
  return url
}

/** Phones have few decoders, and a removed element keeps its own for a while. */
export const useRelease = (video: Readonly<Ref<HTMLVideoElement | null>>) =>
  onBeforeUnmount(() => {
    video.value?.removeAttribute('src')
    video.value?.load()
  })
