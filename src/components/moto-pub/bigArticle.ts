import type { Ref } from 'vue'

/** Keeps the line in sight that the rider writes in, while the box around it changes. */
export function bigArticle(box: Ref<HTMLElement | null>) {
  const scroll = (top: number) => box.value?.scrollBy({ top, behavior: 'smooth' })
  /** px from the top of all that the box holds. */
  let line = 0

  return {
    /** The rider has tapped at this height of the window. */
    currentDomMsgChange(y: number) {
      const { scrollTop } = box.value!
      line = y - box.value!.getBoundingClientRect().top + scrollTop
    },
    /** The keyboard has taken its room from the box. */
    onKeyboard() {
      const { scrollTop, clientHeight } = box.value!
      const hidden = line + 60 - scrollTop - clientHeight
      if (hidden > 0) scroll(hidden)
    },
    onTextareaHeightChange(growth: number) {
      if (growth > 0) scroll(growth)
    },
    onTopicSelect: () => box.value?.scrollTo({ top: 0, behavior: 'smooth' }),
  }
}
