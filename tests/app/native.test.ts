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
    const page = await phone('', {}, (it) => it.addInitScript(playPhone, platform))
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
