/*
 * Checks the box of drafts from both sides: what can be done in it, and how it keeps up with the
 * editors that lie above or below it on the route stack. The tests mostly write in an editor, go
 * back and look for the text in the box. Several of them delay, refuse or blank the server's
 * replies, so that a text which still shows must come from the phone. The order of steps matters
 * there: a reply is held or replaced before the action that asks for it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, hold, logIn, openRoute, phone, says, stack } from './phone'
import { drafts } from './stored'

/**
 * The name has to match exactly, or `删除` would also find `删除图片` in an editor.
 */
const key = (page: Page, name: string) => front(page).getByRole('button', { name, exact: true })
const rows = (page: Page) => front(page).locator('.panel').first().locator('.row b')

/**
 * Login comes before the route, and the wait for a first row keeps the tests from counting a list
 * that hasn't loaded.
 */
async function openBox() {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/article-pub/draft')
  await rows(page).first().waitFor()
  return page
}

test('deleted drafts make room for the older ones, of which none is left out', async () => {
  const page = await openBox()
  const first = await rows(page).first().textContent()
  await key(page, '编辑').click()
  // Pressed while nothing is ticked; `全选` must still be within reach afterwards.
  await key(page, '删除').click()
  await key(page, '全选').click()
  // A slow phone has asked for the second page by now, a quick one hasn't.
  const left = 45 - (await rows(page).count()) + 2
  // Two of the ticked rows are released again. With 20 of the 45 drafts loaded, 18 are deleted and
  // 45 - 20 + 2 = 27 remain; with 40 loaded it is 7.
  await rows(page).nth(2).click()
  await rows(page).nth(3).click()
  const kept = await rows(page).nth(2).textContent()

  await key(page, '删除').click()
  await page.getByText('确定将该草删除？').waitFor()
  await page.getByText('取消').click()
  expect(await rows(page).first().textContent()).toBe(first)
  await key(page, '删除').click()
  await page.getByText('确定', { exact: true }).click()
  await says(page, '删除成功')
  // The third row was the first one released, so it moves to the top once those before it are
  // gone.
  expect(await rows(page).first().textContent()).toBe(kept)

  await expect
    .poll(async () => {
      // Each try scrolls to the present end, which brings the next page. Reaching exactly `left`
      // shows that the deletion didn't make a later page skip drafts.
      await rows(page).last().scrollIntoViewIfNeeded()
      return rows(page).count()
    })
    .toBe(left)
  await key(page, '全选').click()
  await key(page, '删除').click()
  await page.getByText('确定', { exact: true }).click()
  await expect.poll(() => rows(page).count()).toBe(0)
  // An emptied box has to leave the editing mode by itself.
  await key(page, '完成').waitFor({ state: 'detached' })
})

test('a draft opens in its editor and leaves the box when it is published', async () => {
  const page = await openBox()
  await rows(page).getByText('环线第一天').click()
  const editor = front(page).locator('.panel').nth(1)
  await editor.getByText('上传失败').waitFor()
  await editor.getByRole('button', { name: '删除图片' }).click()
  // The listener is set up before the click that opens the chooser, so the event can't be missed.
  // Awaiting it right here would block for good, as nothing has been clicked yet.
  const chooser = page.waitForEvent('filechooser')
  await editor.locator('nav').getByRole('button', { name: '图片' }).click()
  await front(page).getByText('从相册选择').click()
  await (await chooser).setFiles('server/media/scene-01.jpg')
  // Publishing waits until the new picture has an address on the server.
  await editor.locator('img[src^="/media/"]').waitFor()
  await key(page, '发布').click()
  const box = 'pages/article-pub/draft'
  // The post's page takes the editor's place, so a single step back reaches the box.
  await expect.poll(() => stack(page)).toEqual([box, 'pages/article-detail/circle-article-big'])
  await page.goBack()
  // Another draft is awaited first, so that the zero below refers to a loaded list.
  await rows(page).getByText('换胎记录').waitFor()
  expect(await rows(page).getByText('环线第一天').count()).toBe(0)
})

test('what is begun in an editor above the box stands in it afterwards', async () => {
  const page = await openBox()
  await openRoute(page, 'pages/article-pub/circle-article')
  await front(page).locator('textarea').first().fill('弯道里别看路边')
  await page.goBack()
  await front(page).getByText('弯道里别看路边').waitFor()
})

test('the box shows the newest text of a draft, also before the server has it', async () => {
  const page = await openBox()
  await rows(page).getByText('换胎记录').click()
  const editor = front(page).locator('textarea').first()
  // The draft's own text has to arrive before the field is filled, or it could replace what the
  // test writes.
  await expect.poll(() => editor.inputValue()).toContain('旧胎还剩两毫米')
  // The upload is never released in this test, so the new line in the box can't have come back
  // from the server.
  await hold(page, 'common/pubDraft')
  await editor.fill('新胎跑了三百公里')
  await page.goBack()
  await front(page).getByText('新胎跑了三百公里').waitFor()
})

test('a new draft that the server refuses is reached in the box, without a line too', async () => {
  const page = await phone()
  await logIn(page)
  const refusal = { code: 402, message: '草稿数量已达上限', data: null }
  // Unlike an answer for one request, this route refuses each upload until the test ends.
  await page.route('**/api/common/pubDraft', (route) => route.fulfill({ json: refusal }))
  await openRoute(page, 'pages/article-pub/circle-article')
  await front(page).locator('textarea').first().fill('弯道里别看路边')
  await page.goBack()
  await says(page, '草稿还没有上传，可在草稿箱找到')
  await openRoute(page, 'pages/article-pub/draft')
  await rows(page).getByText('换胎记录').waitFor()
  await front(page).getByText('弯道里别看路边').waitFor()

  // With an empty reply to the request for a draft, the editor has just the phone's copy to show.
  await page.route('**/api/common/getDraft*', (route) => route.fulfill({ body: '' }))
  await front(page).getByText('弯道里别看路边').click()
  const editor = front(page).locator('textarea').first()
  await expect.poll(() => editor.inputValue()).toBe('弯道里别看路边')
  await editor.fill('看着出口')
  await page.goBack()
  await front(page).getByText('看着出口').waitFor()
  await key(page, '编辑').click()
  await front(page).getByText('看着出口').click()
  await key(page, '删除').click()
  await page.getByText('确定', { exact: true }).click()
  // A draft that the server has never accepted can be deleted like the others.
  await front(page).getByText('看着出口').waitFor({ state: 'detached' })
})

test('what is written on in an editor while its draft is being deleted is a new draft', async () => {
  const page = await phone()
  await logIn(page)
  const editor = 'pages/article-pub/circle-article'
  await openRoute(page, editor)
  await front(page).locator('textarea').first().fill('弯道里别看路边')
  await front(page).getByText('草稿已保存').waitFor()
  await openRoute(page, 'pages/article-pub/draft')
  await rows(page).getByText('换胎记录').waitFor()
  await key(page, '编辑').click()
  await front(page).getByText('弯道里别看路边').click()
  // The deletion is held halfway, which leaves time to go back to the editor and write on.
  // `release` lets it through later.
  const release = await hold(page, 'common/delDrafts')
  await key(page, '删除').click()
  // Listening starts before the confirming click. It is awaited after `release()`, so the editor
  // is left only when the deletion has been answered.
  const deletion = page.waitForResponse(/delDrafts/)
  await page.getByText('确定', { exact: true }).click()
  await page.goBack()
  await expect.poll(() => stack(page)).toEqual([editor])
  await front(page).locator('textarea').first().fill('弯道里别看路边，看出口')
  release()
  await deletion
  await page.goBack()
  const texts = async () => (await drafts(page)).map(({ content }) => content)
  // The longer text has to survive as a draft while the deleted one stays away. The match is on
  // whole contents, so the old text isn't found inside the new one.
  await expect.poll(texts).toContain('弯道里别看路边，看出口')
  expect(await texts()).not.toContain('弯道里别看路边')
})

test('drafts that earlier versions left on the phone open from the box', async () => {
  const page = await phone()
  await logIn(page)
  await page.evaluate(() => {
    const kept = (draftId: number | null, content: string) => ({
      openId: 'rider',
      draft: { articleType: 'CIRCLE_ISSUE', draftId, draftData: JSON.stringify({ content }) },
    })
    // Two shapes of key: the type with a time for a draft that has no id, and the bare id for one
    // that has. `draftData` is JSON inside JSON, so it is encoded twice.
    const old = {
      'CIRCLE_ISSUE-1700000000000': kept(null, '没有上传的'),
      1049: kept(1049, '改过的'),
    }
    localStorage.setItem('quorvel.unsentDrafts', JSON.stringify(old))
  })
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
  // Uploads get an empty reply in both rounds, so the kept texts have to open without the server's
  // help.
  await page.route('**/api/common/pubDraft', (route) => route.fulfill({ body: '' }))
  for (const text of ['没有上传的', '改过的']) {
    await openRoute(page, 'pages/article-pub/draft?index=1')
    await front(page).getByText(text).click()
    const field = front(page).locator('textarea').first()
    await expect.poll(() => field.inputValue()).toBe(text)
  }
})

test('the publish menu gives way to the editor, which knows the circle', async () => {
  const page = await phone()
  await logIn(page)
  // The name holds `&`, a blank and `%` on purpose. Without encoding, the query would end the name
  // after `A`.
  const name = 'A&B 圈 100%'
  const menu = `pages/common/pub-home-modal?circleId=304&circleName=${encodeURIComponent(name)}`
  await openRoute(page, menu)
  await key(page, '发动态 分享机车生活').click()
  await front(page).getByText(name).waitFor()
  expect(await stack(page)).toEqual(['pages/article-pub/circle-article'])
})
