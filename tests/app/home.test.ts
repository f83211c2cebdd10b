/*
 * Examines the home page: how fast its first rows are laid out, and how its feeds behave on login,
 * without a network, on a pull and on a change of tab. `row`, `tab` and `place` find a card, a tab
 * and the scroll position, and many tests compare the position before and after a step, since a
 * feed must stay where it was left. Replies are prepared or held before the step that asks for
 * them. Storage in the browser carries a state across a reload, which is how restarts and a lost
 * network are acted out.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, hold, logIn, nextAnswer, phone, said, says, stack, still, swipe } from './phone'

const row = (page: Page, text: string) => front(page).locator('.rows > .row', { hasText: text })
const tab = (page: Page, name: string) => front(page).getByRole('tab', { name, exact: true })
/**
 * Finds the page by its route and not by `front`, so the position can be read whichever page lies
 * on top.
 */
const place = (page: Page) =>
  page.locator('[data-route="pages/main/home"] .scroller').evaluate((el) => el.scrollTop)

/** Layouts that a script forced while the app started, outside of a frame, until the first rows stood. */
async function forcedLayouts(page: Page) {
  // Words that turn in the search box are measured, too, and a busy machine gives them the time.
  await nextAnswer(page, 'search/getKeyRank', 'empty')
  const cdp = await page.context().newCDPSession(page)
  const events: any[] = []
  // Events come in batches, and the last of them arrive between `Tracing.end` and
  // `tracingComplete`. The promise is therefore made before the start and awaited after the end.
  cdp.on('Tracing.dataCollected', ({ value }) => events.push(...value))
  const complete = new Promise((resolve) => cdp.once('Tracing.tracingComplete', resolve))
  const categories =
    'blink.user_timing,devtools.timeline,disabled-by-default-devtools.timeline.stack'
  await cdp.send('Tracing.start', { categories })
  await page.reload()
  await page.waitForFunction(() => performance.getEntriesByName('rows stand').length)
  await cdp.send('Tracing.end')
  await complete
  await cdp.detach()
  const end = events.find(({ name }) => name === 'rows stand')
  // A trace covers several processes. Only the one that set the mark counts, and only what
  // happened before it.
  const before = events.filter(({ pid, ts }) => pid === end.pid && ts < end.ts)
  // A layout is reported below when it carries a stack, which means that a script forced it,
  // touches more than 10 objects and falls outside of the animation frames.
  const layouts = before.filter(({ name }) => name === 'Layout')
  // Without this, a trace that recorded nothing would look like a perfect result.
  expect(layouts.length).toBeGreaterThan(0)
  const frames = before.filter(({ name }) => name === 'FireAnimationFrame')
  // A frame that starts at 1000 and lasts 500 contains a layout at 1200 but not one at 1600.
  const isInFrame = ({ ts }: any) => frames.some((one) => ts > one.ts && ts < one.ts + one.dur)
  // The phone's bars are measured while there is nothing else.
  return layouts.filter(
    (layout) =>
      layout.args.beginData.stackTrace &&
      layout.args.beginData.dirtyObjects > 10 &&
      !isInFrame(layout),
  )
}

test('nothing measures the first rows before they stand, so the page is laid out once', async () => {
  const page = await phone()
  await page.addInitScript(() => {
    // Looks once per frame until a row exists. The mark is set in a timeout, so it falls after the
    // callback that found the row. As an init script it runs again on each reload, which
    // `forcedLayouts` depends on.
    const look = () =>
      document.querySelector('.rows > .row')
        ? setTimeout(() => performance.mark('rows stand'))
        : requestAnimationFrame(look)
    look()
  })
  // On a busy machine something later may come before the rows; what measures them does so at each start.
  await expect.poll(() => forcedLayouts(page)).toEqual([])
})

test('a like given on the page of a post stands on its card, where the feed was left', async () => {
  const page = await phone()
  await logIn(page)
  await page.locator('.mask').waitFor({ state: 'detached' })
  const card = row(page, '三台车一条线')
  await card.scrollIntoViewIfNeeded()
  // The position is read only when it no longer changes, or the comparison at the end would start
  // from a value in passing.
  await still(() => place(page))
  const like = card.getByRole('button').last()
  expect(await like.getAttribute('aria-pressed')).toBe('false')
  const before = await place(page)
  // Makes sure that the feed was really scrolled; comparing 0 with 0 would prove nothing.
  expect(before).toBeGreaterThan(500)

  await card.getByText('三台车一条线').tap()
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
  const key = front(page).locator('.toolbar').getByRole('button', { name: '点赞' })
  await key.tap()
  await expect.poll(() => key.getAttribute('aria-pressed')).toBe('true')
  await page.goBack()
  // The card has to take over the mark from the post's page while the feed stays exactly where it
  // was.
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  expect(await place(page)).toBe(before)
})

test('a feed that a guest has loaded takes his own marks when he logs in, and loses them after', async () => {
  const page = await phone()
  const like = row(page, '雨后的云岭盘山路').getByRole('button').last()
  const author = row(page, '云&雾#1能见度50%')
  await like.scrollIntoViewIfNeeded()
  await still(() => place(page))
  const before = await place(page)
  expect(await like.getAttribute('aria-pressed')).toBe('false')
  expect(await author.getByText('已关注').count()).toBe(0)

  await logIn(page)
  // The rows that a guest loaded are marked again in place: the like and the followed author
  // appear, and the scroll position must not move.
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  expect(await author.getByText('已关注').count()).toBe(1)
  expect(await place(page)).toBe(before)

  // The next call finds that the login has ended.
  await nextAnswer(page, 'motorArticle/articleListV6', { code: 406, message: '', data: null })
  // Opening this tab requests a feed and meets the 406 prepared above, which sends the rider to
  // the login page. After going back, the marks of the account must be gone.
  await tab(page, '热点').tap()
  await expect.poll(() => stack(page)).toEqual(['pages/common/login/login'])
  await page.goBack()
  await tab(page, '推荐').tap()
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('false')
})

test('without a network the page says so, and one tap brings the feed', async () => {
  const page = await phone()
  await page.addInitScript(() => {
    // Only calls to `/api/` fail, so a reload can still fetch the app itself. The flag lies in
    // `sessionStorage` because it has to survive that reload.
    const real = window.fetch
    window.fetch = (...call) =>
      sessionStorage.getItem('offline') && String(call[0]).startsWith('/api/')
        ? Promise.reject(new TypeError('Failed to fetch'))
        : real(...call)
  })
  await page.evaluate(() => sessionStorage.setItem('offline', 'yes'))
  await page.reload()
  await front(page).getByText('网络连接失败').waitFor()
  // With no feed at all the tabs are left out as well.
  expect(await front(page).getByRole('tab').count()).toBe(0)
  await front(page).getByText('点击重试').tap()
  // The message stood before the retry and stands after it, so there is no change to wait for; the
  // pause gives the failing call its time.
  await page.waitForTimeout(500)
  await front(page).getByText('网络连接失败').waitFor()

  await page.evaluate(() => sessionStorage.removeItem('offline'))
  await front(page).getByText('点击重试').tap()
  await row(page, '新手第一次上山').waitFor()

  // Rows that stand are not taken away when newer ones or a later page don't come.
  await page.evaluate(() => sessionStorage.setItem('offline', 'yes'))
  await swipe(page, 'down')
  await says(page, '网络连接失败')
  await row(page, '新手第一次上山').waitFor()
  await page.mouse.move(195, 500)
  // Each try scrolls further and then counts the message, because the end of the list may not be
  // reached at once.
  const end = async () => {
    await page.mouse.wheel(0, 5000)
    return front(page).getByText('网络连接失败').count()
  }
  await expect.poll(end, { interval: 200 }).toBe(1)
  expect(await row(page, '新手第一次上山').count()).toBe(1)
})

test('a feed that is pulled down is empty until its new rows come', async () => {
  const page = await phone()
  const first = row(page, '新手第一次上山')
  await first.waitFor()
  // Holding the reply keeps the feed in its loading state for as long as the checks need.
  const answer = await hold(page, 'motorArticle/articleListV6')
  await swipe(page, 'down')
  await first.waitFor({ state: 'detached' })
  await front(page).getByRole('status', { name: '加载中' }).waitFor()
  answer()
  await first.waitFor()
  expect(await front(page).getByRole('status', { name: '加载中' }).count()).toBe(0)
})

test('the bars are dark on a dark tab only, and each tab asks for its feed when it is shown', async () => {
  const page = await phone()
  const asked: string[] = []
  // Attached after `phone()` has returned, so feeds requested before that don't appear in the
  // list.
  page.on('request', (request) => {
    const url = new URL(request.url())
    if (url.pathname.endsWith('articleListV6')) asked.push(url.searchParams.get('select')!)
  })
  const bar = () =>
    front(page)
      .locator('nav.tab-bar')
      .evaluate((el) => getComputedStyle(el).backgroundColor)
  // The light colour is taken from the page and compared later, while the dark one is fixed.
  const light = await bar()
  await tab(page, '山路季').waitFor()
  await row(page, '新手第一次上山').waitFor()
  // The second one starts on the web page of the activity.
  for (const name of ['山路季', '独家']) {
    await swipe(page, 'left')
    await expect.poll(() => tab(page, name).getAttribute('aria-selected')).toBe('true')
  }
  await expect.poll(bar).toBe('rgb(37, 42, 52)')
  const search = front(page).locator('.search')
  expect(await search.evaluate((el) => getComputedStyle(el).backgroundImage)).toMatch('bg2')
  expect(await front(page).getByRole('button', { name: '发布' }).count()).toBe(1)

  await front(page).locator('.tab-bar').getByText('我的').tap()
  await expect.poll(bar).toBe(light)
  await front(page).locator('.tab-bar').getByText('首页').tap()
  // The dark tab is still the selected one when the rider returns, so the bar must turn dark
  // again.
  await expect.poll(bar).toBe('rgb(37, 42, 52)')

  await tab(page, '热点').tap()
  await row(page, '七台入门车型').last().waitFor()
  await expect.poll(bar).toBe(light)
  // One entry for the whole round: neither the swipes nor the visit to another main tab may have
  // requested a feed again.
  await expect.poll(() => asked).toEqual(['NEWMOTO'])
})

// Each case gives the key's name and then one of two outcomes: a page opened on the stack, or the
// main tab that shows afterwards. The other one is left blank.
test.each([
  ['骑行打卡', 'pages/moto-point/point-list', ''],
  ['匹配摩友', 'pages/common/login/login', ''],
  ['选车', '', 'pages/main/lib'],
  ['装备商城', '', 'pages/moto-goods/mall'],
  ['年度盘点', '', 'pages/main/home'],
])('the quick action %s', async (name, opened, shown) => {
  const page = await phone()
  await front(page).locator('main').getByRole('button', { name, exact: true }).click()
  if (opened) return expect.poll(() => stack(page)).toEqual([opened])
  await expect.poll(() => front(page).getAttribute('data-route')).toBe(shown)
  // This action stays on the home page and explains itself with a message; the other changes of
  // tab must be silent.
  if (shown === 'pages/main/home') await says(page, '请更新至最新版本,才可使用此功能')
  else expect(await said(page)).toEqual([])
})

test('an activity of the server gets a tab beside the recommended feed, for a day', async () => {
  const page = await phone()
  // Clears the kept settings so that the next start has to ask for them, and turns the personal
  // recommendations off, which is why the tab is called `首页` below.
  await page.evaluate(() => {
    localStorage.removeItem('quorvel.home-button-and-tab')
    localStorage.setItem('quorvel.personalized_recommendations', 'false')
  })
  const picture = '/media/scene-01.jpg'
  const activityTab = { activityId: 501, title: '骑行节', tabUrl: picture, tabSelectUrl: picture }
  const config = { code: 200, message: '', data: { buttons: [], activityTab } }
  await nextAnswer(page, 'appconfig/getHomeButtonAndTab', config)
  const names = () => front(page).getByRole('tab').allInnerTexts()
  // The prepared answer serves the first start only; on the second the tab has to come from what
  // was kept.
  for (let start = 0; start < 2; start++) {
    await page.reload()
    await tab(page, '骑行节').waitFor()
    // The activity's tab shows a picture, so its visible text is blank although it can be found by
    // its title.
    expect((await names()).slice(0, 4)).toEqual(['关注', '首页', '', '独家'])
    expect(await tab(page, '首页').getAttribute('aria-selected')).toBe('true')
  }

  const next = { ...activityTab, activityId: 502, title: '山野节' }
  const data = { buttons: [], activityTab: next }
  await nextAnswer(page, 'appconfig/getHomeButtonAndTab', { ...config, data })
  // The app comes back on another day.
  await page.evaluate(() => {
    const { now } = Date
    // Moves the clock on by 90,000,000 ms, which is 25 hours. The original function is taken out
    // first, or the new one would call itself.
    Date.now = () => now() + 90_000_000
    const { quorvelDev } = window as any
    // Leaving and returning without a reload makes the app look at the time again, and it must
    // fetch the new activity.
    quorvelDev.hide()
    quorvelDev.show()
  })
  await tab(page, '山野节').waitFor()
  expect((await names()).slice(0, 4)).toEqual(['关注', '首页', '', '独家'])

  await page.evaluate(() => {
    const key = 'quorvel.home-button-and-tab'
    // The clock still runs 25 hours ahead here and is right again after the reload. Of the 186,401
    // seconds subtracted, 90,000 only make up for that, so the entry will be 96,401 seconds old,
    // more than the 86,400 of a day.
    const old = { ...JSON.parse(localStorage.getItem(key)!), timer: Date.now() - 186_401_000 }
    localStorage.setItem(key, JSON.stringify(old))
  })
  await page.reload()
  await front(page).getByRole('button', { name: '骑行打卡' }).waitFor()
  // The quick action has been awaited, so the page is drawn and the missing tab isn't merely late.
  expect(await tab(page, '山野节').count()).toBe(0)
})
