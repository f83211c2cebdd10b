import { computed, onScopeDispose, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { useBackLayer } from '@/components/base/back_layer'
import { on, onReady, showToast, usePage } from '@/runtime'
import { pointSections, type PointSection } from './sections'

/** How far the sections of a point are, and the editor of the one that a rider has opened. */
export function useCompletion() {
  const { pointId } = usePage().query as { pointId: string }
  const stand = shallowRef<Record<string, number>>()

  async function read() {
    const { code, data } = await $openApi.motorPoint.getEditPointStatus({ pointId })
    if (code === 200) stand.value = data
  }
  onReady(() => void read())

  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  onScopeDispose(stop)
  function readSoon() {
    stop()
    timer = setTimeout(read, 500)
  }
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

  const isShop = computed(() => (stand.value?.pointType ?? 1) > 1)
  return {
    pointId,
    isShop,
    opened,
    close,
    /** Undefined until the server has told. */
    cards: computed(() => {
      const told = stand.value
      if (!told) return
      return pointSections
        .filter(({ isShops }) => !isShops || isShop.value)
        .map((section) => ({ section, status: told[section.type] }))
    }),
    open(section: PointSection, status?: number) {
      if (status === 2) showToast('正在审核中，无法编辑，请等待审核完毕')
      else opened.value = section
    },
  }
}
