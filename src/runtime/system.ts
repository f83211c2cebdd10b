import { shallowReactive } from 'vue'
import { device } from '@/platform/info'

/** What pages know of the phone; lengths in px. */
export const system = shallowReactive({
  get platform() {
    return device.platform
  },
  width: 390,
  height: 844,
  statusBar: 0,
  safeBottom: 0,
})

/** The scale stops at 960 px, as for a phone of 375 px. */
export const toPx = (rpx: number) => (rpx * (system.width > 960 ? 375 : system.width)) / 750

/** Android's web view doesn't know how high the status bar is: the phone tells it. */
export function measureSystem(statusBar?: number) {
  const inset = document.createElement('div')
  inset.style.cssText =
    'position:fixed;visibility:hidden;padding:env(safe-area-inset-top) 0 env(safe-area-inset-bottom)'
  document.body.append(inset)
  const { paddingTop, paddingBottom } = getComputedStyle(inset)
  system.statusBar = statusBar ?? (parseFloat(paddingTop) || 0)
  if (statusBar !== undefined)
    document.documentElement.style.setProperty('--status-bar', `${statusBar}px`)
  system.safeBottom = parseFloat(paddingBottom) || 0
  inset.remove()
  const resize = () => {
    system.width = innerWidth
    system.height = innerHeight
  }
  resize()
  addEventListener('resize', resize)
}
