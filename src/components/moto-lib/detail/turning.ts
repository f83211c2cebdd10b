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
  const turn = (by: number) => (imgIndex.value = (imgIndex.value + by + count()) % count())
  let begun: { x: number; at: number } | undefined
  let before = 0

  const timers = new Set<ReturnType<typeof setTimeout>>()
  onScopeDispose(() => timers.forEach(clearTimeout))
  function spin(steps: number, by: number) {
    for (let step = 0; step < steps; step++) timers.add(setTimeout(() => turn(by), 20 * step))
  }

  return {
    imgIndex,
    start(x: number) {
      begun = { x, at: performance.now() }
      before = x
    },
    move(x: number) {
      const step = 200 / count()
      const way = x - before
      if (!begun || (way <= step && way > -step)) return
      before = x
      turn(Math.sign(way))
    },
    end(x: number) {
      if (!begun) return
      const way = x - begun.x
      const ms = performance.now() - begun.at
      begun = undefined
      if (ms >= 300 || (system.platform === 'ios' && Math.abs(way) < slip)) return
      const speed = Math.min(30, (12 * Math.abs(way)) / Math.max(1, ms))
      spin(Math.floor(speed) + 1, way >= 0 ? 1 : -1)
    },
    /** The finger scrolls the page instead. */
    cancel: () => (begun = undefined),
  }
}
