import { computed, onScopeDispose, ref } from 'vue'
import { onKeyboardHeight } from '@/platform/keyboard'
import { system, toPx } from '@/runtime'

/** Room under an input that stands at the bottom edge, so that it stays above the keyboard. */
export function useKeyboardRoom() {
  const keyboard = ref(0)
  const last = ref(toPx(550))
  const full = ref(system.height)
  let release: (() => void) | undefined
  onScopeDispose(() => release?.())

  // Android makes the window smaller instead of covering it.
  const shrunk = computed(() => Math.max(0, full.value - system.height))
  const covered = computed(() => (system.platform === 'android' ? 0 : keyboard.value))

  return {
    follow() {
      full.value = system.height
      release ??= onKeyboardHeight((height) => {
        keyboard.value = height
        if (height) last.value = height
      })
    },
    keyboardHeight: computed(() => (keyboard.value ? `${covered.value}px` : '')),
    /** As high as the last keyboard. */
    emotionHeight: computed(() => `${Math.max(0, last.value - shrunk.value)}px`),
  }
}
