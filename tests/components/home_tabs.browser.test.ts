/*
 * Drives the home tabs and the short-video feed with prepared answers in place of the network. The
 * follow tab is mounted once and then taken through login and log-out, the hot list and the search
 * box are clicked to see which page comes on top, and the feed is run inside a bare component
 * under a faked clock. Several steps change an answer first and then trigger the request that uses
 * it, so their order matters.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import HomeSearch from '@/components/home/home-search.vue'
import { searchHint } from '@/components/home/hot_keys'
import Follow from '@/components/home/moto-home-follow.vue'
import Hot from '@/components/home/moto-home-hot.vue'
import { useShortVideos } from '@/components/article/video/short_videos'
import { emit, topPage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import type { ShortVideo } from '@/types/short_video'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())

/**
 * Wraps data in the envelope that the spied calls resolve to, with 200 as its code.
 */
const answer = <T>(data: T) => ({ code: 200, message: '', data })

test('a login or log-out asks once for the strip and once for the first page', async () => {
  const feed = vi.spyOn($openApi.motorArticle, 'articleListV6')
  feed.mockResolvedValue(answer({ contentList: [] }))
  const users = vi.spyOn($api, 'getHeedUserArticle')
  users.mockResolvedValue(answer({ recommend: true, userList: [] }))
  const { host } = await mount(Follow)
  // The first load must be over before the login, or its requests would mix with those that the
  // login starts.
  await vi.waitFor(() => expect(host.textContent).toContain('暂无内容'))
  expect(host.textContent).toContain('推荐用户')

  const followed = { openId: 'lin', nickName: '林间有风', avatarUrl: '' }
  // Set before setLogin, so that the request caused by the login already gets the followed user.
  users.mockResolvedValue(answer({ recommend: false, userList: [followed] }))
  setLogin({ userInfo: { openId: 'me' } as UserInfo, token: 'mine' })
  await vi.waitFor(() => expect(host.textContent).toMatch(/我的关注.*林间有风.*最新内容/))
  // A second, delayed request would not be seen right after the text changed. The pause gives it
  // time to be counted.
  await new Promise((resolve) => setTimeout(resolve, 700))
  // Two calls each: one from mounting and one from the login.
  expect([feed, users].map((call) => call.mock.calls.length)).toEqual([2, 2])
  expect(feed).toHaveBeenLastCalledWith(expect.objectContaining({ page: 1, select: 'FOLLOW' }))

  // Only the strip fails now; the feed still answers with an empty page.
  users.mockRejectedValue(new Error('offline'))
  setLogout()
  // Looked for in the whole body, as the message need not stand inside the mounted host.
  await vi.waitFor(() => expect(document.body.textContent).toContain('操作失败'))
  // A failed reload keeps the users that were shown before.
  expect(host.textContent).toContain('林间有风')
})

test('the five hottest words lead to their search; a value of "0" is none', async () => {
  vi.spyOn($openApi.motorArticle, 'articleListV6').mockResolvedValue(answer({ contentList: [] }))
  // Seven words are given and five rows expected, so the last two values never show. Of the five,
  // '0', the empty string and undefined get no small element.
  const values = ['12.3w', '0', '', undefined, '1w', '2w', '3w']
  const hotKeys = values.map((hotValueStr, i) => ({ keyword: `第${i}个`, hotValueStr }))
  const { host } = await mount(Hot, { hotKeys })
  const rows = [...host.querySelectorAll('li')]
  expect(rows.map((row) => row.querySelector('small')?.textContent)).toEqual([
    '12.3w',
    undefined,
    undefined,
    undefined,
    '1w',
  ])
  // The fourth row has no value, yet it must lead to its search like the others. Its index is 3,
  // hence the keyword 第3个.
  rows[3]!.querySelector('button')!.click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/moto-search/search-home'))
  expect(topPage()!.query).toMatchObject({ keyword: '第3个', isSearchNow: 'true' })
})

test('the hint in the search box is no word to search for', async () => {
  const { host } = await mount(HomeSearch, { hotKeys: [searchHint], dark: false })
  expect(host.textContent).toContain(searchHint.keyword)
  host.querySelector<HTMLElement>('.go')!.click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/moto-search/search-home'))
  // The page opens without a keyword, although the box showed one.
  expect(topPage()!.query.keyword).toBeFalsy()
})

const video = (articleId: number) =>
  ({ articleId, articleType: 'CIRCLE_VIDEO', videoInfo: { videoUrl: '/none.mp4' } }) as ShortVideo

test('a feed without end asks again for a page that was empty, and lets a deleted video go', async () => {
  // Only these three are faked; promises and other browser timers go on as usual.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'performance'] })
  // Each request takes the next page from the front; when none is left the answer is an empty
  // list.
  const pages = [[], [video(2), video(3)], []]
  const more = vi.fn(async (_: object) => answer({ dataList: pages.shift() ?? [] }))
  let feed!: ReturnType<typeof useShortVideos>
  await mount({
    setup() {
      // Called within setup, so that the composable belongs to a mounted component. The feed is
      // handed out through the outer variable.
      feed = useShortVideos({ first: async () => answer(video(1)), more, endless: true })
      return () => null
    },
  })
  await feed.opening.load()
  // Time moves on by 1100 ms before each look ahead. The loop looks ahead twice while three
  // requests are expected, so one is started by the feed itself.
  for (let swipe = 0; swipe < 2; swipe++) {
    await vi.advanceTimersByTimeAsync(1100)
    feed.lookAhead()
  }
  await vi.advanceTimersByTimeAsync(1100)
  // The first answer for page 1 was empty, so page 1 is asked for again. It then brings videos 2
  // and 3, and only after that does page 2 follow.
  expect(more.mock.calls.map(([query]) => query)).toEqual(
    [1, 1, 2].map((page) => ({ page, size: 10 })),
  )
  const ids = () => feed.videos.value.map(({ articleId }) => articleId)
  expect(ids()).toEqual([1, 2, 3])

  // Index 2 is video 3, the last one. When it is deleted the feed must step back to video 2
  // instead of pointing past the end.
  feed.index.value = 2
  // The id comes as a string here and as a number below; both must match the numeric articleId.
  emit('delectArticle', '3', 'CIRCLE_VIDEO')
  expect([ids(), feed.current.value!.articleId]).toEqual([[1, 2], 2])
  // Removing a video ahead of the current one shifts the list, and the viewer must still be on
  // video 2.
  emit('delectArticle', 1, 'CIRCLE_VIDEO')
  expect([ids(), feed.current.value!.articleId]).toEqual([[2], 2])
  // Restoring the mocks after each test doesn't bring back the real clock, so it is done here.
  vi.useRealTimers()
})
