import { onMounted, shallowReactive, watch, type Ref } from 'vue'
import { usePanelActive } from '@/components/moto-list/frame'
import { usePage } from '@/runtime'
import { useRelease } from './video_source'

/** A player in a pager: plays while its panel and its page are in front. */
export function useLoopedPlayer(video: Readonly<Ref<HTMLVideoElement | null>>) {
  const page = usePage()
  const active = usePanelActive()
  const isInFront = () => active.value && page.shown
  const state = shallowReactive({
    /** Stopped until the rider taps it. A player that is merely out of sight goes on by itself. */
    paused: false,
    waiting: false,
    /** Seconds; the length is 0 until it is known. */
    time: 0,
    duration: 0,
  })

  function play() {
    const player = video.value
    // The rider may have swiped on since he tapped.
    if (!player || !isInFront()) return
    state.paused = false
    if (player.error) player.load()
    // Browsers refuse sound before the first tap.
    player.play().catch(({ name }: Error) => {
      if (name === 'NotAllowedError') state.paused = true
    })
  }
  function pause() {
    state.paused = true
    video.value?.pause()
  }

  onMounted(play)
  watch(
    active,
    (isActive) => {
      if (isActive) play()
      else video.value?.pause()
    },
    { flush: 'post' },
  )
  watch(
    () => page.shown,
    (isShown) => {
      if (!active.value) return
      if (isShown) play()
      else pause()
    },
  )
  useRelease(video)

  return {
    active,
    state,
    toggle: () => (state.paused ? play() : pause()),
    seek(seconds: number) {
      video.value!.currentTime = seconds
      play()
    },
    /** For the element's `v-on`. */
    events: {
      play() {
        state.paused = false
        if (!isInFront()) video.value?.pause()
      },
      pause() {
        state.paused = active.value
      },
      waiting() {
        state.waiting = true
      },
      playing() {
        state.waiting = false
      },
      error() {
        state.waiting = false
        state.paused = true
      },
      durationchange() {
        const { duration = 0 } = video.value ?? {}
        state.duration = Number.isFinite(duration) ? duration : 0
      },
      timeupdate() {
        state.time = video.value?.currentTime ?? 0
      },
    },
  }
}
