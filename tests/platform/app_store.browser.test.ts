import { expect, test, vi } from 'vitest'
import { openAppStore } from '@/platform/browser'
import { device } from '@/platform/info'

vi.mock('@/platform/shell', () => ({ isPhone: true }))
vi.mock('@capacitor/app', () => ({ App: { getInfo: async () => ({ id: 'com.quorvel.app' }) } }))

test.each([
  ['ios', /^itms-apps:/],
  ['android', /^market:\/\/details\?id=com\.quorvel\.app$/],
] as const)('%s opens its own store only', async (platform, link) => {
  const open = vi.spyOn(window, 'open').mockReset().mockReturnValue(null)
  device.platform = platform
  expect(await openAppStore()).toEqual({ ok: true })
  expect(open).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(link))
})
