import { inject, nextTick, shallowReactive, type Ref } from 'vue'
import { system } from '@/runtime'
import { frameKey } from './frame'

export type PanelKey = string | number

/**
 * Panels below a shared header have its scroller in common. Those aside have no height; while a
 * finger drags, the neighbour shows one window of its rows, from its own place on.
 */
export function useJoinedPanels(index: Ref<number>, keyAt: (panel: number) => PanelKey) {
  const frame = inject(frameKey, undefined)
  if (!frame) return
  const { scroller, headHeight } = frame
  /** px by which each panel's rows were scrolled when it was left. */
  const places = new Map<PanelKey, number>()
  /**
   * The panel that a finger drags into sight, and px: how far the rows in front are scrolled, and
   * how far its own were when it was left.
   */
  const neighbour = shallowReactive({ panel: -1, scrolled: 0, place: 0 })
  const scrolledRows = () => Math.max(0, scroller.value!.scrollTop - headHeight.value)
  /** A panel comes back to its own place, unless that would take the header out of sight. */
  const placeOf = (panel: PanelKey) =>
    scroller.value!.scrollTop >= headHeight.value - 1 ? (places.get(panel) ?? 0) : undefined

  return {
    /** The finger has dragged the panels so far; 1.3 is a third of the way from 1 to 2. */
    drag(at: number) {
      const panel = at > index.value ? Math.ceil(at) : Math.floor(at)
      if (panel === index.value || panel === neighbour.panel) return
      const place = placeOf(keyAt(panel)) ?? 0
      Object.assign(neighbour, { panel, scrolled: scrolledRows(), place })
    },
    change(now: PanelKey, before: PanelKey) {
      const top = placeOf(now)
      places.set(before, scrolledRows())
      neighbour.panel = -1
      if (top !== undefined)
        void nextTick(() => scroller.value!.scrollTo({ top: headHeight.value + top }))
    },
    panelStyle(panel: number) {
      if (panel === index.value) return
      const height = panel === neighbour.panel ? `${neighbour.scrolled + system.height}px` : 0
      return { height, overflow: 'clip' }
    },
    rowsStyle: (panel: number) =>
      panel === neighbour.panel && {
        transform: `translateY(${neighbour.scrolled - neighbour.place}px)`,
      },
  }
}
