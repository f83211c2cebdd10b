export { parseRoute } from './address'
export { emit, on } from './events'
export { hideToast, showActionSheet, showLoading, showModal, showToast, showWeb } from './feedback'
export { tellMissing } from './missing'
export {
  forgetTabs,
  goBack,
  openFor,
  openPage,
  openRoute,
  relaunch,
  returned,
  stackRoutes,
  switchTab,
  topPage,
} from './navigation'
export {
  onBack,
  onHide,
  onReady,
  onShow,
  onUnload,
  ownPage,
  usePage,
  type Page,
  type Query,
} from './page'
export { preparePages } from './page_files'
export { painted, usePainted } from './painted'
export { blankPicture, reloadPictures } from './pictures'
export { cssLength, rpx, rpxStyle } from './rpx'
export { storage } from './storage'
export { fingerTap, Left, showBusy, tappedKey, useStay, type StayOptions, type Tap } from './stay'
export { system, toPx } from './system'
export { followTouch } from './touch'
export { setTabBadge, setTabStyle } from './tab_bar'
