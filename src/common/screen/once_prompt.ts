import { shallowRef } from 'vue'
import { storage } from '@/runtime'
import { useLater } from '../timing/later'

/**
 * Invites the rider once for each name: comes 4 s after the call and goes 8 s later.
 * `wanted` is asked again when the time has come.
 */
export function useOncePrompt(
  key: 'CIRCLE_NAME_LIST' | 'USER_NAME_LIST',
  name: string,
  wanted: () => boolean,
) {
  const shown = shallowRef(false)
  const later = useLater()

  function hide() {
    later.cancel()
    shown.value = false
  }
  function show() {
    if (!wanted()) return
    shown.value = true
    later(8000, hide)
  }

  const kept: unknown = storage.get(key)
  const prompted: string[] = Array.isArray(kept) ? kept : []
  if (wanted() && !prompted.includes(name)) {
    storage.set(key, [...prompted, name].slice(-100))
    later(4000, show)
  }

  return { shown, hide }
}
