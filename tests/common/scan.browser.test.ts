import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { startLogin } from '@/api/session'
import { openScanCode } from '@/common/scan'
import { answer } from '@/platform/dev/ask'
import { device } from '@/platform/info'
import { playPermission } from '@/platform/permissions'
import { openPage, showModal, showToast, storage, topPage, type Page } from '@/runtime'
import { setLogin, setLogout } from '@/store'

vi.mock('@/api/session', () => ({ startLogin: vi.fn() }))
vi.mock('@/runtime/feedback', { spy: true })
vi.mock('@/runtime/navigation', { spy: true })

const code = 'quorvel;8f2a;Firefox & Co #1;10.0.0.7'

beforeEach(() => {
  vi.clearAllMocks()
  vi.mocked(showModal).mockResolvedValue(false)
  vi.mocked(openPage).mockResolvedValue({} as Page)
  device.platform = ''
  setLogin({ token: 't' })
  storage.remove('INIT_SCAN_CODE')
  answer('scan', code)
})
afterEach(() => answer('scan'))

test('a code of the desktop site opens its page as it is, any other text none', async () => {
  await openScanCode()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(
    'pages/common/login/login-scanCode',
    {},
    { data: { codeInfo: code } },
  )
  for (const text of ['https://elsewhere.example/', 'quorvel; ;PC;1']) {
    answer('scan', text)
    await openScanCode()
    expect(showToast).toHaveBeenLastCalledWith('获取登录信息失败，请选择正确的二维码扫描')
  }
  expect(openPage).toHaveBeenCalledOnce()
})

test('a guest is asked to log in first', async () => {
  setLogout()
  await openScanCode()
  expect(startLogin).toHaveBeenCalledOnce()
  expect(openPage).not.toHaveBeenCalled()
})

test('the back key ends the scan and nothing else', async () => {
  answer('scan')
  const onBack = vi.fn((_: () => void) => () => {})
  vi.mocked(topPage).mockReturnValueOnce({ onBack } as unknown as Page)
  const scan = openScanCode()
  await vi.waitUntil(() => document.querySelector('dialog'))
  onBack.mock.lastCall![0]()
  await scan
  expect(document.querySelector('dialog')).toBeNull()
  expect(openPage).not.toHaveBeenCalled()
})

test('Android explains the camera before it asks, iOS points to the settings after a refusal', async () => {
  playPermission('CAMERA', 'denied')
  device.platform = 'android'
  await openScanCode()
  expect(openPage).toHaveBeenCalledExactlyOnceWith('pages/common/pub-permission', {
    name: 'CAMERA',
  })

  device.platform = 'ios'
  for (const dialogs of [0, 1]) {
    await openScanCode()
    await new Promise((resolve) => setTimeout(resolve, 600))
    await expect.poll(() => vi.mocked(showModal).mock.calls.length).toBe(dialogs)
  }
})
