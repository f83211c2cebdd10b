import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone, stack } from './phone'

test('a rider finds a point, checks in there, and his score stands on it', async () => {
  const page = await phone('', {
    permissions: ['geolocation'],
    geolocation: { latitude: 30.2724, longitude: 120.1453 },
  })
  await logIn(page)
  const tap = (text: string | RegExp) => front(page).getByText(text, { exact: true }).first().tap()
  const reads = (text: string) => front(page).getByText(text).first().waitFor()
  const top = async () => ((await stack(page)) as string[]).at(-1)

  await openRoute(page, 'pages/moto-point/point-list?search=true')
  const field = front(page).getByPlaceholder('搜索想去的打卡点')
  await field.fill('龙井')
  await field.press('Enter')
  await tap('龙井&A #1 50%')
  await reads('25条评分')

  await tap('去打卡')
  await reads('打卡成功')
  const stars = front(page).locator('.stars')
  const { width } = (await stars.boundingBox())!
  await stars.tap({ position: { x: width * 0.69, y: 10 } })
  await front(page).locator('textarea').fill('路很好，风很大，下次再来')
  await tap(/上传图片/)
  const chooser = page.waitForEvent('filechooser')
  await tap('从相册选择')
  await (await chooser).setFiles('server/media/scene-03.jpg')
  await expect
    .poll(() => front(page).getByRole('button', { name: '删除图片' }).count(), { timeout: 20_000 })
    .toBe(1)
  await tap('发布')
  await expect.poll(top).toBe('pages/article-detail/circle-article')

  await page.goBack()
  await reads('今日已打卡')
  await reads('26条评分')
  await tap(/查看评价/)
  const first = front(page).locator('.rows .row').first()
  await expect.poll(() => first.textContent()).toMatch(/7\.0分\s*路很好/)
})
