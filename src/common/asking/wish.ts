import { computed, shallowRef } from 'vue'

/** The rider's choice, else the suggestion of the data: loading them again undoes nothing. */
export function useWish<T>(suggested: () => T) {
  const wish = shallowRef<T>()
  return computed({
    get: () => wish.value ?? suggested(),
    set: (chosen: T) => (wish.value = chosen),
  })
}
