import { afterEach, expect, test, vi } from 'vitest'
import { answer } from '@/platform/dev/ask'
import { getLocation } from '@/platform/location'
import { univerify, wechatLogin } from '@/platform/login'
import { openInBrowser } from '@/platform/browser'
import { scanCode } from '@/platform/scan'

afterEach(() => sessionStorage.clear())

test.each([
  ['成功', { ok: true, accessToken: 'wechat' }],
  ['取消', { ok: false, code: -100 }],
  ['失败', { ok: false, code: -1 }],
])("a developer's %s", async (label, result) => {
  const login = wechatLogin()
  const buttons = await vi.waitUntil(() => {
    const found = [...document.querySelectorAll('dialog button')] as HTMLElement[]
    return found.length && found
  })
  buttons.find((button) => button.textContent === label)!.click()
  expect(await login).toMatchObject(result)
})

test('a prepared answer asks nobody', async () => {
  expect(await univerify.preLogin()).toMatchObject({ ok: false })
  answer('univerifyPreLogin', 'success')
  answer('univerify', 'failure')
  expect(await univerify.preLogin()).toMatchObject({ ok: true })
  expect(await univerify.login({} as never)).toMatchObject({ ok: false, code: 30002 })
})

test('without a camera the code is typed', async () => {
  const scan = scanCode()
  const input = await vi.waitUntil(() => document.querySelector<HTMLInputElement>('dialog input'))
  input.value = 'a;b;c'
  document.querySelector<HTMLElement>('dialog button')!.click()
  expect(await scan).toEqual({ ok: true, text: 'a;b;c' })
})

test('positions are those of Chinese maps', async () => {
  const coords = { longitude: 120.15, latitude: 30.27 }
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found) =>
    found({ coords } as GeolocationPosition),
  )
  const place = await getLocation()
  expect(place).toMatchObject({ ok: true })
  const { longitude, latitude } = place as typeof coords
  expect(longitude - coords.longitude).toBeCloseTo(0.0046, 3)
  expect(latitude - coords.latitude).toBeCloseTo(-0.0024, 3)
})

test.each(['javascript:alert(1)', '//host/a.apk', 'intent://x', 'file:///etc'])(
  '%s is not opened',
  (address) => {
    const open = vi.spyOn(window, 'open')
    expect(openInBrowser(address)).toBe(false)
    expect(open).not.toHaveBeenCalled()
  },
)
