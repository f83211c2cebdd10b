import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, nextAnswer, openRoute, phone, says, stack } from './phone'

const dev = (page: Page, code: string) => page.evaluate(`(async () => quorvelDev.${code})()`)
const tap = (page: Page, name: string) => front(page).getByRole('button', { name }).click()

test('a permission refused for good leads to the system settings from then on', async () => {
  const page = await phone()
  const [report, prompt] = ['pages/common/report', 'pages/common/pub-permission']
  const ask = () => dev(page, `open('${prompt}?name=ACCESS_FINE_LOCATION')`)
  await dev(page, `platform('android')`)
  await dev(page, `permission('ACCESS_FINE_LOCATION', 'prompt')`)
  await dev(page, `answer('permission', 'failure')`)
  await dev(page, `answer('appSettings', 'success')`)
  await dev(page, `open('${report}')`)
  await ask()
  await tap(page, '设置')
  await expect.poll(() => stack(page)).toEqual([report])

  await ask()
  await tap(page, '设置')
  await page.waitForTimeout(300)
  expect(await stack(page)).toEqual([report, prompt])
  await dev(page, 'hide()')
  await dev(page, `permission('ACCESS_FINE_LOCATION', 'granted')`)
  await dev(page, 'show()')
  await expect.poll(() => stack(page)).toEqual([report])
})

test('only a forced update holds the rider, and no link can say that there is one', async () => {
  const page = await phone()
  const update = 'pages/common/modal/update'
  const check = async (isForceUpdate: boolean | string) => {
    const data = { version: '9.0', versionNumber: 2099010100, updateContent: '<b>', isForceUpdate }
    await nextAnswer(page, 'appconfig/checkVersion', { code: 200, data })
    await front(page).getByText('检查新版本').click()
    await front(page).getByText('<b>').waitFor()
  }
  await dev(page, `open('${update}?versionNumber=1&updateContent=x&isForceUpdate=true')`)
  await expect.poll(() => stack(page)).toEqual([])

  const settings = 'pages/common/setting/index'
  await dev(page, `open('${settings}')`)
  await check('false')
  await tap(page, '跳过')
  await expect.poll(() => stack(page)).toEqual([settings])
  const ignored = await page.evaluate(() => localStorage.getItem('quorvel.APP_IGNORE_VERSION'))
  expect(ignored).toContain('2099010100')

  await check(true)
  expect(await front(page).getByText('跳过').count()).toBe(0)
  await page.mouse.click(5, 5)
  await page.goBack()
  await page.waitForTimeout(300)
  expect(await stack(page)).toEqual([settings, update])
})

test('a link brings neither the login of a computer nor an address to send goods to', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/common/login/login-scanCode?codeInfo=quorvel;8f2a;PC;10.0.0.7')
  await tap(page, '登录')
  await says(page, '获取登录信息失败')
  await expect.poll(() => stack(page)).toEqual([])
  const addressInfo = encodeURIComponent('{"consigneeName":"别人"}')
  await openRoute(page, `pages/common/user/user-address-edit?addressInfo=${addressInfo}`)
  const name = front(page).getByPlaceholder('填写联系人', { exact: true })
  expect(await name.inputValue()).toBe('')
})
