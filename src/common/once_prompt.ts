import { onScopeDispose, shallowRef } from 'vue'
import { storage } from '@/runtime'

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
  let timer: ReturnType<typeof setTimeout> | undefined

  function hide() {
    clearTimeout(timer)
    shown.value = false
  }
  function show() {
    if (!wanted()) return
    shown.value = true
    timer = setTimeout(hide, 8000)
  }

  const kept: unknown = storage.get(key)
  const prompted: string[] = Array.isArray(kept) ? kept : []
  if (wanted() && !prompted.includes(name)) {
    storage.set(key, [...prompted, name].slice(-100))
    timer = setTimeout(show, 4000)
  }
  onScopeDispose(() => clearTimeout(timer))

  return { shown, hide }
}
