import { onMounted, onScopeDispose, shallowRef, type Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { findPosition } from '@/common/position'
import { device } from '@/platform/info'
import type { ContentCard } from '@/types/card'

type Select = 'HOT_POINT' | 'HOT_TEAM' | 'SHORT_VIDEO'

/** Rows of a card that loads its own content, once it comes near the screen. */
export function useVirtualCard(select: Select, root: Ref<HTMLElement | null>) {
  const rows = shallowRef<ContentCard[]>()

  async function load() {
    const position = (await findPosition()) ?? { latitude: '', longitude: '' }
    const { code, data } = await $openApi.motorArticle.getDataByVirtureCard({
      ...position,
      select,
      deviceId: device.id,
    })
    rows.value = (code === 200 && data?.contentList) || []
  }

  const observer = new IntersectionObserver(([entry]) => {
    if (!entry!.isIntersecting) return
    observer.disconnect()
    load().catch(() => (rows.value = []))
  })
  onMounted(() => observer.observe(root.value!))
  onScopeDispose(() => observer.disconnect())

  return rows
}
