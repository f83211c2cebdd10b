/*
 * Starts the services that run beside the first page, then ties login, logout and app-state events
 * to them. The chat connection follows the rider: it opens once the first screen stands, is made
 * anew on login and ends on logout. The app-state watch comes last, because showing the app
 * schedules an advert and a form brought back must have held that off before.
 */
import { leaveApp, watchAppState } from '@/platform/app_state'
import { setBadge } from '@/platform/badge'
import { loadDevice } from '@/platform/info'
import { univerify } from '@/platform/login'
import { lockPortrait } from '@/platform/orientation'
import { onPushClick, onPushReceive } from '@/platform/push'
import { forgetTabs, goBack, on, relaunch, storage, system, type Page } from '@/runtime'
import { setInFront } from '@/runtime/navigation'
import { store } from '@/store'
import { $db } from '../db_api'
import { globalData } from '../global_data'
import { bringBackForm, takePhotos } from '../forms/kept_form'
import { computeUnReadTotal, syncUnReadMessage } from '../notify'
import { firstScreenStands } from './first_screen'
import {
  onAppHide,
  onAppShow,
  openLaunched,
  pushDataExecute,
  transmissionDataExecute,
} from './outside'
import { closeAd } from './start_ad'
import { followStatusTaps } from './status_tap'
import { renewOwnRecord } from '../asking/own_record'
import { $permission } from '../permission'
import { pushChannelRegisterInit } from '../pushChannelRegister'
import { useSecondChance } from '../asking/second_chance'
import { connect, disconnect, reconnect, resume } from '../tim'

/**
 * Gives a rejection handler that prints the step's name with the error; the failure ends there and
 * the other steps go on.
 */
const logged = (step: string) => (error: unknown) => console.log(step, error)
const isLoginPage = ({ route }: Page) => route.startsWith('pages/common/login/')
/**
 * Reads the token at each call, so one stored since the launch counts.
 */
const connectUser = (openId: string) => connect(openId, storage.get('tim_token') ?? '')

/** Everything that the first page needn't wait for; no step waits for another. */
export function onLaunch() {
  $db.initDb().catch(logged('history'))
  void $permission.permissionTipsListenerInit()
  loadDevice()
    .then(() => {
      // The flag is set after the registration, so a throw there leaves it unset and the next
      // launch tries again.
      if (system.platform !== 'android' || storage.get('INIT_PUSH_CHANNEL_REGISTER')) return
      pushChannelRegisterInit()
      storage.set('INIT_PUSH_CHANNEL_REGISTER', true)
    })
    .catch(logged('device'))
  lockPortrait().catch(logged('orientation'))
  if (system.platform === 'ios') setBadge(0)
  onPushClick(pushDataExecute)
  onPushReceive(transmissionDataExecute)
  univerify
    .preLogin()
    .then(({ ok }) => (globalData.showUniverify = ok))
    .catch(logged('one-tap login'))

  const { openId: rider } = store.userInfo
  // Logout doesn't clear it: A who logs out and in again keeps his pages, while B after A causes a
  // relaunch. If nobody was logged in at launch, the first login relaunches nothing.
  let lastRider = rider
  if (rider)
    void firstScreenStands().then(() => {
      // He may have logged out meanwhile.
      if (store.userInfo.openId !== rider) return
      void connectUser(rider)
      void renewOwnRecord()
    })
  on('login', () => {
    const { openId } = store.userInfo
    // Nobody sees what another rider had open.
    if (lastRider && lastRider !== openId) void relaunch(isLoginPage)
    lastRider = openId
    void connectUser(openId)
    syncUnReadMessage().catch(logged('unread'))
  })
  on('logout', () => {
    forgetTabs()
    void disconnect()
  })
  on('unReadTotal', computeUnReadTotal)
  // A line that was only dead tells nobody that it is back; another answer shows it.
  useSecondChance(() => (store.isLogin ? 'lost' : undefined), reconnect)
  followStatusTaps()

  // No advert stands over what the rider was writing.
  if (bringBackForm()) closeAd()
  // `onAppShow` runs once when the watch stands, and again whenever `shown` is called.
  watchAppState({
    shown() {
      setInFront(true)
      onAppShow()
      void resume()
    },
    hidden() {
      setInFront(false)
      onAppHide()
    },
    back() {
      if (!goBack()) void leaveApp()
    },
    launched: openLaunched,
    photosTaken: takePhotos,
  }).then(onAppShow, logged('app state'))
}
