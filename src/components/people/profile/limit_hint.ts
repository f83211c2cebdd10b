import { showToast } from '@/runtime'

/** Tells when a field is full; not while a word is still being composed. */
export const limitHint = (text: string) => (event: Event) => {
  const { value, maxLength } = event.target as HTMLInputElement
  if (!(event as InputEvent).isComposing && value.length >= maxLength) showToast(text)
}
