import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone, says, stack } from './phone'

const model = 'pages/moto-lib/model-detail'

test('sections lead to their place, and Back from a related model returns there', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, `${model}?id=101`)
  const tab = (name: string) => front(page).getByRole('tab', { name, exact: true })
  const choose = (name: string) => tab(name).evaluate((el) => (el as HTMLElement).click())
  const scroller = front(page).locator('.scroller').first()
  const place = () => scroller.evaluate((el) => Math.round(el.scrollTop))
  await front(page).getByText('口碑评分').first().waitFor({ state: 'attached' })

  await choose('相关车型')
  await expect.poll(() => tab('相关车型').getAttribute('aria-selected')).toBe('true')
  const related = await place()
  expect(related).toBeGreaterThan(800)
  const heart = front(page).getByRole('button', { name: '收藏' })
  await heart.click()
  await expect.poll(() => heart.getAttribute('aria-pressed')).toBe('true')

  await front(page).getByRole('button', { name: '赤电 RR' }).click()
  await front(page).getByRole('heading', { name: 'KORVANT 赤电 RR' }).waitFor()
  expect(await heart.getAttribute('aria-pressed')).toBe('false')
  await front(page).getByRole('button', { name: '更多', exact: true }).click()
  await front(page).getByText('图片分享').waitFor()
  await front(page).getByRole('button', { name: '收藏', exact: true }).click()
  await expect.poll(() => stack(page)).toEqual([model, model])
  await expect.poll(() => heart.getAttribute('aria-pressed')).toBe('true')
  await heart.click()
  await expect.poll(() => heart.getAttribute('aria-pressed')).toBe('false')

  await page.goBack()
  await expect.poll(() => stack(page)).toEqual([model])
  expect(await place()).toBe(related)
  expect(await heart.getAttribute('aria-pressed')).toBe('true')

  // A finger takes the column again, and the tabs follow.
  await scroller.dispatchEvent('touchstart')
  await scroller.evaluate((el) => el.scrollTo(0, el.scrollHeight))
  await expect.poll(() => tab('摩友动态').getAttribute('aria-selected')).toBe('true')
})

test('a model that is gone or without a circle leaves no dead end', async () => {
  const page = await phone()
  await openRoute(page, `${model}?id=99999`)
  await front(page).getByText('骑太快了 内容丢了').waitFor()
  await front(page).getByRole('button', { name: '返回' }).click()

  await openRoute(page, `${model}?id=124`)
  await front(page).getByRole('heading', { name: 'LUNDAVO 白塔 900' }).waitFor()

  await front(page).getByRole('tab', { name: '圈子动态' }).click()
  await front(page).getByText('该车型暂无圈子', { exact: true }).waitFor()
  await front(page).getByRole('button', { name: '进圈子' }).click()
  await says(page, '该车型暂无圈子哦！')
  expect(await stack(page)).toEqual([model])
})

test('pages opened without a network stand whole after another try', async () => {
  const page = await phone()
  await page.evaluate(() => {
    const real = window.fetch
    const lost = () => Promise.reject(new TypeError('Failed to fetch'))
    const connect = (isOn: boolean) => {
      window.fetch = (...call) =>
        !isOn && String(call[0]).startsWith('/api/') ? lost() : real(...call)
    }
    Object.assign(window, { connect })
  })
  const picture = encodeURIComponent(JSON.stringify({ modelId: 101, current: 2 }))
  for (const [route, ...texts] of [
    [`${model}?id=101`, 'KORVANT 烈风 500', '车款详情', '赤电 RR', '展示更多'],
    ['pages/moto-review/review?id=101', '同级排行', '全部评分(47)'],
    ['pages/moto-lib/model-repository?modelId=101', '电子说明书', '整车介绍'],
    ['pages/moto-lib/brand-quality?brandId=1', '反馈问题'],
    ['pages/moto-lib/model-test-center', 'TESSARO', '加速榜'],
    [`pages/moto-lib/model-image-preview?info=${picture}`, '2024款 标准版'],
  ] as const) {
    await page.evaluate('connect(false)')
    await openRoute(page, route)
    const retry = front(page).getByText('点击重试').first()
    await retry.waitFor()
    // With the tap, not before: the page would ask again by itself.
    await page.evaluate(
      "addEventListener('click', () => connect(true), { capture: true, once: true })",
    )
    await retry.tap()
    for (const text of texts)
      await front(page).getByText(text).first().waitFor({ state: 'attached' })
  }
  await front(page).getByRole('button', { name: '全部颜色' }).waitFor()
})
