import { shallowRef } from 'vue'

/** Settles when the next frame is on the screen. */
export const painted = () =>
  new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)))

/** True once the component has been drawn; for parts that a page can do without at first. */
export function usePainted() {
  const isPainted = shallowRef(false)
  void painted().then(() => (isPainted.value = true))
  return isPainted
}
