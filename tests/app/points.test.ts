/*
 * Follows check-in points from the search through check-in and score to creating one, and checks
 * what the app makes of an answer that gets lost after the server has done the work. `hands`
 * supplies short ways to tap, read and ask for the top page. Each test gives the phone a position
 * and logs in before it opens a page. What counts in the end is what the pages show later, not
 * just the message after a tap.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, loseAnswer, openRoute, phone, says, stack } from './phone'

const standing = {
  permissions: ['geolocation'],
  geolocation: { latitude: 30.2724, longitude: 120.1453 },
}
/**
 * `tap` needs the whole text unless it gets a pattern, while `reads` is content with a part of it.
 * `top` is undefined when no page lies above the tabs.
 */
const hands = (page: Page) => ({
  tap: (text: string | RegExp) => front(page).getByText(text, { exact: true }).first().tap(),
  reads: (text: string) => front(page).getByText(text).first().waitFor(),
  top: async () => ((await stack(page)) as string[]).at(-1),
})

async function addPicture(page: Page) {
  const { tap } = hands(page)
  await tap(/上传图片/)
  const chooser = page.waitForEvent('filechooser')
  await tap('从相册选择')
  await (await chooser).setFiles('server/media/scene-03.jpg')
  // The one delete button shows that the form has taken the picture. This holds for a form that
  // had none before.
  await expect.poll(() => front(page).getByRole('button', { name: '删除图片' }).count()).toBe(1)
}

test('a rider finds a point, checks in there, and his score stands on it', async () => {
  const page = await phone('', standing)
  await logIn(page)
  const { tap, reads, top } = hands(page)

  await openRoute(page, 'pages/moto-point/point-list?search=true')
  const field = front(page).getByPlaceholder('搜索想去的打卡点')
  await field.fill('龙井')
  await field.press('Enter')
  await tap('龙井&梅坞 #1 坡度12%')
  await reads('25条评分')

  await tap('去打卡')
  await reads('打卡成功')
  const stars = front(page).locator('.stars')
  const { width } = (await stars.boundingBox())!
  // A tap at 0.69 of the width has to come out as the 7.0 that the first review shows at the end.
  await stars.tap({ position: { x: width * 0.69, y: 10 } })
  await front(page).locator('textarea').fill('路很好，风很大，下次再来')
  await addPicture(page)
  await tap('发布')
  await expect.poll(top).toBe('pages/article-detail/circle-article')

  await page.goBack()
  await reads('今日已打卡')
  await reads('26条评分')
  await tap(/查看评价/)
  const first = front(page).locator('.rows .row').first()
  await expect.poll(() => first.textContent()).toMatch(/7\.0分\s*路很好/)
})

test('a check-in stands once the server has it, whatever became of the answer', async () => {
  const page = await phone('', standing)
  await logIn(page)
  const { tap, reads } = hands(page)
  await openRoute(page, 'pages/article-detail/point-detail?id=79')
  // The server carries out the check-in, but the app gets an empty answer. It reports a failure,
  // yet the point's page must show the check-in after going back.
  await loseAnswer(page, 'point/setPointSignIn')
  await tap('去打卡')
  await reads('打卡失败')
  await page.goBack()
  await reads('已打卡')

  // He rides on, and something else fails there.
  await openRoute(page, 'pages/article-detail/point-detail?id=80')
  await tap('去打卡')
  await reads('打卡成功')
  // The rider is now far from the point and his score fails to go out, but the check-in made
  // before must still stand on the page.
  await page.context().setGeolocation({ latitude: 31, longitude: 121 })
  await loseAnswer(page, 'point/pubPointScore')
  const stars = front(page).locator('.stars')
  await stars.tap()
  await front(page).locator('textarea').fill('路很好，风很大，下次再来')
  await addPicture(page)
  await tap('发布')
  await says(page, '发布失败')
  await reads('打卡成功')
})

test('a rider creates one point, whatever the line does, and goes on with its sections', async () => {
  const page = await phone('', standing)
  await logIn(page)
  const { tap, reads, top } = hands(page)

  await openRoute(page, 'pages/moto-point/point-my-build')
  // This list is opened before the point exists and stays on the stack below the form, where the
  // way back ends later.
  await reads('龙井&梅坞 #1 坡度12%')
  await openRoute(page, 'pages/article-pub/point-base')
  await tap('请选择打卡点位置')
  const place = front(page).locator('.rows button').nth(2)
  const name = await place.locator('b').innerText()
  await place.tap()
  await tap('确定')
  // The chosen place must hand its name to the form; the same name is used to find the new point
  // at the end.
  await expect.poll(() => front(page).getByPlaceholder('打卡点名称').inputValue()).toBe(name)
  await addPicture(page)
  await front(page).locator('textarea').fill('停车方便，风景也好')
  // The work is done, and its answer gets lost.
  const lose = async (route: Route) => {
    await route.fetch()
    await route.fulfill({ json: { code: 200, message: '', data: null } })
  }
  await page.route('**/point/pubPointBase', lose, { times: 1 })
  await tap('提交')
  await says(page, '网络错误')
  // The point already exists on the server by now. This submit must lead on to it without making
  // another, which the count of 1 at the end proves.
  await tap('提交')
  await expect.poll(top).toBe('pages/article-pub/point')

  await tap('基础设施')
  await tap(/停车区/)
  await tap('提交')
  await expect.poll(() => front(page).locator('.cards .waits').count()).toBe(2)
  await page.goBack()
  // One step back from the sections reaches the list, so the form with the basic data is no longer
  // in between.
  await expect.poll(top).toBe('pages/moto-point/point-my-build')
  await openRoute(page, 'pages/moto-point/point-my-build')
  await reads('龙井&梅坞 #1 坡度12%')
  expect(await front(page).getByText(name, { exact: true }).count()).toBe(1)
})
