import { computed, onScopeDispose, ref, watch } from 'vue'

/** Whole seconds until a moment (ms), 0 once it has come; right even after the phone has slept. */
export function useCountdown(end: () => number) {
  const now = ref(Date.now())
  const tick = () => (now.value = Date.now())
  const timer = setInterval(tick, 250)
  onScopeDispose(() => clearInterval(timer))
  watch(end, tick, { flush: 'sync' })
  return computed(() => Math.max(0, Math.ceil((end() - now.value) / 1000)))
}
