import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { playPhone } from './bridge'
import { front, logIn, openRoute, phone } from './phone'

async function restart(page: Page) {
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
}

test.each(['android', 'ios'] as const)(
  'in its shell for %s the app keeps the login in the keystore and sends pictures through the phone',
  async (platform) => {
    const page = await phone()
    await page.addInitScript(playPhone, platform)
    await restart(page)
    const login = page.waitForRequest('**/api/user/LoginV2')
    await logIn(page)
    expect((await login).postDataJSON()).toMatchObject({ phoneModel: 'HUAWEI=NOH-AN00' })
    await expect
      .poll(() =>
        page.evaluate(() =>
          Object.keys(localStorage)
            .join()
            .match(/[^,]*token/g)
            ?.sort(),
        ),
      )
      .toEqual(['keystore.capacitor-storage_tim_token', 'keystore.capacitor-storage_token'])

    // Where an earlier version left the token among the preferences, it is taken away.
    const user = () => page.evaluate(() => JSON.parse(localStorage['quorvel.userInfo']))
    expect(await user()).not.toHaveProperty('token')
    await page.evaluate(() => {
      const old = { ...JSON.parse(localStorage['quorvel.userInfo']), token: 'old' }
      localStorage['quorvel.userInfo'] = JSON.stringify(old)
    })
    await restart(page)
    expect(await user()).not.toHaveProperty('token')
    await openRoute(page, 'pages/main/my')
    await front(page).getByRole('heading', { name: '山野老周' }).waitFor()

    await openRoute(page, 'pages/article-pub/circle-article')
    await front(page).getByText('上传图片').click()
    const upload = page.waitForResponse('**/api/common/imageUpload')
    await front(page).getByText('从相册选择').click()
    expect(await (await upload).json()).toMatchObject({ code: 200 })
  },
)

test.each([
  ['pages/common/feedback', 'textarea'],
  ['pages/article-pub/circle-article', 'textarea'],
  // Published already, so in no draft.
  ['pages/article-pub/circle-article?id=33020', 'textarea'],
])(
  'a text in %s comes back with the photo when Android has ended the app behind its camera',
  async (route, field) => {
    const page = await phone()
    await page.addInitScript(playPhone, 'android' as const)
    await restart(page)
    await logIn(page)
    await openRoute(page, route)
    const text = '后刹车异响，附上照片'
    const written = front(page).locator(field).first()
    await written.fill(text)
    const pictures = () => front(page).locator('.tile img').count()
    const before = await pictures()
    await front(page).getByText('上传图片').click()
    await front(page).getByText('拍摄').click()
    await expect
      .poll(() => page.evaluate(() => 'quorvel.formBehindCamera' in localStorage))
      .toBe(true)
    // A new draft is saved while the camera is open, and then bears the server's name.
    if (route === 'pages/article-pub/circle-article')
      await expect
        .poll(() => page.evaluate(() => JSON.parse(localStorage['quorvel.formBehindCamera']).query))
        .toMatchObject({ draftId: expect.stringMatching(/^\d+$/) })

    await page.evaluate(() => {
      const data = { webPath: '/media/scene-01.jpg', format: 'jpeg' }
      sessionStorage.restored = JSON.stringify({ pluginId: 'Camera', success: true, data })
      // A phone starts the app without an address.
      history.replaceState(undefined, '', '/')
    })
    await restart(page)
    await expect.poll(() => written.inputValue()).toBe(text)
    await expect.poll(pictures).toBe(before + 1)
    expect(await page.evaluate(() => 'quorvel.formBehindCamera' in localStorage)).toBe(false)
  },
)

test('the bars keep their room: the phone tells of it late, and not while it hides them', async () => {
  const page = await phone()
  const devtools = await page.context().newCDPSession(page)
  const setInsets = (top: number) =>
    devtools.send('Emulation.setSafeAreaInsetsOverride' as any, { insets: { top } } as any)
  const room = () =>
    page.evaluate(() => getComputedStyle(document.documentElement).getPropertyValue('--status-bar'))
  await setInsets(24)
  await expect.poll(room).toBe('24px')
  await setInsets(0)
  await page.waitForTimeout(300)
  expect(await room()).toBe('24px')
})
