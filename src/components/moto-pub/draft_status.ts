import { watch, type Ref } from 'vue'

interface Field {
  isSaving: boolean
  saveSuccess: boolean
  saveFail: boolean
}

/** The text area says how far the draft is. */
export function showDraftStatus(
  field: Readonly<Ref<Field | null>>,
  status: Readonly<Ref<'' | 'saving' | 'saved' | 'failed'>>,
) {
  // An editor that opens with something in it saves before its field stands.
  watch(
    status,
    (now) =>
      Object.assign(field.value!, {
        isSaving: now === 'saving',
        saveSuccess: now === 'saved',
        saveFail: now === 'failed',
      }),
    { flush: 'post' },
  )
}
