import { watch, type Ref } from 'vue'
import { usePage } from '@/runtime'

/** Lets the back key close a layer over the page; answers the element to draw it in. */
export function useBackLayer(
  show: Ref<boolean>,
  close = () => {
    show.value = false
  },
) {
  const page = usePage()
  watch(
    show,
    (open, _, onCleanup) => {
      if (open) onCleanup(page.onBack(close, { layer: true }))
    },
    { immediate: true },
  )
  return page.layer
}
