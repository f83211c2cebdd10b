import { defineAsyncComponent, type Component } from 'vue'

// Panels beside the first screen are fetched when their tab is first shown.
const standard = defineAsyncComponent(() => import('./moto-home-standard.vue'))
const waterfall = defineAsyncComponent(() => import('./moto-home-waterfall.vue'))

/** The panels of the tabs beside the recommended one. */
export const homePanels: Record<string, Component> = {
  HEED: defineAsyncComponent(() => import('./moto-home-follow.vue')),
  ACTIVE: defineAsyncComponent(() => import('./moto-home-active-web.vue')),
  EXCLUSIVE: defineAsyncComponent(() => import('./moto-home-exclusive.vue')),
  NEWMOTO: defineAsyncComponent(() => import('./moto-home-hot.vue')),
  SHORTVIDEO: defineAsyncComponent(() => import('./moto-home-short-video.vue')),
  EDITMOTO: standard,
  EXP: waterfall,
  WOMAN: waterfall,
  SHARE: waterfall,
  TRAVEL: waterfall,
  OFFROAD: waterfall,
  CONTEST: standard,
}
