/*
 * Follows two versions of a model from being set aside to the comparison table. The first is added
 * on the detail page and the second on the parameter page; then the app restarts and another
 * model's page must show the same count. The last part checks that jumps inside the table land at
 * the right height.
 */
import { expect, test } from 'vitest'
import { front, openRoute, phone, stack } from './phone'

test('versions set aside anywhere are counted everywhere, outlast a restart and are compared', async () => {
  const page = await phone()
  const badge = () => front(page).locator('.badge, .van-badge').innerText()
  await openRoute(page, 'pages/moto-lib/model-detail?id=101')
  await front(page).getByRole('button', { name: '加入对比' }).first().click()
  await expect.poll(badge).toBe('1')

  await front(page).getByRole('button', { name: '查参数' }).click()
  // `\W` matches Chinese characters too, so one sign may precede the word: `+对比` fits, while
  // `加入对比` has two characters before it and doesn't.
  await front(page)
    .getByRole('button', { name: /^\W?对比$/ })
    .first()
    .click()
  await expect.poll(badge).toBe('2')

  // The reload clears the page's memory, so a count of 2 afterwards can only come from what was
  // kept.
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
  await openRoute(page, 'pages/moto-lib/model-params?modelId=102')
  await expect.poll(badge).toBe('2')
  await front(page).getByRole('button', { name: '车型对比' }).click()
  const chosen = front(page).getByRole('checkbox')
  await expect.poll(() => chosen.count()).toBe(2)
  await chosen.first().click()
  await chosen.last().click()
  // The number is part of the name, so this click also waits until both ticks have been counted.
  await front(page).getByRole('button', { name: '开始对比(2)' }).click()
  await front(page).getByText('共2款车').waitFor()

  // Far below, past rows that were never drawn.
  await front(page).getByRole('button', { name: '基本参数' }).click()
  await page.getByRole('button', { name: '保养周期' }).click()
  const first = front(page).getByRole('heading', { name: '保养周期' })
  const bar = front(page).locator('.bar', { hasText: '标配' })
  // Distance between the heading's top and the bar's lower edge: a heading at 200 under a bar at
  // 150 that is 50 high gives 0. It is polled because the table may still be moving.
  const gap = async () => {
    const [title, above] = [await first.boundingBox(), await bar.boundingBox()]
    return Math.abs(Math.round(title!.y - above!.y - above!.height))
  }
  await expect.poll(gap).toBeLessThanOrEqual(1)

  await front(page).getByRole('tab', { name: '综合对比' }).click()
  await front(page).getByRole('tab', { name: '轮胎对比' }).click()
  const heading = front(page).getByRole('heading', { name: '轮胎对比' })
  await expect.poll(async () => (await heading.boundingBox())!.y).toBeLessThan(300)
  expect(((await stack(page)) as string[]).at(-1)).toBe('pages/moto-lib/model-params-pk')
})
