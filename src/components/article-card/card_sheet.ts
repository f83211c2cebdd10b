import { computed, shallowRef } from 'vue'
import { $openPage } from '@/common/open_page'
import { showActionSheet } from '@/runtime'

/** The menu of a card's close key. */
export async function openCardSheet(hide: () => void, report: () => void = $openPage.openFeedBack) {
  const choice = await showActionSheet(['不感兴趣', '举报'])
  if (choice === 0) hide()
  if (choice === 1) report()
}

/** A hidden card comes back when its list is loaded anew, which brings a new record. */
export function useCardSheet(item: () => object) {
  const hidden = shallowRef<object>()
  function hide() {
    hidden.value = item()
  }
  return {
    isShow: computed(() => hidden.value !== item()),
    hide,
    onDelete: () => openCardSheet(hide),
  }
}
