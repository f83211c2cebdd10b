import { shallowRef, watch } from 'vue'
import { painted } from '@/runtime'

/** How many rows to draw: a screenful at first, and all once these are painted. */
export function useDrawnRows(rows: () => readonly unknown[], screenful = 4) {
  const drawn = shallowRef(screenful)
  watch(
    () => rows().length > 0,
    async () => {
      await painted()
      drawn.value = Infinity
    },
    { once: true },
  )
  return drawn
}
