import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { drag, front, hold, logIn, nextAnswer, openRoute, phone, says, stack } from './phone'
import { call, drafts } from './stored'

const editor = 'pages/article-pub/circle-article'
const detail = 'pages/article-detail/circle-article-big'

const panel = (page: Page) => front(page).locator('.panel').nth(1)
const title = (page: Page) => panel(page).getByPlaceholder('输入标题会更受欢迎')
const paragraph = (page: Page, at: number) => panel(page).locator('.text textarea').nth(at)
const publish = (page: Page) =>
  front(page).getByRole('button', { name: '发布', exact: true }).click()

async function write() {
  const page = await phone()
  await logIn(page)
  await openRoute(page, editor)
  await front(page).getByRole('tab', { name: '长图文' }).click()
  await title(page).waitFor()
  return page
}

async function addPictures(page: Page, ...numbers: number[]) {
  const chooser = page.waitForEvent('filechooser')
  await panel(page).locator('nav').getByRole('button', { name: '图片' }).click()
  await front(page).getByText('从相册选择').click()
  await (await chooser).setFiles(numbers.map((n) => `server/media/scene-0${n}.jpg`))
}

/** The post from top to bottom: its paragraphs' texts and its pictures' states. */
const blocks = (page: Page) =>
  panel(page)
    .locator('.block')
    .evaluateAll((all) =>
      all.map((block) => {
        const field = block.querySelector('textarea')
        return field ? field.value : `[${block.querySelector('.veil')?.textContent.trim() ?? ''}]`
      }),
    )

test('pictures stand where the rider wrote, are dragged elsewhere, and are published so', async () => {
  const page = await write()
  await title(page).fill(' 两天一夜 ')
  await paragraph(page, 0).click()
  await page.keyboard.type('第一天\n第二天')
  // The caret has moved since the last tap.
  for (const _ of '\n第二天') await page.keyboard.press('ArrowLeft')
  await addPictures(page, 1)
  await expect.poll(() => blocks(page)).toEqual(['第一天', '[]', '第二天'])

  const handle = (await panel(page).locator('.handle').boundingBox())!
  await drag(page, { x: handle.x + 20, y: handle.y + 20 }, { y: 130 })
  await expect.poll(() => blocks(page)).toEqual(['第一天', '第二天', '[]', ''])

  await publish(page)
  await expect.poll(() => stack(page)).toEqual([detail])
  const id = /id=(\d+)/.exec(page.url())![1]
  const post = await call(page, `motorCircle/getEditCircleArticle?articleId=${id}`)
  expect(post.title).toBe('两天一夜')
  expect(post.articleContextList).toMatchObject([
    { contextClass: 1, context: '第一天' },
    { contextClass: 1, context: '第二天' },
    { contextClass: 2, context: expect.stringMatching(/^\/media/) },
  ])
  expect((await drafts(page)).map((row) => row.title)).not.toContain('两天一夜')
})

test('pictures on their way come to the editor in which he writes on, and leave his words alone', async () => {
  const page = await write()
  await paragraph(page, 0).fill('两张照片')
  await front(page).getByText('草稿已保存').waitFor()
  const [{ draftId }] = await drafts(page)
  const release = await hold(page, 'common/imageUpload')
  await addPictures(page, 1, 2)
  await front(page).getByText('上传中').first().waitFor()
  await page.goBack()
  await says(page, '图片上传完成后会存入草稿')
  await openRoute(page, `${editor}?draftType=CIRCLE_BIG_ARTICLE&draftId=${draftId}`)
  await expect.poll(() => paragraph(page, 0).inputValue()).toBe('两张照片')
  await title(page).pressSequentially('MT ')
  release()
  await expect.poll(() => blocks(page)).toEqual(['两张照片', '[]', '', '[]', ''])
  await title(page).pressSequentially('09')
  expect(await title(page).inputValue()).toBe('MT 09')
})

test('a failed picture holds the post back until it is stored or deleted; a refused post stays', async () => {
  const page = await write()
  await publish(page)
  await says(page, '请输入标题')
  await title(page).fill('差一张')
  const failure = { code: 500, message: '', data: null }
  await nextAnswer(page, 'common/imageUpload', failure)
  await nextAnswer(page, 'common/imageUpload', failure)
  await addPictures(page, 1, 2)
  const retry = '[上传失败 点击重试]'
  await expect.poll(() => blocks(page)).toEqual(['', retry, '', retry, ''])
  await panel(page).getByText('点击重试').last().click()
  await expect.poll(() => blocks(page)).toEqual(['', retry, '', '[]', ''])
  await paragraph(page, 2).fill('写在最后')
  await publish(page)
  await says(page, '有未上传成功的图片')

  await front(page).getByText('草稿已保存').waitFor()
  const [{ draftId }] = (await drafts(page)) as any
  await page.goBack()
  await openRoute(page, `${editor}?draftType=CIRCLE_BIG_ARTICLE&draftId=${draftId}`)
  await expect.poll(() => blocks(page)).toEqual(['', '[上传失败]', '', '[]', '写在最后'])
  await panel(page).getByRole('button', { name: '删除图片' }).first().click()
  await expect.poll(() => blocks(page)).toEqual(['', '[]', '写在最后'])

  await nextAnswer(page, 'motorCircle/pubArticleV3', 'refused')
  await publish(page)
  await says(page, '操作失败，请稍后再试')
  expect(await title(page).inputValue()).toBe('差一张')
  await publish(page)
  await expect.poll(() => stack(page)).toEqual([detail])
})

test('a published long post is changed in place, without a draft', async () => {
  const page = await phone()
  await logIn(page)
  const before = await drafts(page)
  await openRoute(page, `${editor}?id=34004`)
  // Room to write between pictures and after the last one.
  await expect
    .poll(() => blocks(page))
    .toEqual(['有些路不需要文字。', '[]', '', '[]', '除了这一句。', '[]', ''])
  await paragraph(page, 1).fill('两张照片之间')
  await page.waitForTimeout(2200)
  await publish(page)
  await expect.poll(() => stack(page)).toEqual([detail])
  const post = await call(page, 'motorCircle/getEditCircleArticle?articleId=34004')
  expect(post.articleContextList.map((block: any) => block.contextClass)).toEqual([
    1, 2, 1, 2, 1, 2,
  ])
  expect(await drafts(page)).toEqual(before)
})

test('the post shows what belongs to it; Back closes the parts first', async () => {
  const page = await phone()
  await logIn(page)
  const answer = await hold(page, 'motorCircle/getCircleArticleV3')
  await openRoute(page, `${detail}?id=34001&commentId=1`)
  await front(page).getByText('加载中').first().waitFor()
  // A like while the post is still on its way counts for this very post.
  const like = page.waitForRequest(/common\/setLike/)
  await front(page).getByRole('button', { name: '点赞' }).click()
  expect((await like).url()).toMatch(
    /type=CIRCLE_BIG_ARTICLE.*34001|34001.*type=CIRCLE_BIG_ARTICLE/,
  )
  answer()

  await front(page).getByText('830 人已参与').waitFor()
  await front(page).locator('.list-key').click()
  await front(page).getByText('其他清单').waitFor()
  await page.goBack()
  await front(page).getByText('其他清单').waitFor({ state: 'hidden' })
  expect(await stack(page)).toEqual([detail])
  await front(page).getByRole('button', { name: '评论', exact: true }).click()
  await expect
    .poll(async () => (await front(page).getByText('全部评论').boundingBox())!.y)
    .toBeLessThan(120)

  await openRoute(page, `${detail}?id=999`)
  await expect.poll(() => stack(page)).toEqual([detail, 'pages/common/no-data'])
})
