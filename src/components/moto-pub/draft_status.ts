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
  // After the update: an editor that opens with text in it saves before the field is there.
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
