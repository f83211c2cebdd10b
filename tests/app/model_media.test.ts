import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone, stack } from './phone'

test('counts, likes and comments belong to the film on screen', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/moto-lib/model-detail?id=101')
  const key = (name: string) => front(page).getByRole('button', { name, exact: true })
  const comments = front(page).getByRole('tab', { name: '评论' })
  const like = key('点赞').last()

  await front(page).getByText('车型介绍').click()
  await key('骑行模式有什么不同').click()
  await expect.poll(() => comments.textContent()).toContain('评论 12')
  await like.click()
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  await front(page).getByText('说点什么').tap()
  await page.getByRole('textbox').fill('讲得很清楚')
  await key('发送').tap()
  await expect.poll(() => comments.textContent()).toContain('评论 13')
  await front(page).getByText('讲得很清楚').waitFor()

  await front(page).getByRole('tab', { name: '视频', exact: true }).click()
  await front(page).getByRole('button', { name: '整车介绍' }).click()
  await expect.poll(() => comments.textContent()).toContain('评论 999+')
  expect(await like.getAttribute('aria-pressed')).toBe('false')
  await front(page).getByRole('button', { name: '骑行模式有什么不同' }).click()
  await expect.poll(() => comments.textContent()).toContain('评论 13')
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
})

test('from the riders’ album a photo leads to its post, and Back to the same photo', async () => {
  const page = await phone()
  await openRoute(page, 'pages/moto-lib/model-images?modelId=101')
  await front(page).getByRole('button', { name: '照片3', exact: true }).click()
  const viewer = 'pages/moto-lib/model-image-preview'
  await front(page).getByText('3/250').waitFor()
  await front(page).getByText('查看原文').click()
  await expect.poll(() => stack(page)).toHaveLength(3)
  await page.goBack()
  await front(page).getByText('3/250').waitFor()
  expect(await stack(page)).toEqual(['pages/moto-lib/model-images', viewer])
})
