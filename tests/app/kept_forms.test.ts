import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { playPhone } from './bridge'
import { front, logIn, nextAnswer, openRoute, phone, says } from './phone'

const text = '后刹车异响，附上照片，骑了三千公里以后才有，冷车时最明显，热车后好一些。'

async function restart(page: Page) {
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
}

const tap = (page: Page, name: string) =>
  front(page).getByRole('button', { name, exact: true }).last().click()

async function giveStars(page: Page) {
  const stars = front(page).locator('.slides')
  const { width } = (await stars.boundingBox())!
  await stars.click({ position: { x: width * 0.9, y: 8 } })
}
const choose = (name: string) => (page: Page) => front(page).getByRole('radio', { name }).click()

const picture = { url: '/media/scene-02.jpg', status: 'success' }
const model = { modelId: 101, brandName: 'KORVANT', modelName: '烈风 500' }
/** What the rider has written before. */
const drafts = {
  QUALITY: {
    reportIssue: 302,
    reportClaim: 3,
    modelId: 101,
    title: '仪表起雾',
    content: '',
    userName: '周',
    phone: '13800000001',
    wxNumber: 'zhou',
    address: '杭州',
    motorInfo: model,
    registerImageUrl: [picture],
  },
  SECOND: {
    modelInfo: model,
    secondReq: {
      modelId: 101,
      title: '烈风',
      type: 2,
      price: '18800',
      mileage: '3000',
      transferCount: '0',
      phone: '13800000001',
      adcode: 330100,
      cityName: '杭州',
    },
    registerImageList: [picture],
  },
  REVIEW: {
    reviewInfo: { motorId: 10101, modelId: 101, isOwner: false },
    modelInfo: { ...model, motorId: 10101, typeName: '2024款 低座版' },
    reviewItemList: [1, 2, 3, 4, 5].map((itemClass) => ({ itemClass, score: 8 })),
  },
}

/** Makes it a draft that only the phone has, which opens as `kept`. */
async function keepDraft(page: Page, draft: keyof typeof drafts) {
  await page.evaluate(
    ([articleType, state]) => {
      const { openId } = JSON.parse(localStorage['quorvel.userInfo'])
      const kept = { key: 'kept', articleType, openId, draftData: JSON.stringify(state), at: 1 }
      localStorage['quorvel.unsentDrafts'] = JSON.stringify({ kept })
    },
    [draft, drafts[draft]] as const,
  )
  await restart(page)
}

interface Form {
  route: string
  draft?: keyof typeof drafts
  /** Leads to where the photo belongs. */
  begin?: (page: Page) => unknown
  field?: string
  key?: RegExp
  film?: boolean
  /** What else the rider has written, as it is sent. */
  sends?: object
  submit: (page: Page) => unknown
}
const publish = (page: Page) => tap(page, '发布')

const forms: Record<string, Form> = {
  feedback: {
    route: 'pages/common/feedback',
    begin: choose('功能异常'),
    submit: (page) => tap(page, '提交'),
  },
  'review of goods': {
    route: 'pages/moto-order/order-detail?orderNumber=1790000000000100132',
    async begin(page) {
      await tap(page, '去评价')
      await giveStars(page)
    },
    submit: publish,
  },
  'after-sale': {
    route: 'pages/moto-order/order-detail?orderNumber=1790000000000100111',
    async begin(page) {
      await front(page).getByRole('button', { name: '申请退款' }).first().click()
      await tap(page, '下一步')
      await front(page).getByText('请选择退款理由').click()
      await choose('七天无理由')(page)
      await tap(page, '确认')
      await front(page).getByLabel('姓名').fill('周远')
      await front(page).getByLabel('联系电话').fill('13900000077')
    },
    sends: { userName: '周远', phoneNumber: '13900000077' },
    submit: (page) => tap(page, '提交申请'),
  },
  'post after a look at long ones': {
    route: 'pages/article-pub/circle-article',
    async begin(page) {
      await front(page).getByRole('tab', { name: '长图文' }).click()
      await front(page).getByPlaceholder('输入标题会更受欢迎').last().fill('另一篇')
      await front(page).getByRole('tab', { name: '动态' }).click()
    },
    submit: publish,
  },
  'published post': { route: 'pages/article-pub/circle-article?id=33020', submit: publish },
  'riding team': {
    route: 'pages/article-pub/team-article?id=140006',
    submit: (page) => tap(page, '立即发布'),
  },
  'section of a riding point': {
    route: 'pages/article-pub/point?pointId=132102',
    begin: (page) => front(page).getByText('基础信息').click(),
    async submit(page) {
      const changed = { code: 200, data: { name: '别人改过的名字' } }
      await nextAnswer(page, 'point/getEditPointBase', changed)
      await tap(page, '提交')
      await says(page, '打卡点资料刚有更新')
      await tap(page, '提交')
    },
  },
  'long post': {
    route: 'pages/article-pub/circle-article',
    async begin(page) {
      await front(page).getByRole('tab', { name: '长图文' }).click()
      await front(page).getByPlaceholder('输入标题会更受欢迎').last().fill('两天一夜')
    },
    field: '.panel:nth-child(2) .text textarea',
    key: /图片$/,
    submit: publish,
  },
  'short video': {
    route: 'pages/article-pub/circle-short-video',
    key: /上传视频/,
    film: true,
    submit: publish,
  },
  rating: {
    route: 'pages/article-pub/review-article',
    draft: 'REVIEW',
    begin: (page) => tap(page, '下一步'),
    field: 'textarea[placeholder*=整体印象]',
    submit: publish,
  },
  'quality report': {
    route: 'pages/article-pub/quality-article',
    draft: 'QUALITY',
    begin: (page) => tap(page, '下一步'),
    async submit(page) {
      await tap(page, '下一步')
      await tap(page, '发布反馈')
    },
  },
  'used vehicle': {
    route: 'pages/article-pub/second-article',
    draft: 'SECOND',
    // He has read the warnings that would come up before he publishes.
    begin: (page) =>
      page.evaluate(() => {
        localStorage['quorvel.CHECK_SAFE_MODAL'] = JSON.stringify({ count: 3, time: 0 })
      }),
    async submit(page) {
      await tap(page, '下一步')
      await tap(page, '发布')
    },
  },
}

test.each(Object.entries(forms))(
  '%s: text and photo come back when Android has ended the app behind its camera',
  async (
    _,
    { route, draft, begin, field = 'textarea', key = /上传图片$/, film, sends, submit },
  ) => {
    const page = await phone('', {}, (it) => it.addInitScript(playPhone, 'android' as const))
    await logIn(page)
    if (draft) await keepDraft(page, draft)
    await openRoute(page, route + (draft ? '?draftId=kept' : ''))
    await begin?.(page)
    const written = front(page).locator(field).first()
    await written.fill(text)
    const pictures = () => front(page).locator(':is(.tile, .block) img:visible').count()
    const before = await pictures()
    await front(page).getByRole('button', { name: key }).last().click()
    await front(page).getByText('拍摄').click()
    const isKept = () => page.evaluate(() => 'quorvel.formBehindCamera' in localStorage)
    await expect.poll(isKept).toBe(true)
    // A new draft is saved while the camera is open, and then bears the server's name.
    if (route === 'pages/article-pub/circle-article')
      await expect
        .poll(() => page.evaluate(() => JSON.parse(localStorage['quorvel.formBehindCamera']).query))
        .toMatchObject({ draftId: expect.stringMatching(/^\d+$/) })

    await page.evaluate((isFilm) => {
      const films = [{ path: '/media/clip-p-10.mp4', name: 'film.mp4', mimeType: 'video/mp4' }]
      const data = isFilm ? { files: films } : { webPath: '/media/scene-01.jpg', format: 'jpeg' }
      sessionStorage.restored = JSON.stringify({ success: true, data })
      // A phone starts the app without an address.
      history.replaceState(undefined, '', '/')
    }, film)
    await restart(page)
    await expect.poll(() => written.inputValue()).toBe(text)
    await expect.poll(pictures).toBe(before + 1)
    expect(await isKept()).toBe(false)
    await expect.poll(() => front(page).getByText('上传中').count()).toBe(0)

    const answer = page.waitForResponse(
      (one) => !!one.request().postData()?.includes(text) && !one.url().endsWith('pubDraft'),
    )
    await Promise.all([submit(page), answer])
    expect(await (await answer).json()).toMatchObject({ code: 200 })
    const sent = (await answer).request().postData()!
    expect(sent.match(film ? /"videoId":[1-9]/g : /upload/g)).toHaveLength(1)
    if (sends) expect(JSON.parse(sent)).toMatchObject(sends)
  },
)

test.each([
  ['the server', '1049'],
  ['only the phone', 'kept'],
])(
  'what is thrown away after such an end leaves the draft as %s had it before',
  async (_, draftId) => {
    const page = await phone('', {}, (it) => it.addInitScript(playPhone, 'android' as const))
    await logIn(page)
    await keepDraft(page, 'SECOND')
    const unsent = () => page.evaluate(() => JSON.parse(localStorage['quorvel.unsentDrafts']))
    const before = (await unsent())[draftId]?.draftData
    await openRoute(page, `pages/article-pub/second-article?draftId=${draftId}`)
    await front(page).getByText('烈风 500').or(front(page).getByText('山脊 450')).waitFor()
    await front(page).locator('textarea').fill(text)
    await front(page)
      .getByRole('button', { name: /上传图片$/ })
      .click()
    await front(page).getByText('拍摄').click()
    await page.waitForFunction(() => 'quorvel.formBehindCamera' in localStorage)
    await page.evaluate(() => history.replaceState(undefined, '', '/'))
    await restart(page)
    await expect.poll(() => front(page).locator('textarea').inputValue()).toBe(text)
    await page.goBack()
    await page.getByText('取消', { exact: true }).click()
    await expect.poll(async () => (await unsent())[draftId]?.draftData).toBe(before)
  },
)
