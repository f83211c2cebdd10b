/*
 * Hands the app what reaches it from outside its pages (tapped pushes, launch texts, clipboard
 * codes, a fresh start) and checks which pages open in answer. Input goes in through
 * `window.quorvelDev`, which `phone` has already waited for. Results are read from `stack`, which
 * lists the pages above the tabs, or from the URL hash where a tab is meant to open. Where nothing
 * may happen there is no event to poll for, so those checks sleep for a fixed time first.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone, stack, swipe } from './phone'

const push = (page: Page, payload: unknown) =>
  page.evaluate((message) => (window as any).quorvelDev.pushClick(message), { payload })
const routeOf = (page: Page) => new URL(page.url()).hash

test('a tapped push opens what it names, but nothing over a chat', async () => {
  const page = await phone()
  await logIn(page)
  // The payload goes in once as JSON text and afterwards as a plain object: the app has to take
  // both. The link id 7 ends up in the route as `C2C7`.
  await push(page, JSON.stringify({ pathType: 1, type: 'SINGLE_CHAT', linkId: 7 }))
  await expect.poll(() => routeOf(page)).toContain('single-chat?conversationId=C2C7')
  await push(page, { pathType: 1, type: 'CIRCLE', linkId: 33001 })
  // The chat is already in front, so an immediate check would pass even if the article were about
  // to open. The pause gives it time to appear.
  await page.waitForTimeout(1300)
  expect(await stack(page)).toEqual(['pages/common/chat/single-chat'])

  await page.goBack()
  // A lone `%` is no valid percent escape, and `decodeURIComponent` throws on it. The text must
  // still arrive as `100%`, cut off before `&x=1`.
  await push(page, { pathType: 2, linkUrl: '/pages/common/no-data?desc=100%&x=1' })
  await front(page).getByText('100%', { exact: true }).waitFor()
  expect(await stack(page)).toEqual(['pages/common/no-data'])

  // Here `pathType` is a string instead of a number. The empty stack shows that the no-data page
  // was left as well, and the mall opened as a tab.
  await push(page, { pathType: '2', linkUrl: '/pages/moto-goods/mall' })
  await expect.poll(() => routeOf(page)).toContain('moto-goods/mall')
  expect(await stack(page)).toEqual([])
})

test('a push that comes while the app is in front opens the same once it is tapped', async () => {
  const page = await phone()
  const payload = JSON.stringify({ pathType: 1, type: 'CIRCLE', linkId: 33001 })
  await page.evaluate((inner) => {
    const { quorvelDev } = window as any
    quorvelDev.platform('ios')
    quorvelDev.pushReceive({ type: 'receive', payload: { title: '', body: '', payload: inner } })
    // The tap gets the notice that the app put up for the received push, not the payload itself,
    // so the way from receiving to tapping is covered whole.
    quorvelDev.pushClick(quorvelDev.notices().at(-1))
  }, payload)
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
})

test('a shared link opens its content once', async () => {
  const page = await phone()
  const launch = (link: string) =>
    page.evaluate((text) => {
      const { quorvelDev } = window as any
      quorvelDev.launch(text)
      // The launch text stays the same through both shows. An app that opened it at each show
      // would have the article on the stack twice.
      quorvelDev.hide()
      quorvelDev.show()
      quorvelDev.show()
    }, link)
  await launch(JSON.stringify({ articleId: 33001, articleType: 'CIRCLE', shareCode: 'undefined' }))
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
  // This launch names no article, so the stack must stay as the first launch left it.
  await launch(JSON.stringify({ name: '', path: '', query: '', id: 0 }))
  await page.waitForTimeout(900)
  expect(await stack(page)).toEqual(['pages/article-detail/circle-article'])
})

test('a lottery code on the clipboard is taken off it once it has been good for something', async () => {
  // Without these permissions the page's own reads and writes of the clipboard would be refused.
  const page = await phone('', { permissions: ['clipboard-read', 'clipboard-write'] })
  const copy = (text: string) =>
    page.evaluate((value) => navigator.clipboard.writeText(value), text)
  const clipboard = () => page.evaluate(() => navigator.clipboard.readText())
  const show = () => page.evaluate('quorvelDev.show()')
  // This code opens nothing and must stay on the clipboard. The one further down opens the popup
  // and must be gone afterwards.
  await copy('帮我助力 #Zz12Cd34# 谢谢')
  await show()
  await page.waitForTimeout(900)
  expect(await stack(page)).toEqual([])
  expect(await clipboard()).toContain('Zz12Cd34')
  await copy('帮我助力 #Ab12Cd34# 谢谢')
  await show()
  await expect.poll(() => stack(page)).toEqual(['pages/common/popup-lottery-help'])
  expect(await clipboard()).toBe('')
})

/** Starts the app again as if it hadn't run for long, with the ad's draw won. */
async function startAgain(page: Page, forget: string) {
  // An init script runs at the next load, not now, so the key goes and the draw is fixed when the
  // reload below starts the app.
  await page.addInitScript((key) => {
    localStorage.removeItem(`quorvel.${key}`)
    Math.random = () => 0.3
  }, forget)
  await page.reload()
}

test('the start-up ad leaves by itself and not over what came after it', async () => {
  const page = await phone()
  // Its seconds pass when the test says so.
  await page.addInitScript(() => {
    // `Date.now` stands still until `passed` is set; timers run on as usual. At 2000 the ad offers
    // to skip with 4 left, and at 6000 its time is up.
    const start = Date.now()
    Object.assign(window, { passed: 0 })
    Date.now = () => start + (window as any).passed
  })
  await startAgain(page, 'LAST_AD_TIME')
  await front(page).getByText('点击跳转详情页').waitFor()
  await page.evaluate('passed = 2000')
  await front(page).getByText('跳过 4').waitFor()
  // The page is opened while the ad still runs. When the ad ends it has to take itself out from
  // below, not whatever is on top.
  await openRoute(page, 'pages/common/no-data')
  await page.evaluate('passed = 6000')
  await page.locator('[data-route="pages/common/ad"]').waitFor({ state: 'detached' })
  expect(await stack(page)).toEqual(['pages/common/no-data'])
})

test('the guide shows once, holds the back key and ends on its last slide', async () => {
  const page = await phone()
  await startAgain(page, 'APP_VERSION_CODE')
  await front(page).getByText('全新装备库上线').waitFor()
  await page.goBack()
  expect(await stack(page)).toEqual(['pages/common/guide/guide-page'])
  // Three swipes lead from the first slide to the last, where the button that ends the guide is.
  for (let slide = 0; slide < 3; slide++) await swipe(page, 'left')
  await front(page).getByText('立即开启').click()
  await expect.poll(() => stack(page)).toEqual([])
})
