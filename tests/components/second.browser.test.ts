/*
 * Follows a second-hand vehicle from filtering and reading listings to editing, publishing and
 * managing an own one, with the server calls spied on. `tap` and `told` poll the whole document,
 * since dialogs and notices may appear outside the mounted host and some time after the action.
 * `edit` opens the editor on a stored offer or draft and moves on to its second step, where the
 * editor tests take over. Several tests fail a call with `CallFailure('lost')`, where the server
 * may have done the work although no answer came. Only spies are restored between tests, so a test
 * that depends on a stored key sets or removes it first.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { newTries } from '@/common/asking/send_once'
import { $openApi } from '@/api/open_api'
import SecondFacts from '@/components/second/second-facts.vue'
import SecondFilter from '@/components/second/second-filter.vue'
import SelectPlate from '@/components/second/select-plate.vue'
import SellerContact from '@/components/second/seller-contact.vue'
import { listing } from '@/components/second/listing'
import { usePublishListing } from '@/components/second/publish_listing'
import { useSecondForm } from '@/components/second/second_form'
import SecondDetail from '@/pages/article-detail/second-detail.vue'
import SecondArticle from '@/pages/article-pub/second-article.vue'
import SecondSafe from '@/pages/common/modal/second-safe.vue'
import PubSecond from '@/pages/moto-second/pub-second.vue'
import { emit, goBack, on, openPage, storage, topPage } from '@/runtime'
import { setLogin } from '@/store'
import type { SecondForm } from '@/types/second'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

afterEach(() => vi.restoreAllMocks())

const ok = (data?: any): any => ({ code: 200, data, message: '' })
/**
 * Compares the whole label, unlike a prefix match, and skips buttons that are not rendered, such
 * as those of a step that is hidden at the moment.
 */
const keys = (root: ParentNode, text: string) =>
  [...root.querySelectorAll<HTMLElement>('button')].filter(
    (key) => key.textContent!.trim() === text && key.checkVisibility(),
  )
/** Waits for a key that reads so and taps it. */
const tap = (text: string) =>
  vi.waitFor(() => {
    const [key] = keys(document, text)
    // Throwing makes `vi.waitFor` try again; a plain return would end the wait without a tap.
    if (!key) throw new Error(`there is no key ${text}`)
    key.click()
  })
const write = (field: HTMLInputElement, text: string) => {
  // Setting `value` from code fires no event, so the component would not notice the text without
  // the one dispatched next.
  field.value = text
  field.dispatchEvent(new Event('input'))
}
const told = (text: string) => expect.poll(() => document.body.textContent).toContain(text)

test('the filter bar reports what is chosen, and a chip takes it back', async () => {
  // A remembered city would change the `adcode` expected in the first report.
  storage.remove('HISTORY_SELECT_CITY_POINT')
  const onChange = vi.fn()
  const modelInfo = { modelId: 101, modelName: 'KORVANT烈风 500' }
  const { host } = await mount(SecondFilter, { modelInfo, onChange })
  const country = { filter: 0, adcode: '000000' }
  // The bar reports once on mounting, so later counts start from one call.
  expect(onChange.mock.calls).toEqual([[{ ...country, modelId: 101 }]])

  const bar = [...host.querySelectorAll<HTMLElement>('.bar button')]
  bar[3]!.click()
  await tap('15万以上')
  // Choosing a range only marks it; the report comes with 筛选.
  expect(onChange).toHaveBeenCalledTimes(1)
  await tap('筛选')
  const dear = { minPrice: 150_000, maxPrice: 9_999_999 }
  expect(onChange).toHaveBeenLastCalledWith({ ...country, modelId: 101, ...dear })

  host.querySelector<HTMLElement>('.chosen button')!.click()
  // The first chip stands for the model. Taking it back drops `modelId` and leaves the price range
  // in force.
  expect(onChange).toHaveBeenLastCalledWith({ ...country, ...dear })
  await expect.poll(() => host.querySelector('.chosen')?.textContent).toContain('15万以上')
})

test('a price range needs both bounds; an emptied one counts', async () => {
  const onChange = vi.fn()
  const { host } = await mount(SecondFilter, { onChange })
  const enter = async (texts: string[]) => {
    host.querySelectorAll<HTMLElement>('.bar button')[3]!.click()
    const fields = await vi.waitFor(() => {
      const found = document.querySelectorAll<HTMLInputElement>('.range input')
      expect(found).toHaveLength(2)
      return found
    })
    texts.forEach((text, i) => write(fields[i]!, text))
    await tap('筛选')
    // The panel has to be gone before the next round, or the wait for two fields could find the
    // old ones.
    await expect.poll(() => document.querySelector('.range')).toBeNull()
  }
  await enter(['5000'])
  // The single call is the one from mounting: a lower bound with an untouched upper one is not
  // reported.
  expect(onChange).toHaveBeenCalledTimes(1)
  await enter(['5000', '8000'])
  expect(host.querySelector('.chosen')!.textContent).toContain('5000-8000元')
  // The upper field held 8000 and is now emptied. Unlike an untouched field, it is reported, as an
  // empty text.
  await enter(['5000', ''])
  expect(onChange).toHaveBeenLastCalledWith(
    expect.objectContaining({ minPrice: '5000', maxPrice: '' }),
  )
})

const second = { secondId: 7, secondStatus: 1, title: '', price: 1 }
// The type matters for 过户次数: the number 0 reads as unknown, while the text `0` is a real count.
// For the purchase price the text `0` counts as unknown too.
test.each([
  ['购入价格', '0', '暂无'],
  ['购入价格', '3.9万', '3.9万'],
  ['过户次数', 0, '暂无'],
  ['过户次数', '0', '0'],
  ['所在城市', '', '暂无'],
])('%s with %j reads %s', async (paramsName, paramsValue, shown) => {
  const record = listing({ ...second, previewParamsList: [{ paramsName, paramsValue }] })
  const { host } = await mount(SecondFacts, { second: record })
  expect(host.querySelector('dd')!.textContent).toBe(shown)
})

test('the seller is asked for once at a time; a refusal leaves the question open', async () => {
  let answer!: (envelope: any) => void
  const call = vi
    .spyOn($api, 'getSecondWechat')
    .mockImplementation(() => new Promise((done) => (answer = done)))
  const contact: any = {}
  // The function ref collects what the component exposes, so the test can open the question as a
  // parent would.
  await mount(SellerContact, { secondId: 7, ref: (it: any) => Object.assign(contact, { it }) })
  contact.it.openWechat()
  await tap('获取微信')
  await tap('获取微信')
  // The first call is still pending, so the second tap must not send another.
  expect(call).toHaveBeenCalledTimes(1)
  answer({ code: 402, message: '卖家没有留下联系方式' })
  await told('获取失败\n卖家没有留下联系方式')
  // The key is still there after the refusal, so the rider can ask again.
  expect(keys(document, '获取微信')).toHaveLength(1)
})

test('the plate keys follow the cursor', async () => {
  const onListenPlateChange = vi.fn()
  const { host } = await mount(SelectPlate, { onListenPlateChange })
  await tap('浙')
  // The second slot takes a letter, so digit keys disappear once the province is chosen.
  await expect.poll(() => keys(host, '1')).toHaveLength(0)
  await tap('A')
  await tap('6')
  await tap('删除')
  await tap('删除')
  await tap('B')
  // After 浙, A and 6 the cursor stands on the fourth slot. The second 删除 clears the 6 and leads
  // back to the A, which B then overwrites; the result keeps all seven slots.
  await tap('确定')
  // The first of the two only leaves the empty slot after the digit.
  expect(onListenPlateChange).toHaveBeenCalledWith({ arr: ['浙', 'B', '', '', '', '', ''] })
})

const stored = {
  secondId: 7,
  adcode: '330100',
  cityName: '杭州市',
  context: '好车',
  mileage: 900,
  imageList: ['/a.jpg'],
  modelId: 101,
  phone: '138',
  price: 9000,
  transferCount: 0,
  registerCity: '浙',
  registerCityArea: 'A',
  registerImage: '/card.jpg',
  type: 1,
  registerTime: '2024-01-01',
  serviceList: [2],
  title: 'KORVANT 烈风 500',
} as unknown as SecondForm

/**
 * Answers the detail and model calls before mounting, because the editor loads as it opens. For a
 * draft, the caller must have set up `getDraftInfo` beforehand.
 */
async function edit(query: Record<string, string> = { id: '7' }, offer: object = stored) {
  vi.spyOn($api, 'setSecondDetailFromEdit').mockResolvedValue(ok(offer))
  vi.spyOn($api, 'motorModelInfoV4').mockResolvedValue(
    ok({ modelId: 101, brandName: 'KORVANT', modelName: '烈风 500', modelImage: '/m.jpg' }),
  )
  storage.set('CHECK_SAFE_MODAL', { count: 3, time: 0 })
  const editor = await mount(SecondArticle, {}, query)
  // The model name shows that the answers have arrived; going on earlier would risk a form that is
  // not filled yet.
  await expect.poll(() => editor.host.textContent).toContain('烈风 500')
  await tap('下一步')
  return editor
}

test.each([
  ['numbers', {}],
  ['texts', { type: '1', modelId: '101', serviceList: ['2'] }],
])('an offer with %s goes back whole, without the licence taken out', async (_, written) => {
  const push = vi.spyOn($api, 'pushSecond').mockResolvedValue(ok({ secondId: 7 }))
  const { host } = await edit(undefined, { ...stored, ...written })
  await expect.poll(() => host.querySelector('.model img')?.getAttribute('src')).toContain('m.jpg')
  expect(host.querySelector('.chips [aria-pressed=true]')!.textContent).toContain('可小刀')
  // The lookup throws while the picture is missing, which makes `vi.waitFor` repeat it.
  await vi.waitFor(() => host.querySelector<HTMLElement>('.papers .delete')!.click())
  await tap('发布')
  await told('发布成功')
  // `modelId` may go back as text or number, so it is compared as a number. The type and the
  // services must be numbers again even if they came as texts.
  const { modelId, ...sent } = push.mock.calls[0]![0]
  expect({ ...sent, modelId: Number(modelId) }).toMatchObject({ ...stored, registerImage: null })
})

test('a form that starts anew keeps nothing of the offer before', () => {
  const form = useSecondForm()
  // Taken before the draft is restored, as the measure for the form after it has been emptied.
  const emptyOffer = form.build()
  form.restoreDraft({
    modelInfo: { modelName: '烈风 500' },
    secondReq: { ...stored, type: 2 },
    registerImageList: [{ url: '/bill.jpg', status: 'success', message: '' }],
  })
  // An empty draft has to reset each field that the one before had filled, including the pictures
  // kept for type 2.
  form.restoreDraft({})
  expect(form.build()).toEqual(emptyOffer)
  expect(form.papers).toEqual({ 1: [], 2: [] })
})

// The stored offer brings a licence picture. Switching to 未上牌 asks for a purchase voucher instead,
// and the licence must not pass for one.
test('a licence is no voucher', async () => {
  const push = vi.spyOn($api, 'pushSecond')
  await edit()
  await tap('未上牌')
  await tap('发布')
  await told('请上传购车凭证')
  expect(push).not.toHaveBeenCalled()
})

// A refusal and a lost answer need different questions on the way back, because after a lost
// answer the vehicle may already be published.
test.each([
  [async () => ({ code: 500, message: '' }), '发布失败', '本次车辆发布还未完成'],
  [() => Promise.reject(new CallFailure('lost')), '网络连接失败', '刚才的内容可能已经提交成功'],
])(
  'a publish that failed (%s) loses nothing: the way back still offers a draft',
  async (...row) => {
    const [answer, notice, question] = row
    setLogin({ userInfo: { openId: 'rider' } as UserInfo, token: 'token' })
    vi.spyOn($api, 'pushSecond').mockImplementation(answer as any)
    const save = vi.spyOn($openApi.motorCommon, 'pubDraft').mockResolvedValue(ok({ draftId: 5 }))
    const { page } = await edit()
    await tap('发布')
    await told(notice)
    // The first step back only returns to the first half of the form; the second one raises the
    // question.
    goBack()
    await expect.poll(() => keys(document, '下一步')).toHaveLength(1)
    goBack()
    await told(question)
    // Once more by mistake only takes the question away.
    goBack()
    await expect.poll(() => document.querySelector('.modal')).toBeNull()
    expect(topPage()).toBe(page)
    // Dismissing the question decided nothing, so going back raises it again, and 确定 now saves the
    // draft.
    goBack()
    await tap('确定')
    await vi.waitFor(() => expect(save).toHaveBeenCalled())
    const { articleType, draftData, draftId } = save.mock.calls[0]![0]
    expect([articleType, draftId]).toEqual(['SECOND', null])
    expect(JSON.parse(draftData)).toMatchObject({
      modelInfo: { modelName: '烈风 500' },
      secondReq: { secondId: 7, price: 9000 },
      registerImageList: [{ url: '/card.jpg' }],
    })
    // The page closes only after the draft has been handed over.
    await vi.waitFor(() => expect(topPage()).not.toBe(page))
  },
)

test('a draft without its lost picture is published and leaves the box', async () => {
  const draftData = JSON.stringify({
    modelInfo: { modelId: 101, modelName: '烈风 500' },
    secondReq: stored,
    modelImageList: [{ url: '/a.jpg', status: 'success' }],
    registerImageList: [{ url: 'file:///b.jpg', status: 'uploading' }],
    selectService: [],
  })
  vi.spyOn($openApi.motorCommon, 'getDraftInfo').mockResolvedValue(ok({ draftData }))
  vi.spyOn($api, 'pushSecond').mockResolvedValue(ok({ secondId: 8 }))
  const gone = vi.fn()
  // The listener has to be in place before publishing, as the event is sent along with the
  // success.
  on('pubDraftArticle', gone)
  const { host } = await edit({ draftId: '5' })
  await tap('发布')
  // An upload that never finished blocks publishing until its picture is removed.
  await told('有未上传成功的图片')
  host.querySelector<HTMLElement>('.papers .delete')!.click()
  await tap('发布')
  await told('发布成功')
  // The draft id arrives as the text given in the page's query.
  expect(gone).toHaveBeenCalledWith(2, '5', expect.any(String))
})

test('a vehicle that is published beneath another page shows so when the seller comes back', async () => {
  let answer!: (envelope: any) => void
  vi.spyOn($api, 'pushSecond').mockReturnValue(new Promise((done) => (answer = done)))
  const { host, page } = await edit()
  await tap('发布')
  const above = await openPage('pages/common/feedback')
  // The success comes while another page covers the editor. It has to be visible on return, and
  // going back then leaves without a question about a draft.
  answer(ok({ secondId: 7 }))
  await expect.poll(() => host.textContent).toContain('发布成功')
  above.close()
  await expect.poll(() => topPage()).toBe(page)
  goBack()
  await expect.poll(() => topPage()).not.toBe(page)
})

// The new price may equal the old one but not exceed it: 12800 passes and 12801 is refused. The
// comma in `12,800` has to be skipped when reading, since stopping there would give 12. Empty
// text, words and three decimals do not count as prices.
test.each([
  ['', '请输入正确的价格', false],
  ['急售', '请输入正确的价格', false],
  ['1280.505', '请输入正确的价格', false],
  ['12801', '不是说好的降价吗', false],
  ['12800', '修改成功', true],
])('an own listing at 12,800 offered for "%s": %s', async (price, notice, sent) => {
  const row = { id: 7, type: 'SECOND', title: '烈风', title3: '12,800', status: 1 }
  const list = vi
    .spyOn($api, 'getMySecondList')
    .mockImplementation(async ({ status }) => ok({ releaseList: status === 1 ? [row] : [] }))
  const change = vi.spyOn($api, 'changeSecondPrice').mockResolvedValue(ok())
  await mount(PubSecond)
  await tap('降价')
  write(document.querySelector('.prices input')!, price)
  await tap('修改')
  await told(notice)
  expect(change).toHaveBeenCalledTimes(Number(sent))
  // A successful change loads the list a second time, while a refused entry leaves it at the first
  // load.
  await expect.poll(() => list.mock.calls.length).toBe(sent ? 2 : 1)
  emit('logout')
})

test('a listing that the server refuses to delete is shown as it stands now', async () => {
  const row = { id: 7, type: 'SECOND', title: '烈风', status: 1 }
  const list = vi.spyOn($api, 'getMySecondList').mockResolvedValueOnce(ok({ releaseList: [row] }))
  list.mockResolvedValue(ok({ releaseList: [] }))
  vi.spyOn($api, 'removeSecond').mockResolvedValue({ code: 409, message: '正在交易' } as any)
  const { host } = await mount(PubSecond)
  await tap('删除')
  await tap('确定')
  await told('操作失败\n正在交易')
  // The refusal makes the page load its list again, and the second answer no longer holds the row.
  await expect.poll(() => host.textContent).not.toContain('烈风')
})

test('the safety notice can be left after ten seconds, by its key alone', async () => {
  const start = Date.now()
  // The countdown is read from the clock, so moving `Date.now` replaces ten seconds of waiting.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(start)
  const { page, host } = await mount(SecondSafe)
  const key = host.querySelector('button')!
  expect(key.textContent).toContain('(10)')
  // Neither the key nor the shade may close the page while the countdown runs.
  key.click()
  host.querySelector<HTMLElement>('.shade')!.click()
  // One millisecond is left, and the rest is rounded up, so the key reads (1) and stays disabled
  // until the full 10,000.
  clock.mockReturnValue(start + 9999)
  await expect.poll(() => key.textContent).toContain('(1)')
  expect(key.disabled).toBe(true)
  expect(topPage()).toBe(page)
  clock.mockReturnValue(start + 10_000)
  await expect.poll(() => key.textContent!.trim()).toBe('我已知晓')
  key.click()
  await expect.poll(() => topPage()).not.toBe(page)
})

test.each([
  [1, '在线沟通'],
  [2, '审核中，等待时间预计1-3小时'],
  [3, '审核失败'],
  [4, '已下架'],
])('below a listing in state %i stands %s', async (secondStatus, shown) => {
  storage.set('CHECK_SAFE_MODAL', { count: 3, time: 0 })
  vi.spyOn($api, 'getSecondDetail').mockResolvedValue(ok({ ...second, secondStatus }))
  vi.spyOn($api, 'getCommentList').mockResolvedValue(ok({ commentList: [] }))
  const { host } = await mount(SecondDetail, {}, { id: '7' })
  await expect.poll(() => host.textContent).toContain(shown)
  expect(host.textContent!.includes('在线沟通')).toBe(secondStatus === 1)
  expect(host.textContent).not.toContain('相关二手车')
})

test('a vehicle whose answer was lost is offered once, at the price that the seller named last', async () => {
  const offers: any[] = []
  // Plays a server that numbers its offers from 1. A form with `secondId` overwrites its offer,
  // and one without adds another.
  const push = vi.spyOn($api, 'pushSecond').mockImplementation(async (form: any) => {
    if (form.secondId) Object.assign(offers[form.secondId - 1], form)
    // Like other servers it drops blanks at the end.
    else offers.push({ ...form, title: form.title.trim() })
    // The first offer is stored before the call fails, so the vehicle exists although the seller
    // was told nothing.
    if (offers.length === 1 && !form.secondId) throw new CallFailure('lost')
    return ok({ secondId: form.secondId ?? offers.length })
  })
  // The offers are listed under status 2 only, so the search for the lost one has to look there.
  vi.spyOn($api, 'getMySecondList').mockImplementation(async ({ status }) =>
    ok({
      releaseList: offers.map(({ title }, i) => ({ id: i + 1, title })).filter(() => status === 2),
    }),
  )
  vi.spyOn($api, 'setSecondDetailFromEdit').mockImplementation(async ({ secondId }) =>
    ok(offers[Number(secondId) - 1]),
  )
  const form = { title: '烈风 500 ', imageList: ['/a.jpg'], price: 9000 } as SecondForm
  const tries = newTries()
  const publish = usePublishListing()
  await expect(publish(form, tries)).rejects.toThrow()
  // This failure happens before the fake server is reached, so the price of 8000 is not stored
  // yet.
  push.mockRejectedValueOnce(new CallFailure('lost'))
  await expect(publish({ ...form, price: 8000 }, tries)).rejects.toThrow()
  // The app restarts, and only the draft is left.
  emit('logout')
  // The record of tries must survive as plain JSON, as it does inside a saved draft.
  const stored = JSON.parse(JSON.stringify(tries))
  const answer = await usePublishListing()({ ...form, price: 8000 }, stored)
  expect(answer.data).toEqual({ secondId: 1 })
  // One offer and not two: the lost one was recognised although its stored title lacks the blank
  // at the end, and it was then updated to the last price.
  expect(offers).toEqual([{ ...form, price: 8000, secondId: 1 }])
})

test('a listing that was taken off sale by a lost call is told to be off', async () => {
  const row = { id: 9, type: 'SECOND', title: '烈风', title3: '9000', status: 1 }
  vi.spyOn($api, 'getMySecondList').mockResolvedValue(ok({ releaseList: [row] }))
  // The second call is answered with `false`. After a lost first try this means that the listing
  // is already off, so it is told as a success.
  vi.spyOn($api, 'downSecond')
    .mockRejectedValueOnce(new CallFailure('lost'))
    .mockResolvedValue(ok(false))
  await mount(PubSecond)
  await tap('下架')
  await tap('确定')
  await told('网络连接失败')
  // Waits for the first dialog to go, or the next 确定 could hit the old key.
  await expect.poll(() => keys(document, '确定')).toEqual([])
  await tap('下架')
  await tap('确定')
  await told('操作成功')
  await expect.poll(() => keys(document, '确定')).toEqual([])
})
