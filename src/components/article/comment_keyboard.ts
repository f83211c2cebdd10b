import { computed, onScopeDispose, ref } from 'vue'
import { onKeyboardHeight } from '@/platform/keyboard'
import { system, toPx } from '@/runtime'

/** Room under an input that stands at the bottom edge, so that it stays above the keyboard. */
export function useKeyboardRoom() {
  const keyboard = ref(0)
  const lastKeyboard = ref(toPx(550))
  /** Height of the window before the keyboard came. */
  const fullWindow = ref(system.height)
  let unfollow: (() => void) | undefined
  onScopeDispose(() => unfollow?.())

  // Android makes the window smaller instead of covering it.
  const lostWindow = computed(() => Math.max(0, fullWindow.value - system.height))
  const covered = computed(() => (system.platform === 'android' ? 0 : keyboard.value))

  return {
    /** Call it before the input gets the focus. */
    follow() {
      fullWindow.value = system.height
      unfollow ??= onKeyboardHeight((height) => {
        keyboard.value = height
        if (height) lastKeyboard.value = height
      })
    },
    keyboardHeight: computed(() => (keyboard.value ? `${covered.value}px` : '')),
    /** As high as the last keyboard. */
    emotionHeight: computed(() => `${Math.max(0, lastKeyboard.value - lostWindow.value)}px`),
  }
}
