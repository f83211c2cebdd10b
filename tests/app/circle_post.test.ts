import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, hold, logIn, openRoute, phone, stack, still, swipe } from './phone'

const route = 'pages/article-detail/circle-article'
const open = (page: Page, query: string) => openRoute(page, `${route}?${query}`)
const key = (page: Page, name: string) => front(page).getByRole('button', { name, exact: true })
const tab = (page: Page, name: string) => front(page).getByRole('tab', { name })
const top = async (page: Page, text: string) =>
  Math.round((await front(page).getByText(text, { exact: true }).first().boundingBox())!.y)

test('its pictures turn under the finger and open at the one in sight', async () => {
  const page = await phone(`${route}?id=33001`)
  await front(page).getByText('1/5').waitFor()
  await swipe(page, 'left', 250)
  await front(page).getByText('2/5').tap()
  await expect.poll(() => page.locator('[data-route$="image-preview"]').count()).toBe(1)
  await front(page).locator('header', { hasText: '2/5' }).waitFor()
  await page.goBack()
  await front(page).getByText('云&雾 #1 能见度50%').waitFor()
  await front(page).getByText('2/5').waitFor()
})

test('the comment key leads to the comments, then writes one, which shows', async () => {
  const page = await phone()
  await logIn(page)
  await open(page, 'id=33001')
  await front(page).getByText('请问那个弯道的碎石清了吗？').waitFor()
  await tab(page, '相关动态').tap()
  await front(page).getByText('同一条盘山路，早三个小时').waitFor()

  await key(page, '评论').tap()
  await expect.poll(() => top(page, '全部评论')).toBeLessThan(80)
  expect(await front(page).locator('textarea').count()).toBe(0)
  await page.mouse.move(195, 400)
  await page.mouse.wheel(0, 900)
  await still(() => top(page, '全部评论'))
  await key(page, '评论').tap()
  await front(page).locator('textarea').fill('后排也很好看')
  await key(page, '发送').tap()
  await expect.poll(() => top(page, '后排也很好看')).toBeLessThan(300)
  await front(page).locator('textarea').waitFor({ state: 'hidden' })
})

test('a post is opened for one of its comments', async () => {
  const page = await phone(`${route}?id=33001&commentId=33001012`)
  await expect.poll(() => top(page, '全部评论')).toBeLessThan(80)
})

test('without comments the related posts come forward, if there are any', async () => {
  const page = await phone(`${route}?id=33003`)
  await front(page).getByText('暂无相关动态').waitFor()
  expect(await tab(page, '相关动态').getAttribute('aria-selected')).toBe('true')
  expect(await front(page).getByText('1/1').count()).toBe(0)
})

test('who asks for the comments stays with them, though there are none', async () => {
  const page = await phone()
  const answer = await hold(page, 'common/commentListV2')
  await open(page, 'id=33003')
  await front(page).getByText('编辑于').waitFor()
  await key(page, '评论').tap()
  answer()
  await front(page).getByText('暂无内容').waitFor()
  await page.waitForTimeout(800)
  expect(await tab(page, '全部评论').getAttribute('aria-selected')).toBe('true')
})

test('the list of parts opens with the page and closes before it', async () => {
  const page = await phone(`${route}?id=33001&isModifyShow=1`)
  await front(page).getByText('其他清单').waitFor()
  await page.goBack()
  await front(page).getByText('其他清单').waitFor({ state: 'hidden' })
  await front(page)
    .locator('button', { hasText: /^\s*全部\S?\s*$/ })
    .tap()
  await front(page).getByText('其他清单').waitFor()
})

test('a post that was edited shows its new text, on one page', async () => {
  const page = await phone()
  await logIn(page)
  await open(page, 'id=33005')
  await front(page).getByText('雨后的云岭盘山路').waitFor()
  await key(page, '更多').last().tap()
  await key(page, '编辑').tap()
  await front(page).getByPlaceholder('分享你的机车生活').fill('碎石扫掉了。')
  await key(page, '发布').tap()
  await front(page).getByText('碎石扫掉了。').waitFor()
  await front(page).getByText('编辑于').waitFor()
  await expect.poll(() => stack(page)).toEqual([route])
})

test('a rider deletes his post; nobody finds it any more', async () => {
  const page = await phone()
  await logIn(page)
  await open(page, 'id=33005')
  await front(page).getByText('雨后的云岭盘山路').waitFor()
  await key(page, '更多').last().tap()
  await key(page, '删除').tap()
  await key(page, '确定').tap()
  await expect.poll(() => page.locator(`[data-route="${route}"]`).count()).toBe(0)
  await open(page, 'id=33005')
  await front(page).and(page.locator('[data-route="pages/common/no-data"]')).waitFor()
})

test('a post that did not come is asked for again by a tap', async () => {
  const page = await phone()
  // The console would name a request that fails by itself.
  await page.evaluate(() => {
    const { fetch } = window
    window.fetch = (...call) =>
      String(call[0]).includes('getCircleArticleV3')
        ? Promise.reject(new TypeError('Failed to fetch'))
        : fetch(...call)
    addEventListener('click', () => (window.fetch = fetch), { capture: true, once: true })
  })
  await open(page, 'id=33002')
  // The comments have come; the post would come with them if it could.
  await front(page).getByText('全部评论').first().waitFor()
  await front(page).getByText('点击重试').tap()
  await front(page).getByText('没有雨，也没有人。').waitFor()
})
