/*
 * Exercises the feed of short videos: swiping, liking, commenting, seeking, logging in on top of
 * it, and answers that come late or not at all. `open` prepares a page and then leads it to the
 * feed, while `players` reads the state of the video elements themselves. Most checks poll,
 * because playback and answers settle in their own time. Where something must not happen, a fixed
 * wait comes first, so that a wrong reaction has time to show.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import {
  doubleTap,
  front,
  logIn,
  loseAnswer,
  nextAnswer,
  openRoute,
  phone,
  says,
  stack,
  swipe,
} from './phone'

const feed = 'pages/article-detail/circle-short-video'

/**
 * `prepare` runs between the start of the app and the opening of the feed, so listeners, a login
 * or an arranged answer are in place for the feed's first request.
 */
async function open(query: string, prepare?: (page: Page) => unknown) {
  const page = await phone()
  await prepare?.(page)
  await openRoute(page, `${feed}?${query}`)
  return page
}

/** The text beside each video that plays, and how many hold a source. */
const players = (page: Page) =>
  page.evaluate(() => {
    const videos = [...document.querySelectorAll<HTMLVideoElement>('article video')]
    // A video that has been told to play but hasn't moved yet stands at 0 and doesn't count as
    // playing.
    const playing = videos.filter((video) => !video.paused && video.currentTime > 0)
    return {
      playing: playing.map((video) => video.closest('article')!.querySelector('p')!.textContent),
      loaded: videos.filter((video) => video.hasAttribute('src')).length,
    }
  })

/**
 * Compares the whole list, so a second video playing at the same time fails the check too.
 */
const plays = (page: Page, title: string) =>
  expect.poll(async () => (await players(page)).playing).toEqual([title])
const loads = (page: Page, count: number) =>
  expect.poll(async () => (await players(page)).loaded).toBe(count)

/**
 * Sections off the screen are inert; leaving them out confines buttons and texts to the video in
 * view.
 */
const shown = (page: Page) => front(page).locator('section:not([inert]) > .inner > article')

test('swipes lead through the videos; one plays, few are loaded, the list is asked for once a page', async () => {
  const asked: string[] = []
  const page = await open('articleId=37001', (fresh) =>
    fresh.on('request', (request) => {
      const { pathname, searchParams } = new URL(request.url())
      if (pathname.endsWith('getCircleVideoRecommendV2'))
        asked.push(`${searchParams.get('articleId')} ${searchParams.get('page')}`)
    }),
  )
  const titles = [
    '清晨第一个弯',
    '沿海公路横屏版',
    '雪山脚下的公路',
    '云海倒放',
    '摔得很慢，所以没事。',
  ]
  for (const title of titles) {
    await plays(page, title)
    // The first video has none before it, so two hold a source; from the second on it is three.
    await loads(page, title === titles[0] ? 2 : 3)
    if (title !== titles.at(-1)) await swipe(page, 'up')
  }
  await swipe(page, 'down')
  await plays(page, '云海倒放')
  // Five videos and a step back have cost a single request, for page 1 of the list.
  expect(asked).toEqual(['37001 1'])
})

/** Its notice holds back taps for a while. */
async function logInFirst(page: Page) {
  await logIn(page)
  // Waits until the notice has left the document, since a tap made before could be swallowed.
  await page.getByText('登录成功').waitFor({ state: 'detached' })
}

test('a double tap likes the shown video and never takes a like back; one tap pauses', async () => {
  const page = await open('articleId=37001', logInFirst)
  // Two loaded videos mean that the next one is there to swipe to.
  await loads(page, 2)
  await swipe(page, 'up')
  await plays(page, '沿海公路横屏版')

  const like = shown(page).getByRole('button', { name: '点赞' })
  const before = Number(await like.innerText())
  await doubleTap(page, 150, 300)
  await expect.poll(() => like.innerText()).toBe(String(before + 1))
  // Keeps the two double taps apart, so that they aren't taken for one run of four taps.
  await page.waitForTimeout(900)
  await doubleTap(page, 150, 300)
  // Gives a like taken back or a pause time to show, because the two checks that follow read only
  // once.
  await page.waitForTimeout(900)
  expect(await like.getAttribute('aria-pressed')).toBe('true')
  expect((await players(page)).playing).toEqual(['沿海公路横屏版'])

  await page.touchscreen.tap(150, 300)
  await shown(page).getByAltText('已暂停').waitFor()
  await swipe(page, 'down')
  await plays(page, '清晨第一个弯')
  // The like went to the second video; the first still shows its own count.
  expect(await shown(page).getByRole('button', { name: '点赞' }).innerText()).toBe('43')
})

test('who logs in over the videos finds his own marks on each', async () => {
  const page = await open('articleId=37001')
  await plays(page, '清晨第一个弯')
  const favor = () => shown(page).getByRole('button', { name: '收藏' }).getAttribute('aria-pressed')
  const follow = () => shown(page).getByRole('button', { name: '关注' }).count()
  // The guest's state is the base for comparison: not a favourite, and one button to follow the
  // author.
  expect([await favor(), await follow()]).toEqual(['false', 1])
  await loads(page, 2)
  await logInFirst(page)
  await expect.poll(favor).toBe('true')
  // The button to follow disappears once the author is followed, so a count of zero means that he
  // is.
  expect(await follow()).toBe(0)
  await swipe(page, 'up')
  await plays(page, '沿海公路横屏版')
  await expect.poll(follow).toBe(0)
})

test('after a lost answer each video shows what the rider likes', async () => {
  const page = await open('articleId=37001', logInFirst)
  // A locator is looked up afresh at every use, so this one follows the swipes and means whichever
  // video is in view.
  const like = shown(page).getByRole('button', { name: '点赞' })
  const isLiked = () => like.getAttribute('aria-pressed')
  await plays(page, '清晨第一个弯')
  await like.click()
  await expect.poll(isLiked).toBe('true')
  for (const title of ['沿海公路横屏版', '雪山脚下的公路']) {
    await swipe(page, 'up')
    await plays(page, title)
  }
  // Concerns the like of the third video. The way back then ends at the first, whose like, given
  // before, must have outlived the lost answer.
  await loseAnswer(page, 'common/setLike')
  await like.click()
  await expect.poll(isLiked).toBe('true')
  for (const title of ['沿海公路横屏版', '清晨第一个弯']) {
    await swipe(page, 'down')
    await plays(page, title)
  }
  await expect.poll(isLiked).toBe('true')
})

test('a record that arrives under another page starts nothing until the rider is back', async () => {
  // Holds the record back long enough for the report page to cover the feed before it arrives.
  const page = await open('articleId=37001', (fresh) =>
    nextAnswer(fresh, 'motorCircle/getCircleArticleV3', 'slow'),
  )
  await openRoute(page, 'pages/common/report')
  // Asks for attached, not visible, because the videos now lie under another page.
  await page.locator('article video').first().waitFor({ state: 'attached' })
  await page.waitForTimeout(500)
  expect((await players(page)).playing).toEqual([])
  await page.goBack()
  await plays(page, '清晨第一个弯')
})

test('the back key closes the comments first; a comment counts on the video it was written for', async () => {
  const page = await open('articleId=37001&commentId=37001005', logInFirst)
  const first = front(page).locator('.thread').first()
  await expect.poll(() => first.innerText()).toContain('翻了三遍')
  await front(page).getByText('说点什么').last().tap()
  await front(page).locator('textarea').fill('下周也去')
  await front(page).getByText('发送').tap()
  await expect.poll(() => first.innerText()).toContain('下周也去')

  // The first key back closes the comments and leaves the feed on the stack; the count of 8
  // already includes the comment just written.
  await page.goBack()
  await first.waitFor({ state: 'hidden' })
  expect(await stack(page)).toEqual([feed])
  expect(await shown(page).getByRole('button', { name: '评论' }).innerText()).toBe('8')

  // This comment is sent from the first video, but its answer arrives after the swipe. The second
  // video must therefore keep its 3, while the first goes from 8 to 9.
  await nextAnswer(page, 'common/setCommentV2', 'slow')
  await shown(page).getByText('说点什么').tap()
  await front(page).locator('textarea').fill('还有一句')
  await front(page).getByText('发送').tap()
  await page.goBack()
  // Until nothing covers the video any more.
  await shown(page).getByText('说点什么').tap({ trial: true })
  await swipe(page, 'up')
  await says(page, '评论成功')
  const count = () => shown(page).getByRole('button', { name: '评论' }).innerText()
  await expect.poll(count).toBe('3')
  await swipe(page, 'down')
  await expect.poll(count).toBe('9')

  await page.goBack()
  await expect.poll(() => stack(page)).toEqual([])
})

test('a finger on the line takes the video elsewhere', async () => {
  const page = await open('articleId=37001')
  await plays(page, '清晨第一个弯')
  const line = shown(page).getByRole('slider')
  await line.hover() // which waits until the page has come in
  const { x, y, width } = (await line.boundingBox())!
  await page.mouse.move(x + 20, y + 10)
  await page.mouse.down()
  // The film runs for 30 seconds, so 0.52 of the width is 15.6: shown as 00:15, and enough to pass
  // the check for more than 15 below.
  await page.mouse.move(x + width * 0.52, y + 10)
  await shown(page).getByText('00:15 / 00:30').waitFor()
  await page.mouse.up()
  const time = () => page.evaluate(() => document.querySelector('video')!.currentTime)
  await expect.poll(time).toBeGreaterThan(15)
})

test('what fails to come is asked for at the next swipe, and a deleted video says so', async () => {
  const page = await open('articleId=37001', (fresh) =>
    nextAnswer(fresh, 'motorCircle/getCircleVideoRecommendV2', 'missing'),
  )
  await plays(page, '清晨第一个弯')
  await page.waitForTimeout(1000)
  // Without the list there is no next video, so the one opened by its number is the only one
  // loaded.
  expect((await players(page)).loaded).toBe(1)
  await swipe(page, 'up')
  // The finger may bring the next one at once.
  await expect.poll(async () => (await players(page)).loaded).toBeGreaterThan(1)

  await openRoute(page, `${feed}?articleId=37404`)
  await front(page).getByText('视频已删除').waitFor()
})
