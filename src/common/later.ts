import { onScopeDispose } from 'vue'

/**
 * `const later = useLater()`, then `later(500, act)`: acts after so many ms, unless another call or
 * the end of the page or component comes first.
 */
export function useLater() {
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return (ms: number, act: () => void) => {
    clearTimeout(timer)
    timer = setTimeout(act, ms)
  }
}
