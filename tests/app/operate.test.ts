import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, loseAnswer, openRoute, phone, says, stack } from './phone'

const key = (page: Page, name: string) => front(page).getByRole('button', { name, exact: true })

async function operate(page: Page, detail: string, item: Record<string, unknown>) {
  const query = new URLSearchParams(Object.entries(item).map(([key, v]) => [key, String(v)]))
  await openRoute(page, detail)
  await openRoute(page, `pages/common/modal/operate?${query}`)
}

const circle = 'pages/article-detail/circle-article'

test('deleting a post closes its page and takes it out of the feed below', async () => {
  const page = await phone()
  await logIn(page)
  const row = page.getByText('十二天环线手记')
  await row.first().waitFor({ state: 'attached' })
  await operate(page, `${circle}-big?id=34001`, {
    articleId: 34001,
    articleType: 'CIRCLE_BIG_ARTICLE',
    operateList: '["DELETE"]',
  })
  await key(page, '删除').click()
  await key(page, '确定').click()
  await expect.poll(() => stack(page)).toEqual([])
  await expect.poll(() => row.count()).toBe(0)
})

test('a favourite is kept, once, and the pop-up closes nothing but itself', async () => {
  const page = await phone()
  await logIn(page)
  const calls: string[] = []
  page.on('request', (request) => calls.push(new URL(request.url()).pathname))
  await operate(page, `${circle}?id=33002`, { articleId: 33002, articleType: 'CIRCLE' })
  await key(page, '收藏').dblclick()
  await says(page, '收藏成功')
  // On a slow machine it has closed by itself before the tap.
  await key(page, '取消')
    .click({ timeout: 2000 })
    .catch(() => {})
  await page.waitForTimeout(1200)
  expect(await stack(page)).toEqual([circle])
  expect(calls.filter((path) => /Favor/.test(path))).toEqual(['/api/common/setFavor'])
})

test('a share is rewarded when somebody is logged in', async () => {
  const page = await phone()
  await page.evaluate("quorvelDev.answer('wechatShare', 'cancel')")
  await operate(page, `${circle}?id=33002`, { articleId: 33002, articleType: 'CIRCLE' })
  await key(page, '微信').click()
  await says(page, '用户取消分享')
  await logIn(page)
  const [reward] = await Promise.all([page.waitForResponse(/addGold/), key(page, '朋友圈').click()])
  expect((await reward.json()).code).toBe(200)
})

test('a post that was pinned can be taken down again, though its page still has the old list', async () => {
  const page = await phone()
  await logIn(page)
  const post = { articleId: 33008, articleType: 'CIRCLE', circleId: 1, operateList: '["TOP"]' }
  await operate(page, `${circle}?id=33008`, post)
  await key(page, '置顶').click()
  await key(page, '确定').click()
  await expect.poll(() => stack(page)).toEqual([circle])
  await operate(page, `${circle}?id=33002`, post)
  await key(page, '取消置顶').waitFor()
  expect(await key(page, '置顶').count()).toBe(0)
})

test('a rider of a list who was followed without an answer is seen to be followed', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/common/user/fans-list')
  const keys = front(page).getByText('回关')
  await keys.first().waitFor()
  const count = await keys.count()
  await loseAnswer(page, 'common/setHeed')
  await keys.first().tap()
  await expect.poll(() => keys.count()).toBe(count - 1)
})
