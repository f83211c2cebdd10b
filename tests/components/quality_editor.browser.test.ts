/*
 * Drives the report editor and the page for joining a report in the browser, with server calls
 * replaced by spies. `openDraft` loads a draft and walks to a step, `tap` presses buttons by their
 * text and `told` waits for a notice. Unsent texts live in storage that the open editors share, so
 * checks look at one key or one marking text, and tests that depend on an edit wait until it has
 * arrived there before they leave.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import {
  draftsSynced,
  endDraft,
  newDraft,
  openDraft as draftOf,
  storeText,
  ownUnsentText,
} from '@/components/moto-pub/phone_drafts'
import QualityArticle from '@/pages/article-pub/quality-article.vue'
import QualityFeedback from '@/pages/article-pub/quality-feedback.vue'
import { emit, goBack, on, openPage, storage, topPage } from '@/runtime'
import { setLogin } from '@/store'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

// Stands in for choosing and uploading: the returned function puts a finished picture into the
// list. `picture` is declared further down, which works because it is called at the tap and not
// when the module is mocked.
vi.mock('@/components/moto-upload/store_pictures', () => ({
  usePictureField:
    ({ list }: { list: () => object[] }) =>
    () =>
      list().push(picture()),
}))
beforeEach(() => {
  setLogin({ userInfo: { openId: 'rider' } as UserInfo, token: 'token' })
  vi.spyOn($api, 'getReleaseList').mockResolvedValue(ok({ releaseList: [] }))
})
afterEach(() => void vi.restoreAllMocks())

const ok = (data?: unknown): any => ({ code: 200, message: '', data })
const refusal = (code: number): any => ({ code, message: '', data: null })
/**
 * White space and the private-use characters of icon fonts are taken out, then the label must
 * match in full. Hidden buttons are passed over and the last match in the document is pressed;
 * when none is there, throwing makes `waitFor` try again.
 */
const tap = (text: string) =>
  vi.waitFor(() => {
    const key = [...document.querySelectorAll('button')].findLast(
      (b) => b.textContent!.replace(/[\s\ue000-\uf8ff]/g, '') === text && b.checkVisibility(),
    )
    if (!key) throw new Error(`there is no key ${text}`)
    key.click()
  })
const told = (text: string) => expect.poll(() => document.body.textContent).toContain(text)

const picture = (status = 'success') => ({ url: '/a.jpg', status })
const contact = { userName: '周', phone: '13800000001', wxNumber: 'zhou', address: '杭州' }
/**
 * These fields go to the server under the same names, so the publishing test can spread `record`
 * into the body it expects. `report` adds what the form holds in another shape: the model, and
 * pictures with their status.
 */
const record = {
  reportIssue: 302,
  reportClaim: 3,
  modelId: 101,
  title: '仪表起雾',
  content: '雾'.repeat(30),
  ...contact,
}
const report = {
  ...record,
  motorInfo: { modelId: 101, brandName: '甲', modelName: '烈风' },
  imageUrlList: [picture()],
  registerImageUrl: [picture()],
}

/** Goes on from a draft; `steps` times further. */
async function openDraft(more: object = {}, steps = 0, draftId = '5') {
  const draftData = JSON.stringify({ ...report, ...more })
  vi.spyOn($openApi.motorCommon, 'getDraftInfo').mockResolvedValue(ok({ draftId: 5, draftData }))
  const { page, host } = await mount(QualityArticle, {}, { draftId })
  await expect.poll(() => host.textContent).toContain('甲烈风')
  for (const title of ['反馈详情', '反馈凭证'].slice(0, steps)) {
    await tap('下一步')
    await expect.poll(() => host.querySelector('h1')!.textContent).toBe(title)
  }
  return { page, host }
}

// Each row breaks one field of a complete draft, and the number is the step that must hold it
// back. The bounds show in the lengths: a title of 2 where 3 are needed, words of 29 and 301 for a
// range of 30 to 300, a phone number of 10 digits.
test.each<[number, object, string]>([
  [0, { reportIssue: 0 }, '忘记选择反馈问题类型了哦'],
  [0, { reportClaim: 0 }, '忘记选择反馈诉求了哦'],
  [1, { title: '起雾' }, '标题字数不能少于3个'],
  [1, { imageUrlList: [picture('failed')] }, '有未上传成功的图片'],
  [1, { imageUrlList: [] }, '请上传至少一张图片'],
  [1, { content: '雾'.repeat(29) }, '内容字数不能少于30个'],
  [1, { content: '雾'.repeat(301) }, '内容字数不能大于300个'],
  [2, { registerImageUrl: [] }, '请上传行驶证图片'],
  [2, { phone: '1380000000' }, '手机号码错误，请检查'],
  [2, { address: '' }, '请填写联系地址'],
])('step %i stays with %o', async (step, more, fault) => {
  await openDraft(more, step)
  await tap(step === 2 ? '发布反馈' : '下一步')
  await told(fault)
})

test('a refused report goes back step by step, and is kept though its draft is lost on the way', async () => {
  const push = vi.spyOn($openApi.motorQuality, 'pushQuality').mockResolvedValue(refusal(500))
  const save = vi.spyOn($openApi.motorCommon, 'pubDraft').mockRejectedValue(new Error('lost'))
  const { page, host } = await openDraft({}, 2)
  await tap('发布反馈')
  await told('网络错误，请稍后再试')
  for (const title of ['反馈详情', '质量反馈']) {
    goBack()
    await expect.poll(() => host.querySelector('h1')!.textContent).toBe(title)
  }
  // A refusal by the server and a lost call end differently: code 500 keeps the page open, while
  // the rejected call that follows leaves the text on the phone and lets the page go.
  save.mockResolvedValueOnce(refusal(500))
  goBack()
  await tap('确定')
  await told('保存失败')
  expect(topPage()).toBe(page)
  goBack()
  await tap('确定')
  await told('草稿还没有上传')
  await expect.poll(() => topPage() === page).toBe(false)

  // The drafts box sends what stayed on the phone.
  save.mockReset().mockResolvedValue(ok({ draftId: 5 }))
  const noDrafts = ok({ draftList: { dataList: [] } })
  vi.spyOn($openApi.motorCommon, 'getDraftList').mockResolvedValue(noDrafts)
  await draftsSynced()
  const { draftId, draftData } = save.mock.lastCall![0]
  expect(draftId).toBe('5')
  // `qualityName` is not in the stored report; the editor adds it to the draft text. The single
  // `pushQuality` call below shows that sending the draft does not publish it.
  expect(JSON.parse(draftData)).toMatchObject({ ...report, qualityName: '仪表' })
  expect(push).toHaveBeenCalledTimes(1)
})

test('what is thrown away of a draft that only the phone has is what was written since', async () => {
  const stored = JSON.stringify(report)
  const { key } = storeText(newDraft('QUALITY'), stored)
  const { page, host } = await mount(QualityArticle, {}, { draftId: key })
  await expect.poll(() => host.textContent).toContain('甲烈风')
  await tap('反馈诉求*赔偿')
  await tap('曝光')
  // The change must be in the unsent text before leaving, otherwise the last comparison would hold
  // without anything having been undone.
  await expect.poll(() => ownUnsentText(key)).not.toBe(stored)
  goBack()
  await tap('取消')
  await page.gone
  expect(ownUnsentText(key)).toBe(stored)
})

test('of a draft that is open twice, what is saved above stays, and what is thrown away goes', async () => {
  const draft = storeText(draftOf('QUALITY', '15'), JSON.stringify(report))
  const save = vi.spyOn($openApi.motorCommon, 'pubDraft').mockResolvedValue(ok({ draftId: 15 }))
  vi.spyOn($openApi.motorCommon, 'getDraftInfo').mockRejectedValue(new CallFailure('lost'))
  const { page, host } = await mount(QualityArticle, {}, { draftId: '15' })
  await expect.poll(() => host.textContent).toContain('反馈诉求*赔偿')
  // Both rounds change the claim in a second editor above the first. Thrown away, the lower page
  // reads 赔偿 again; saved, it reads 曝光.
  for (const [answer, claim] of [
    ['取消', '赔偿'],
    ['确定', '曝光'],
  ] as const) {
    await openPage(page.route, { draftId: '15' }, { animation: 'none' })
    await tap('反馈诉求*赔偿')
    await tap('曝光')
    await expect.poll(() => host.textContent).toContain('反馈诉求*曝光')
    goBack()
    await tap(answer)
    await expect.poll(() => topPage()).toBe(page)
    await expect.poll(() => host.textContent).toContain(`反馈诉求*${claim}`)
  }
  expect(save.mock.lastCall![0].draftData).toContain('曝光')
  goBack()
  await tap('取消')
  await page.gone
  expect(draft.draftData).toBeUndefined()
})

test('a draft that was deleted while it was open does not come back with what is thrown away', async () => {
  const draft = storeText(newDraft('QUALITY'), JSON.stringify({ ...report, title: '把手松动' }))
  const { page, host } = await mount(QualityArticle, {}, { draftId: draft.key })
  await expect.poll(() => host.textContent).toContain('甲烈风')
  endDraft(draft, 'deleted')
  await tap('反馈诉求*赔偿')
  await tap('曝光')
  // Searches the whole store for the title, since the edit may bring the draft back under another
  // key after `endDraft`.
  const unsent = () => JSON.stringify(storage.get('unsentDrafts'))
  await expect.poll(unsent).toContain('把手松动')
  goBack()
  await tap('取消')
  await page.gone
  expect(unsent()).not.toContain('把手松动')
})

test('a report that only has the model of its page is no draft, unless the rider saves it', async () => {
  vi.spyOn($api, 'motorModelInfoV4').mockResolvedValue(ok(report.motorInfo))
  const save = vi.spyOn($openApi.motorCommon, 'pubDraft').mockResolvedValue(ok({ draftId: 25 }))
  const before = storage.get('unsentDrafts')
  const { page, host } = await mount(QualityArticle, {}, { modelId: '101' })
  await expect.poll(() => host.textContent).toContain('甲烈风')
  // A model filled in from the query leaves the store as it was. Leaving still asks, and
  // confirming saves a draft with `modelId` 101.
  expect(storage.get('unsentDrafts')).toEqual(before)
  goBack()
  await tap('确定')
  await page.gone
  expect(JSON.parse(save.mock.lastCall![0].draftData)).toMatchObject({ modelId: 101 })
})

test('a published report leaves the drafts and opens', async () => {
  const push = vi
    .spyOn($openApi.motorQuality, 'pushQuality')
    .mockResolvedValue(ok({ qualityId: 9 }))
  const gone = vi.fn()
  on('pubDraftArticle', gone)
  await openDraft({}, 2, '6')
  await tap('发布反馈')
  await expect.poll(() => topPage()!.route).toBe('pages/article-detail/quality')
  expect(topPage()!.query.id).toBe('9')
  expect(gone).toHaveBeenCalledWith(4, '6', expect.stringContaining(report.title))
  // Pictures shrink to their addresses, and the list for the registration to a single string.
  // `draftId` is the '6' of the query, though the stubbed draft answers with 5.
  const pictures = { imageUrlList: ['/a.jpg'], registerImage: '/a.jpg' }
  const fresh = { qualityId: 0, type: 3, draftId: '6' }
  expect(push).toHaveBeenCalledExactlyOnceWith({ ...record, ...pictures, ...fresh })
})

test('a published report of the own is left without a question', async () => {
  const stored = {
    ...report,
    qualityId: 7,
    type: 3,
    registerImage: '/b.jpg',
    imageUrlList: ['/a.jpg'],
  }
  vi.spyOn($openApi.motorQuality, 'editQuality').mockResolvedValue(ok(stored))
  vi.spyOn($api, 'motorModelInfoV4').mockResolvedValue(ok(report.motorInfo))
  const { page, host } = await mount(QualityArticle, {}, { id: '7' })
  await expect.poll(() => host.textContent).toContain('甲烈风')
  goBack()
  await expect.poll(() => topPage() === page).toBe(false)
})

async function fill(host: HTMLElement) {
  await tap('上传行驶证照片')
  const fields = [...host.querySelectorAll('input')]
  // Texts go in by position, so the order of keys in `contact` has to match the order of the
  // inputs on the page. The event is what tells the form of the new value.
  Object.values(contact).forEach((text, i) => {
    fields[i]!.value = text
    fields[i]!.dispatchEvent(new Event('input'))
  })
}

// Answers are functions, so the rejected promise comes into being when it is asked for and not
// while the table is built. Codes 409 and 400 count as joined and lead to the report like a
// success; the other failures leave the rider on the page.
test.each<[string, () => Promise<any>, string, boolean]>([
  ['taken', async () => ok(), '发布成功', true],
  ['joined before', async () => refusal(409), '您已发布该反馈，无法重复发布', true],
  ['joined before, as another server says', async () => refusal(400), '您已发布该反馈', true],
  ['whose report is gone', async () => refusal(404), '发布失败，请稍后再试', false],
  ['refused', async () => refusal(500), '发布失败，请稍后再试', false],
  ['of a rider who is to log in', async () => refusal(406), '', false],
  ['lost', () => Promise.reject(new CallFailure('lost')), '网络连接失败', false],
])('joining a report, %s', async (_, answer, notice, leaves) => {
  const join = vi.spyOn($openApi.motorQuality, 'setQualitySimilar').mockImplementation(answer)
  const { page, host } = await mount(QualityFeedback, {}, { qualityId: '36003' })
  await fill(host)
  await tap('发布问题')
  await expect.poll(() => join.mock.lastCall?.[0]).toMatchObject({ ...contact, qualityId: 36003 })
  await told(notice)
  await expect.poll(() => document.body.textContent).not.toContain('发布中')
  if (leaves) await expect.poll(() => topPage()!.route).toBe('pages/article-detail/quality')
  else expect(topPage()).toBe(page)
})

test('without a report there is nothing to join', async () => {
  await mount(QualityFeedback)
  await expect.poll(() => topPage()!.route).toBe('pages/common/no-data')
})

/**
 * Does what another editor does on publishing: ends the draft first, then sends the event with the
 * arguments that the publishing test above expects.
 */
function publishElsewhere(name: string, text: string) {
  endDraft(draftOf('QUALITY', name), 'published')
  emit('pubDraftArticle', 4, name, text)
}

test('a report whose draft was published in another editor starts anew, but for newer words', async () => {
  let text = ''
  on('draftChanged', (_, draftData) => (text = draftData))
  const { host } = await openDraft({}, 1)
  const field = host.querySelector('textarea')!
  field.value += '，也在早上'
  field.dispatchEvent(new Event('input'))
  await expect.poll(() => text).toContain('也在早上')
  // This text is older than what is in the field, so the field keeps its words and they move to a
  // draft under a new key. Publishing that one with the very same text empties the form.
  publishElsewhere('5', JSON.stringify(report))
  expect(host.querySelector('textarea')!.value).toContain('也在早上')
  const kept = Object.keys(storage.get('unsentDrafts')!).findLast((key) => key !== '5')
  expect(ownUnsentText(kept!)).toBe(text)
  publishElsewhere(kept!, text)
  await expect.poll(() => host.querySelector('h1')?.textContent).not.toBe('反馈详情')
  expect(host.textContent).not.toContain('甲烈风')
  await tap('下一步')
  await told('忘记选择反馈问题类型了哦')
})

test('an older draft stays at its step when the rider comes back to it', async () => {
  const { host } = await openDraft({}, 1, '8')
  const read = vi.mocked($openApi.motorCommon.getDraftInfo)
  const above = await openPage('pages/common/setting/about')
  above.close()
  // Coming back reads the draft a second time. The empty timer lets the handling of that answer
  // run, so a jump to the first step would show.
  await expect.poll(() => read.mock.calls.length).toBe(2)
  await new Promise((resolve) => setTimeout(resolve))
  expect(host.querySelector('h1')!.textContent).toBe('反馈详情')
})
