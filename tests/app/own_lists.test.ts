import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone } from './phone'

const openPost = (page: Page, id: number) =>
  openRoute(page, `pages/article-detail/circle-article?id=${id}`)

test('what a guest has looked at stays on the phone, the last visit first', async () => {
  const page = await phone()
  const titles: string[] = []
  for (const id of [331502, 331505]) {
    await openPost(page, id)
    titles.unshift((await front(page).locator('h1').textContent())!)
    await page.goBack()
  }
  const cards = front(page).locator('.rows > .row')
  const expectCards = async () => {
    await openRoute(page, 'pages/common/self/history')
    await expect.poll(() => cards.count()).toBe(2)
    for (const [place, title] of titles.entries())
      expect(await cards.nth(place).textContent()).toContain(title)
  }
  await expectCards()
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
  await expectCards()
})

test('a favourite taken away in the list is none on the page below', async () => {
  const page = await phone()
  await logIn(page)
  await openPost(page, 331510)
  const star = front(page).getByRole('button', { name: '收藏' })
  await expect.poll(() => star.getAttribute('aria-pressed')).toBe('true')
  await openRoute(page, 'pages/common/self/favor')
  await front(page).getByText('取消收藏').nth(1).click()
  await front(page).getByRole('button', { name: '确定' }).click()
  await expect.poll(() => front(page).getByText('确定要取消收藏吗').count()).toBe(0)
  await page.goBack()
  await expect.poll(() => star.getAttribute('aria-pressed')).toBe('false')
})
