import { shallowRef } from 'vue'

/** The panels below a `filter-bar`, one for each of its entries; at most one is open. */
export function useBarPanels() {
  const opened = shallowRef<number>()
  const top = shallowRef(0)
  const close = () => (opened.value = undefined)
  return {
    opened,
    close,
    toggle(index: number, edge: number) {
      top.value = edge
      opened.value = opened.value === index ? undefined : index
    },
    /** For the panel of an entry. */
    propsOf: (index: number) => ({
      show: opened.value === index,
      top: top.value,
      'onUpdate:show': (isOpen: boolean) => {
        if (!isOpen && opened.value === index) close()
      },
    }),
  }
}
