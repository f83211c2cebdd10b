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

  // Some phones make the window smaller instead of covering it.
  const shrunk = computed(() => Math.max(0, full.value - system.height))
  const room = (height: number) => `${Math.max(0, height - shrunk.value)}px`

  return {
    follow() {
      full.value = system.height
      release ??= onKeyboardHeight((height) => {
        keyboard.value = height
        if (height) last.value = height
      })
    },
    keyboardHeight: computed(() => (keyboard.value ? room(keyboard.value) : '')),
    /** As high as the last keyboard. */
    emotionHeight: computed(() => room(last.value)),
  }
}
