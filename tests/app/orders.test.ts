import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone, stack } from './phone'

test('a purchase stays one order, however often and oddly its payment ends', async () => {
  const page = await phone()
  await logIn(page)
  const alipay = (outcome: string) =>
    page.evaluate((it) => (window as any).quorvelDev.answer('alipay', it), outcome)
  async function tap(name: string) {
    // One that comes sooner, in the place of the last key, counts as the second of a double tap.
    await page.waitForTimeout(500)
    await front(page).getByRole('button', { name, exact: true }).last().tap()
  }
  const reads = (text: string) => front(page).getByText(text).first().waitFor()
  const top = async () => ((await stack(page)) as string[]).at(-1)

  // From the cart: cancelled, then paid from the order's own page without a report.
  await openRoute(page, 'pages/moto-goods/shop-car')
  const mask = front(page).locator('.card', { hasText: '冰丝面罩' })
  await mask.getByRole('button', { name: '选择' }).tap()
  await tap('去结算')
  await reads('确认订单')
  await alipay('cancel')
  await tap('立即支付')
  await reads('等待付款')
  await alipay('paidSilently')
  await tap('立即支付')
  await reads('支付成功')
  await tap('查看订单')
  await reads('等待卖家发货')
  await page.goBack()
  await expect.poll(top).toBe('pages/moto-goods/shop-car')
  await expect.poll(() => mask.count()).toBe(0)

  // From a page of goods: the money comes when the rider already reads of his orders.
  await openRoute(page, 'pages/moto-goods/goods-detail?itemCode=C92001')
  await tap('立即购买')
  await tap('立即购买')
  await reads('确认订单')
  await alipay('paidLate')
  await tap('立即支付')
  await expect.poll(top).not.toBe('pages/moto-order/create-order')
  await openRoute(page, 'pages/moto-order/order-list')
  await front(page).getByRole('tab', { name: '待发货' }).tap()
  const orders = front(page).locator('section:not([inert]) article:visible')
  const paid = async () =>
    (await orders.allTextContents()).slice(0, 3).map((text) => /实付款 ￥([\d.]+)/.exec(text)?.[1])
  await expect.poll(paid).toEqual(['30.40', '190.54', '19.90'])
})

test('the address of an order can be changed where it is chosen', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/moto-goods/goods-detail?itemCode=C92001')
  const tap = (text: string) => front(page).getByText(text, { exact: true }).last().tap()
  await tap('立即购买')
  await tap('立即购买')
  const shown = front(page).locator('.key .address')
  await shown.tap()
  await front(page).locator('.address[role=button]').first().tap()
  await shown.tap()
  const chosen = front(page).locator('.address.chosen[role=button]')
  await chosen.getByRole('button', { name: '编辑地址' }).tap()
  await front(page).getByPlaceholder('填写详细收货地址').fill('骑士街 67 号')
  await tap('保存地址')
  await chosen.getByText('骑士街 67 号').waitFor()
  await page.goBack()
  await shown.getByText('骑士街 67 号').waitFor()
})
