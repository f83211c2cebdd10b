import '@vant/touch-emulator' // a mouse pulls, swipes and turns pickers like a finger
import { answer } from '@/platform/dev/ask'
import { badge } from '@/platform/badge'
import { device } from '@/platform/info'
import { playPermission } from '@/platform/permissions'
import { deliver, notices, type PushMessage } from '@/platform/push'
import { $openApi } from './api/open_api'
import { openLink } from './common/open_link'
import { onAppHide, onAppShow, setLaunchText } from './common/start/outside'
import { relaunch, stackRoutes, switchTab } from './runtime'
import { setInFront } from './runtime/navigation'

/** Plays the phone's part in development builds. */
const quorvelDev = {
  platform: (name: 'ios' | 'android' | '') => (device.platform = name),
  pushClick: (message: PushMessage) => deliver('click', message),
  pushReceive: (message: PushMessage) => deliver('receive', message),
  /** What the app put on the phone's list of notifications. */
  notices: () => notices,
  /** The text of a shared link, taken at the next `show()`. */
  launch: setLaunchText,
  hide() {
    setInFront(false)
    onAppHide()
  },
  show() {
    setInFront(true)
    onAppShow()
  },
  badge: () => badge,
  open: openLink,
  relaunch,
  home: () => switchTab('pages/main/home'),
  stack: stackRoutes,
  /** How a facility that only a phone has ends from now on: 'success', 'cancel' or 'failure'. */
  answer,
  permission: playPermission,
  logIn: (phone = '13800000001') => $openApi.loginSMS(phone, '012345'),
}

declare global {
  interface Window {
    quorvelDev: typeof quorvelDev
  }
}
window.quorvelDev = quorvelDev
