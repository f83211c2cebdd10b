import { computed, onScopeDispose, ref } from 'vue'
import { hideKeyboard, onKeyboardHeight } from '@/platform/keyboard'
import { system } from '@/runtime'

/** px that the keyboard covers. It is put away with the component. */
export function useKeyboard() {
  const height = ref(0)
  onScopeDispose(onKeyboardHeight((px) => (height.value = px)))
  onScopeDispose(hideKeyboard)
  // Android makes the window smaller instead of covering it.
  return computed(() => (system.platform === 'android' ? 0 : height.value))
}
