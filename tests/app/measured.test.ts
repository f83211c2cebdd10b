import { expect, test } from 'vitest'
import { front, logIn, nextAnswer, openRoute, phone, stack } from './phone'

const measured = 'pages/moto-lib/model-test'

test('curves stand on the turned screen, and only their own key leads back', async () => {
  const page = await phone()
  await openRoute(page, `${measured}?id=101`)
  await front(page).getByText('查看详情').click()
  await front(page).getByText('添加车型').click()
  await front(page).locator('.sheet .row').nth(4).click()
  await expect.poll(() => front(page).locator('path.line').count()).toBe(4)
  const chart = [measured, 'pages/common/transfer', 'pages/moto-lib/moto-test-chart']
  await page.goBack()
  expect(await stack(page)).toEqual(chart)
  await front(page).getByRole('button', { name: '返回' }).click()
  await expect.poll(() => stack(page)).toEqual([measured])
  await front(page).getByText('查看详情').waitFor()

  // A link from outside may name any page.
  await openRoute(page, 'pages/common/transfer?modelId=1&motorId=1&path=nowhere')
  await expect.poll(() => stack(page)).toEqual([measured])
})

test('likes and comments belong to the test whose film plays', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/moto-lib/model-test-video?modelId=101&motorId=10101')
  const film = (name: string) => front(page).locator('.films button', { hasText: name })
  const like = front(page).getByRole('button', { name: '点赞' })
  await film('加速测试').getByText('播放中').waitFor()
  await like.click()
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  await film('马力测试').click()
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('false')

  await front(page).getByRole('tab', { name: '评论' }).click()
  await front(page).getByText('说点什么').click()
  await front(page).locator('textarea').fill('动力真足')
  await front(page).getByRole('button', { name: '发送' }).click()
  await front(page).getByText('动力真足').waitFor()
  await front(page).getByRole('tab', { name: '视频' }).click()

  // A refused version leaves what stood; one without films leads to the others.
  const choose = async (version: string) => {
    await front(page).locator('.page-column .version').click()
    await front(page).locator('.sheet').getByText(version).click()
  }
  await nextAnswer(page, 'motorLib/motorRealTest', 'refused')
  await choose('2023款 ABS 版')
  await film('马力测试').getByText('播放中').waitFor()
  await choose('2021款 纪念版')
  await front(page).getByText('暂无内容').waitFor()
  await choose('2024款 标准版')
  await film('加速测试').getByText('播放中').waitFor()
  expect(await like.getAttribute('aria-pressed')).toBe('true')
})
