/*
 * Tests the editor for short videos with a new film and with one already published. `open` logs in
 * and leads to the editor, and `published` fetches what the server has stored, so the checks don't
 * rely on what the page displays.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, nextAnswer, openRoute, phone, says, stack } from './phone'
import { call } from './stored'

const editor = 'pages/article-pub/circle-short-video'
const watching = ['pages/article-detail/circle-short-video']

async function open(query: string) {
  const page = await phone()
  await logIn(page)
  await openRoute(page, editor + query)
  return page
}
const text = (page: Page) => front(page).getByPlaceholder('分享你的机车生活')
const publish = (page: Page) =>
  front(page).getByRole('button', { name: '发布', exact: true }).click()
const published = (page: Page) => {
  // Takes the number from the address, so it works only once the page of the video is open; in the
  // editor for a new film there is no match and this throws. Both tests wait for `watching` first.
  const id = /articleId=(\d+)/.exec(page.url())![1]
  return call(page, `motorCircle/getEditCircleArticle?articleId=${id}`)
}

test('a film that is too long is trimmed, published and shown', async () => {
  const page = await open('?articleClass=1008&circleId=304&circleName=烂路俱乐部')
  await publish(page)
  await says(page, '请选择一个视频上传')

  // Listens before the taps, since the chooser opens during the second one.
  const chooser = page.waitForEvent('filechooser')
  await front(page).getByText('上传视频').click()
  await front(page).getByText('从相册选择').click()
  await (await chooser).setFiles('server/media/clip-p-75.mp4')
  await front(page).getByText('已选60秒').waitFor()
  await front(page).getByText('完成').click()
  await front(page).getByRole('button', { name: '播放' }).waitFor()

  await publish(page)
  await says(page, '正文内容不能少于六个字')
  await text(page).fill('七十五秒剪成六十秒')
  await nextAnswer(page, 'motorCircle/pubArticleV3', { code: 500, message: '请稍后', data: null })
  await publish(page)
  await says(page, '请稍后')
  // After the failure the editor stays open with its contents, so the next attempt needs nothing
  // filled in again.
  expect(await stack(page)).toEqual([editor])
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(watching)
  expect(await published(page)).toMatchObject({
    content: '七十五秒剪成六十秒',
    articleClass: 1008,
    circleId: 304,
    videoInfo: { videoUrl: expect.stringContaining('upload') },
  })
})

test('a published video is changed without touching its film', async () => {
  const page = await open('?id=37003')
  // The old text has to be there first, or it could arrive late and replace the new one.
  await expect.poll(() => text(page).inputValue()).toBeTruthy()
  const before = await call(page, 'motorCircle/getEditCircleArticle?articleId=37003')
  await text(page).fill('只改了一句话')
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(watching)
  // Spreads the earlier record, so every field except the text, the film included, must be
  // unchanged.
  expect(await published(page)).toMatchObject({ ...before, content: '只改了一句话' })
})
