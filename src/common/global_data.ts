import { shallowReactive } from 'vue'

export const globalData = shallowReactive({
  /** The carrier's one-tap login is ready. */
  showUniverify: false,
  prevScheme: '',
})
