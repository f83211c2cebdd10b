import { expect, test } from 'vitest'
import { front, phone, stack } from './phone'

test('a post that was opened from its picture stands grey in the feed from then on', async () => {
  const page = await phone()
  const color = () =>
    front(page)
      .getByText('新手第一次上山')
      .evaluate((title) => getComputedStyle(title).color)
  const unread = await color()
  const picture = front(page)
    .locator('.rows > .row', { hasText: '新手第一次上山' })
    .locator('img')
    .last()
  await picture.click()
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
  await page.goBack()
  const read = await color()
  expect(read).not.toBe(unread)

  await page.goto(new URL('/?again', page.url()).href)
  await expect.poll(color).toBe(read)
})

test('the feed pages to its end and shows whatever has a card', async () => {
  const page = await phone()
  const rows = front(page).locator('.rows > .row')
  await rows.first().waitFor()
  await expect
    .poll(
      async () => {
        await page.mouse.move(195, 400)
        await page.mouse.wheel(0, 4000)
        return front(page).getByText('没有更多了').count()
      },
      { interval: 200 },
    )
    .toBe(1)
  const empty = await rows.evaluateAll((all) => all.filter((row) => !row.childElementCount).length)
  // The sample data has a few kinds that no card shows.
  expect(await rows.count()).toBeGreaterThan(20)
  expect(empty).toBeLessThan(5)
})
