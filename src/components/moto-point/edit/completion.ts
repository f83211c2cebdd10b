/*
 * Keeps track of which section of a point is open and how far the sections have got. Closing an
 * editor, by itself or through the back layer, clears `opened` and soon asks for the progress
 * again. `cards` joins the visible sections with their statuses from that answer.
 */
import { computed, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAnswer } from '@/common/asking/answer'
import { awaitsKeptForm } from '@/common/forms/kept_form'
import { useBackLayer } from '@/components/base/back_layer'
import { on, showToast, usePage } from '@/runtime'
import { pointSections, type PointSection } from './sections'

/** The progress of a point's sections, and the editor of the open one. */
export function useCompletion() {
  const page = usePage()
  const { pointId } = page.query as { pointId: string }
  const progress = useAnswer(() => $openApi.motorPoint.getEditPointStatus({ pointId }))
  const reloadSoon = () => setTimeout(progress.reload, 500)
  // An editor's request may arrive after the rider has closed it.
  on('pointEdited', (id) => {
    // The query's id is text and the comparison is strict, so an editor has to emit the id just as
    // it was given.
    if (id === pointId) reloadSoon()
  })

  const opened = shallowRef(pointSections.find(({ type }) => awaitsKeptForm(page, type)))
  function close() {
    opened.value = undefined
    reloadSoon()
  }
  useBackLayer(
    computed(() => Boolean(opened.value)),
    close,
  )

  // Until the progress is known the type counts as 1, which hides the shops' sections.
  const isShop = computed(() => (progress.data.value?.pointType ?? 1) > 1)
  return {
    pointId,
    progress,
    isShop,
    opened,
    close,
    cards: computed(() =>
      pointSections
        .filter(({ isShops }) => !isShops || isShop.value)
        .map((section) => ({ section, status: progress.data.value?.[section.type] })),
    ),
    open(section: PointSection, status?: number) {
      if (status === 2) showToast('正在审核中，无法编辑，请等待审核完毕')
      else opened.value = section
    },
  }
}
