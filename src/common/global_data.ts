import { shallowReactive } from 'vue'

/** Values that several pages share until the app is closed. */
export const globalData = shallowReactive({
  /** The carrier's one-tap login is ready. */
  showUniverify: false,
  prevScheme: '',
})
