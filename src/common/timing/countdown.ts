import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { now } from '@/platform/clock'

// One clock for all: a list may count down in fifty of its rows.
const time = shallowRef(now())
const tick = () => (time.value = now())
let timer: ReturnType<typeof setInterval> | undefined
let countdowns = 0

function startClock() {
  if (!countdowns) timer = setInterval(tick, 250)
  countdowns++
}
function stopClock() {
  countdowns--
  if (!countdowns) clearInterval(timer)
}

/** Whole seconds until a moment (ms), 0 once it has come; right even after the phone has slept. */
export function useCountdown(end: () => number) {
  startClock()
  onScopeDispose(stopClock)
  tick()
  // Counted from the last tick, a new minute would begin with 61 seconds.
  watch(end, tick, { flush: 'sync' })
  return computed(() => Math.max(0, Math.ceil((end() - time.value) / 1000)))
}

/** The time left until a deadline; 0 is none. `over` is told when it passes, or has passed. */
export function useDeadline(deadline: () => number | undefined, over?: () => void) {
  const left = useCountdown(() => deadline() ?? 0)
  const isOver = computed(() => !!deadline() && !left.value)
  watch(isOver, (ended) => ended && over?.(), { immediate: true })

  const pad = (value: number) => String(Math.floor(value)).padStart(2, '0')
  return {
    isRunning: computed(() => left.value > 0),
    /** 49:05:09 */
    clock: computed(() =>
      [left.value / 3600, (left.value / 60) % 60, left.value % 60].map(pad).join(':'),
    ),
    /** 2天1时5分, with the days only where there are any. */
    days: computed(() => {
      const minutes = Math.floor(left.value / 60)
      const hours = Math.floor(minutes / 60)
      const days = Math.floor(hours / 24)
      const time = `${hours % 24}时${minutes % 60}分`
      return days ? `${days}天${time}` : time
    }),
    seconds: computed(() => `${left.value % 60}秒`),
  }
}
