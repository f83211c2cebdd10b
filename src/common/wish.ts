import { computed, shallowRef } from 'vue'

/** What the rider has chosen, else what the data suggest: loading them again undoes nothing. */
export function useWish<T>(suggested: () => T) {
  const wish = shallowRef<T>()
  return computed({
    get: () => wish.value ?? suggested(),
    set: (chosen: T) => (wish.value = chosen),
  })
}
