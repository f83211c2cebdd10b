/*
 * Runs the API layer against a server held in memory and checks what becomes of a login: how it is
 * stored, replaced and ended, and what late, refused or empty answers may change. The stubbed
 * `fetch` hands calls to that server and can keep an answer back through `hold`, while `next`
 * plants the answer for a path. Before each test the server is reset, the page stack is emptied
 * and a rider logs in by SMS, so the tests about guests have to log out first.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { setHeaderToken } from '@/api/client'
import { $openApi } from '@/api/open_api'
import * as runtime from '@/runtime'
import { store } from '@/store'
import { createApi } from '../../server/api'

const login = 'pages/common/login/login'

vi.mock('@/platform/preferences', () => ({ write: async () => {}, erase: async () => {} }))
vi.mock('@/platform/login', () => {
  const person = { ok: true, accessToken: 'a', openId: 'o' }
  const univerify = { login: vi.fn(async () => person), close: vi.fn() }
  return { univerify, wechatLogin: vi.fn(async () => person), appleLogin: vi.fn() }
})
vi.mock('@/platform/keyboard', () => ({ hideKeyboard() {} }))
// What is not replaced here stays real, so `storage` and `on` behave as in the app while pages,
// toasts and dialogs are merely recorded.
vi.mock('@/runtime', async (original) => {
  const stack: string[] = []
  return {
    ...(await original<typeof runtime>()),
    // Hands out the array itself, which lets `beforeEach` empty the stack by setting its length.
    stackRoutes: () => stack,
    // A page takes its time to open.
    openPage: vi.fn(async (route: string) => {
      // Until this timer fires the stack lacks the route, so calls that fail in the meantime
      // cannot learn from it that a login page is on its way.
      await new Promise((done) => setTimeout(done))
      stack.push(route)
    }),
    topPage: () => ({ close: vi.fn(), replace: vi.fn(), route: stack.at(-1) }),
    showToast: vi.fn(),
    showModal: vi.fn(async () => true),
  }
})

const server = createApi()
/**
 * The same cookie goes with the calls, the reset and the planted answers, so that all of them mean
 * one world.
 */
const world = { cookie: 'world=session' }
const later = () => new Promise((done) => setTimeout(done, 5))
let hold: Promise<unknown> | undefined

vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
  const answer = await server.request(url, { ...init, headers: { ...world, ...init.headers } })
  // The server has done its work by now and just the delivery waits. `hold` is read at this
  // moment, so a test has to let a call get this far before it clears the variable. A rejected
  // promise makes `fetch` itself fail.
  await hold
  return answer
})

/**
 * Talks to the server directly, so it is neither delayed by `hold` nor seen by a spy on `fetch`.
 * The answer is a whole envelope or a word such as 'broken' or 'empty'.
 */
const next = (path: string, answer: unknown) =>
  server.request('/api/_dev/next', {
    method: 'POST',
    headers: { ...world, 'content-type': 'application/json' },
    body: JSON.stringify({ path, answer }),
  })

beforeEach(async () => {
  await server.request('/api/_dev/reset', { method: 'POST', headers: world })
  runtime.stackRoutes().length = 0
  // Has to come before the login, which would otherwise wait for a promise left by the test
  // before.
  hold = undefined
  await $openApi.loginSMS('13800000001', '012345')
  // Forgets calls made during the login but keeps the implementations, so `openPage` still pushes
  // its route.
  vi.clearAllMocks()
})

test('a login is kept and sent with every call', async () => {
  expect(store).toMatchObject({ isLogin: true, userInfo: { openId: 'rider' } })
  expect(runtime.storage.get('token')).toBe(store.token)
  expect((await $api.getMotorCertList({ page: 1, size: 10 })).code).toBe(200)
})

test('a rider who logs in over another takes nothing of his', async () => {
  runtime.storage.set('tim_token', 'his')
  await $openApi.loginSMS('13800000002', '012345')
  expect(store.userInfo.openId).toBe('newcomer')
  expect(runtime.storage.get('tim_token')).toBe(undefined)
})

test("the rider's record stays the newest when an older answer comes late", async () => {
  let release!: (value?: unknown) => void
  hold = new Promise((done) => (release = done))
  const old = $api.refreshUserInfo()
  // Lets the first request reach `await hold`. Cleared sooner, the variable would hold nothing
  // back and the answers would come in order.
  await later()
  hold = undefined
  await $api.changeUserinfo({ nickName: '山风' })
  await $api.refreshUserInfo()
  release()
  await old
  expect(store.userInfo.nickName).toBe('山风')
})

test('a login that has expired ends once, with one login page', async () => {
  setHeaderToken('rider.expired')
  const answers = await Promise.all(
    [1, 2, 3].map(() => $api.getMotorCertList({ page: 1, size: 10 })),
  )
  expect(answers.map(({ code }) => code)).toEqual([406, 406, 406])
  expect(store.isLogin).toBe(false)
  expect(runtime.storage.get('userInfo')).toBe(undefined)

  // Two more calls go out while the login has ended; then `later` gives the page time to reach the
  // stack. So `openPage` is tested both with the page still opening and with it open.
  await Promise.all([1, 2].map(() => $api.getMotorCertList({ page: 1, size: 10 })))
  await later()
  $openApi.startLogin()
  expect(runtime.openPage).toHaveBeenCalledExactlyOnceWith(login)
})

test('a guest who is asked to log in has no login that ends: lists would ask anew, and again', async () => {
  $openApi.logout()
  const ended = vi.fn()
  // Registered after the logout above, whose own event must not count. `on` returns the function
  // that unsubscribes.
  onTestFinished(runtime.on('logout', ended))
  expect((await $api.getMotorCertList({ page: 1, size: 10 })).code).toBe(406)
  expect(ended).not.toHaveBeenCalled()
  expect(runtime.openPage).toHaveBeenCalledExactlyOnceWith(login)
})

test.each([406, 408])('%i for an earlier login leaves the new one alone', async (code) => {
  let release!: (value?: unknown) => void
  hold = new Promise((done) => (release = done))
  await next('user/getMotorCertList', { code })
  const old = $api.getMotorCertList({ page: 1, size: 10 })
  // The old call is by now answered with the planted code and waits for delivery. The second rider
  // logs in before it arrives, so the code belongs to a login that is no longer the current one.
  await later()
  hold = undefined
  await $openApi.loginSMS('13800000002', '012345')
  release()
  expect((await old).code).toBe(code)
  expect(store.userInfo.openId).toBe('newcomer')
  expect(runtime.openPage).not.toHaveBeenCalled()
  expect(runtime.showModal).not.toHaveBeenCalled()
})

// The server sends the same message each time. Code 402 shows it, 407 shows a text of the app's
// own, 408 ends the login with one dialog, and 500 shows nothing. An undefined toast means that
// `showToast` was not called.
test.each([
  [402, '库存不足', true, 0],
  [407, '该账号已注销，暂时无法登录', true, 0],
  [408, undefined, false, 1],
  [500, undefined, true, 0],
])('code %i shows "%s"', async (code, toast, loggedIn, dialogs) => {
  await next('user/getMotorCertList', { code, message: '库存不足' })
  expect((await $api.getMotorCertList({ page: 1, size: 10 })).code).toBe(code)
  expect(vi.mocked(runtime.showToast).mock.lastCall?.[0]).toBe(toast)
  expect(store.isLogin).toBe(loggedIn)
  expect(runtime.showModal).toHaveBeenCalledTimes(dialogs)
  expect(runtime.openPage).not.toHaveBeenCalled()
})

test('a call without an acceptable answer rejects and says why', async () => {
  await next('chat/getToken', 'broken')
  await expect($api.getChatToken()).rejects.toMatchObject({ errMsg: 'request:fail statusCode:500' })
  // Makes `fetch` reject after the server has answered, as when the connection breaks; the first
  // half of the test has an answer, but with status 500.
  hold = Promise.reject(new TypeError('Failed to fetch'))
  await expect($api.getChatToken()).rejects.toMatchObject({
    errMsg: expect.stringContaining('request:fail abort statusCode:-1'),
  })
})

// URL parsers drop a leading space, ignore the case of the scheme and read backslashes as slashes,
// so these spellings all lead to another host. The call must reject before `fetch` is reached.
test.each(['https://x.example/a', '//x.example/a', ' HTTPS://x.example', '\\\\x.example'])(
  'the token stays away from %s',
  async (address) => {
    const fetch = vi.spyOn(globalThis, 'fetch')
    await expect($api.http.request('GET', address)).rejects.toThrow('invalid url')
    expect(fetch).not.toHaveBeenCalled()
    fetch.mockRestore()
  },
)

test('the user record is not brought back by an answer after the logout', async () => {
  await $api.changeUserinfo({ nickName: '老周' })
  await $api.refreshUserInfo()
  expect(store.userInfo.nickName).toBe('老周')
  const late = $api.refreshUserInfo()
  // Runs while the request is still under way. The check above has shown that an answer does
  // change the record, so the missing entry below is due to the logout.
  $openApi.logout()
  await late
  expect(runtime.storage.get('userInfo')).toBe(undefined)
})

test('who hears of a logout asks as a guest', async () => {
  const fetch = vi.spyOn(globalThis, 'fetch')
  const off = runtime.on('logout', () => void $api.getChatToken().catch(() => {}))
  $openApi.logout()
  off()
  // There is no await since `logout`, so the listener's request has gone out within it. The token
  // must therefore be dropped before the event is sent.
  expect(new Headers(fetch.mock.lastCall![1]!.headers).get('token')).toBeFalsy()
  fetch.mockRestore()
})

// Ten digits of a phone number or five of a code are turned away with `false` before any request.
// A wrong but complete code reaches the server, whose answer becomes the rejection, and the login
// from `beforeEach` stays.
test('the SMS login sends nothing incomplete and hands a refusal on', async () => {
  const fetch = vi.spyOn(globalThis, 'fetch')
  await expect($openApi.loginSMS('1380000000', '012345')).rejects.toBe(false)
  expect(runtime.showToast).toHaveBeenLastCalledWith('请输入正确的手机号')
  await expect($openApi.loginSMS('13800000001', '01234')).rejects.toBe(false)
  expect(runtime.showToast).toHaveBeenLastCalledWith('请输入正确的验证码')
  expect(fetch).not.toHaveBeenCalled()
  fetch.mockRestore()
  await expect($openApi.loginSMS('13800000001', '999999')).rejects.toMatchObject({ code: 402 })
  expect(store.userInfo.openId).toBe('rider')
})

test('WeChat logs in, or tells the caller that it did not', async () => {
  const [success, failure] = [vi.fn(), vi.fn()]
  await $openApi.loginWechat(success, failure)
  expect(success.mock.lastCall![0]).toMatchObject({ openId: 'wechat', token: store.token })
  await next('user/LoginV2', 'refused')
  await $openApi.loginWechat(success, failure)
  expect(runtime.showToast).toHaveBeenLastCalledWith('登录失败')
  // One call each: the refusal reached `failure` without a second `success`, and the earlier login
  // is still there.
  expect([success, failure].map((call) => call.mock.calls.length)).toEqual([1, 1])
  expect(store.userInfo.openId).toBe('wechat')
})

test('an answer that lacks what its call promises counts as refused', async () => {
  await next('motorArticle/articleDetailV2', 'empty')
  const answer = await $api.getArticleInfoV2({ articleId: 1 })
  // An article cannot do without its data, so the code turns to 0. The advert below may be absent
  // and a like promises no data, so both keep their 200.
  expect(answer).toMatchObject({ code: 0, message: '' })

  await next('appconfig/getStartAd', 'empty')
  expect(await $api.getAppAd()).toMatchObject({ code: 200, data: null })
  await next('common/setLike', 'empty')
  expect(await $api.likeV2({ type: 'CIRCLE', linkId: 1 })).toMatchObject({ code: 200 })
})

const page = { page: 1, size: 20 }
test.each([
  // A newcomer has no garage, comments or banners; servers say so in many ways.
  ['user/getMotorCertList', () => $api.getMotorCertList(page), { dataList: [] }],
  ['common/getReleaseListV2', () => $api.getReleaseList(page), { keys: [], releaseList: [] }],
  [
    'appconfig/getBannerModelList',
    () => $api.getBannerModelList({ bannerType: 'HOME_MODEL_BANNER' }),
    [],
  ],
])('%s without lists answers empty ones', async (path, call, empty) => {
  // A call that answers a bare list is tried with no data and with null; the others also get an
  // empty record and a null list. As JSON leaves out undefined, the first shape arrives without
  // the field `data`.
  const shapes = Array.isArray(empty)
    ? [undefined, null]
    : [undefined, null, {}, { dataList: null }]
  for (const data of shapes) {
    await next(path, { code: 200, data })
    expect(await call()).toMatchObject({ code: 200, data: empty })
  }
})

test('without data an order is refused, and not taken for one with nothing left to pay', async () => {
  await next('motorOrder/createOrder', { code: 200 })
  expect((await $openApi.motorOrder.createOrder({})).code).toBe(0)
})

test('fields without a value are missing, however the server says so', async () => {
  const data = [{ keyword: '垭口', type: null, more: { tags: null } }]
  await next('search/getKeyRank', { code: 200, data })
  const { data: rows } = await $api.getHotkey()
  // `toStrictEqual` tells an undefined field from an absent one: nulls become undefined at any
  // depth here, and their keys stay.
  expect(rows).toStrictEqual([{ keyword: '垭口', type: undefined, more: { tags: undefined } }])

  await next('motorTeam/getMyTeam', { code: 200, data: { dataList: null } })
  const { data: page } = await $openApi.motorTeam.getMyTeam({ page: 1, size: 10, select: 'PUB' })
  expect(page.dataList).toEqual([])
})
