import { computed, onScopeDispose, ref, watch, type Ref } from 'vue'
import { useBackLayer } from '@/components/base/back_layer'
import { lockLandscape, lockPortrait } from '@/platform/orientation'

/** iPhones have methods of their own for the full screen. */
type Player = HTMLVideoElement & {
  webkitEnterFullscreen?: () => void
  webkitExitFullscreen?: () => void
  webkitDisplayingFullscreen?: boolean
}

/** Tells whether the player fills the screen, and changes it; the back key ends it first. */
export function useFullScreen(video: Readonly<Ref<HTMLVideoElement | null>>) {
  const filled = ref(false)
  const update = () => {
    const player = video.value as Player | null
    filled.value =
      !!player &&
      (document.fullscreenElement === player || player.webkitDisplayingFullscreen === true)
  }

  const events = new AbortController()
  onScopeDispose(() => events.abort())
  const { signal } = events
  document.addEventListener('fullscreenchange', update, { signal })
  watch(video, (player) => {
    player?.addEventListener('webkitbeginfullscreen', update, { signal })
    player?.addEventListener('webkitendfullscreen', update, { signal })
  })

  const isFull = computed({
    get: () => filled.value,
    set(full) {
      const player = video.value as Player | null
      if (full === filled.value || !player) return
      if (full && player.requestFullscreen) void player.requestFullscreen().catch(console.log)
      else if (full) player.webkitEnterFullscreen?.()
      else if (document.fullscreenElement) void document.exitFullscreen?.()
      else player.webkitExitFullscreen?.()
    },
  })
  useBackLayer(isFull)

  // The app stands upright, and a wide picture would stay small.
  watch(filled, (full) => {
    const { videoWidth = 0, videoHeight = 0 } = video.value ?? {}
    if (!full) void lockPortrait().catch(console.log)
    else if (videoWidth > videoHeight) void lockLandscape().catch(console.log)
  })
  return isFull
}
