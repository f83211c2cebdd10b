import { onScopeDispose, shallowRef, watch } from 'vue'

/** A number that counts up from 0 to each new total, and ends on it. */
export function useCountUp(total: () => number, ms = 1000) {
  const shown = shallowRef(0)
  let frame = 0
  function start() {
    cancelAnimationFrame(frame)
    const began = performance.now()
    const step = () => {
      const part = Math.min(1, (performance.now() - began) / ms)
      shown.value = total() * part
      if (part < 1) frame = requestAnimationFrame(step)
    }
    step()
  }
  watch(total, start, { immediate: true })
  onScopeDispose(() => cancelAnimationFrame(frame))
  return { shown, start }
}
