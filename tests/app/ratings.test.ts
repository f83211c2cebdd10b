import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { drag, front, logIn, openRoute, phone, stack } from './phone'

const key = (page: Page, name: string | RegExp) => front(page).getByRole('button', { name })
const summary = (page: Page) => front(page).getByPlaceholder('描述车辆的整体印象')

test('a rider scores his version, leaves for his drafts, and publishes from there', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/moto-review/review?id=101')
  await key(page, '写评分').click()
  await front(page).getByText('2024款 低座版').click()
  await front(page).getByText('KORVANT').waitFor()
  await key(page, '下一步').click()

  const sliders = front(page).getByRole('slider')
  await expect.poll(() => sliders.count()).toBe(5)
  for (const slider of await sliders.all()) {
    await slider.scrollIntoViewIfNeeded()
    const { x, y, height } = (await slider.boundingBox())!
    await drag(page, { x: x + 30, y: y + height / 2 }, { x: 120 })
  }
  const scores = () => sliders.evaluateAll((all) => all.map((one) => one.ariaValueNow))
  const given = await scores()
  expect(new Set(given)).toEqual(new Set(['7.2']))
  await summary(page).fill('低座版双脚能踩实，起步不慌，城里穿行很轻松，就是长途坐垫薄。')
  await key(page, '草稿箱').click()
  await front(page).getByText('低座版双脚能踩实').first().click()

  await key(page, '下一步').click()
  await expect.poll(scores).toEqual(given)
  await key(page, '发布').click()
  const detail = 'pages/article-detail/review'
  await expect.poll(async () => ((await stack(page)) as string[]).at(-1)).toBe(detail)
  await front(page).getByText('烈风 500 2024款 低座版').waitFor()
  await page.goBack()
  await expect.poll(() => front(page).getByText('低座版双脚能踩实').count()).toBe(0)
  // The editor below has lost its draft and begins anew.
  await page.goBack()
  await expect.poll(() => summary(page).inputValue()).toBe('')
})
