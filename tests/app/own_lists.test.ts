/*
 * Checks that a rider's own lists (history, favourites, listings) agree with the pages that change
 * them, whether those pages lie above or below the list. The tests go to and fro between the two.
 * Locators made from `front` are resolved anew at each use, so the same one means whichever page
 * is on top at that moment.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone, quiet, stack } from './phone'

const openPost = (page: Page, id: number) =>
  openRoute(page, `pages/article-detail/circle-article?id=${id}`)

test('what a guest has looked at stays on the phone, the last visit first', async () => {
  const page = await phone()
  const titles: string[] = []
  for (const id of [331502, 331505]) {
    await openPost(page, id)
    // `unshift` puts the later visit first: the title of 331505, then that of 331502, which is the
    // order the history must show.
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
  // The second look comes after a reload, so the entries must have been stored and not just held
  // in memory.
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
  await expectCards()
})

test('a favourite taken away in the list is none on the page below', async () => {
  const page = await phone()
  await logIn(page)
  await openPost(page, 331510)
  const star = front(page).getByRole('button', { name: '收藏' })
  // The post is a favourite in the sample data. Waiting for the pressed star makes sure that its
  // later change comes from the list.
  await expect.poll(() => star.getAttribute('aria-pressed')).toBe('true')
  await openRoute(page, 'pages/common/self/favor')
  // `nth` counts from 0, so this is the second entry. It has to be the post opened above, or its
  // star would stay pressed at the end.
  await front(page).getByText('取消收藏').nth(1).click()
  await front(page).getByRole('button', { name: '确定' }).click()
  await expect.poll(() => front(page).getByText('确定要取消收藏吗').count()).toBe(0)
  await page.goBack()
  await expect.poll(() => star.getAttribute('aria-pressed')).toBe('false')
})

test('a list of favourites follows the star on a page above it', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/common/self/favor-model')
  const rows = front(page).locator('.rows > .row')
  await rows.first().waitFor()
  const first = (await rows.first().locator('h3').textContent())!
  const kept = () => front(page).locator('.rows h3', { hasText: first }).count()
  const tapStar = async () => {
    const star = front(page).getByRole('button', { name: '收藏', exact: true })
    // The state is compared with the one before the tap, so the helper serves for setting and for
    // clearing the star.
    const before = await star.getAttribute('aria-pressed')
    await star.tap()
    await expect.poll(() => star.getAttribute('aria-pressed')).not.toBe(before)
    await quiet(page)
  }
  const openFirst = async () => {
    // The star has the list loaded anew: a tap on a row that is just replaced goes nowhere.
    await expect.poll(() => stack(page)).toHaveLength(1)
    await quiet(page)
    await front(page).locator('.rows h3', { hasText: first }).tap()
    await front(page).getByRole('button', { name: '收藏', exact: true, pressed: true }).waitFor()
  }
  // Two taps clear the star and set it again, so the row must still be there to open a second
  // time. The single tap after that leaves it cleared, and the row must go.
  await openFirst()
  await tapStar()
  await tapStar()
  await page.goBack()
  await openFirst()
  await tapStar()
  await page.goBack()
  await expect.poll(() => stack(page)).toHaveLength(1)
  // A list that hasn't loaded has no matching row either. Waiting for some row keeps the count of
  // 0 from passing too early.
  await rows.first().waitFor()
  await expect.poll(kept).toBe(0)
})

test('a listing shows its new price as soon as it was edited', async () => {
  const page = await phone()
  // The warning about swindlers has been read.
  await page.evaluate(() =>
    localStorage.setItem('quorvel.CHECK_SAFE_MODAL', '{ "count": 3, "time": 0 }'),
  )
  // The stored value is there before the app starts again. `logIn` needs `quorvelDev`, hence the
  // wait after the reload.
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
  await logIn(page)
  await openRoute(page, 'pages/moto-second/pub-second')
  await front(page).getByText('编辑').first().tap()
  await front(page).getByLabel('出售价格').fill('12345')
  await front(page).getByText('下一步').tap()
  await front(page).getByText('发布', { exact: true }).tap()
  await front(page).getByText('查看').first().waitFor()
  await page.goBack()
  await front(page).getByText('审核中').first().tap()
  // The price may be written with or without the thousands separator.
  await front(page).getByText('¥12345').or(front(page).getByText('¥12,345')).waitFor()
})
