import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { arrived, finger, front, logIn, nextAnswer, openRoute, phone, says, stack } from './phone'
import { call } from './stored'

const editor = 'pages/article-pub/circle-issue'
const question = 'pages/article-detail/circle-issue'

const text = (page: Page) => front(page).getByPlaceholder('编写你的问题')
const publish = (page: Page) => front(page).getByText('发布', { exact: true }).click()

test('a question waits for its pictures and its circle, and outlives a refusal', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/article-pub/draft?index=1')
  // This one was left while a picture was uploading.
  await front(page).getByText('这个接头是哪里的？').click()
  await expect.poll(() => text(page).inputValue()).toBe('这个接头是哪里的？')
  await publish(page)
  await says(page, '有未上传成功的图片')
  await page.getByText('有未上传成功的图片').waitFor({ state: 'detached' })
  await front(page).getByRole('button', { name: '删除图片' }).click()
  await publish(page)
  await says(page, '请选择圈子')
  await page.getByText('请选择圈子').waitFor({ state: 'detached' })

  await front(page).getByText('添加圈子').click()
  await front(page).getByText('选择', { exact: true }).first().waitFor()
  await page.goBack()
  await front(page).getByText('添加圈子').click()
  await front(page).getByText('选择', { exact: true }).nth(1).click()
  await front(page).getByText('杭州骑行圈').waitFor()
  await nextAnswer(page, 'motorIssue/pubIssue', 'refused')
  await publish(page)
  await says(page, '操作失败，请稍后再试')
  expect(await text(page).inputValue()).toBe('这个接头是哪里的？')
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(['pages/article-pub/draft', question])
  await front(page).getByText('杭州骑行圈').waitFor()
  await page.goBack()
  await front(page).getByText('冬天停两个月').waitFor()
  await expect.poll(() => front(page).getByText('这个接头是哪里的？').count()).toBe(0)
})

test('a published question is changed only once all of its text is there', async () => {
  const page = await phone()
  await logIn(page)
  await nextAnswer(page, 'motorIssue/getEditIssueArticle', { code: 500, message: '', data: null })
  await openRoute(page, `${editor}?id=35001`)
  await front(page).getByText('重试').click()
  await expect.poll(() => text(page).inputValue()).toMatch(/正常吗？\n机油/)
  await publish(page)
  await expect.poll(() => stack(page)).toEqual([question])
  const { articleImageList } = await call(page, 'motorIssue/getEditIssueArticle?issueId=35001')
  expect(articleImageList).toHaveLength(3)
})

test('a double tap takes one picture out, a later one the next', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, `${editor}?id=35001`)
  const remove = front(page).getByRole('button', { name: '删除图片' })
  await expect.poll(() => remove.count()).toBe(3)
  await arrived(page)
  const { x, y } = (await remove.first().boundingBox())!
  const tap = await finger(page, x + 10, y + 10)
  await tap(0)
  await expect.poll(() => remove.count()).toBe(2)
  await tap(200)
  await page.waitForTimeout(300)
  expect(await remove.count()).toBe(2)
  await tap(800)
  await expect.poll(() => remove.count()).toBe(1)
})

test('a question stands in its circle once asked, and moves there when it is answered', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/moto-circle/detail?id=1&IsJumpIssue=true')
  const asked = front(page).locator('p:not([inert] *)', { hasText: '冬天停两个月' })
  const open = front(page).getByText('未采纳', { exact: true })
  const choose = (tab: typeof open) => tab.evaluate((el) => (el as HTMLElement).click())
  await choose(open)
  await front(page).getByText('发布', { exact: true }).click()
  await page.getByText('去提问').click()
  await text(page).fill('冬天停两个月，电瓶要拆吗？')
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(['pages/moto-circle/detail', question])
  await front(page).getByText('我要回答').click()
  await page.locator('textarea:visible').fill('拆下来，一个月充一次。')
  await page.getByText('发送').click()
  const answer = front(page).getByRole('article').first()
  await answer.getByText('拆下来').waitFor()
  await page.goBack()
  await asked.click()

  await answer.click({ delay: 600, position: { x: 20, y: 20 } })
  await page.getByRole('menuitem', { name: '采纳回答' }).tap()
  await answer.getByText('已采纳').waitFor()
  await page.goBack()
  await expect.poll(() => asked.count()).toBe(0)
  await choose(front(page).getByText('已采纳', { exact: true }).first())
  await asked.waitFor()
})

test('who asked adopts an answer, once', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, `${question}?id=35001`)
  const answer = front(page).getByRole('article').nth(1)
  // Beside the place where the menu's entries come.
  const press = { delay: 600, position: { x: 20, y: 20 } }
  await answer.click(press)
  await page.getByRole('menuitem', { name: '采纳回答' }).tap()
  await answer.getByText('已采纳').waitFor()
  expect(await stack(page)).toEqual([question])
  await answer.click(press)
  await page.getByRole('menuitem', { name: '回复' }).waitFor()
  expect(await page.getByRole('menuitem', { name: '采纳回答' }).count()).toBe(0)
})
