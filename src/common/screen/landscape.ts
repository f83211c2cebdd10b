import { ref } from 'vue'
import { lockLandscape, lockPortrait } from '@/platform/orientation'
import { showStatusBar } from '@/platform/status_bar'
import { onHide, onShow, showLoading, system, usePage } from '@/runtime'
import { wait } from '../timing/wait'

/** ms until a page stands and the phone may be turned. */
export const turningTime = () => (system.platform === 'ios' ? 500 : 1200)

async function turnPhone(wide: boolean) {
  const turns = [showStatusBar(!wide), wide ? lockLandscape() : lockPortrait()]
  for (const turn of await Promise.allSettled(turns))
    if (turn.status === 'rejected') console.log('orientation', turn.reason)
}

/** Lays its page on its side; `masked` covers it while it turns. */
export function useLandscape() {
  const page = usePage()
  const masked = ref(true)
  let isLeaving = false

  onShow(async () => {
    if (masked.value) await wait(turningTime())
    if (!page.shown || isLeaving) return
    await turnPhone(true)
    page.state.wide = true
    masked.value = false
  })
  // Pages that open over it, such as the login page, stand upright.
  onHide(() => void turnPhone(false))

  async function leave() {
    if (isLeaving) return
    isLeaving = true
    if (system.platform !== 'ios') {
      masked.value = true
      showLoading('正在退出...')
      await turnPhone(false)
      page.state.wide = false
      await wait(turningTime())
    }
    page.close()
  }
  return { masked, leave }
}
