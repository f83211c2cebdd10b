import { computed, onScopeDispose, ref, watch } from 'vue'
import { hideKeyboard, onKeyboardHeight } from '@/platform/keyboard'
import { system } from '@/runtime'

/** px that the keyboard covers; it goes with the component. */
export function useKeyboard() {
  const height = ref(0)
  onScopeDispose(onKeyboardHeight((px) => (height.value = px)))
  onScopeDispose(hideKeyboard)

  // Some phones make the window smaller instead of covering it.
  const full = ref(system.height)
  watch(
    () => system.height,
    (now) => (full.value = Math.max(full.value, now)),
  )
  return computed(() => Math.max(0, height.value - (full.value - system.height)))
}
