import { expect, test } from 'vitest'
import { front, phone } from './phone'

const open = (route: string) => `quorvelDev.open(${JSON.stringify(route)})`

test("the browser's Back closes what is on top, newest first, and ends on the home page", async () => {
  const page = await phone()
  await page.evaluate(open('pages/common/report?articleId=1&articleType=CIRCLE'))
  await page.evaluate(open('pages/common/modal/second-safe'))
  const stack = () => page.evaluate('quorvelDev.stack()')
  expect(await stack()).toEqual(['pages/common/report', 'pages/common/modal/second-safe'])
  // The page beneath a pop-up page stays in sight.
  expect(await page.locator('[data-route="pages/common/report"]').isVisible()).toBe(true)

  await page.goBack()
  await expect.poll(stack).toEqual(['pages/common/report'])
  await page.goBack()
  await expect.poll(stack).toEqual([])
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

test.each([
  ['/pages/moto-point/point-signin', 'is not found'],
  ['https://elsewhere.example/', 'is not found'],
  ['javascript:alert(1)', 'is not found'],
  ['/pages/main/lib', 'tabbar page'],
])('the route %s is turned down: %s', async (route, reason) => {
  const page = await phone()
  await expect(page.evaluate(open(route))).rejects.toThrow(reason)
})

test('a list keeps its place while other pages stand above it', async () => {
  const page = await phone()
  const list = front(page).locator('.scroller').first()
  await list.getByRole('button').nth(8).waitFor()
  await list.evaluate((el) => el.scrollTo({ top: 250 }))
  await page.evaluate(open('pages/common/report'))
  await page.goBack()
  await expect.poll(() => list.evaluate((el) => el.scrollTop)).toBe(250)
})
