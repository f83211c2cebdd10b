import { shallowReactive } from 'vue'
import { device } from '@/platform/info'

/** The phone as pages know it; lengths in px. */
export const system = shallowReactive({
  get platform() {
    return device.platform
  },
  width: 390,
  height: 844,
  statusBar: 0,
  safeBottom: 0,
})

/** In a window wider than 960 px lengths are those of a phone of 375 px. */
export const toPx = (rpx: number) => (rpx * (system.width > 960 ? 375 : system.width)) / 750

/** Follows the window. The bars keep their room while the phone is turned or hides them. */
export function measureSystem() {
  const inset = document.createElement('div')
  inset.style.cssText =
    'position:fixed;visibility:hidden;padding:env(safe-area-inset-top) 0 env(safe-area-inset-bottom)'
  document.body.append(inset)
  const measure = () => {
    const { paddingTop, paddingBottom } = getComputedStyle(inset)
    system.statusBar = Math.max(system.statusBar, parseFloat(paddingTop))
    system.safeBottom = Math.max(system.safeBottom, parseFloat(paddingBottom))
    document.documentElement.style.setProperty('--status-bar', `${system.statusBar}px`)
  }
  measure()
  // An Android phone may tell of them only after the start.
  new ResizeObserver(measure).observe(inset, { box: 'border-box' })
  const resize = () => {
    system.width = innerWidth
    system.height = innerHeight
  }
  resize()
  addEventListener('resize', resize)
}
