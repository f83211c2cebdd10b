import { onScopeDispose, ref } from 'vue'
import { hideKeyboard, onKeyboardHeight } from '@/platform/keyboard'

/** px that the keyboard covers; it goes with the component. */
export function useKeyboard() {
  const height = ref(0)
  onScopeDispose(onKeyboardHeight((px) => (height.value = px)))
  onScopeDispose(hideKeyboard)
  return height
}
