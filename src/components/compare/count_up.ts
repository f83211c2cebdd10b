import { onScopeDispose, shallowRef } from 'vue'

/** A number that counts up from 0 to the total, and ends on it, each time that it is started. */
export function useCountUp(total: () => number, ms = 1000) {
  const shown = shallowRef(0)
  let startedAt = 0
  let frame = 0
  function step() {
    const part = Math.min(1, (performance.now() - startedAt) / ms)
    shown.value = total() * part
    if (part < 1) frame = requestAnimationFrame(step)
  }
  function start() {
    cancelAnimationFrame(frame)
    startedAt = performance.now()
    step()
  }
  onScopeDispose(() => cancelAnimationFrame(frame))
  return { shown, start }
}
