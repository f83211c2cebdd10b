import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { drag, front, logIn, openRoute, phone } from './phone'

const rows = (page: Page) => front(page).locator('.rows button')
const marked = (page: Page) => front(page).locator('.rows [aria-pressed=true] b')
test('a rider gets the place that is marked on the map', async () => {
  const page = await phone('', {
    geolocation: { latitude: 30.27, longitude: 120.15 },
    permissions: ['geolocation'],
  })
  await logIn(page)
  await openRoute(page, 'pages/article-pub/circle-article')
  const place = front(page).locator('section .name').first()
  await expect.poll(() => place.innerText()).toContain('杭州市')
  const pick = async () => {
    await place.click()
    await rows(page).nth(3).waitFor()
  }
  const confirm = () => front(page).getByText('确定').click()

  // Where the map stops after a drag, the list begins anew.
  await pick()
  const before = await rows(page).nth(1).innerText()
  await drag(page, { x: 200, y: 250 }, { x: -120, y: -150 })
  await expect.poll(() => rows(page).nth(1).innerText()).not.toBe(before)
  expect(await marked(page).innerText()).toBe('位置')
  // The second tap comes while the map still follows the first.
  const second = await rows(page).nth(2).locator('b').innerText()
  await rows(page).nth(1).click()
  await rows(page).nth(2).click()
  expect(await marked(page).innerText()).toBe(second)
  await confirm()
  await expect.poll(() => place.innerText()).toContain(second)

  await pick()
  await front(page).getByText('搜索地点').click()
  await front(page).getByPlaceholder('搜点什么').fill('咖啡馆')
  await rows(page).nth(1).click()
  const found = await marked(page).innerText()
  expect(found).toContain('咖啡馆')
  await confirm()
  await expect.poll(() => place.innerText()).toContain(found)
})
