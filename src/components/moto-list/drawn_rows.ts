import { shallowRef, watch } from 'vue'
import { painted } from '@/runtime'

/** How many rows to draw: a screenful at first, and all once these are painted. */
export function useDrawnRows(rows: () => readonly unknown[], screenful = 4) {
  const drawn = shallowRef(screenful)
  const stop = watch(
    () => rows().length > 0,
    async () => {
      stop()
      await painted()
      drawn.value = Infinity
    },
  )
  return drawn
}
