/*
 * Shared state of the tab bar, whose look and badges change independently.
 */
import { shallowReactive } from 'vue'
import { tabBar } from '@/catalogue'

const light = {
  color: '#474E62',
  activeColor: '#FF6100',
  background: '#FFFFFD',
  icons: tabBar.map((item) => item.icon),
}

export const tabBarState = shallowReactive({ ...light, badges: [] as (string | undefined)[] })

export function setTabBadge(index: number, text?: string) {
  // The state is shallow: a new array is noticed, a changed element isn't.
  const badges = [...tabBarState.badges]
  badges[index] = text
  tabBarState.badges = badges
}

/** Without an argument the bar takes its own look again. */
export function setTabStyle(style: Partial<typeof light> = {}) {
  // `light` goes first, so what `style` leaves out falls back to it; badges stay.
  Object.assign(tabBarState, light, style)
}
