import { getCurrentScope, hasInjectionContext, onScopeDispose } from 'vue'
import { followNetwork } from '@/platform/network'
import { on, onShow, usePage } from '@/runtime'

/**
 * Asks again as soon as the rider can have it: when he comes back to the page, when the line is back
 * (`isMissing`), and after a login, which changes what the server tells about nearly everything.
 */
export function useSecondChance(isMissing: () => boolean, ask: () => unknown) {
  const page = hasInjectionContext() ? usePage() : undefined
  let isOld = false

  function again() {
    if ((page && !page.shown) || !(isOld || isMissing())) return
    isOld = false
    void ask()
  }
  if (page) onShow(again)
  on('login', () => {
    isOld = true
    again()
  })
  const unfollow = followNetwork((isConnected) => isConnected && again())
  if (getCurrentScope()) onScopeDispose(unfollow)
}
