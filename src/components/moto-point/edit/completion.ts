import { computed, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAnswer } from '@/common/answer'
import { useBackLayer } from '@/components/base/back_layer'
import { on, showToast, usePage } from '@/runtime'
import { pointSections, type PointSection } from './sections'

/** How far the sections of a point are, and the editor of the one that a rider has opened. */
export function useCompletion() {
  const { pointId } = usePage().query as { pointId: string }
  const stand = useAnswer(() => $openApi.motorPoint.getEditPointStatus({ pointId }))
  const readSoon = () => setTimeout(stand.reload, 500)
  // The answer may come when the rider has left the editor.
  on('pointEdited', (id) => id === pointId && readSoon())

  const opened = shallowRef<PointSection>()
  function close() {
    opened.value = undefined
    readSoon()
  }
  useBackLayer(
    computed(() => Boolean(opened.value)),
    close,
  )

  const isShop = computed(() => (stand.data.value?.pointType ?? 1) > 1)
  return {
    pointId,
    stand,
    isShop,
    opened,
    close,
    cards: computed(() =>
      pointSections
        .filter(({ isShops }) => !isShops || isShop.value)
        .map((section) => ({ section, status: stand.data.value?.[section.type] })),
    ),
    open(section: PointSection, status?: number) {
      if (status === 2) showToast('正在审核中，无法编辑，请等待审核完毕')
      else opened.value = section
    },
  }
}
