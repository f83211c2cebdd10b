import { openAppSettings } from '@/platform/browser'
import {
  checkPermission,
  followPermissions,
  onPermissionRequest,
  permissionGranted,
  type PermissionState,
} from '@/platform/permissions'
import { storage, system } from '@/runtime'
import { offerSettings } from './app_settings'
import { $openPage } from './open_page'
import { showPermissionTips } from './permission_tips'
import { mayLocate } from './places/position'
import { wait } from './timing/wait'

const location = 'ACCESS_FINE_LOCATION'

const gotoAppPermissionSetting = () => void openAppSettings()

/** Opens the app's page for location when a page comes to the front without it, once in the app's life. */
async function offerLocationOnce() {
  if (storage.get('INIT_PERMISSION_LOCATION') || (await checkPermission(location))) return
  storage.set('INIT_PERMISSION_LOCATION', true)
  setTimeout(() => $openPage.openPubPermission(location), 500)
}

/** Asks for location once, for the search for a maintenance store. */
async function serviceTipsPermissionLocation() {
  if (storage.get('SERVICE_INIT_PERMISSION_LOCATION')) return
  storage.set('SERVICE_INIT_PERMISSION_LOCATION', true)
  if (system.platform === 'android') await wait(500)
  await mayLocate('获取保养门店需开启定位权限')
}

/** The names of permissions, in the riders' words. */
const names: Record<string, string> = {
  CAMERA: '相机',
  WRITE_EXTERNAL_STORAGE: '本地存储',
  RECORD_AUDIO: '麦克风',
}
/** Android's riders read the reason for these while the system asks, until they have refused once. */
const withTip = new Set(Object.keys(names))
let isOfferingSettings = false

const isForAlbum = (name: string) => /READ_MEDIA_|WRITE_EXTERNAL_STORAGE/.test(name)

/** After a refusal: tells the rider where he can still allow it. */
async function afterRequest(answers: Record<string, PermissionState>) {
  const asked = Object.keys(answers)
  const refused = asked.filter((name) => answers[name] !== 'granted')
  refused.forEach((name) => withTip.delete(name))
  if (!refused.length || isOfferingSettings) return

  const isAlbumOnly = refused.length === asked.length && refused.every(isForAlbum)
  const named = Object.keys(names).findLast((name) => refused.includes(name))
  if (!isAlbumOnly && !named) return
  isOfferingSettings = true
  await offerSettings(
    isAlbumOnly
      ? '相册功能无法正常使用，为了保证您更好的使用APP，请前往设置中授权开启'
      : `${names[named!]}权限已被拒绝，是否前往设置中授权开启`,
  )
  isOfferingSettings = false
}

function permissionTipsListenerInit() {
  void followPermissions()
  onPermissionRequest(async (asked, answers) => {
    if (system.platform !== 'android') return
    const hideTips = showPermissionTips(asked.filter((name) => withTip.has(name)))
    const given = await answers
    hideTips()
    // The page that asked closes on the answer and would take the dialog along.
    setTimeout(() => void afterRequest(given), 300)
  })
}

export const $permission = {
  offerLocationOnce,
  serviceTipsPermissionLocation,
  gotoAppPermissionSetting,
  checkIosCameraPermission: () =>
    void offerSettings('当前无相机访问权限，建议前往系统设置，允许应用访问相机', '无法访问相机'),
  judgeIosPermissionCamera: () => permissionGranted('CAMERA'),
  permissionTipsListenerInit,
}
