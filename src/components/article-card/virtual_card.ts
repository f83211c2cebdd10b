/*
 * Waits until the card's root element is seen, then asks for its rows with the rider's position
 * and the device's id.
 */
import { computed, onMounted, onScopeDispose, type Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/asking/answer'
import { usePosition } from '@/common/places/position'
import { device } from '@/platform/info'

type Select = 'HOT_POINT' | 'HOT_TEAM' | 'SHORT_VIDEO'

/** Rows of a card that loads its own content, once it comes near the screen. */
export function useVirtualCard(select: Select, root: Ref<HTMLElement | null>) {
  const { locate } = usePosition(() => load())
  const { data, failed, load } = useChoice(async () => {
    // Without a position the request still goes out, with empty coordinates.
    const position = (await locate()) ?? { latitude: '', longitude: '' }
    const query = { ...position, select, deviceId: device.id }
    return $openApi.motorArticle.getDataByVirtureCard(query)
  })

  const observer = new IntersectionObserver(([entry]) => {
    if (!entry!.isIntersecting) return
    // Stops watching before the load, so scrolling away and back doesn't ask again.
    observer.disconnect()
    void load()
  })
  onMounted(() => observer.observe(root.value!))
  onScopeDispose(() => observer.disconnect())

  // Gives `false` while there is neither content nor a failure, and an empty list after a failure
  // without content.
  return computed(() => data.value?.contentList ?? (failed.value && []))
}
