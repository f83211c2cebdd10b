/*
 * Follows an order for maintenance in two ways: a logged-in rider goes from the mall through
 * parts, store and time to payment, and a guest makes his choices first and logs in afterwards.
 * The first test checks that price and store keep pace with each choice up to the finished order.
 * The second takes a picture of the guest's choices before login and compares it with the page
 * after the data has been asked for again.
 */
import { expect, test } from 'vitest'
import { front, logIn, phone, quiet, stack } from './phone'

test('a rider books maintenance from the mall, pays, and finds it among his orders', async () => {
  const page = await phone()
  await logIn(page)
  const key = (name: string) => front(page).getByRole('button', { name })
  // Settles the outcome of the payment beforehand, since the tap on 立即支付 further down leads
  // straight to it.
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
  // The other oil and its three units raise the sum by 48.3, from 265.2 to 313.5.
  await expect.poll(() => total.textContent()).toBe('313.5')

  await key('立即购买').tap()
  await key('更换保养门店').tap()
  const other = front(page).locator('button:has(.picture)').nth(1)
  // Read before the tap, while the list of stores is still in view, to compare with the order
  // afterwards.
  const chosen = await other.locator('b').textContent()
  await other.tap()
  const store = front(page).locator('.store b')
  // The order names it once it has a price there.
  await expect.poll(() => store.textContent()).toBe(chosen)
  await page.goBack()
  await card.waitFor()
  // The store was changed in the order, yet the page beneath has to show it too.
  await expect.poll(() => store.textContent()).toBe(chosen)
  await key('立即购买').tap()
  await key('预约时间').tap()
  // Slots marked as full are passed over, so the test takes the first one that can be booked.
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
  // Matches part of a text, so 313.5 is found as well.
  await front(page).getByText('313').first().waitFor()
})

test('a guest who chooses and logs in to buy still has his store, ticks, counts and price', async () => {
  const motorCertInfo = JSON.stringify({ motorCertId: 502, modelId: 101 })
  const query = new URLSearchParams({ select: 'MAINTENANCE', motorCertInfo })
  const page = await phone(`pages/moto-goods/motor-service?${query}`)
  const total = front(page).locator('footer .amount b')
  const store = front(page).locator('.store b')
  await expect.poll(() => total.textContent()).toMatch(/\d/)

  const nearest = await store.textContent()
  await store.tap()
  await front(page).locator('button:has(.picture)').nth(1).tap()
  await expect.poll(() => store.textContent()).not.toBe(nearest)
  const cards = front(page).locator('article')
  await cards.nth(1).locator('header button').tap()
  await cards.first().locator('.count').last().tap()
  await page.keyboard.type('5')
  await page.locator('.mask').tap({ position: { x: 5, y: 200 } })
  // Gathers store, ticks, counts and price in this order; the checks below reach the counts as
  // `wanted[2]` and the price as `wanted[3]`.
  const look = async () => [
    await store.textContent(),
    await cards.locator('[aria-pressed]').evaluateAll((all) => all.map((k) => k.ariaPressed)),
    await cards.locator('.count').allTextContents(),
    await total.textContent(),
  ]
  await quiet(page)
  const wanted = await look()
  // Makes sure that the picture holds a real price and the typed count; two equally empty pages
  // would otherwise pass as equal.
  expect(wanted[3]).toMatch(/\d/)
  expect(wanted[2]).toContainEqual(expect.stringContaining('5'))

  // Starts to listen before the login, because the answer could otherwise come before anyone waits
  // for it. Awaiting it below keeps the comparison from running on the page as it was before the
  // login.
  const asked = page.waitForResponse(/matchServiceProject.*modelId=101/)
  await logIn(page)
  await asked
  await quiet(page)
  await expect.poll(look).toEqual(wanted)
})
