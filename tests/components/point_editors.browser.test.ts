/*
 * Drives the editors of a point, some as bare composables and some as mounted pages, and checks
 * what is sent, what is held back and which editor closes. Sections are saved through one request,
 * editPoint, which succeeds unless a test gives it another answer. Where timing matters, a test
 * keeps the resolver of a pending promise and calls it after the rider has moved on. The recurring
 * rule is that a rider's changes survive late, refused or lost answers without silently
 * overwriting what is stored.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { uploadFilePromise } from '@/api/upload'
import { $openApi } from '@/api/open_api'
import { CallFailure } from '@/api/client'
import { useBaseForm } from '@/components/moto-point/edit/base_form'
import { choiceKinds, useChoiceEditor } from '@/components/moto-point/edit/choices'
import PubEditPointImage from '@/components/moto-point/edit/pub-edit-point-image.vue'
import PubEditPointShopCert from '@/components/moto-point/edit/pub-edit-point-shop-cert.vue'
import Point from '@/pages/article-pub/point.vue'
import { goBack, openPage, stackRoutes, topPage } from '@/runtime'
import { storedPicture } from '@/components/moto-upload/restore_pictures'
import { mount } from './mount'

// Vitest hoists this call above the imports, so the factory must not depend on constants declared
// below. It hands over one empty file at once, which spares the tests a file dialog.
vi.mock('@/common/forms/choose_pictures', () => ({
  choosePictures: async () => [{ file: new File([], 'a.jpg'), url: 'blob:a' }],
}))
vi.mock('@/api/upload')

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
/**
 * An answer that did arrive and says no. A CallFailure, in contrast, leaves open whether the
 * server has acted, and the tests below expect the two to be handled differently.
 */
const refused = { code: 500, message: '', data: undefined as never }
const { motorPoint } = $openApi
const place = { name: '垭口', address: '环山路', latitude: 30, longitude: 120, adcode: '330100' }
const says = (text: string) => vi.waitFor(() => expect(document.body.textContent).toContain(text))

beforeEach(() => {
  vi.restoreAllMocks()
  // Has to follow the restore, which would otherwise undo this spy. Tests that need a refusal or a
  // delay override it through vi.mocked.
  vi.spyOn(motorPoint, 'editPoint').mockResolvedValue(ok(null))
})

/** Runs a composable on a page of its own. */
async function use<Form>(setup: () => Form) {
  let form!: Form
  // Setup returns a function that renders null, so the composable gets a live component and page
  // without any markup. `form` is set by the time mount resolves, hence the `!` above.
  await mount({ setup: () => ((form = setup()), () => null) })
  return form
}

/**
 * Holds no pictures, because the composable keeps them apart in `images`. The remark has exactly 6
 * characters, the least that passes; 五个字呀呀 has 5 and is held back.
 */
const filled = {
  locationReq: place,
  name: '垭口',
  remark: '这里有六个字',
}

// A row spoils one field. pointClass must be set to undefined explicitly, since the form starts
// with a value: the create call further down carries pointClass 0 although `filled` has none. The
// row without a change passes the field checks and stops at the missing picture.
test.each([
  [{ pointClass: undefined }, '请选择打卡点类型'],
  [{ locationReq: undefined }, '请设置打卡点位置'],
  [{ name: '' }, '请设置打卡点名称'],
  [{ remark: '五个字呀呀' }, '正文内容不能少于六个字'],
  [{}, '请上传至少一张图片'],
])('a new point with %j is held back: %s', async (lack, text) => {
  const create = vi.spyOn(motorPoint, 'pubPointBase')
  // An id of 0 stands for a point that does not exist yet, so submit takes the way through
  // pubPointBase; with '71' it goes through editPoint.
  const { form, submit } = await use(() => useBaseForm(0, () => {}))
  Object.assign(form, filled, lack)
  await submit()
  await says(text)
  expect(create).not.toHaveBeenCalled()
})

// The number is how often editPoint may run after the lost answer. With the name unchanged the
// point already holds what the form says, so nothing is sent; 新垭口 takes one edit, even if that
// edit is refused.
test.each([
  ['as it was', '垭口', 0, ok(null)],
  ['changed', '新垭口', 1, ok(null)],
  ['changed while it is reviewed', '新垭口', 1, { ...refused, message: '请勿重复提交' }],
])('a point whose answer was lost is created once, %s', async (_, name, changes, answer) => {
  vi.mocked(motorPoint.editPoint).mockResolvedValue(answer)
  vi.spyOn(motorPoint, 'getEditPointStatus').mockResolvedValue(ok({ pointBaseStatus: 2 }))
  const create = vi
    .spyOn(motorPoint, 'pubPointBase')
    .mockRejectedValueOnce(new CallFailure('timeout'))
  const points = (...ids: number[]) =>
    ok({ dataList: ids.map((pointId) => ({ pointId, name: '垭口' })) })
  // The list holds point 5 before the creation and points 5 and 6 after it. The added id shows
  // that the unanswered request did create a point. Both bear the name 垭口, so the name alone could
  // not tell them apart.
  const mine = vi
    .spyOn(motorPoint, 'getMyBuildPointList')
    .mockResolvedValueOnce(points(5))
    .mockResolvedValue(points(5, 6))
  const { form, images, submit } = await use(() => useBaseForm(0, () => {}))
  Object.assign(form, filled)
  images.push(storedPicture('/a.jpg'))
  // Two submits at once, as from a double tap, must share one attempt: one reading of the list and
  // one creation. allSettled keeps a rejection from the lost answer from ending the test.
  await Promise.allSettled([submit(), submit()])
  await says('网络连接失败')
  expect(mine).toHaveBeenCalledTimes(1)

  form.name = name
  await submit()
  expect(motorPoint.editPoint).toHaveBeenCalledTimes(changes)
  // Still the first call alone, with the name as it was then. A second creation here would leave
  // the rider with two points.
  expect(create.mock.calls).toEqual([
    [{ ...filled, pointType: 1, pointClass: 0, imageUrlList: ['/a.jpg'] }],
  ])
  expect(stackRoutes()).toEqual(['pages/article-pub/point'])
  if (answer.message) await says(answer.message)
})

test('a point that is created beneath another page goes on to its sections there', async () => {
  // Replaced by the real resolver as soon as the promise is built, so the test decides when the
  // creation is answered.
  let answer = (_: any) => {}
  const create = vi
    .spyOn(motorPoint, 'pubPointBase')
    .mockReturnValue(new Promise((resolve) => (answer = resolve)))
  vi.spyOn(motorPoint, 'getMyBuildPointList').mockResolvedValue(ok({ dataList: [] }))
  const { form, images, submit } = await use(() => useBaseForm(0, () => {}))
  Object.assign(form, filled)
  images.push(storedPicture('/a.jpg'))
  void submit()
  await vi.waitFor(() => expect(create).toHaveBeenCalled())
  await openPage('pages/common/feedback')
  answer(ok({ pointId: 6 }))
  // The page of the new point belongs beneath the feedback page. Going on from whatever lies on
  // top would take away the page the rider is reading.
  await vi.waitFor(() =>
    expect(stackRoutes()).toEqual(['pages/article-pub/point', 'pages/common/feedback']),
  )
})

test('the base of a point is sent only after its rider has seen what it was', async () => {
  const load = vi.spyOn(motorPoint, 'getEditPointBase').mockResolvedValue(refused)
  const close = vi.fn()
  const { form, images, submit } = await use(() => useBaseForm('71', close))
  form.name = '新名字'
  form.remark = '新的介绍文字'
  await submit()
  await says('打卡点资料加载失败')

  // The stored point brings values that the rider has not seen, such as pointClass 4 and two
  // pictures.
  load.mockResolvedValue(
    ok({ ...filled, pointType: 2, pointClass: 4, imageUrlList: ['/a.jpg', '/b.jpg'] }),
  )
  // This submit loads successfully but sends nothing yet; it asks the rider to check first. The
  // name and remark typed before the load must outlive it, as the request below shows.
  await submit()
  await says('请核对后提交')
  expect(motorPoint.editPoint).not.toHaveBeenCalled()
  // The loaded pictures are in `images` by now, so removing the first leaves '/b.jpg' to be sent.
  images.shift()
  await submit()
  expect(motorPoint.editPoint).toHaveBeenCalledExactlyOnceWith({
    pointId: '71',
    motorPointEditBaseReq: {
      pointId: '71',
      pointType: 2,
      pointClass: 4,
      locationReq: place,
      name: '新名字',
      remark: '新的介绍文字',
      imageUrlList: ['/b.jpg'],
    },
  })
  expect(close).toHaveBeenCalledOnce()
})

test('chosen activities join the stored ones, also after a refused load', async () => {
  const load = vi.spyOn(choiceKinds.project, 'load').mockResolvedValue(refused)
  const { choices, toggle, submit } = await use(() =>
    useChoiceEditor(choiceKinds.project, 71, () => {}),
  )
  // Chosen before anything is loaded. Both codes have to be kept through the refusal and joined to
  // the stored ones later.
  toggle(3016)
  toggle(1001)
  await submit()
  await says('打卡点资料加载失败')
  expect(motorPoint.editPoint).not.toHaveBeenCalled()

  // The table has no 4001.
  load.mockResolvedValue(ok({ motorPointProjectList: [4001, 2005] }))
  // The choices 3016 and 1001 and the stored 4001 and 2005 go out as one ascending list. 4001 is
  // sent back although no choice stands for it; leaving it out would delete it. Unlike the base,
  // the section goes in with the same submit that loaded it.
  await submit()
  expect(motorPoint.editPoint).toHaveBeenCalledExactlyOnceWith({
    pointId: 71,
    motorPointProjectReq: { pointId: 71, motorPointProjectList: [1001, 2005, 3016, 4001] },
  })

  // Takes back what the table shows. The stored 4001 has no entry to toggle, and it does not keep
  // the section from counting as empty.
  for (const { code, isChosen } of choices.value) if (isChosen) toggle(code)
  await submit()
  await says('请完善体验项目')
  expect(motorPoint.editPoint).toHaveBeenCalledOnce()
})

const inReview = async () => ({ ...refused, message: '正在审核中' })
const unheard = () => Promise.reject(new CallFailure('timeout'))
// The codes are what a second load finds, after [1001] at first. In the first row 2005 came from
// someone else, so the rider is told. In the last, 3016 is his own choice from the save whose
// answer was lost, so a warning would be wrong.
test.each([
  ['was refused overwrites a change of another rider only knowingly', inReview, [1001, 2005], true],
  ['was refused goes in when nothing has changed', inReview, [1001], false],
  ['has arrived without an answer is no change of another rider', unheard, [1001, 3016], false],
])('a section that %s', async (_, answer, storedLater, isTold) => {
  const stored = (codes: number[]) => ok({ motorPointProjectList: codes })
  const load = vi.spyOn(choiceKinds.project, 'load').mockResolvedValue(stored([1001]))
  // The status cannot be read either, which leaves the stored codes as the sign of whether the
  // save arrived.
  vi.spyOn(motorPoint, 'getEditPointStatus').mockImplementation(unheard)
  const { choices, toggle, submit } = await use(() =>
    useChoiceEditor(choiceKinds.project, 71, () => {}),
  )
  // The stored codes must be in place before the toggle, or there would be no earlier state to
  // compare the second load with.
  await expect.poll(() => choices.value.some(({ isChosen }) => isChosen)).toBe(true)
  toggle(3016)
  vi.mocked(motorPoint.editPoint).mockImplementationOnce(answer)
  // A lost answer may surface as a rejection; the test is about the submit after it.
  await submit().catch(() => {})
  load.mockResolvedValue(stored(storedLater))
  await submit()
  if (isTold) {
    await says('刚有更新')
    // The submit that warns sends nothing, so the count is still 1. Repeating it is the rider's
    // consent.
    expect(motorPoint.editPoint).toHaveBeenCalledOnce()
    await submit()
  }
  await says('提交成功')
  expect(motorPoint.editPoint).toHaveBeenCalledTimes(2)
})

// `early` is toggled while the load is pending, `late` after it. Stored choices arriving from the
// server are no change by the rider, so the first row must leave without a question, while an
// early choice must still count once they are there.
test.each([
  ['nothing', [], [], false],
  ['a choice before the stored ones came', [3016], [], true],
  ['a choice after them', [], [3016], true],
])('who leaves a section after %s', async (_, early, late, isAsked) => {
  let arrive!: () => void
  vi.spyOn(choiceKinds.project, 'load').mockReturnValue(
    new Promise((resolve) => {
      // Set while the promise is built, so `arrive` may be called as soon as the editor is in use.
      arrive = () => resolve(ok({ motorPointProjectList: [1001] }))
    }),
  )
  const close = vi.fn()
  const { choices, toggle } = await use(() => useChoiceEditor(choiceKinds.project, 71, close))
  early.forEach(toggle)
  arrive()
  await expect
    .poll(() => choices.value.some(({ code, isChosen }) => code === 1001 && isChosen))
    .toBe(true)
  late.forEach(toggle)
  goBack()
  // Nothing was changed, so the page simply goes and the stack is empty; the dialog steps below do
  // not apply.
  if (!isAsked) return expect.poll(stackRoutes).toEqual([])
  await says('修改还没有提交')
  document.querySelector<HTMLElement>('[role=alertdialog] .confirm')!.click()
  await expect.poll(() => close.mock.calls.length).toBe(1)
})

test('the question whether to leave a submission ends with it', async () => {
  vi.spyOn(choiceKinds.project, 'load').mockResolvedValue(ok({ motorPointProjectList: [1001] }))
  let answer = (_: any) => {}
  vi.mocked(motorPoint.editPoint).mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const close = vi.fn()
  const { choices, toggle, submit } = await use(() =>
    useChoiceEditor(choiceKinds.project, 71, close),
  )
  await expect.poll(() => choices.value.some(({ isChosen }) => isChosen)).toBe(true)
  toggle(3016)
  void submit()
  // Wait until the page knows of the running submission. Going back sooner could miss the question
  // that is tested here.
  await expect.poll(() => topPage()!.waits).toHaveLength(1)
  goBack()
  await says('正在提交，返回后仍可能提交成功')
  answer(refused)
  // The refusal settles what the question was about, so the dialog goes without a tap. The editor
  // stays open, as `close` is not called, and the rider keeps his changes.
  await expect.poll(() => document.querySelector('[role=alertdialog]')).toBeNull()
  expect(close).not.toHaveBeenCalled()
})

/**
 * Text and mark are read at the time of the call. Ask again after a change, since an earlier
 * result keeps the old strings.
 */
const cardsOf = (host: HTMLElement) =>
  [...host.querySelectorAll<HTMLElement>('.cards button')].map((card) => ({
    text: card.querySelector('b')!.textContent,
    mark: card.querySelector('em')?.textContent?.trim(),
    tap: () => card.click(),
  }))
/**
 * A 2 means that the section is under review: it keeps 体验项目 from opening in the next test, and
 * gives 交通信息 its mark 审核中 once its status turns from 0 to 2.
 */
const all = {
  pointBaseStatus: 1,
  pointSummaryStatus: 0,
  pointShopInfoStatus: 0,
  pointShopServiceStatus: 0,
  pointProjectStatus: 2,
  pointFacilityStatus: 1,
  pointImageStatus: 1,
}

test('an answered save closes its own editor only, and the cards follow', async () => {
  // pointType 2 yields 8 cards. The later status says pointType 1, which leaves the six named
  // below, so the cards show whether the status was read again.
  const read = vi
    .spyOn(motorPoint, 'getEditPointStatus')
    .mockResolvedValue(ok({ ...all, pointType: 2 }))
  vi.spyOn(motorPoint, 'getEditPointSummary').mockResolvedValue(ok({ pointLevel: 3 }))
  let answer = () => {}
  vi.mocked(motorPoint.editPoint).mockImplementation(
    () => new Promise((resolve) => (answer = () => resolve(ok(null)))),
  )
  const { host } = await mount(Point, {}, { pointId: '71' })
  await vi.waitFor(() => expect(cardsOf(host)).toHaveLength(8))
  const card = (text: string) => cardsOf(host).find((one) => one.text === text)!
  const editor = () => host.querySelector('.editor')

  card('体验项目').tap()
  await says('正在审核中，无法编辑，请等待审核完毕')
  expect(editor()).toBeNull()

  card('交通信息').tap()
  await vi.waitFor(() => expect(editor()?.textContent).toContain('较难'))
  editor()!.querySelector<HTMLElement>('.submit-key')!.click()
  await vi.waitFor(() => expect(motorPoint.editPoint).toHaveBeenCalled())
  goBack()
  await vi.waitFor(() => expect(editor()).toBeNull())
  // The same section is opened anew while the save from its first editor is still unanswered. A
  // close that went by section instead of by editor would shut this one.
  card('交通信息').tap()
  await vi.waitFor(() => expect(editor()?.textContent).toContain('较难'))
  // Set before the answer, because the answered save makes the page read the status again.
  read.mockResolvedValue(ok({ ...all, pointType: 1, pointSummaryStatus: 2 }))
  answer()
  await vi.waitFor(() => expect(card('交通信息').mark).toBe('审核中'))
  expect(editor()).not.toBeNull()
  expect(cardsOf(host).map(({ text }) => text)).toEqual([
    '基础信息',
    '交通信息',
    '体验项目',
    '基础设施',
    '相册',
    '反馈报错',
  ])
  // Going back with an editor open closes the editor and leaves the page, hence the one route that
  // remains.
  goBack()
  await vi.waitFor(() => expect(editor()).toBeNull())
  expect(stackRoutes()).toHaveLength(1)
})

test('a section that is sent in beneath another page closes its editor there', async () => {
  vi.spyOn(motorPoint, 'getEditPointStatus').mockResolvedValue(ok(all))
  vi.spyOn(motorPoint, 'getEditPointSummary').mockResolvedValue(ok({ pointLevel: 3 }))
  let answer = (_: any) => {}
  vi.mocked(motorPoint.editPoint).mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const { host } = await mount(Point, {}, { pointId: '71' })
  // Until the cards are drawn, index 1 is undefined and the tap throws, which makes waitFor try
  // again. The first tap that works ends the loop.
  await vi.waitFor(() => cardsOf(host)[1]!.tap())
  await vi.waitFor(() => expect(host.querySelector('.editor')?.textContent).toContain('较难'))
  host.querySelector<HTMLElement>('.editor .submit-key')!.click()
  await vi.waitFor(() => expect(motorPoint.editPoint).toHaveBeenCalled())
  await openPage('pages/common/feedback')
  answer(ok(null))
  await says('提交成功')
  // The covered page stays mounted, so its editor can be checked through `host` while another page
  // lies on top.
  await vi.waitFor(() => expect(host.querySelector('.editor')).toBeNull())
})

test('only new photos are sent, each under its class, once all are stored', async () => {
  vi.spyOn(motorPoint, 'getMotoPointPreImageList').mockResolvedValue(
    ok([1, 2, 3, 4, 10].map((type) => ({ type, imageUrl: `/${type}.jpg` }))),
  )
  // Used up in this order: the first added photo ends as 上传失败, the second is stored as '/new.jpg'.
  vi.mocked(uploadFilePromise).mockResolvedValueOnce('').mockResolvedValueOnce('/new.jpg')
  const { host } = await mount(PubEditPointImage, { pointId: '71', isShop: false })
  await vi.waitFor(() => expect(host.querySelectorAll('.stored button')).toHaveLength(2))
  const submit = () => host.querySelector<HTMLElement>('.submit-key')!.click()
  const add = () => host.querySelector<HTMLElement>('.add')!.click()
  submit()
  await says('请上传图片哦！')
  add()
  await says('上传失败')
  // The click is part of the poll, since the form may not yet know how the upload ended when
  // submit is first pressed.
  await vi.waitFor(() => {
    submit()
    expect(document.body.textContent).toContain('有未上传成功的图片')
  })
  expect(motorPoint.editPoint).not.toHaveBeenCalled()

  // A failed photo blocks the submit until it is removed.
  host.querySelector<HTMLElement>('[aria-label=删除图片]')!.click()
  add()
  // Submit may be pressed several times before the upload is done, so the check is on what was
  // sent and not on how often. The stored photos are absent from all three lists.
  await vi.waitFor(() => {
    submit()
    expect(motorPoint.editPoint).toHaveBeenCalledWith({
      pointId: '71',
      motorPointImageReq: {
        pointId: '71',
        imageListShop: [],
        imageListEnv: ['/new.jpg'],
        imageListPaster: [],
      },
    })
  })
})

test('nobody certifies hours that he has not chosen', async () => {
  let answer = () => {}
  vi.spyOn(motorPoint, 'getEditPointShopInfo').mockImplementation(
    () =>
      new Promise((resolve) => {
        answer = () =>
          resolve(ok({ startTime: '09:00', phoneNumber: '0571', certImageUrl: '/a.jpg' }))
      }),
  )
  const { host } = await mount(PubEditPointShopCert, { pointId: '71' })
  const phone = host.querySelector('input')!
  phone.value = '110'
  // Setting `value` from a script fires no event, so without this the form would not learn of the
  // text.
  phone.dispatchEvent(new Event('input'))
  // Takes effect because the load began while mounting; before that, `answer` is an empty
  // function. The late answer may fill the hours but must not replace the typed 110 with the
  // stored 0571.
  answer()
  const hours = () => host.querySelector('.hours')!.textContent!.replace(/\s/g, '')
  await vi.waitFor(() => expect(hours()).toBe('09:00至选择结束时间'))
  expect(phone.value).toBe('110')

  host.querySelectorAll<HTMLElement>('.hours button')[1]!.click()
  await vi.waitFor(() => expect(host.querySelector('.van-picker')).not.toBeNull())
  // Opening the picker and cancelling must leave the end time unset, so that the submit below is
  // still held back.
  host.querySelector<HTMLElement>('.van-picker__cancel')!.click()
  await vi.waitFor(() => expect(hours()).toBe('09:00至选择结束时间'))
  host.querySelector<HTMLElement>('.submit-key')!.click()
  await says('请完善营业时间')
  host.querySelectorAll<HTMLElement>('.hours button')[1]!.click()
  // The picker is still in the document after the cancel, so its key can be pressed without
  // waiting. Confirming with the wheels untouched takes the time it stands at, 13:00.
  host.querySelector<HTMLElement>('.van-picker__confirm')!.click()
  await vi.waitFor(() => expect(hours()).toBe('09:00至13:00'))
})
