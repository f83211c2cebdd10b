import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, phone, stack } from './phone'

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

test('only a forced update holds the rider', async () => {
  const page = await phone()
  const route = 'pages/common/modal/update'
  const query = 'newVersion=9.0&newVersionNumber=2099010100&updateContent=%3Cb%3E&androidLinkUrl='
  await dev(page, `open('${route}?${query}javascript:alert(1)&isForceUpdate=true')`)
  await front(page).getByText('<b>').waitFor()
  expect(await front(page).getByText('跳过').count()).toBe(0)
  await page.mouse.click(5, 5)
  await page.goBack()
  await page.waitForTimeout(300)
  expect(await stack(page)).toEqual([route])

  await dev(page, `open('${route}?${query}https://a.example/&isForceUpdate=false')`)
  // Anybody's link can open this page: what it would install comes from the server alone.
  await tap(page, '立即更新')
  expect(page.context().pages()).toHaveLength(1)
  await tap(page, '跳过')
  await expect.poll(() => stack(page)).toEqual([route])
  const ignored = await page.evaluate(() => localStorage.getItem('quorvel.APP_IGNORE_VERSION'))
  expect(ignored).toContain('2099010100')
})
