import { watch, type Ref } from 'vue'
import SortableList from 'sortablejs'
import { hideKeyboard } from '@/platform/keyboard'

interface SorterOptions {
  /** Where a drag begins; anywhere on a child without it. */
  handle?: string
  /** px from the edge at which the list scrolls along. */
  edge: number
  start?: () => void
  /** Gets the `data-id`s in their new order. */
  sorted: (ids: string[]) => void
}

/** Lets the rider drag an element's children into another order, after a short press. */
export function useSorter(list: Ref<HTMLElement | null>, options: SorterOptions) {
  watch(list, (element, _, onCleanup) => {
    if (!element) return
    let next: Node | null = null
    const sorter = SortableList.create(element, {
      handle: options.handle,
      draggable: '[data-id]',
      delay: 200,
      touchStartThreshold: 6,
      animation: 150,
      forceFallback: true,
      fallbackTolerance: 6,
      ghostClass: 'sorter-gap',
      scrollSensitivity: options.edge,
      bubbleScroll: false,
      onChoose({ item }) {
        next = item.nextSibling
        // Browsers scroll to the caret when the drag empties the selection.
        hideKeyboard()
      },
      onStart: () => options.start?.(),
      onEnd({ item }) {
        const ids = sorter.toArray()
        // Vue draws the new order itself, from the elements as it left them.
        element.insertBefore(item, next)
        options.sorted(ids)
      },
    })
    onCleanup(() => sorter.destroy())
  })
}
