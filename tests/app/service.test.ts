import { expect, test } from 'vitest'
import { front, logIn, phone, stack } from './phone'

test('a rider books maintenance from the mall, pays, and finds it among his orders', async () => {
  const page = await phone()
  await logIn(page)
  const key = (name: string) => front(page).getByRole('button', { name })
  await page.evaluate(`quorvelDev.answer('alipay', 'success')`)

  await page.locator('.tab-bar').getByText('商城').tap()
  await front(page).getByText('开心收下').tap()
  await key('做保养').tap()
  const card = front(page).locator('article', { hasText: '小保养' })
  const total = front(page).locator('footer .amount b')
  await front(page).locator('.store').waitFor()
  await expect.poll(() => total.textContent()).toBe('265.2')

  await card.getByRole('button', { name: '更换' }).first().tap()
  await front(page).getByText('100%全合成').tap()
  await expect.poll(() => card.textContent()).toContain('×3')
  await expect.poll(() => total.textContent()).toBe('313.5')

  await key('立即购买').tap()
  await key('预约时间').tap()
  await page.locator('.slots button:not(.full)').first().tap()
  await page.locator('.slots + footer button').tap()
  await key('立即支付').tap()
  await front(page).getByText('支付成功').waitFor()
  await key('查看订单').tap()
  await front(page).getByText('服务门店').waitFor()
  expect(await stack(page)).toEqual([
    'pages/moto-goods/motor-service',
    'pages/moto-order/order-service-detail',
  ])
  await front(page).getByText('313').first().waitFor()
})
