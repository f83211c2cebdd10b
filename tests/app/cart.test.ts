import { expect, test } from 'vitest'
import { drag, front, hold, logIn, openRoute, phone, stack } from './phone'

test('a rider counts, deletes and moves goods of his cart, and compares what he kept', async () => {
  const page = await phone()
  await logIn(page)
  const key = (name: string) => front(page).getByRole('button', { name, exact: true })
  const cards = front(page).locator('.card')
  const total = front(page).locator('footer .total b')

  await openRoute(page, 'pages/moto-goods/shop-car')
  const mask = cards.filter({ hasText: '冰丝面罩' })
  await mask.getByRole('button', { name: '选择' }).tap()
  await expect.poll(() => total.textContent()).toBe('175.04')
  // Taps count while the price is on its way.
  const path = 'motorOrder/calculateShoppingCarPrice'
  const release = await hold(page, path)
  const asked = page.waitForRequest((request) => request.url().includes(path))
  const more = mask.getByRole('button', { name: '增加' })
  const count = mask.getByRole('textbox')
  const before = Number(await count.inputValue())
  await more.tap()
  await asked
  await more.tap()
  await expect.poll(() => count.inputValue()).toBe(String(before + 2))
  release()
  await count.fill('2')
  await key('去结算').tap()
  await expect.poll(() => total.textContent()).toBe('115.63')
  expect(await stack(page)).toEqual(['pages/moto-goods/shop-car'])

  const { x, y, width } = (await mask.locator('h3').boundingBox())!
  await drag(page, { x: x + width - 20, y: y + 10 }, { x: -150 })
  await front(page).locator('.delete:visible').first().waitFor()
  await mask.locator('xpath=../..').getByText('删除').tap()
  await expect.poll(() => mask.count()).toBe(0)
  await expect.poll(() => total.textContent()).toBe('0')

  await key('管理').tap()
  await cards.filter({ hasText: '加热手套' }).getByRole('button', { name: '选择' }).tap()
  await key('移入收藏夹').tap()
  await expect.poll(() => cards.filter({ hasText: '加热手套' }).count()).toBe(0)

  await openRoute(page, 'pages/moto-goods/goods-params?itemCode=A97001')
  await key('pk').tap()
  await front(page).locator('.add').tap()
  await front(page).getByRole('tab', { name: '我的收藏' }).tap()
  await front(page).locator('.row[aria-pressed]', { hasText: '加热手套' }).tap()
  await front(page).getByText('开始对比(2)').tap()
  await front(page).locator('.head', { hasText: '加热手套' }).waitFor()
})
