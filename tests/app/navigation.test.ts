import { expect, test } from 'vitest'
import { arrived, finger, front, logIn, openRoute, phone, stack } from './phone'

test("the browser's Back closes what is on top, newest first, and ends on the home page", async () => {
  const page = await phone()
  await openRoute(page, 'pages/common/report?articleId=1&articleType=CIRCLE')
  await openRoute(page, 'pages/common/modal/second-safe')
  expect(await stack(page)).toEqual(['pages/common/report', 'pages/common/modal/second-safe'])
  // The page beneath a pop-up page stays in sight.
  expect(await page.locator('[data-route="pages/common/report"]').isVisible()).toBe(true)

  await page.goBack()
  await expect.poll(() => stack(page)).toEqual(['pages/common/report'])
  await page.goBack()
  await expect.poll(() => stack(page)).toEqual([])
  expect(page.url()).toContain('#/pages/main/home')
})

test('an address opens its page over the home page, with its values as they were', async () => {
  const title = 'A&B #1 50% + 1\n?'
  const query = `imageUrl=/media/scene-01.jpg&title=${encodeURIComponent(title)}`
  const page = await phone(`pages/common/custom-image-page?${query}`)
  await page.locator('[data-route="pages/common/custom-image-page"]').waitFor()
  expect(decodeURIComponent(page.url())).toContain(`&title=${title}`)
  await page.goBack()
  await expect.poll(() => page.url()).toContain('#/pages/main/home')
})

test('a list keeps its place while other pages stand above it', async () => {
  const page = await phone()
  const list = front(page).locator('.scroller').first()
  await list.getByRole('button').nth(8).waitFor()
  await list.evaluate((el) => el.scrollTo({ top: 250 }))
  await openRoute(page, 'pages/common/report')
  await page.goBack()
  await expect.poll(() => list.evaluate((el) => el.scrollTop)).toBe(250)
})

test('two taps on a card open one page, and two on a tab one tab', async () => {
  const page = await phone()
  await front(page).locator('.row').first().waitFor()
  await page.evaluate(() => {
    const card = document.querySelector<HTMLElement>('.page-host .row > *')!
    card.click()
    card.click()
  })
  await expect.poll(() => stack(page)).toHaveLength(1)
  await page.goBack()
  await expect.poll(() => stack(page)).toEqual([])
  await page.evaluate(() => {
    const tab = document.querySelectorAll<HTMLElement>('.tab-bar button')[1]!
    tab.click()
    tab.click()
  })
  await front(page).and(page.locator('[data-route="pages/main/circle"]')).waitFor()
  await expect.poll(() => page.locator('.page-host').count()).toBe(2)
})

test('two quick taps on the back key close one page, a later one the next', async () => {
  const page = await phone()
  await openRoute(page, 'pages/common/report')
  await openRoute(page, 'pages/common/select-city')
  const back = front(page).getByRole('button', { name: '返回' })
  await back.click({ trial: true })
  const tap = await finger(page, 25, 24)
  await tap(0)
  await expect.poll(() => stack(page)).toEqual(['pages/common/report'])
  await tap(200)
  await page.waitForTimeout(300)
  expect(await stack(page)).toEqual(['pages/common/report'])
  await tap(600)
  await expect.poll(() => stack(page)).toEqual([])
})

test('a panel that a double tap closes leaves its page open', async () => {
  const page = await phone('pages/moto-lib/moto-filter')
  await front(page).getByText('点击筛选其他条件').click()
  const close = front(page).getByRole('button', { name: '收起' })
  await close.waitFor()
  await arrived(page)
  const { x, y } = (await close.boundingBox())!
  const tap = await finger(page, x + 10, y + 10)
  await tap(0)
  await expect.poll(() => close.count()).toBe(0)
  await tap(250)
  await page.waitForTimeout(300)
  expect(await stack(page)).toEqual(['pages/moto-lib/moto-filter'])
})

test('a page stands before its content, and can be left meanwhile', async () => {
  const page = await phone()
  let arrive = () => {}
  const held = new Promise<void>((resolve) => (arrive = resolve))
  await page.route(/select-city/, async (route) => (await held, route.continue()))
  const opened = openRoute(page, 'pages/common/select-city')
  await front(page).getByRole('status', { name: '加载中' }).waitFor()
  await front(page).getByRole('button', { name: '返回' }).click()
  await expect.poll(() => stack(page)).toEqual([])
  arrive()
  await opened
  await openRoute(page, 'pages/common/select-city')
  await front(page).getByText('热门城市').waitFor()
})

test('on an iPhone the page follows a finger from the edge, and shows what lies beneath', async () => {
  const page = await phone()
  await page.evaluate("quorvelDev.platform('ios')")
  await openRoute(page, 'pages/common/report')
  const beneath = page.locator('[data-route="pages/main/home"]')
  await beneath.waitFor({ state: 'hidden' })
  const swipe = async (to: number) => {
    const session = await page.context().newCDPSession(page)
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
      session.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: x === undefined ? [] : [{ x, y: 400 }],
      })
    await send('touchStart', 5)
    for (let x = 20; x <= to; x += 20) await send('touchMove', x)
    await beneath.waitFor()
    // Held still, so that it counts as no flick.
    await page.waitForTimeout(300)
    await send('touchEnd')
  }
  await swipe(60)
  await beneath.waitFor({ state: 'hidden' })
  expect(await stack(page)).toEqual(['pages/common/report'])
  await swipe(240)
  await expect.poll(() => stack(page)).toEqual([])
})

test('a page that slides out leaves the keyboard to the field tapped beneath it', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/common/chat/single-chat?conversationId=C2Cweekend')
  await front(page).getByPlaceholder('请输入内容').waitFor()
  await openRoute(page, 'pages/common/chat/single-chat?conversationId=C2Cmomo')
  await front(page).getByPlaceholder('请输入内容').waitFor()
  const isKept = await page.evaluate(async () => {
    const hosts = () => [...document.querySelectorAll('.page-host')]
    const [below, above] = hosts().slice(-2)
    const field = below!.querySelector('textarea')!
    const frame = () => new Promise(requestAnimationFrame)
    history.back()
    while (below!.matches('[inert]')) await frame()
    field.focus()
    while (hosts().includes(above!)) await frame()
    return document.activeElement === field
  })
  expect(isKept).toBe(true)
})

test('a finger that begins on a text box scrolls the page', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/article-pub/second-article?id=140101')
  const box = front(page).locator('textarea').first()
  const top = async () => (await box.boundingBox())!.y
  await expect.poll(() => box.inputValue()).not.toBe('')
  await arrived(page)
  const before = await top()
  const session = await page.context().newCDPSession(page)
  const touch = (type: string, ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type: type as 'touchMove', touchPoints })
  await touch('touchStart', { x: 150, y: before + 60 })
  for (let way = 10; way <= 150; way += 10) {
    await touch('touchMove', { x: 150, y: before + 60 - way })
    await page.evaluate(() => new Promise(requestAnimationFrame))
  }
  await touch('touchEnd')
  await expect.poll(top).toBeLessThan(before - 50)
})
