/*
 * Mounts the pages around an account in a real browser and goes through them as a rider would:
 * finding keys by their text, typing, tapping and reading the toast. The API calls are spied on
 * and answer with success, a refusal or a CallFailure, which stands for a call whose outcome
 * nobody knows. That third case is the delicate one, since the server may have done the work;
 * several tests check what is then said, asked again or sent again. Waiting times are skipped by
 * moving Date.now.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import Feedback from '@/pages/common/feedback.vue'
import BindPhone from '@/pages/common/login/login-bind-phone.vue'
import ScanCode from '@/pages/common/login/login-scanCode.vue'
import Account from '@/pages/common/setting/account.vue'
import AccountLogout from '@/pages/common/setting/account-logout.vue'
import EditUserInfo from '@/pages/common/user/edit-user-info.vue'
import { goBack, stackRoutes, storage } from '@/runtime'
import { renewOwnRecord } from '@/common/asking/own_record'
import { refreshUserInfo, setLogin, setLogout, store } from '@/store'
import type { UserData, UserInfo } from '@/types/user'
import { mount } from './mount'

vi.mock('@/common/forms/choose_pictures')
vi.mock('@/api/upload')

const answer = <T>(data: T, code = 200, message = '') => ({ code, message, data })
const refusal = answer(undefined, 500, '服务器繁忙')
const toast = () => document.querySelector('.toast')?.textContent ?? ''
const now = Date.now
/**
 * Shifts the clock but not the timers, so countdowns have to be worked out from Date.now. The
 * shift counts from the real time and not from the last shift: later(4000) followed by
 * later(13_000) moves on by nine seconds.
 */
const later = (ms: number) => (Date.now = () => now() + ms)

// By default the own record can be fetched; tests about a lost line replace this answer with
// false.
beforeEach(() => {
  vi.spyOn($api, 'refreshUserInfo').mockResolvedValue(true)
  setLogin({ token: 't', userInfo: { openId: 'a', nickName: '阿木' } as UserInfo })
})
afterEach(() => void (Date.now = now))

/** The element in a page that has this text, or shows it as a hint. */
const find = (host: HTMLElement, text: string) =>
  [...host.querySelectorAll<HTMLElement>('button, input, textarea, p, b')].find(
    (el) => el.textContent?.trim().startsWith(text) || el.getAttribute('placeholder') === text,
  )!
const tap = (host: HTMLElement, text: string) => find(host, text).click()
function type(host: HTMLElement, field: string, text: string) {
  const input = host.querySelector<HTMLInputElement>(field)!
  input.value = text
  // Setting the value alone tells Vue nothing; the event makes the form take over the text.
  input.dispatchEvent(new Event('input'))
}

// Of the parts between the semicolons, the third is shown as the device and the fourth as its
// address. A code of another form must not send a request at all, and in each case the page
// closes.
test.each([
  ['x;qr;Chrome;10.0.0.7', answer('a'), 1, '登录成功'],
  ['x;qr;Chrome;10.0.0.7', answer(null), 1, '获取登录信息失败'],
  ['x;qr;Chrome;10.0.0.7', undefined, 1, '获取登录信息失败'],
  ['https://elsewhere.example', answer('a'), 0, '获取登录信息失败'],
])('the login of the desktop site by %s, answered %o', async (codeInfo, answered, sent, said) => {
  // The rows spy on the same method, so calls and answers of the row before have to go.
  const call = vi.spyOn($openApi.user, 'scanCodeLogin').mockReset()
  if (answered) call.mockResolvedValue(answered)
  else call.mockRejectedValue(new CallFailure('lost'))
  const { host } = await mount(ScanCode, {}, {}, { codeInfo })
  if (sent) expect(host.textContent).toMatch(/设备IP\s*10\.0\.0\.7\s*设备名称\s*Chrome/)
  tap(host, '登录')
  // The second tap comes while the first is being dealt with and must not send another request.
  tap(host, '登录')
  await expect.poll(toast).toContain(said)
  expect(call).toHaveBeenCalledTimes(sent)
  await expect.poll(stackRoutes).toEqual([])
})

test('a typed introduction that is not saved is not left without a question', async () => {
  const change = vi.spyOn($api, 'changeUserinfo').mockRejectedValueOnce(new CallFailure('lost'))
  const { host, page } = await mount(Account)
  host.querySelector<HTMLElement>('.remark')!.click()
  await expect.poll(() => host.querySelector('textarea')).toBeTruthy()
  type(host, 'textarea', '周末常在路上')
  await expect.poll(() => host.textContent).toContain('6/140')
  tap(host, '保存')
  await expect.poll(toast).toContain('网络')
  goBack()
  // The answer was lost, so the question has to admit that the text may have been saved. Declining
  // it keeps the page and the text, and a second save can settle the matter.
  await expect.poll(() => document.body.textContent).toContain('可能已经提交成功')
  tap(document.body, '取消')
  change.mockResolvedValue(answer(null))
  tap(host, '保存')
  await expect.poll(toast).toContain('修改成功')
  goBack()
  // After a confirmed save the page closes without a question.
  await expect.poll(() => page.state.leaving).toBe(true)
})

test('an account is deleted after ten seconds of thought, by one request', async () => {
  const call = vi.spyOn($api, 'userLogoff').mockResolvedValue(refusal)
  const { host } = await mount(AccountLogout)
  const dialog = () => host.querySelector<HTMLElement>('.van-popup')!
  expect((find(host, '下一步') as HTMLButtonElement).disabled).toBe(true)
  tap(host, '同意且已阅读')
  // The key is freed only once the page has been drawn again after the consent, so the tap is
  // repeated until the dialog is open.
  await vi.waitFor(() => {
    tap(host, '下一步')
    expect(dialog().textContent).toContain('确定注销(10)s')
  })
  // Four of the ten seconds are gone, which leaves 6. Closing the dialog and opening it again must
  // start at 10 once more.
  later(4000)
  await expect.poll(() => dialog().textContent).toContain('确定注销(6)s')
  tap(dialog(), '我再想想')
  tap(host, '下一步')
  await expect.poll(() => dialog().textContent).toContain('确定注销(10)s')
  // The second countdown began at a shift of four seconds, so 13 seconds leave about one. The key
  // still counts and the tap must do nothing; at 15 seconds the time is over.
  later(13_000)
  await expect.poll(() => dialog().textContent).toMatch(/确定注销\(\d\)s/)
  tap(dialog(), '确定注销')
  expect(call).not.toHaveBeenCalled()

  later(15_000)
  await expect.poll(() => dialog().textContent).toMatch(/确定注销$/)
  tap(dialog(), '确定注销')
  await vi.waitFor(() => expect(call).toHaveBeenCalledOnce())
  // A refused deletion must leave the rider logged in and the dialog usable.
  expect(store.isLogin).toBe(true)
  call.mockClear().mockResolvedValue(answer(undefined))
  // Taps in pairs until one gets through, and the two taps together may still make one request.
  await vi.waitFor(() => {
    tap(dialog(), '确定注销')
    tap(dialog(), '确定注销')
    expect(call).toHaveBeenCalled()
  })
  await expect.poll(() => store.isLogin).toBe(false)
  expect(call).toHaveBeenCalledOnce()
  await expect.poll(stackRoutes).toEqual([])
})

test.each([
  ['wrong', () => Promise.resolve(answer(undefined, 500, '验证码错误')), '验证码错误'],
  ['lost', () => Promise.reject(new CallFailure('lost')), '网络连接失败'],
])('a %s code leads back to the number; the next waits for its minute', async (_, fail, said) => {
  // What the row before left under this key would otherwise carry over into this one.
  storage.remove('sms-code')
  const send = vi.spyOn($api, 'sendSMS').mockClear().mockResolvedValue(answer(undefined))
  const bind = vi.spyOn($api, 'bindPhone').mockImplementation(fail)
  const { host } = await mount(BindPhone)
  // Has ten digits, one too few, so no code may be requested; the count of `send` below covers
  // this tap too.
  type(host, 'input', '1380000000')
  tap(host, '获取验证码')
  await expect.poll(toast).toContain('请输入正确的手机号')
  type(host, 'input', '13800000009')
  tap(host, '获取验证码')
  await expect.poll(() => host.textContent).toContain('验证码已发送至13800000009')
  expect(document.activeElement).toBe(host.querySelector('input'))
  // Six digits are sent off by themselves, without a tap on a key.
  type(host, 'input', '000000')
  await expect.poll(toast).toContain(said)
  expect(bind).toHaveBeenCalledWith({ phone: '13800000009', code: '000000' })

  // Back at the number, which is kept. The minute isn't over, so the key must not request a second
  // code.
  await expect.poll(() => host.querySelector('input')?.value).toBe('13800000009')
  host.querySelector<HTMLElement>('.submit-key')!.click()
  expect(send).toHaveBeenCalledExactlyOnceWith({ phone: '13800000009' })
  // Just past the minute. The failed attempt mustn't block a new code, and this one begins with a
  // zero, which has to survive as text.
  later(61_000)
  await expect.poll(() => host.textContent).toContain('获取验证码')
  tap(host, '获取验证码')
  await expect.poll(() => host.textContent).toContain('验证码已发送至')
  bind.mockResolvedValue(answer(undefined))
  type(host, 'input', '012345')
  await expect.poll(stackRoutes).toEqual([])
  await expect.poll(toast).toContain('绑定成功')
})

const lost = () => Promise.reject(new CallFailure('lost'))

test('a number that a lost answer has bound is bound, and not sent again', async () => {
  storage.remove('sms-code')
  vi.spyOn($api, 'sendSMS').mockResolvedValue(answer(undefined))
  const bind = vi.spyOn($api, 'bindPhone').mockReset().mockImplementation(lost)
  // The whole line is gone at first.
  const record = vi.spyOn($api, 'refreshUserInfo').mockResolvedValue(false)
  const { host } = await mount(BindPhone)
  const sendCode = async () => {
    tap(host, '获取验证码')
    await expect.poll(() => host.textContent).toContain('验证码已发送至')
    type(host, 'input', '012345')
  }
  type(host, 'input', '13800000009')
  await sendCode()
  await expect.poll(toast).toContain('网络连接失败')
  // Now the record can be fetched and says that a phone is bound, as if the lost request had done
  // its work after all.
  record.mockImplementation(async () => {
    refreshUserInfo({ ...store.userInfo, phoneLogin: true })
    return true
  })
  later(61_000)
  await expect.poll(() => host.textContent).toContain('获取验证码')
  await sendCode()
  await expect.poll(toast).toContain('绑定成功')
  // The second code led to success through the record alone; the binding wasn't requested again.
  expect(bind).toHaveBeenCalledOnce()
})

test('an account whose deletion was answered by nobody is gone when its login is', async () => {
  // Never answers in this test, so the success below can't come from the request itself.
  vi.spyOn($api, 'userLogoff').mockImplementation(lost)
  const record = vi.spyOn($api, 'refreshUserInfo').mockResolvedValue(false)
  const { host } = await mount(AccountLogout)
  tap(host, '同意且已阅读')
  await vi.waitFor(() => {
    tap(host, '下一步')
    expect(host.textContent).toContain('确定注销(10)s')
  })
  later(11_000)
  await expect.poll(() => host.textContent).toMatch(/确定注销$/)
  tap(host, '确定注销')
  await expect.poll(toast).toContain('网络连接失败')
  // Stands for a server that no longer accepts the login: fetching the record logs the rider out,
  // and the page has to take that as proof of the deletion.
  record.mockImplementation(async () => {
    setLogout()
    return true
  })
  await vi.waitFor(() => {
    // Taps again only while success hasn't been announced, since the page closes after that.
    if (!toast().includes('注销成功')) tap(host, '确定注销')
    expect(toast()).toContain('注销成功')
  })
  await expect.poll(stackRoutes).toEqual([])
})

test('the own record is asked for again when the line is back', async () => {
  const record = vi.spyOn($api, 'refreshUserInfo').mockResolvedValue(false)
  // This attempt fails and leaves a wish open. The first online event fulfils it, so the second
  // one has nothing left to ask for.
  await renewOwnRecord()
  record.mockClear().mockResolvedValue(true)
  dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(record).toHaveBeenCalledOnce())
  dispatchEvent(new Event('online'))
  expect(record).toHaveBeenCalledOnce()
})

test('feedback goes out complete, and stays in the form while the server refuses', async () => {
  const call = vi.spyOn($api, 'feedback').mockResolvedValue(refusal)
  let stored = (_address: string) => {}
  vi.mocked(choosePictures).mockResolvedValue(
    ['a', 'b'].map((name) => ({ url: `blob:${name}`, file: new File([], name) })),
  )
  // An empty address means that the first upload failed. The second stays open until `stored` is
  // called, so both states can be seen side by side.
  vi.mocked(uploadFilePromise)
    .mockResolvedValueOnce('')
    .mockReturnValueOnce(new Promise((resolve) => (stored = resolve)))

  const { host } = await mount(Feedback, {}, { type: 'CIRCLE', oid: '1' })
  tap(host, '提交')
  await expect.poll(toast).toContain('请选择问题类型')
  tap(host, '意见提供')
  tap(host, '提交')
  await expect.poll(toast).toContain('请填写反馈内容')
  type(host, 'textarea', '字太小')
  host.querySelector<HTMLElement>('.strip > button')!.click()
  await expect.poll(() => host.textContent).toContain('上传失败')
  tap(host, '提交')
  // A picture under way holds the form back, while a failed one doesn't: once b is stored, the
  // form goes out without a.
  await expect.poll(toast).toContain('还有图片正在上传，请稍等')
  stored('/media/b.jpg')
  await expect.poll(() => host.textContent).not.toContain('上传中')

  tap(host, '提交')
  await vi.waitFor(() => expect(call).toHaveBeenCalledOnce())
  call.mockResolvedValue(answer(undefined))
  // The refused form is still filled in, so it can go out again without typing; the check below
  // wants the same content in both requests.
  await vi.waitFor(() => {
    tap(host, '提交')
    expect(call).toHaveBeenCalledTimes(2)
  })
  const sent = { type: 'SUGGEST', text: '字太小', imageList: ['/media/b.jpg'], phone: null }
  for (const [record] of call.mock.calls) expect(record).toMatchObject(sent)
  // Who goes back while he is thanked isn't asked whether he gives it up.
  await expect.poll(toast).toContain('提交成功')
  goBack()
  expect(stackRoutes()).toEqual([])
})

test('a profile is sent once, without circles, and stays in the form when it is refused', async () => {
  const profile = { nickName: '阿木', interestList: [3, 1], gender: 2 } as UserData
  vi.spyOn($api, 'getSomeUserInfo').mockResolvedValue(answer(profile))
  vi.spyOn($api, 'getMotorCertList').mockResolvedValue(answer({ dataList: [] }))
  const call = vi.spyOn($openApi.user, 'setCompleteUserInfo').mockResolvedValue(refusal)
  const { host } = await mount(EditUserInfo)
  // The s flag lets the dots run across line breaks, so this checks the fields and their order in
  // one go.
  await expect.poll(() => host.textContent).toMatch(/女.*选择生日.*越野改装.*前往认证/s)
  type(host, 'textarea', '新来的')
  tap(host, '确认提交')
  await expect.poll(toast).toContain('服务器繁忙')
  expect(host.querySelector('textarea')!.value).toBe('新来的')

  call.mockClear().mockResolvedValue(answer(undefined))
  tap(host, '确认提交')
  tap(host, '确认提交')
  await expect.poll(toast).toContain('提交成功')
  expect(call).toHaveBeenCalledOnce()
  // An undefined circleList counts as a missing one for toEqual. What was never filled in goes out
  // as null, and the interests keep their order.
  expect(call.mock.calls[0]![0]).toEqual({
    interestList: [3, 1],
    circleList: undefined,
    user: { nickName: '阿木', avatarUrl: null, gender: 2, birthdayStr: null, remark: '新来的' },
  })
  // The store has to follow the confirmed change, or other pages would go on showing the old
  // introduction.
  expect(store.userInfo.remark).toBe('新来的')
  await expect.poll(stackRoutes).toEqual([])
})

test('a profile is only filled in once it has come; who has written is asked before he leaves', async () => {
  // Holds the answer back until arrive is called, so the page can be looked at while it has no
  // data.
  let arrive = (_: Awaited<ReturnType<typeof $api.getSomeUserInfo>>) => {}
  vi.spyOn($api, 'getSomeUserInfo').mockReturnValue(new Promise((resolve) => (arrive = resolve)))
  vi.spyOn($api, 'getMotorCertList').mockResolvedValue(answer({ dataList: [] }))
  const { host } = await mount(EditUserInfo)
  // No field and no submit key may be there yet, or an empty form could overwrite the profile that
  // is still on its way.
  expect(host.querySelector('textarea, .submit')).toBeNull()
  arrive(answer({ nickName: '阿木', gender: 2 } as UserData))
  await expect.poll(() => host.textContent).toContain('女')
  type(host, 'textarea', '新来的')
  goBack()
  await expect.poll(() => document.body.textContent).toContain('资料还没有提交')
  tap(document.body, '确定')
  await expect.poll(stackRoutes).toEqual([])
})
