import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { drag, front, logIn, openRoute, phone, quiet, says, stack } from './phone'

/** Has nothing yet, and his server leaves out all that is empty. */
async function newcomer() {
  const page = await phone()
  await page.context().addCookies([{ name: 'lean', value: '1', url: inject('app') }])
  await logIn(page, '13800000002')
  return page
}
const key = (page: Page, name: string | RegExp) => front(page).getByRole('button', { name })
const top = async (page: Page) => ((await stack(page)) as string[]).at(-1)

test('a newcomer looks up and compares what has next to nothing', async () => {
  const page = await newcomer()
  await openRoute(page, 'pages/moto-lib/model-detail?id=109')
  await key(page, '去分享照片').waitFor()
  await key(page, '0张图片').click()
  await says(page, '暂无图片')
  await key(page, '加入对比').first().click()
  await key(page, '对比车型').click()

  // From what he has just looked at.
  await front(page).getByRole('tab', { name: '历史浏览' }).waitFor()
  // The chosen versions, which come above it, would move it from under the finger.
  await quiet(page)
  await front(page).getByText('OSTRELL 旧时光 350').first().click()
  await page.getByText('2024款 ABS 版').last().click()
  await says(page, '添加成功')
  await front(page).getByRole('checkbox').last().click()
  await key(page, '开始对比(2)').click()
  await front(page).getByText('共2款车').waitFor()
  await front(page).getByRole('tab', { name: '综合对比' }).click()
  await front(page).getByRole('heading', { name: '价格对比' }).waitFor()

  const sounds = 'pages/moto-lib/model-repository?IsJumpEngineSound=true'
  await openRoute(page, `${sounds}&modelId=116`)
  await front(page).getByText('暂无内容').waitFor()

  await openRoute(page, 'pages/moto-search/search-home?isSearchNow=true&keyword=没有这种车')
  await front(page).getByText('暂无内容').waitFor()
})

async function addPicture(page: Page, name: string) {
  const chooser = page.waitForEvent('filechooser')
  await key(page, name).click()
  await front(page).getByText('从相册选择').click()
  await (await chooser).setFiles('server/media/scene-03.jpg')
  await front(page).locator('img[src^="/media/"]').waitFor()
}

test('a newcomer writes the first rating of a model, and the first report on it', async () => {
  const page = await newcomer()
  await openRoute(page, 'pages/moto-review/review?id=119')
  await key(page, '缺少评分').click()
  await front(page).getByText('2024款 标准版').first().click()
  await front(page).getByText('TESSARO').waitFor()
  await key(page, '下一步').click()
  for (const slider of await front(page).getByRole('slider').all()) {
    await slider.scrollIntoViewIfNeeded()
    const { x, y, height } = (await slider.boundingBox())!
    await drag(page, { x: x + 30, y: y + height / 2 }, { x: 120 })
  }
  await front(page)
    .getByPlaceholder('描述车辆的整体印象')
    .fill('长途一天六百公里不累，低速转弯要多练几次。')
  await key(page, '发布').click()
  await expect.poll(() => top(page)).toBe('pages/article-detail/review')
  await front(page).getByText('低速转弯要多练几次').waitFor()

  await openRoute(page, 'pages/article-pub/quality-article?modelId=119')
  await front(page).getByText('TESSARO长歌 1000').waitFor()
  for (const [row, choice] of [
    ['反馈问题类型', '仪表'],
    ['反馈诉求', '赔偿'],
  ] as const) {
    await key(page, row).click()
    await key(page, choice).click()
  }
  await key(page, '下一步').click()
  await front(page).getByPlaceholder('请输入标题').fill('仪表起雾')
  await front(page).getByPlaceholder('请描述出现问题').fill('雾'.repeat(30))
  await addPicture(page, '上传图片')
  await key(page, '下一步').click()
  await addPicture(page, '上传行驶证照片')
  const contact = { 姓名: '小陈', 手机号: '13800000002', 微信号: 'chen', 详细地址: '杭州' }
  for (const [name, text] of Object.entries(contact))
    await front(page).getByPlaceholder(`请输入${name}`).fill(text)
  await key(page, '发布反馈').click()
  await expect.poll(() => top(page)).toBe('pages/article-detail/quality')
  await front(page).getByText('审核中').waitFor()
})
