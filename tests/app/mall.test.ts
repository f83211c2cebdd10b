import { expect, test } from 'vitest'
import { front, logIn, phone, stack } from './phone'

test('a rider finds goods by class and price, and a brand that he follows by its letter', async () => {
  const page = await phone()
  await logIn(page)
  const key = (name: string) => front(page).getByRole('button', { name })
  const titles = front(page).locator('.card h3')
  const prices = async () =>
    (await front(page).locator('.price span').allTextContents()).map((price) => Number(price))

  await page.locator('.tab-bar').getByText('商城').tap()
  await front(page).getByText('开心收下').tap()
  await front(page).getByText('四季骑行服').first().hover()
  await page.mouse.wheel(0, 900)
  await key('回到顶部').tap()
  await key('碳纤维头盔').tap()
  await titles.first().waitFor()
  await key('筛选').tap()
  await key('1k-2k').tap()
  await key('确认').tap()
  await expect.poll(async () => (await prices())[0]).toBeGreaterThan(999)
  expect((await prices()).every((price) => price >= 1000 && price <= 2000)).toBe(true)
  expect(await front(page).locator('.card', { hasNotText: '碳纤维' }).count()).toBe(0)
  await page.goBack()

  await key('更多品牌').tap()
  await front(page).locator('.column span', { hasText: 'L' }).tap()
  await key('LOCKA').tap()
  const follow = front(page).locator('button', { hasText: '关注', hasNotText: '已关注' })
  await follow.tap()
  await key('已关注').waitFor()
  await key('全部').first().tap()
  await key('链条锁 104').tap()
  await expect
    .poll(() => stack(page))
    .toEqual([
      'pages/moto-goods/goods-select-class',
      'pages/moto-goods/goods-brand-detail',
      'pages/moto-goods/goods-list-class',
    ])
  await front(page).getByText('链条锁 104 黑色').first().waitFor()
  await key('已关注').tap()
  await follow.waitFor()
  await page.goBack()
  await follow.waitFor()
})

test('pictures that the line has lost come with it', async () => {
  const page = await phone()
  await page.route('**', (route) =>
    route.request().resourceType() === 'image'
      ? route.fulfill({ body: '', headers: { 'cache-control': 'no-store' } })
      : route.fallback(),
  )
  await page.locator('.tab-bar').getByText('商城').tap()
  const lost = page.locator('img[src*="#http"]')
  await lost.first().waitFor({ state: 'attached' })
  await page.unroute('**')
  // Some may fail only now.
  const lostAfter = async () => {
    await page.evaluate(() => dispatchEvent(new Event('online')))
    await page.waitForTimeout(300)
    return lost.count()
  }
  await expect.poll(lostAfter).toBe(0)
  expect(await front(page).locator('img[src^="http"], img[src^="/"]').count()).toBeGreaterThan(0)
})
