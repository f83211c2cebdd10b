import { getCurrentScope, onScopeDispose, watch } from 'vue'
import { now } from '@/platform/clock'
import { followNetwork } from '@/platform/network'
import { emit, on, onShow, ownPage, reloadPictures } from '@/runtime'
import { store } from '@/store'
import { usePanelActive } from '../screen/panel'

const retries = new Set<() => void>()
/** Asks again for the answers that were lost. */
export const reloadAnswers = () => [...retries].forEach((retry) => retry())
/** Asks again for all that was lost. Call it when an answer shows that the line is back. */
export function reloadLost() {
  reloadPictures()
  reloadAnswers()
}

let timer: ReturnType<typeof setTimeout> | undefined
function retryAfter(pause: number) {
  clearTimeout(timer)
  timer = undefined
  if (pause > 20_000) return
  timer = setTimeout(() => {
    reloadLost()
    // Ever more seldom, since what fails again flickers.
    retryAfter(pause * 1.5)
  }, pause)
}
/** Call it when something was lost that the rider waits for: a line that was only dead tells nobody that it is back. */
export function retryForAWhile() {
  if (!timer) retryAfter(1500)
}
// The renewal that follows may be lost, too.
on('screenOutdated', () => retryAfter(1500))

const today = () => new Date(now()).toDateString()
let day = today()
/** Call it when the app comes to the front. */
export function noticeNewDay() {
  if (day === today()) return
  day = today()
  emit('dayChanged')
}

/**
 * Asks again for what was `lost` or `refused` when the rider comes back to the page or panel, and when
 * the line is back. Asks in any case after a login, on another day, and after an action whose answer
 * was lost: what the server tells may be another thing since.
 */
export function useSecondChance(missing: () => 'lost' | 'refused' | undefined, ask: () => unknown) {
  const page = ownPage()
  /** One of these things has happened since it was asked for. */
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
  for (const event of ['login', 'dayChanged', 'screenOutdated'] as const)
    on(event, () => {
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
      if (!retries.size) retryAfter(Infinity)
    })
  return again
}
