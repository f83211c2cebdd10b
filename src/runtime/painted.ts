import { shallowRef } from 'vue'

/** Until the next frame is on the screen. */
export const painted = () =>
  new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)))

/** True once the component stands on the screen: what a page can do without at first waits for that. */
export function usePainted() {
  const isPainted = shallowRef(false)
  void painted().then(() => (isPainted.value = true))
  return isPainted
}
