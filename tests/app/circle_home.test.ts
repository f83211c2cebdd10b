import { expect, test } from 'vitest'
import { front, logIn, nextAnswer, openRoute, phone, says, stack } from './phone'

const home = 'pages/moto-circle/detail'

test('the lists of a circle keep their tab, their order and their place', async () => {
  const page = await phone()
  await openRoute(page, `${home}?id=1`)
  const tab = (name: string) => front(page).locator('[role=tab]:visible', { hasText: name }).first()
  // A click of the browser's own scrolls to where the tabs would stand without their stickiness.
  const choose = (name: string) => tab(name).evaluate((el) => (el as HTMLElement).click())
  const scroller = front(page).locator('.scroller').first()
  const place = () => scroller.evaluate((el) => Math.round(el.scrollTop))
  const asked: string[] = []
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url())
    if (!/ListV2|circleId/.test(pathname)) return
    asked.push(['select', 'modifyClass', 'order', 'page'].map((k) => searchParams.get(k)).join(' '))
  })

  await choose('骑车晒照')
  await expect.poll(() => asked).toContain('SHOW  NEW 1')
  await choose('全部')
  await front(page).getByText('最新回复').click()
  await front(page).getByText('只看精华').click()
  await expect.poll(() => asked).toContain('ALL  LEVEL 1')
  expect(await front(page).evaluate((host) => host.scrollTop)).toBe(0)
  await expect.poll(() => scroller.evaluate((el) => el.scrollHeight)).toBeGreaterThan(1800)

  await scroller.evaluate((el) => el.scrollTo(0, 900))
  await choose('改装')
  await expect.poll(() => asked).toContain('CHANGE 0 REPLY 1')
  await expect.poll(place).toBeLessThan(400)
  await choose('动态')
  await expect.poll(place).toBe(900)
  expect(asked.filter((call) => /^ALL.* 1$/.test(call))).toHaveLength(2)
})

test('a visitor joins and leaves, a guest logs in first', async () => {
  const page = await phone()
  await openRoute(page, `${home}?id=326`)
  await front(page).getByRole('button', { name: '加圈' }).first().click()
  await expect.poll(() => stack(page)).toContain('pages/common/login/login')
  await page.goBack()

  await logIn(page)
  await front(page).getByText('加入圈子').click()
  await front(page).getByText('加圈1天').click()
  await expect.poll(() => front(page).getByText('加入圈子').count()).toBe(0)
  await page.getByRole('button', { name: '确认' }).click()
  await front(page).getByText('加入圈子').waitFor()
})

test('a circle that is gone or cannot be had says so, with a way back', async () => {
  const page = await phone()
  await nextAnswer(page, 'motorCircle/circleInfo', { code: 500, message: '稍后再试' })
  await openRoute(page, `${home}?id=318&IsJumpQuality=true`)
  await front(page).getByText('点击重试').click()
  await front(page).getByRole('tab', { name: '质量反馈', selected: true }).waitFor()

  await openRoute(page, `${home}?id=99999`)
  await expect.poll(() => stack(page)).toEqual([home, 'pages/common/no-data'])
})

test('an owner rewrites the introduction and features a post', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, `${home}?id=302`)
  const key = (name: string) => front(page).getByText(name, { exact: true }).first()
  await key('管理圈子').click()

  await key('圈子介绍').click()
  await page.locator('textarea').fill('每周三夜骑')
  await page.getByRole('button', { name: '保存' }).click()
  await front(page).getByText('每周三夜骑').waitFor()
  await key('审核中').waitFor()
  await says(page, '修改成功')
  await key('圈子介绍').click()
  await says(page, '审核中，不支持编辑')

  await key('管理内容').click()
  const feature = front(page).locator('.card footer button').first()
  await feature.click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => feature.textContent()).toContain('已加精')
  await front(page).locator('.head').first().click()
  await front(page).getByText('此条内容被收录为精华内容').waitFor()
})

test('the members of a circle are ranked; who joins is offered it no longer', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/moto-circle/member-list?circleId=304')
  await expect
    .poll(() => front(page).locator('.rank').allTextContents())
    .toEqual(expect.arrayContaining(['4', '5', '98']))
  await front(page).getByRole('button', { name: '加圈' }).click()
  await front(page).getByRole('button', { name: '加圈' }).waitFor({ state: 'detached' })
})

test('a new search inside a circle keeps the tab and begins anew', async () => {
  const page = await phone()
  await openRoute(page, `${home}?id=1`)
  await front(page).getByRole('button', { name: '搜索' }).click()
  const field = front(page).getByPlaceholder('搜点什么')
  const rows = (text: string) => front(page).getByText(text).first()
  await expect.poll(() => front(page).getByRole('tab').count()).toBe(0)

  await field.fill('链条')
  await field.press('Enter')
  await front(page).getByRole('tab', { name: '质量反馈' }).click()
  await rows('链条异响').waitFor()
  await field.fill('仪表')
  await field.press('Enter')
  await rows('仪表进水汽').waitFor()
  await front(page).getByRole('tab', { name: '质量反馈', selected: true }).waitFor()
  expect(await rows('链条异响').count()).toBe(0)
})

test('the counters of the modification centre lead into the circle of the model', async () => {
  const page = await phone()
  await openRoute(page, 'pages/moto-circle/moto-modify-center')
  await front(page).getByRole('button', { name: '改装贴' }).first().click()
  await front(page).getByRole('tab', { name: '改装', selected: true }).waitFor()
  await page.goBack()
  await front(page).getByRole('button', { name: '精华贴' }).first().click()
  await front(page).getByRole('button', { name: '只看精华' }).waitFor()
})
