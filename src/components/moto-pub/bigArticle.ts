import type { Ref } from 'vue'

/** Keeps the line that the rider writes in sight while the scrolling box around it changes. */
export function bigArticle(box: Ref<HTMLElement | null>) {
  const scroll = (top: number) => box.value?.scrollBy({ top, behavior: 'smooth' })
  /** px from the top of the box's content. */
  let lineTop = 0

  return {
    /** The rider has tapped at `y` in the window. */
    currentDomMsgChange(y: number) {
      const { scrollTop } = box.value!
      lineTop = y - box.value!.getBoundingClientRect().top + scrollTop
    },
    /** The keyboard has opened and made the box lower. */
    onKeyboard() {
      const { scrollTop, clientHeight } = box.value!
      const hidden = lineTop + 60 - scrollTop - clientHeight
      if (hidden > 0) scroll(hidden)
    },
    onTextareaHeightChange(growth: number) {
      if (growth > 0) scroll(growth)
    },
    onTopicSelect: () => box.value?.scrollTo({ top: 0, behavior: 'smooth' }),
  }
}
