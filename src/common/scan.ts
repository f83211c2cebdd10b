import { startLogin } from '@/api/session'
import { checkPermission } from '@/platform/permissions'
import { scanCode } from '@/platform/scan'
import { openPage, showToast, storage, system, topPage } from '@/runtime'
import { store } from '@/store'
import { offerSettings } from './app_settings'
import { $openPage } from './open_page'
import { oneAtATime } from './timing/throttle'

/** iOS asks for the camera once; after a refusal only the settings help. */
function remindOfCamera() {
  if (!storage.get('INIT_SCAN_CODE')) return storage.set('INIT_SCAN_CODE', true)
  setTimeout(async () => {
    if (await checkPermission('CAMERA')) return
    await offerSettings(
      '相机功能需要授权后可正常使用，为了保证您更好的使用体验，请前往设置中授权开启',
    )
  }, 500)
}

/** Scans the code of the desktop site and opens the page that confirms the login there. */
export const openScanCode = oneAtATime(async () => {
  if (!store.isLogin) return startLogin()
  if (!$openPage.openPubPermission('CAMERA')) return
  if (system.platform === 'ios') remindOfCamera()
  const leaving = new AbortController()
  const release = topPage()?.onBack(() => leaving.abort(), { layer: true })
  const result = await scanCode(leaving.signal)
  release?.()
  if (!result.ok) return
  const { text: codeInfo } = result
  if (!codeInfo.split(';')[1]?.trim()) return showToast('获取登录信息失败，请选择正确的二维码扫描')
  await openPage('pages/common/login/login-scanCode', {}, { data: { codeInfo } })
})
