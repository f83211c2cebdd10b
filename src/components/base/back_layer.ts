import { watch, type Ref } from 'vue'
import { usePage } from '@/runtime'

/** Lets the back key close what lies over the page. */
export function useBackLayer(show: Ref<boolean>) {
  const page = usePage()
  watch(
    show,
    (open, _, onCleanup) => {
      if (open) onCleanup(page.onBack(() => void (show.value = false), true))
    },
    { immediate: true },
  )
  return page.layer
}
