/*
 * Shows a cover as long as at least one request is under way; a symbol for each lets overlapping
 * ones end in any order.
 */
import { computed, shallowReactive } from 'vue'

/** Keeps touches away while requests are under way. */
export function useCover() {
  const waits = shallowReactive(new Set<symbol>())
  return {
    showOverlay: computed(() => waits.size > 0),
    hideOverlay: () => waits.clear(),
    async coverDuring<T>(request: Promise<T>) {
      const wait = Symbol()
      waits.add(wait)
      return request.finally(() => waits.delete(wait))
    },
  }
}
