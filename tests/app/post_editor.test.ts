import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import {
  drag,
  front,
  hold,
  logIn,
  loseAnswer,
  nextAnswer,
  openRoute,
  phone,
  says,
  stack,
} from './phone'
import { call, drafts } from './stored'

const editor = 'pages/article-pub/circle-article'
const open = (page: Page, query = '') => openRoute(page, editor + query)

async function write(query = '') {
  const page = await phone()
  await logIn(page)
  await open(page, query)
  return page
}

const text = (page: Page) => front(page).getByPlaceholder('分享你的机车生活')
const saved = (page: Page) => front(page).getByText('草稿已保存').waitFor()
const tool = (page: Page, name: string) =>
  front(page).locator('nav').getByRole('button', { name }).click()
const publish = (page: Page) =>
  front(page).getByRole('button', { name: '发布', exact: true }).click()

async function addPictures(page: Page, ...numbers: number[]) {
  const chooser = page.waitForEvent('filechooser')
  await front(page).getByRole('button', { name: '上传图片' }).click()
  await front(page).getByText('从相册选择').click()
  const files = numbers.map((n) => `server/media/scene-0${n}.jpg`)
  await (await chooser).setFiles(files)
}
const uploaded = (page: Page, count: number) =>
  expect.poll(() => front(page).locator('.tile img[src^="/media/"]').count()).toBe(count)

/** A failure that the console doesn't mention. */
const failure = { code: 500, message: '', data: null }

test('pictures that are uploaded after the rider has left are in his draft', async () => {
  const page = await write()
  const release = await hold(page, 'common/imageUpload')
  await text(page).fill('六张照片')
  await addPictures(page, 1, 2, 3, 4, 5, 6)
  await front(page).getByText('上传中').first().waitFor()
  await page.goBack()
  await says(page, '图片上传完成后会存入草稿')
  await expect.poll(() => stack(page)).toEqual([])
  await page.waitForTimeout(500)
  release()
  const pictures = async () => {
    const draft = (await drafts(page)).find(({ content }: any) => content === '六张照片')
    return draft && (await call(page, `common/getDraftInfo?draftId=${draft.draftId}`))
  }
  await expect
    .poll(async () => JSON.stringify(await pictures())?.match(/contextClass[^:]*:2/g)?.length)
    .toBe(6)
})

test.each([
  ['that he has left', true],
  ['beneath', false],
])(
  'pictures on their way in an editor %s come to the one in which he writes on',
  async (_, leaves) => {
    const page = await write()
    await text(page).fill('三张照片')
    await saved(page)
    const [{ draftId }] = await drafts(page)
    const release = await hold(page, 'common/imageUpload')
    await addPictures(page, 1, 2, 3)
    await front(page).getByText('上传中').first().waitFor()
    if (leaves) await page.goBack()
    await open(page, `?draftType=CIRCLE&draftId=${draftId}`)
    await expect.poll(() => text(page).inputValue()).toBe('三张照片')
    await text(page).fill('三张照片，又写了一句')
    release()
    await uploaded(page, 3)
    expect(await text(page).inputValue()).toBe('三张照片，又写了一句')
  },
)

test('a draft that was read before its last picture came is read again', async () => {
  const page = await write()
  await text(page).fill('一张照片')
  await saved(page)
  const [{ draftId }] = await drafts(page)
  const release = await hold(page, 'common/imageUpload')
  await addPictures(page, 1)
  await front(page).getByText('上传中').waitFor()
  await page.goBack()
  await page.route(
    ({ pathname }) => pathname.endsWith('common/getDraftInfo'),
    async (route) => {
      const response = await route.fetch()
      const save = page.waitForResponse(/pubDraft/)
      release()
      await (await save).finished()
      await route.fulfill({ response })
    },
    { times: 1 },
  )
  await open(page, `?draftType=CIRCLE&draftId=${draftId}`)
  await uploaded(page, 1)
})

test('a post with everything is published as it was put together, and leaves no draft', async () => {
  const page = await write('?circleId=304&circleName=烂路俱乐部')
  const draftsBefore = (await drafts(page)).length
  await addPictures(page, 1, 2, 3, 4, 5, 6, 7, 8, 9)
  await uploaded(page, 9)
  await expect.poll(() => front(page).getByRole('button', { name: '上传图片' }).count()).toBe(0)
  const addresses = () =>
    front(page)
      .locator('.tile img')
      .evaluateAll((all) => all.map((img) => img.getAttribute('src')!))
  const before = await addresses()

  // The third picture goes to the front.
  const { x, y } = (await front(page).locator('.tile').nth(2).boundingBox())!
  await drag(page, { x: x + 50, y: y + 50 }, { x: -220 })
  const [first, second, third, ...others] = before
  const order = [third, first, second, ...others]
  await expect.poll(addresses).toEqual(order)

  await text(page).fill('九张图，按我的顺序。')
  await tool(page, '投票')
  await front(page).getByPlaceholder('输入投票标题').fill('去不去')
  await front(page).getByLabel('选项1').fill('去')
  await front(page).getByLabel('选项2').fill('不去')
  await front(page).getByText('完成编辑').click()
  await tool(page, '清单')
  await front(page).getByRole('button', { name: '链条清洁润滑套装 随身装' }).click()
  await tool(page, '话题')
  await front(page).getByPlaceholder('搜索想要添加的话题').fill('没人写过')
  await front(page).getByText('创建话题').click()
  await front(page).getByText('#没人写过').waitFor()

  await publish(page)
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
  const id = /id=(\d+)/.exec(page.url())![1]
  expect(await call(page, `motorCircle/getEditCircleArticle?articleId=${id}`)).toMatchObject({
    content: '九张图，按我的顺序。',
    imageUrlList: order,
    circleId: 304,
    topicTagList: [{ topicTagName: '没人写过' }],
    voteInfo: { voteTitle: '去不去', voteItemList: [{ itemText: '去' }, { itemText: '不去' }] },
    modifyInfo: { modifyItemList: [{ type: 2, itemName: 'SLIKO 链条清洁润滑套装 随身装' }] },
  })
  expect(await drafts(page)).toHaveLength(draftsBefore)
  await page.evaluate('quorvelDev.relaunch()')
  await front(page).getByText('九张图，按我的顺序。').first().waitFor()
})

test('what was typed just before Back waits in the drafts, once', async () => {
  const page = await write()
  const answer = await hold(page, 'common/pubDraft')
  const save = page.waitForRequest(/pubDraft/)
  await text(page).fill('刚打完字')
  await front(page).getByText('草稿自动保存中...').waitFor()
  await save
  // The first save is still out when these go.
  await text(page).fill('刚打完字就返回')
  await page.goBack()
  answer()
  await expect.poll(() => stack(page)).toEqual([])
  await expect.poll(async () => (await drafts(page))[0]!.content).toBe('刚打完字就返回')
  const [{ draftId }, next] = (await drafts(page)) as any
  expect(next.content).not.toContain('刚打完字')

  await open(page, `?draftType=CIRCLE&draftId=${draftId}`)
  await expect.poll(() => text(page).inputValue()).toBe('刚打完字就返回')
  await nextAnswer(page, 'common/pubDraft', failure)
  await text(page).fill('又改了一次')
  await front(page).getByText('草稿保存失败').waitFor()
  // The last chance before the phone ends the app.
  await page.evaluate('quorvelDev.hide()')
  await expect
    .poll(async () => (await drafts(page))[0])
    .toMatchObject({ draftId, content: '又改了一次' })
})

test('a draft that did not get through waits on the phone until the drafts are opened', async () => {
  const page = await write()
  const draftsBefore = (await drafts(page)).length
  // Tried once as the page is covered, and again when it goes.
  for (const _ of 'ab') await nextAnswer(page, 'common/pubDraft', failure)
  await text(page).fill('山里没有信号')
  await page.goBack()
  await says(page, '草稿还没有上传')
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
  await openRoute(page, 'pages/article-pub/draft')
  await front(page).getByText('山里没有信号').waitFor()
  await expect.poll(async () => (await drafts(page)).length).toBe(draftsBefore + 1)
})

test('a text outlives the end of the app, lost answers and older copies of itself', async () => {
  const page = await write()
  const draftsBefore = (await drafts(page)).length
  const reopen = async () => {
    await openRoute(page, 'pages/article-pub/draft')
    return front(page).locator('.panel .row').first()
  }
  // The server has made a draft of it, but the phone never hears of that.
  await loseAnswer(page, 'common/pubDraft')
  await text(page).fill('写到一半')
  await front(page).getByText('草稿保存失败').waitFor()
  await text(page).fill('写到一半，应用被系统关掉')
  await page.reload()
  // A browser opens the editor anew.
  await text(page).waitFor()
  const row = await reopen()
  await row.getByText('应用被系统关掉').waitFor()
  expect(await drafts(page)).toHaveLength(draftsBefore + 1)

  // Opened again before the server has its newest text.
  await row.click()
  await expect.poll(() => text(page).inputValue()).toBe('写到一半，应用被系统关掉')
  const release = await hold(page, 'common/pubDraft')
  await text(page).fill('又写了一句')
  await page.goBack()
  await row.click()
  await expect.poll(() => text(page).inputValue()).toBe('又写了一句')
  release()
  await page.goBack()
  await row.getByText('又写了一句').waitFor()
  expect(await drafts(page)).toHaveLength(draftsBefore + 1)
})

test('what one rider has written never comes into the drafts of another', async () => {
  const page = await write()
  await nextAnswer(page, 'common/pubDraft', { code: 406, message: '', data: null })
  await text(page).fill('这是我写的')
  await expect.poll(() => stack(page)).toEqual([editor, 'pages/common/login/login'])
  await logIn(page, '13800000003')
  await expect.poll(() => stack(page)).not.toContain(editor)
  await openRoute(page, 'pages/article-pub/draft')
  await front(page).getByText('暂无内容').first().waitFor()
  expect(await drafts(page)).not.toContainEqual(expect.objectContaining({ content: '这是我写的' }))
  await logIn(page)
  await openRoute(page, 'pages/article-pub/draft')
  await front(page).getByText('这是我写的').waitFor()
})

test('a post whose answer was lost is changed, not published again', async () => {
  const page = await write()
  await addPictures(page, 1)
  await uploaded(page, 1)
  await text(page).fill('第一次发布没有回音')
  await loseAnswer(page, 'motorCircle/pubArticleV3')
  await publish(page)
  await says(page, '发布失败')
  await text(page).fill('第二次发布改了一句')
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
  const { releaseList } = await call(page, 'common/getReleaseListV2?type=CIRCLE&page=1&size=2')
  expect(releaseList[0].title).toBe('第二次发布改了一句')
  expect(releaseList[1].title).not.toBe('第一次发布没有回音')
})

test('a draft that is still being published is opened only afterwards', async () => {
  const page = await write()
  await text(page).fill('这个周末马上出发')
  await saved(page)
  const [{ draftId }] = (await drafts(page)) as any
  await addPictures(page, 1)
  await uploaded(page, 1)
  const release = await hold(page, 'common/getReleaseListV2')
  const looking = page.waitForRequest(/getReleaseListV2/)
  await publish(page)
  await looking
  await page.goBack()
  await open(page, `?draftType=CIRCLE&draftId=${draftId}`)
  await says(page, '内容正在发布')
  await expect.poll(() => stack(page)).toEqual([])
  release()
  const ids = async () => ((await drafts(page)) as any[]).map((draft) => draft.draftId)
  await expect.poll(ids).not.toContain(draftId)
})

test('a post whose answer was lost is published once, also after the app was closed', async () => {
  const page = await write()
  await addPictures(page, 1)
  await uploaded(page, 1)
  await text(page).fill('没有回音就离开了')
  await loseAnswer(page, 'motorCircle/pubArticleV3')
  await publish(page)
  await says(page, '发布失败')
  await page.goBack()
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
  await openRoute(page, 'pages/article-pub/draft')
  await front(page).getByText('没有回音就离开了').click()
  await expect.poll(() => text(page).inputValue()).toBe('没有回音就离开了')
  await publish(page)
  const box = 'pages/article-pub/draft'
  await expect.poll(() => stack(page)).toEqual([box, 'pages/article-detail/circle-article'])
  const { releaseList } = await call(page, 'common/getReleaseListV2?type=CIRCLE&page=1&size=2')
  expect(releaseList.map(({ title }: any) => title === '没有回音就离开了')).toEqual([true, false])
})

test('a draft that did not come is asked for again', async () => {
  const page = await write()
  const [{ draftId, content }] = (await drafts(page)) as any
  await nextAnswer(page, 'common/getDraftInfo', failure)
  await open(page, `?draftType=CIRCLE&draftId=${draftId}`)
  await page.getByText('重试').click()
  await expect.poll(() => text(page).inputValue()).toBe(content)
})

test('a refused post stays as it was, goes on being saved, and can be sent again', async () => {
  const page = await write()
  const draftsBefore = (await drafts(page)).length
  await addPictures(page, 1)
  await uploaded(page, 1)
  await text(page).fill('第一次没有发出去')
  await nextAnswer(page, 'motorCircle/pubArticleV3', 'refused')
  await publish(page)
  await says(page, '操作失败，请稍后再试')
  expect(await text(page).inputValue()).toBe('第一次没有发出去')
  await saved(page)
  expect((await drafts(page))[0]!.content).toBe('第一次没有发出去')

  // An expired login: the login page opens over the editor.
  await nextAnswer(page, 'motorCircle/pubArticleV3', { code: 406, message: '', data: null })
  await publish(page)
  await expect.poll(() => stack(page)).toEqual([editor, 'pages/common/login/login'])
  await text(page).waitFor({ state: 'detached' })
  await page.goBack()
  await logIn(page)
  expect(await text(page).inputValue()).toBe('第一次没有发出去')
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
  await page.waitForTimeout(2200)
  expect(await drafts(page)).toHaveLength(draftsBefore)
})

test('a failed picture says so, holds the post back, and can be tried again or removed', async () => {
  const page = await write()
  await text(page).fill('有一张没传上去')
  await nextAnswer(page, 'common/imageUpload', failure)
  await addPictures(page, 1, 2)
  await front(page).getByText('上传失败').waitFor()
  await uploaded(page, 1)
  await publish(page)
  await says(page, '有未上传成功的图片')
  expect(await stack(page)).toEqual([editor])
  await page.getByText('有未上传成功的图片').waitFor({ state: 'detached' })

  await front(page).getByText('上传失败').click()
  await uploaded(page, 2)
  await nextAnswer(page, 'common/imageUpload', 'refused')
  await addPictures(page, 3)
  await front(page).getByText('上传失败').waitFor()
  await front(page).getByRole('button', { name: '删除图片' }).last().click()
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
})

test('two editors of one draft: the lower one follows the upper one', async () => {
  const page = await write()
  await text(page).fill('下面的编辑器')
  await saved(page)
  const [{ draftId }] = (await drafts(page)) as any
  const again = `?draftType=CIRCLE&draftId=${draftId}`
  await open(page, again)
  await expect.poll(() => text(page).inputValue()).toBe('下面的编辑器')
  await text(page).fill('上面已经改过了')
  await page.goBack()
  await expect.poll(() => text(page).inputValue()).toBe('上面已经改过了')

  await open(page, again)
  await addPictures(page, 1)
  await uploaded(page, 1)
  await publish(page)
  await expect.poll(() => stack(page)).toEqual([editor, 'pages/article-detail/circle-article'])
  await page.goBack()
  await expect.poll(() => text(page).inputValue()).toBe('')
})

test('a published post is changed only once its text is there', async () => {
  const page = await phone()
  await logIn(page)
  const draftsBefore = (await drafts(page)).length
  await nextAnswer(page, 'motorCircle/getEditCircleArticle', failure)
  await open(page, '?id=33020')
  await front(page).getByText('重试').click()
  await expect.poll(() => text(page).inputValue()).not.toBe('')
  await text(page).fill('改过的正文，保留原来的图片。')
  // There is no draft of it.
  await page.goBack()
  await front(page).getByText('是否确认返回').waitFor()
  await front(page).getByText('取消').click()
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
  const post = await call(page, 'motorCircle/getEditCircleArticle?articleId=33020')
  expect(post).toMatchObject({
    content: '改过的正文，保留原来的图片。',
    circleId: expect.any(Number),
  })
  expect(post.imageUrlList.length).toBeGreaterThan(0)
  expect(await drafts(page)).toHaveLength(draftsBefore)
})

test('another post in an emptied editor leaves alone the one whose answer was lost', async () => {
  const page = await write()
  await addPictures(page, 1)
  await uploaded(page, 1)
  await text(page).fill('第一个帖子没有回音')
  await loseAnswer(page, 'motorCircle/pubArticleV3')
  await publish(page)
  await says(page, '发布失败')
  await text(page).fill('')
  await front(page).getByRole('button', { name: '删除图片' }).click()
  await expect.poll(() => front(page).locator('.tile img').count()).toBe(0)
  await text(page).fill('完全不同的第二个帖子')
  await addPictures(page, 2)
  await uploaded(page, 1)
  await publish(page)
  await expect.poll(() => stack(page)).toEqual(['pages/article-detail/circle-article'])
  const { releaseList } = await call(page, 'common/getReleaseListV2?type=CIRCLE&page=1&size=2')
  const texts = releaseList.map(({ title }: { title: string }) => title)
  expect(texts).toEqual(['完全不同的第二个帖子', '第一个帖子没有回音'])
})

test('a text that is taken out and put back while its draft is saved is not lost', async () => {
  const page = await write()
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  await page.route(
    ({ pathname }) => pathname.endsWith('common/pubDraft'),
    async (route) => {
      const response = await route.fetch()
      arrive()
      await answered
      await route.fulfill({ response })
    },
    { times: 1 },
  )
  await text(page).fill('这个周末马上出发去看海')
  await arrived
  await text(page).fill('')
  await text(page).fill('这个周末马上出发去看海')
  answer()
  await saved(page)
  await page.goBack()
  await expect.poll(async () => (await drafts(page))[0]?.content).toBe('这个周末马上出发去看海')
})
