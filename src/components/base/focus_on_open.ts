import { nextTick, watch, type Ref } from 'vue'

/**
 * Gives a field the focus each time that its sheet opens. Phones open the keyboard only for a focus that
 * comes within the tap.
 */
export function focusOnOpen(
  show: Readonly<Ref<boolean>>,
  field: Readonly<Ref<{ focus(): void } | null>>,
) {
  watch(show, async (isOpen) => {
    if (!isOpen) return
    // A sheet that was open before is still hidden until then.
    await nextTick()
    field.value?.focus()
  })
}
