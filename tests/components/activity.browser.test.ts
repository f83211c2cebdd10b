/*
 * Shows an activity in a real browser, with the server's answer stubbed and a picture of the own
 * origin standing as the web page in its frame. One helper mounts the component, the other waits
 * for the frame to load and hands out a function that dispatches messages as if the frame had sent
 * them. The tests then watch what comes back out: the scroll callback, opened pages, votes, and
 * the token posted into the frame. Login state and spies are global, so they are undone after each
 * test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { $openPage } from '@/common/open_page'
import ActivityWeb from '@/components/activity/activity-web.vue'
import ActiveWeb from '@/pages/article-detail/active-web.vue'
import { stackRoutes } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

// The vote test has to start logged out, and the spies sit on shared api objects; a login or stub
// left behind would decide the outcome of the next test.
afterEach(() => {
  setLogout()
  vi.restoreAllMocks()
})

const answer = <T>(data: T) => ({ code: 200, message: '', data })

/** Its web page is a plain picture of the own origin. */
async function open(url = `${location.origin}/static/image/home_tab.png?a=1`) {
  const activity = { activityId: 501, url, title: '活动', shareContext: '', shareImageUrl: '' }
  vi.spyOn($openApi.appconfig, 'getActivityInfo').mockResolvedValue(answer(activity))
  const onScrolled = vi.fn()
  const { host } = await mount(ActivityWeb, { activityId: '501', home: true, onScrolled })
  return { host, onScrolled }
}
async function openFrame() {
  const { host, onScrolled } = await open()
  const frame = await vi.waitFor(() => host.querySelector('iframe') ?? expect.fail())
  await new Promise((loaded) => frame.addEventListener('load', loaded, { once: true }))
  // A real postMessage fills in source and origin itself. Building the event by hand lets a test
  // falsify one of them while the other keeps the value a true message from the frame would have.
  const post = (data: unknown, { source = frame.contentWindow, origin = location.origin } = {}) =>
    dispatchEvent(new MessageEvent('message', { data, source, origin }))
  return { frame, post, onScrolled }
}

test('the web page is told who is logged in, and nobody else is', async () => {
  const { frame } = await openFrame()
  expect(frame.src).toBe(
    `${location.origin}/static/image/home_tab.png?a=1?isApp=app&id=501&isAppHome=true`,
  )
  // The method of the frame's window can be replaced only because the frame shares the test's
  // origin; on a window of another origin the browser forbids it.
  const told = vi.spyOn(frame.contentWindow!, 'postMessage')
  setLogin({ userInfo: { openId: 'me' } as UserInfo, token: 'mine' })
  // The second argument matters as much as the token: the browser delivers the message only while
  // the frame still shows a page of that origin.
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith('{"token":"mine"}', location.origin))
  setLogout()
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith('{"token":null}', location.origin))
})

test('only the page that the activity names is heard, and of its messages the first', async () => {
  const { post, onScrolled } = await openFrame()
  const scroll = (scrollTop: number) => ({ action: 'page-scroll', scrollTop })
  post(scroll(1), { origin: 'https://elsewhere.example' })
  post(scroll(2), { source: window })
  post([scroll(3), scroll(4)])
  post(scroll(5))
  // Every plain object inherits toString, so looking up the action by name alone would find a
  // function there. This message has to be dropped like the others.
  for (const nonsense of [null, 'text', [], {}, { action: 'toString' }]) post(nonsense)
  // Message 1 falls to its origin and 2 to its source; the array gives up 3 and drops 4, and the
  // single message gives 5.
  expect(onScrolled.mock.calls).toEqual([[3], [5]])
})

test('contents open only when there is such a kind; votes need a login', async () => {
  const { post } = await openFrame()
  const opened = vi.spyOn($openPage, 'openArticle').mockReturnValue()
  const voted = vi.spyOn($api, 'likeV2').mockResolvedValue(answer(null))
  post({ action: 'openPage', articleId: 7, articleType: 'constructor' })
  post({ action: 'openPage', articleId: { id: 7 }, articleType: 'ARTICLE' })
  post({ action: 'openPage', articleId: '7', articleType: 'ARTICLE' })
  // The first message names an inherited property instead of a kind, the second has an object as
  // its id. Only the third gets through, with its id still a string.
  expect(opened.mock.calls).toEqual([['7', 'ARTICLE']])

  const vote = { action: 'article-like', type: 'CIRCLE', linkId: 8 }
  post(vote)
  await vi.waitFor(() => expect(stackRoutes()).toContain('pages/common/login/login'))
  expect(voted).not.toHaveBeenCalled()
  setLogin({ userInfo: { openId: 'me' } as UserInfo, token: 'mine' })
  post(vote)
  await vi.waitFor(() => expect(document.body.textContent).toContain('投票成功'))
})

test.each(['javascript:alert(1)', 'file:///etc/passwd', '/relative', ''])(
  'no frame is made for the address "%s"',
  async (url) => {
    const { host } = await open(url)
    // The frame's absence is also true before the answer has been handled, so polling for it would
    // pass at once. The pause gives a wrong frame time to appear.
    await new Promise((resolve) => setTimeout(resolve, 50))
    expect(host.querySelector('iframe')).toBeNull()
  },
)

test('the way back can be seen on an activity that does not load', async () => {
  vi.spyOn($openApi.appconfig, 'getActivityInfo').mockRejectedValue(new Error('offline'))
  const { host } = await mount(ActiveWeb, {}, { id: '501' })
  await vi.waitFor(() => expect(host.textContent).toContain('点击重试'))
  const back = host.querySelector('[aria-label="返回"]')!
  expect(getComputedStyle(back).color).toBe('rgb(0, 0, 0)')
})

test('the bar of a scrolled activity stays white when the activity is loaded anew after a login', async () => {
  const url = `${location.origin}/static/image/home_tab.png`
  const activity = { activityId: 501, url, title: '活动', shareContext: '', shareImageUrl: '' }
  const load = vi
    .spyOn($openApi.appconfig, 'getActivityInfo')
    .mockImplementation(async () => answer({ ...activity }))
  const { host } = await mount(ActiveWeb, {}, { id: '501' })
  const isClear = () => host.querySelector('.bar')!.classList.contains('clear')
  // Seen clear first, the bar can be white later only because of the scroll to 400.
  await expect.poll(isClear).toBe(true)
  const source = host.querySelector('iframe')!.contentWindow
  const data = { action: 'page-scroll', scrollTop: 400 }
  dispatchEvent(new MessageEvent('message', { data, source, origin: location.origin }))
  await expect.poll(isClear).toBe(false)
  setLogin({ userInfo: { openId: 'me' } as UserInfo, token: 'mine' })
  await vi.waitFor(() => expect(load).toHaveBeenCalledTimes(2))
  // The bar is already white here, so a poll would pass before the second answer had any effect.
  // The pause lets a wrong reset show itself.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(isClear()).toBe(false)
})
