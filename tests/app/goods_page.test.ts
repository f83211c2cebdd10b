/*
 * Changes one choice after another on the page of some goods and checks what depends on it: price,
 * postage, promises and the address of the order. Two shorter tests cover the favourite mark,
 * which the page and its sheet share, and the tabs, which both steer the scrolling and follow it.
 * Choices made in a sheet must last after it is closed with a step back, so the later checks build
 * on the earlier ones.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone } from './phone'

const goods = (code: string) => `pages/moto-goods/goods-detail?itemCode=${code}`
const tap = (page: Page, text: string) => front(page).getByText(text).first().click()
const sees = (page: Page, text: string) => front(page).getByText(text).first().waitFor()

test('another size, style, address or coupon changes all that depends on it', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, goods('A91001'))
  await sees(page, '优惠前¥599')

  await tap(page, '领券可减80元')
  // This coupon takes 80 off from 599 upwards, so the price must come to 599 - 80 = 519 once it
  // has been collected.
  const dearest = front(page).locator('.card', { hasText: '满599元可用' }).first()
  await dearest.getByText('领券').click()
  // The sheet is left only when the coupon is confirmed as collected.
  await dearest.getByText('已领取').waitFor()
  await page.goBack()
  await front(page).getByText('519').waitFor()

  await tap(page, '立即购买')
  await front(page).getByRole('button', { name: 'XL' }).click()
  await page.goBack()
  await front(page).locator('.amount', { hasText: '899' }).waitFor()
  // With the other size the price after the coupon has to disappear and not merely change.
  expect(await front(page).getByText('券后价').count()).toBe(0)

  await tap(page, '免运费')
  await tap(page, '新疆维吾尔自治区')
  await sees(page, '邮费30元')
  expect(await front(page).getByText('购物免运费').count()).toBe(0)
  // The second style keeps the region that was chosen, so its postage goes from 30 to 42 without
  // asking for the address again.
  await front(page).getByRole('tab').nth(1).click()
  await sees(page, '邮费42元')
  expect(await front(page).getByText('7天无理由退换货').count()).toBe(0)

  // The order goes where he wants it sent.
  for (let tap = 0; tap < 2; tap++)
    await front(page).getByRole('button', { name: '立即购买' }).last().click()
  // The first of the two clicks opened the sheet and the second confirmed it; `last()` finds the
  // key in the sheet once it is there.
  await sees(page, '确认订单')
  await sees(page, '山前路')
})

test('a favourite shows in the sheet of what can be done with the goods', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, goods('A91001'))
  await tap(page, '收藏')
  await front(page).locator('[aria-pressed=true]', { hasText: '收藏' }).waitFor()
  await front(page).getByLabel('更多', { exact: true }).click()
  // The sheet offers the opposite of the present state, and using it must also release the mark on
  // the page beneath.
  await tap(page, '取消收藏')
  await front(page).locator('[aria-pressed=false]', { hasText: '收藏' }).waitFor()
})

test('the tabs lead to their sections and follow them', async () => {
  const page = await phone(goods('A91001'))
  // Sections that load late would push the later ones down, so the questions are awaited before
  // anything is measured.
  await front(page).locator('.question').first().waitFor()
  await front(page).locator('.column').hover()
  await page.mouse.wheel(0, 1000)
  const tab = (name: string) => front(page).getByRole('tab', { name, exact: true })
  await tab('产品尺码').click()
  await expect.poll(() => tab('产品尺码').getAttribute('aria-selected')).toBe('true')
  const top = async (text: string) =>
    (await front(page).locator('section', { hasText: text }).boundingBox())!.y
  const bar = (await front(page).locator('.tabs').boundingBox())!
  // The section has to begin right under the tabs: with a bar at 44 that is 46 high, its top
  // belongs at 90. Less than 3 pixels of difference are allowed for rounding.
  expect(Math.abs((await top('产品尺码')) - bar.y - bar.height)).toBeLessThan(3)
  await front(page).locator('.column').hover()
  await page.mouse.wheel(0, -900)
  // Scrolling by hand must move the selection too, not only a tap on a tab.
  await expect.poll(() => tab('产品尺码').getAttribute('aria-selected')).toBe('false')
})
