/*
 * Drives the app in a browser the size of a phone and checks the article page as a rider uses it:
 * reading, commenting, paging through the talk, losing the login and recovering an unsent comment.
 * Helpers log in, open routes and plant or hold back answers, while `front` narrows searches to
 * the page on top. Much of the page settles late, so most results are polled for.
 */
import { expect, test } from 'vitest'
import { front, hold, logIn, nextAnswer, openRoute, phone, says } from './phone'

const article = 'pages/article-detail/article'

test('a rider reads an article, talks below it, and finds the feed where he left it', async () => {
  const page = await phone()
  await logIn(page)
  const key = (name: string) => front(page).getByRole('button', { name, exact: true })
  const card = front(page).getByText('拉力车又添新丁').first()
  await page.getByText('登录成功').waitFor({ state: 'hidden' })
  const { y } = (await card.boundingBox())!
  await page.mouse.move(195, 500)
  await page.mouse.wheel(0, 150)
  await expect.poll(async () => (await card.boundingBox())!.y).toBeCloseTo(y - 150)
  // Measured after the scroll; the last line of the test expects the very same box once the
  // article is closed.
  const before = (await card.boundingBox())!
  // A tap by locator may scroll the feed first.
  await page.touchscreen.tap(before.x + 50, before.y + 10)
  await front(page).getByText('正式亮相').waitFor()
  await key('点赞').last().tap()
  await expect.poll(() => key('点赞').last().getAttribute('aria-pressed')).toBe('true')

  await front(page).getByText('说点什么').tap()
  await front(page).locator('textarea').fill('第一句')
  await key('图片').tap()
  // The wait begins before the tap, or the event could pass unnoticed.
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('menuitem', { name: '从相册选择' }).tap()
  await (await chooser).setFiles('server/media/scene-01.jpg')
  // The key carries the state of the upload in its text. Sending waits until that is gone, so that
  // the comment has its picture.
  await expect.poll(() => key('删除图片').textContent()).not.toMatch('上传')
  await key('发送').tap()
  const mine = front(page).getByRole('article').filter({ hasText: '第一句' })
  await mine.getByAltText('').last().waitFor()
  await expect.poll(() => front(page).getByText('全部评论').textContent()).toContain('34')

  await mine.getByText('回复').tap()
  await front(page).locator('textarea').fill('第二句')
  await key('发送').tap()
  const answer = front(page).getByText('第二句', { exact: true })
  // Held for 600 ms, the press counts as a long one and opens the menu with the delete entry.
  await answer.click({ delay: 600 })
  await page.getByRole('menuitem', { name: '删除' }).tap()
  await expect.poll(() => answer.count()).toBe(0)
  // Deleting the answer must leave the comment above it, and the count falls back to the 34 it had
  // before the answer.
  await expect.poll(() => mine.count()).toBe(1)
  expect(await key('评论').last().innerText()).toContain('34')

  await page.goBack()
  await expect.poll(() => card.boundingBox()).toEqual(before)
})

test('a page opened for a reply shows it, and the rest of the talk once', async () => {
  const page = await phone(`${article}?id=31001&commentId=31001906`)
  const linked = front(page).getByText('我的小踏板能跟上吗？')
  // The test has not scrolled yet, so the page must have brought the linked comment into view by
  // itself. While the comment is absent the value is undefined, which fails the check and lets the
  // poll go on.
  await expect.poll(async () => (await linked.boundingBox())?.y).toBeLessThan(500)
  const comments = front(page).getByRole('article')
  await expect
    .poll(
      async () => {
        // Each round of the poll scrolls on, which makes the list load its next part until the end
        // mark shows.
        await page.mouse.move(195, 400)
        await page.mouse.wheel(0, 3000)
        return front(page).getByText('没有更多了').count()
      },
      { interval: 200 },
    )
    .toBe(1)
  await front(page).getByText('查看3条回复').click()
  // 25 comments and 8 answers stand there in the end. The linked one was shown first and comes
  // again with its own part of the list, yet must appear once.
  await expect.poll(() => comments.count()).toBe(25 + 8)
  expect(await linked.count()).toBe(1)
})

test('comments that did not come are asked for again by a tap', async () => {
  const page = await phone()
  // The list asks again by itself when it is scrolled to its end: refused until the tap.
  await page.evaluate("addEventListener('click', () => (window.tapped = true), true)")
  await page.route('**/api/common/commentListV2*', async (route) => {
    // The listener runs in the capture phase on the window, ahead of handlers on the key itself,
    // so the request that the tap causes already finds the flag set.
    if (await page.evaluate('window.tapped')) return route.continue()
    await route.fulfill({ json: { code: 402, message: '请稍后' } })
  })
  await openRoute(page, `${article}?id=31002`)
  await front(page).getByText('点击重试').click()
  await front(page).getByText('暂无评论').waitFor()
})

test('a login that has ended leaves the article readable; the next one brings its marks', async () => {
  const page = await phone()
  await logIn(page)
  const over = { code: 406, message: '登录已过期', data: null }
  await nextAnswer(page, 'motorArticle/articleDetailV2', over)
  await nextAnswer(page, 'common/commentListV2', over)
  // Both are asked for with the login that has ended.
  const release = await hold(page, 'motorArticle/articleDetailV2')
  const comments = page.waitForRequest(/commentListV2/)
  await openRoute(page, `${article}?id=31001`)
  // The article's answer stays held until the comments are asked for. Released sooner, its 406
  // could end the login first, and the comments would be requested as a guest.
  await comments
  release()
  await front(page).getByText('手机号登录').waitFor()
  await page.goBack()
  await front(page).getByText('正式亮相').waitFor()
  await front(page).getByText('全部评论').waitFor()
  const favor = front(page).getByRole('button', { name: '收藏', exact: true }).last()
  expect(await favor.getAttribute('aria-pressed')).toBe('false')
  await logIn(page)
  // The page was not opened again, so it must have fetched the rider's marks itself after the
  // login.
  await expect.poll(() => favor.getAttribute('aria-pressed')).toBe('true')
})

test.each(['is lost', 'hangs'])(
  'a comment whose answer %s outlives the end of the app, and is not sent again',
  async (end) => {
    const page = await phone(`${article}?id=31001`)
    await logIn(page)
    const field = front(page).locator('textarea')
    await front(page).getByText('说点什么').tap()
    await field.fill('只写了一次')
    const stored: string[] = []
    await page.route('**/api/common/setCommentV2', async (route) => {
      // The request does reach the server, so the comment is stored in both cases. Then the app
      // gets an empty body or, when the answer hangs, nothing at all.
      await route.fetch()
      if (end === 'is lost') await route.fulfill({ body: '' })
      stored.push(route.request().postData()!)
    })
    const send = front(page).getByRole('button', { name: '发送', exact: true })
    await send.tap()
    await expect.poll(() => stored).toHaveLength(1)
    // Ends the app with the outcome unknown; the text has to outlive this for the field to show it
    // again.
    await page.reload()
    await front(page).getByText('说点什么').tap()
    await expect.poll(() => field.inputValue()).toBe('只写了一次')
    await send.tap()
    await says(page, '评论成功')
    await front(page).getByText('只写了一次').waitFor()
    // The route still stands after the reload and would have recorded a second request. The
    // success shown above therefore came without sending the comment twice.
    expect(stored).toHaveLength(1)
  },
)
