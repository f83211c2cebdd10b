import { onScopeDispose } from 'vue'

/**
 * `const later = useLater()`, then `later(500, act)`: acts after so many ms, unless another call,
 * `later.cancel()` or the end of the page or component comes first.
 */
export function useLater() {
  let timer: ReturnType<typeof setTimeout> | undefined
  function cancel() {
    clearTimeout(timer)
    timer = undefined
  }
  onScopeDispose(cancel)

  function later(ms: number, act: () => void) {
    cancel()
    timer = setTimeout(() => {
      timer = undefined
      act()
    }, ms)
  }
  later.cancel = cancel
  later.waits = () => timer !== undefined
  return later
}
