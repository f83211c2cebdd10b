import { getCurrentScope, hasInjectionContext, onScopeDispose, watch } from 'vue'
import { followNetwork } from '@/platform/network'
import { on, onShow, usePage } from '@/runtime'
import { store } from '@/store'
import { usePanelActive } from './panel'

const retries = new Set<() => void>()
/** Asks again for all that was lost. Call it when an answer shows that the line is back. */
export const retryLost = () => [...retries].forEach((retry) => retry())

/**
 * Asks again for what was `lost` or `refused` when the rider comes back to the page or panel, when the
 * line is back, and after a login, which changes what the server tells about nearly everything.
 */
export function useSecondChance(missing: () => 'lost' | 'refused' | undefined, ask: () => unknown) {
  const page = hasInjectionContext() ? usePage() : undefined
  /** Asked for before the present login. */
  let isOutdated = false

  function again() {
    if (page && !page.shown) return
    // To a guest it may be refused for ever, and each refusal would lead him to the login page.
    const isMissing = missing() === 'lost' || (missing() === 'refused' && store.isLogin)
    if (!isOutdated && !isMissing) return
    isOutdated = false
    void ask()
  }
  if (page) {
    onShow(again)
    watch(usePanelActive(), (isInFront) => isInFront && again())
  }
  on('login', () => {
    isOutdated = true
    again()
  })
  const unfollow = followNetwork((isConnected) => isConnected && again())
  const retryIfLost = () => {
    if (missing() === 'lost') again()
  }
  retries.add(retryIfLost)
  if (getCurrentScope())
    onScopeDispose(() => {
      unfollow()
      retries.delete(retryIfLost)
    })
  return again
}
