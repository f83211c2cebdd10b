/*
 * Checks the search for a rider nearby and the greeting that a match brings up. The page first
 * needs a position, then asks `getUserCp` after a wait that runs on timers; a match sends a
 * message and leads to the chat. Timeouts are faked so that the wait can be skipped, which is why
 * tests move the clock with `soon` or `searchTime`. Location and message sending are module mocks,
 * given a fresh state before each test.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { sendMessageBase } from '@/common/tim'
import MotoNearbyMatch from '@/pages/moto-circle/moto-nearby-match.vue'
import PopUserMatch from '@/pages/common/pop-user-match.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { goBack, openPage, stackRoutes, storage } from '@/runtime'
import { mount } from './mount'

vi.mock('@/platform/location')
// The rest of the chat module stays real; only the sending is replaced, so no message goes out.
vi.mock('@/common/tim', async (actual) => ({ ...(await actual()), sendMessageBase: vi.fn() }))

const ok = { code: 200, message: '' }
const { common, motorCommon } = $openApi
const chat = 'pages/common/chat/single-chat'

beforeEach(() => {
  // Just the timeouts are faked. Promises go on by themselves, so stubbed answers still arrive
  // between two steps of the clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  vi.restoreAllMocks()
  // The checks that nothing was sent count calls, so those of earlier tests have to be wiped.
  vi.mocked(sendMessageBase).mockClear()
  storage.set('CHECK_USER_INIT', true)
  vi.mocked(getLocation).mockResolvedValue({ ok: true, accuracy: 20, latitude: 30, longitude: 120 })
  vi.spyOn(common, 'getUserCpRandomAvatar').mockResolvedValue({ ...ok, data: [] })
})

afterEach(() => void vi.useRealTimers())

/** The search lets the rider wait; the test needn't. */
const soon = (check: () => void) =>
  vi.waitFor(() => {
    // Each try moves the faked clock on by a second, so a search of several seconds passes within
    // a few tries.
    vi.advanceTimersByTime(1000)
    check()
  })
/** More than the search takes, in steps that let it go on in between. */
async function searchTime() {
  for (let second = 0; second < 10; second++) await vi.advanceTimersByTimeAsync(1000)
}

const answers = (cpStatus: number) => ({
  ...ok,
  data: { cpStatus, session: 'C2Clin', message: '你好' },
})

// The status decides the outcome: 1 is a match, 0 means nobody and 2 that the day's matches are
// spent. For a match the stack must hold the chat alone, so the search page is gone from it. In
// the other cases no greeting may be sent.
test.each([
  ['a match greets the rider and opens the chat', answers(1), '', [chat]],
  ['nobody is near', answers(0), '暂未匹配到用户', undefined],
  ['the matches of the day are used up', answers(2), '去分享', undefined],
  ['the server refuses', { ...ok, code: 500, data: null }, '网络错误，请稍后再试', undefined],
] as const)('%s', async (_, answer, text, stack) => {
  const ask = vi.spyOn(common, 'getUserCp').mockResolvedValue(answer as never)
  const { host } = await mount(MotoNearbyMatch)
  await soon(() => expect(ask).toHaveBeenCalledOnce())
  const shown = () => host.parentElement!.textContent
  await soon(() => expect(shown()).toContain(text))
  if (!stack) return expect(sendMessageBase).not.toHaveBeenCalled()
  await soon(() => expect(stackRoutes()).toEqual(stack))
  expect(vi.mocked(sendMessageBase).mock.lastCall![0]).toMatchObject({
    conversationID: 'C2Clin',
    payload: { text: '你好' },
  })
})

test.each([
  ['granted', '暂时无法获取您的位置'],
  ['off', '请先开启手机系统定位'],
] as const)('without a position (%s) the rider is told why', async (permission, text) => {
  // What was found before is forgotten.
  playPermission('ACCESS_FINE_LOCATION', 'off')
  playPermission('ACCESS_FINE_LOCATION', permission)
  // Registered before the checks, so the permission is granted again for later tests even if this
  // one fails.
  onTestFinished(() => playPermission('ACCESS_FINE_LOCATION', 'granted'))
  vi.mocked(getLocation).mockResolvedValue({ ok: false, code: 3, message: '' })
  const ask = vi.spyOn(common, 'getUserCp')
  await mount(MotoNearbyMatch)
  await expect.poll(() => document.body.textContent).toContain(text)
  expect(ask).not.toHaveBeenCalled()
  void goBack()
})

// A page opened above holds the request back however long it stays, and closing it sets the
// request off. A page that is itself closed must never ask, so after the second visit the count is
// still the one call of the first.
test('a rider who leaves uses no match; one who looks elsewhere is matched on his return', async () => {
  const ask = vi.spyOn(common, 'getUserCp').mockResolvedValue(answers(0))
  const { page } = await mount(MotoNearbyMatch)
  const above = await openPage(chat, {}, { animation: 'none' })
  await searchTime()
  expect(ask).not.toHaveBeenCalled()
  above.close()
  await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce())
  page.close()

  const { page: second } = await mount(MotoNearbyMatch)
  second.close()
  await searchTime()
  expect(ask).toHaveBeenCalledOnce()
})

// The data range from broken JSON to a session that isn't a C2C one. None of them names a rider to
// greet, so the page has to close instead of failing.
test.each(['', '{', '[]', '{"session":"GROUP1"}'])(
  'a greeting that says %j closes by itself',
  async (matchData) => {
    const { page } = await mount(PopUserMatch, {}, { matchData })
    await vi.waitFor(() => expect(page.shown).toBe(false))
  },
)

test('whoever stays matched is told so', async () => {
  const matchData = JSON.stringify({ nickName: '林', session: 'C2Clin' })
  const { host, page } = await mount(PopUserMatch, {}, { matchData })
  // The server refuses the setting, yet the greeting has to close and the failure be told. The spy
  // may follow `mount`, as the request waits for the second click.
  vi.spyOn(motorCommon, 'closeUserCp').mockResolvedValue({ ...ok, code: 500, data: undefined })
  const click = async (text: string) => {
    // The whole document is searched because the confirmation needn't lie inside the page's host.
    // The text must match exactly, so that a longer label isn't clicked by mistake.
    const find = () =>
      [...document.querySelectorAll('button')].find((key) => key.textContent!.trim() === text)
    await vi.waitFor(() => expect(find()).toBeDefined())
    find()!.click()
  }
  expect(host.textContent).toContain('林')
  await click('不再提醒')
  await click('确定')
  await vi.waitFor(() => expect(page.shown).toBe(false))
  expect(document.body.textContent).toContain('设置失败')
})
