/*
 * Walks through the films tab to a programme and its episodes, watching at each step which players
 * run and whether they can be heard. `muted` gives one entry for each running player: an empty
 * list means that none runs, `[false]` that one plays with sound, `[true]` that one plays
 * silently. Comparing the whole list therefore also catches a player that goes on after its tab
 * was left.
 */
import { expect, test } from 'vitest'
import { front, phone, stack, swipe } from './phone'

test('from the tab of films a rider finds a programme, its episodes, and the next one in place', async () => {
  const page = await phone()
  const tab = (name: string) => front(page).getByRole('tab', { name })
  /** Of the players that run: whether they are muted. */
  const muted = () =>
    page.evaluate(() =>
      [...document.querySelectorAll('video')].flatMap((v) => (v.paused ? [] : v.muted)),
    )

  await tab('小视频').tap()
  await expect.poll(muted).toEqual([false])
  await swipe(page, 'right')
  await expect.poll(() => tab('热点').getAttribute('aria-selected')).toBe('true')
  await expect.poll(muted).toEqual([])
  await tab('独家').tap()
  await expect.poll(muted).toEqual([true])
  await tab('热点').tap()
  await expect.poll(muted).toEqual([])
  await tab('独家').tap()
  await front(page).getByRole('button', { name: '播放', exact: true }).waitFor()

  await front(page).getByRole('button', { name: '车型长测' }).tap()
  await front(page).getByText('往期视频').waitFor()
  await expect.poll(muted).toEqual([true])
  await front(page).getByText('老橡树 1200').tap()
  const comments = tab('评论')
  await expect.poll(() => comments.textContent()).toContain('评论 999')
  await front(page).getByRole('button', { name: '远帆 800 长测' }).tap()
  // The plus sign appears only with the second episode, so it tells that the page has changed its
  // content.
  await expect.poll(() => comments.textContent()).toContain('评论 999+')
  expect(await front(page).locator('h1').textContent()).toContain('远帆 800 长测')
  await expect.poll(muted).toEqual([false])
  // Two routes and not three: the next episode replaced the former one in place.
  expect(await stack(page)).toEqual([
    'pages/moto-article/article-program',
    'pages/article-detail/article-video',
  ])
})
