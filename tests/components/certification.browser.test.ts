/*
 * Puts the certification forms through their rules with the motorUser calls stubbed. Part of the
 * tests use useCertification alone: load(type) takes in the conditions, values are written into
 * forms[type], and submit(type) either sends them or shows the reason in a toast. The others mount
 * a page and work it through inputs, buttons and the back key. A test sets its stubs before it
 * loads or mounts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { useCertification } from '@/components/people/certification/certification'
import UserRealname from '@/pages/common/user/user-realname-verify.vue'
import UserVerify from '@/pages/common/user/user-verify.vue'
import { emit, goBack, stackRoutes } from '@/runtime'
import { mount } from './mount'

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const picture = (status: 'success' | 'uploading' | 'failed') => ({
  url: status,
  status,
  message: '',
})
/**
 * Conditions that hold nobody back. The counts equal their minimum, 5 of 5 and 1 of 1, so reaching
 * the minimum is enough; 4 of 5 is refused below.
 */
const met = {
  isCert: false,
  userCertType: 1,
  userCertStatus: 0,
  idCardIsVerify: true,
  phoneStatus: true,
  minArticleCount: 5,
  minLevelCount: 1,
  pubArticleCount: 5,
  pubLevelCount: 1,
}
const { motorUser } = $openApi
const toastText = () => document.querySelector('[role=status]')?.textContent?.trim()

beforeEach(() => {
  vi.spyOn(motorUser, 'submitUserCertInfo').mockResolvedValue(ok({ userCertId: 9 }))
})
afterEach(() => {
  vi.restoreAllMocks()
  emit('logout')
})

/**
 * Runs the composable in the setup of an empty component, where Vue's lifecycle hooks can be
 * registered. The result is set by the time mount resolves.
 */
async function openForms() {
  let forms!: ReturnType<typeof useCertification>
  await mount({
    setup() {
      forms = useCertification()
      return () => null
    },
  })
  return forms
}

const named = { userCertClass: 2, userCertName: '教练' }
/**
 * Seventeen characters, one above the limit of 16.
 */
const long = '一二三四五六七八九十一二三四五六七'

// The rows also fix which reason wins. For type 1 a missing picture is told before a name that is
// too long; for type 2 the length comes before the missing licence. A failed picture counts as
// none, while one still uploading has its own message.
test.each([
  [1, { ...met, pubArticleCount: 4 }, {}, '请先完成认证需要的条件'],
  [1, { ...met, isCert: true, userCertType: 2, phoneStatus: false }, {}, '已经申请企业认证'],
  [1, met, { userCertClass: 2, userCertName: '' }, '请填写认证名称'],
  [1, met, { userCertClass: 2, userCertName: long }, '请上传凭证照片'],
  [1, met, { ...named, authImages: [picture('failed')] }, '请上传凭证照片'],
  [1, met, { ...named, userCertName: long, authImages: [picture('success')] }, '不能超过16个字'],
  [1, met, { ...named, authImages: [picture('uploading')] }, '图片正在上传...'],
  [2, { ...met, idCardIsVerify: false }, {}, '请完成实名认证'],
  [2, met, {}, '请选择认证类型'],
  [2, met, { ...named, userCertName: long }, '不能超过16个字'],
  [2, met, named, '请上传营业执照'],
  [2, met, { ...named, licenseImage: [picture('success')] }, '请先阅读并同意隐私协议'],
] as const)('an application of type %i, told %j, with %j is held back: %s', async (...row) => {
  const [type, told, entered, reason] = row
  vi.spyOn(motorUser, 'getUserCertCondition').mockResolvedValue(ok(told))
  const { forms, load, submit } = await openForms()
  await load(type)
  Object.assign(forms[type], entered)
  await submit(type)
  await vi.waitFor(() => expect(toastText()).toContain(reason))
  expect(motorUser.submitUserCertInfo).not.toHaveBeenCalled()
})

test('only what belongs to the class is sent, and only pictures that are stored', async () => {
  vi.spyOn(motorUser, 'getUserCertCondition').mockResolvedValue(ok(met))
  const { forms, load, submit, alreadyCertType } = await openForms()
  await load(1)
  Object.assign(forms[1], { userCertName: '教练', authImages: [picture('success')] })
  await submit(1)
  // Name and picture were entered, but class 1 takes neither, so they go out empty.
  expect(motorUser.submitUserCertInfo).toHaveBeenLastCalledWith(
    expect.objectContaining({ certClass: 1, certName: '', authImages: [] }),
  )
  // The conditions still answer status 0, so the 2 is set by the submission itself.
  expect([forms[1].userCertStatus, alreadyCertType.value]).toEqual([2, 1])

  Object.assign(forms[1], named, { authImages: [picture('success'), picture('failed')] })
  await submit(1)
  expect(motorUser.submitUserCertInfo).toHaveBeenLastCalledWith(
    expect.objectContaining({ certName: '教练', authImages: ['success'] }),
  )
})

test('an application whose answer was lost is sent again only where it has not arrived', async () => {
  const ask = vi.spyOn(motorUser, 'getUserCertCondition').mockResolvedValue(ok(met))
  const send = vi.mocked(motorUser.submitUserCertInfo).mockRejectedValue(new CallFailure('lost'))
  const { forms, load, submit } = await openForms()
  await load(2)
  const licenseImage = [picture('success')]
  Object.assign(forms[2], { ...named, licenseImage, isAgree: true })
  await submit(2)
  // After a lost answer submit asks for the conditions before it sends. Here they still say status
  // 0, so it sends again; at the third try they say 2, which is taken over without sending.
  await submit(2)
  expect(send).toHaveBeenCalledTimes(2)
  expect(forms[2]).toMatchObject({ userCertStatus: 0, userCertName: '教练' })
  ask.mockResolvedValue(ok({ ...met, userCertType: 2, userCertStatus: 2 }))
  await submit(2)
  expect(send).toHaveBeenCalledTimes(2)
  expect(forms[2].userCertStatus).toBe(2)
})

test('coming back loads the conditions and keeps what was typed; a late answer is dropped', async () => {
  const ask = vi.spyOn(motorUser, 'getUserCertCondition').mockResolvedValue(ok(met))
  const { forms, conditions, load } = await openForms()
  forms[1].userCertName = '教练'
  let late = (_: unknown) => {}
  // Holds back the answer to the first load, so the second one finishes before it. The held answer
  // carries an unmet condition and another name, and neither may show.
  ask.mockReturnValueOnce(new Promise((done) => (late = done)) as never)
  const first = load(1)
  await load(1)
  late(ok({ ...met, idCardIsVerify: false, userCertName: '旧' }))
  await first
  expect(forms[1].userCertName).toBe('教练')
  expect(conditions.value[1].every(({ isVerify }) => isVerify)).toBe(true)
})

test('the back key leads from a form to the introduction, which keeps what was entered', async () => {
  vi.spyOn(motorUser, 'getUserCertCondition').mockResolvedValue(ok({ ...met, userCertType: 2 }))
  const { host } = await mount(UserVerify)
  const open = () =>
    [...host.querySelectorAll('button')].find((b) => b.textContent!.includes('企业认证'))!.click()
  const field = () => host.querySelector<HTMLInputElement>('input[placeholder=请输入认证名称]')
  open()
  await vi.waitFor(() => expect(field()).toBeTruthy())
  field()!.value = '车行'
  field()!.dispatchEvent(new Event('input'))
  goBack()
  await vi.waitFor(() => expect(field()).toBeNull())
  // The back key closed the form inside the page: the stack still has its one route.
  expect(stackRoutes()).toHaveLength(1)
  open()
  await vi.waitFor(() => expect(field()?.value).toBe('车行'))
  goBack()
  await vi.waitFor(() => expect(field()).toBeNull())
  goBack()
  await vi.waitFor(() => expect(document.body.textContent).toContain('认证还没有提交'))
})

test('name and number are sent once they look right', async () => {
  const verify = vi.spyOn(motorUser, 'idCardNameVerify').mockResolvedValue(ok(false))
  const { host } = await mount(UserRealname)
  const [name, number] = host.querySelectorAll('input')
  const enter = (field: HTMLInputElement, text: string) => {
    field.value = text
    field.dispatchEvent(new Event('input'))
  }
  const send = async (reason: string) => {
    host.querySelector<HTMLElement>('.submit-key')!.click()
    await vi.waitFor(() => expect(toastText()).toContain(reason))
  }
  // A click stops at the first thing missing: consent, then the number, then the name. The service
  // is called by the last click alone, and its false counts as a failed check despite code 200.
  await send('请先阅读并同意')
  host.querySelector<HTMLElement>('[role=checkbox]')!.click()
  await send('请输入正确的身份证号码')
  enter(number!, '110105199003070018')
  await send('请输入正确的姓名')
  enter(name!, '李示例')
  expect(verify).not.toHaveBeenCalled()
  await send('身份校验失败')
  expect(name!.value).toBe('李示例')
})
