import { computed, onScopeDispose, ref } from 'vue'
import { hideKeyboard, onKeyboardHeight } from '@/platform/keyboard'
import { system, usePage } from '@/runtime'

/** px that the keyboard covers. It is put away with the component. */
export function useKeyboard() {
  const page = usePage()
  const height = ref(0)
  onScopeDispose(onKeyboardHeight((px) => (height.value = px)))
  // A page that has slid out leaves it to the field that the rider has tapped meanwhile.
  onScopeDispose(() => page.state.leaving || hideKeyboard())
  // Android makes the window smaller instead of covering it.
  return computed(() => (system.platform === 'android' ? 0 : height.value))
}
