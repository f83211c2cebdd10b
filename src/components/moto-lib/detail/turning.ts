import { onScopeDispose, shallowRef } from 'vue'
import { system } from '@/runtime'

/** px that a finger on an iPhone may slip in a tap. */
const slip = 10

/**
 * Turns through `count()` pictures under a finger that moves sideways; a flick spins on. Places are
 * px from the left.
 */
export function useTurning(count: () => number) {
  const imgIndex = shallowRef(0)
  function turn(step: number) {
    imgIndex.value = (imgIndex.value + step + count()) % count()
  }
  /** Place and time of the touch; undefined without a finger. */
  let touch: { x: number; time: number } | undefined
  /** The finger's place at the last turn. */
  let turnedAt = 0

  const timers = new Set<ReturnType<typeof setTimeout>>()
  onScopeDispose(() => timers.forEach(clearTimeout))
  function spin(times: number, step: number) {
    for (let i = 0; i < times; i++) timers.add(setTimeout(() => turn(step), 20 * i))
  }

  return {
    imgIndex,
    start(x: number) {
      touch = { x, time: performance.now() }
      turnedAt = x
    },
    move(x: number) {
      const perPicture = 200 / count()
      const way = x - turnedAt
      const isTooShort = -perPicture < way && way <= perPicture
      if (!touch || isTooShort) return
      turnedAt = x
      turn(Math.sign(way))
    },
    end(x: number) {
      if (!touch) return
      const way = x - touch.x
      const ms = performance.now() - touch.time
      touch = undefined
      const isFlick = ms < 300 && (system.platform !== 'ios' || Math.abs(way) >= slip)
      if (!isFlick) return
      const speed = Math.min(30, (12 * Math.abs(way)) / Math.max(1, ms))
      spin(Math.floor(speed) + 1, way >= 0 ? 1 : -1)
    },
    /** The finger scrolls the page instead. */
    cancel() {
      touch = undefined
    },
  }
}
