/*
 * Checks the riding tab, the page of a play type and the two menus for publishing. With location
 * denied and no stored city, pages ask for the code '000000' until a city arrives by the
 * `selectCity` event. `openTab` stubs the points and posts, mounts the tab and returns `choose`,
 * which goes through the city page as a rider would. Answers queued with a `Once` method serve the
 * next request, after which the standing answer applies again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import MotoBikeList from '@/components/moto-circle-tabs-list/moto-bike-list.vue'
import PubBikeModal from '@/pages/common/pub-bike-modal.vue'
import PointPlayDetail from '@/pages/moto-point/point-play-detail.vue'
import PubRouteModal from '@/pages/moto-point/pub-route-modal.vue'
import { playPermission } from '@/platform/permissions'
import { emit, goBack, stackRoutes, storage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
const refused = { code: 500, message: '', data: undefined as any }
const points = [71, 72, 73].map((pointId) => ({ pointId, name: `点${pointId}` }))
const chengdu = { name: '成都市', adcode: '510100' }

// The chosen city is kept in storage and would decide the first request of the next test, so both
// keys are removed. Denied location keeps the pages from finding a city by themselves.
beforeEach(() => {
  vi.restoreAllMocks()
  storage.remove('HISTORY_SELECT_CITY_POINT')
  storage.remove('HISTORY_SELECT_CITY_LIST')
  playPermission('ACCESS_FINE_LOCATION', 'denied')
  setLogout()
})

const named = (host: HTMLElement, text: string) =>
  [...host.querySelectorAll<HTMLElement>('button')].find((b) => b.textContent!.includes(text))!

async function openTab(answer: object) {
  const ask = vi.spyOn($openApi.motorPoint, 'getPointList2CityV2').mockResolvedValue(ok(answer))
  const posts = vi
    .spyOn($api, 'getCircleArticleLocationListv2')
    .mockResolvedValue(ok({ dataList: [] }))
  const { host } = await mount(MotoBikeList)
  const names = () => [...host.querySelectorAll('.tile')].map((tile) => tile.textContent)
  const choose = async (city: object) => {
    host.querySelector<HTMLElement>('.city')!.click()
    // The city page must be on the stack before the event is sent, because the event stands for a
    // choice made there and `goBack` then closes that page.
    await vi.waitFor(() => expect(stackRoutes()).toContain('pages/common/select-city'))
    emit('selectCity', city as typeof chengdu)
    await goBack()
  }
  return { host, ask, posts, names, choose }
}

test('another city takes the place of the first one, whose answers no longer count', async () => {
  const { host, ask, posts, names, choose } = await openTab({ pointList: points })
  await vi.waitFor(() => expect(names()).toEqual(['点71', '点72', '点73']))
  await vi.waitFor(() => expect(posts).toHaveBeenCalledTimes(1))
  expect(ask.mock.lastCall).toEqual([{ adcode: '000000' }])

  // The request for the second city is left open and its `resolve` kept, so that it can be
  // answered after a third choice has been made.
  let answerLate = (_: any) => {}
  ask.mockImplementationOnce(() => new Promise((resolve) => (answerLate = resolve)))
  await choose({ name: '杭州市', adcode: '330100' })
  // Three tiles without text are the placeholders shown while points are on their way.
  await vi.waitFor(() => expect(names()).toEqual(['', '', '']))
  ask.mockResolvedValueOnce(refused)
  await choose(chengdu)
  await vi.waitFor(() => expect(host.textContent).toContain('点击重试'))
  answerLate(ok({ pointList: points }))
  // A late answer that still counted would need a moment to be drawn, so the unchanged tiles are
  // checked after a short real wait. The posts stay at one request, as they are asked for after
  // the points have come.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(names()).toEqual(['', '', ''])
  expect(posts).toHaveBeenCalledTimes(1)

  named(host, '点击重试').click()
  // The refusal was used up, so the retry gets the standing answer, and the posts follow for the
  // city chosen last. Both chosen cities are in the history, even the one whose answer was
  // dropped.
  await vi.waitFor(() => expect(posts).toHaveBeenCalledTimes(2))
  expect(posts.mock.lastCall![0]).toMatchObject({ page: 1, size: 20, adcode: '510100' })
  expect(host.querySelector('.city')!.textContent).toContain('成都')
  expect(storage.get('HISTORY_SELECT_CITY_LIST')).toHaveLength(2)
})

// Three points show the banner and a single one hides it.
test('the offer to check in needs two points, and stays away once it has gone', async () => {
  const { host, ask, choose } = await openTab({ pointList: [], signInList: points })
  const banner = () => host.querySelector('.entry')
  await vi.waitFor(() => expect(banner()).not.toBeNull())
  expect(banner()!.textContent).not.toContain('距你')
  ask.mockResolvedValueOnce(ok({ signInList: points.slice(1, 2) }))
  await choose(chengdu)
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  await vi.waitFor(() => expect(banner()).toBeNull())
  for (const answer of [{ signInList: points }, {}, { signInList: points }]) {
    ask.mockResolvedValueOnce(ok({ ...answer, pointList: points }))
    await choose(chengdu)
    await vi.waitFor(() => expect(host.querySelectorAll('.tile b')).toHaveLength(3))
    // The loop makes requests 3 to 5. Three points bring the banner back at the third, the answer
    // without `signInList` removes it at the fourth, and at the fifth three points no longer
    // restore it.
    expect(Boolean(banner())).toBe(ask.mock.calls.length === 3)
  }
})

// Of the seven teams given, five titles and three `.team` elements are expected, so the longer
// list of five is cut short. None of the teams has places or an author, and that may not stop the
// others from being drawn.
test('rows without places, author or time leave the rest standing', async () => {
  const team = { teamId: 1, title: '说走就走', activityStatus: 1 }
  const { host } = await openTab({
    recommendTeamList: [team, { ...team, teamId: 2, startTimeStr: '周末出发' }],
    teamList: Array.from({ length: 5 }, (_, i) => ({ ...team, teamId: 3 + i })),
  })
  await vi.waitFor(() => expect(host.querySelectorAll('.team')).toHaveLength(3))
  expect(host.textContent!.match(/说走就走/g)).toHaveLength(5)
  expect(host.textContent).not.toContain('周末出发')
})

// All four blocks stand while the page waits, and the answer then removes those it leaves empty.
// The class '9' is asked for as 1.
test('the page of a play type shows the blocks that its city fills', async () => {
  const ask = vi
    .spyOn($openApi.motorPoint, 'getGoPlayClassHome')
    .mockResolvedValueOnce(ok({ hotPointCardList: points, linkTeamCardList: [] }))
  const { host } = await mount(PointPlayDetail, {}, { pointClass: '9' })
  const titles = () => [...host.querySelectorAll('h3')].map((title) => title.textContent)
  expect(titles()).toEqual(['热门跑山推荐', '跑山必玩榜', '跑山找搭子', '热门动态'])
  await vi.waitFor(() => expect(titles()).toEqual(['热门跑山推荐', '跑山必玩榜']))
  expect(ask.mock.lastCall).toEqual([{ adcode: '000000', pointClass: 1 }])

  ask.mockResolvedValueOnce(refused)
  host.querySelector<HTMLElement>('.city')!.click()
  await vi.waitFor(() => expect(stackRoutes()).toContain('pages/common/select-city'))
  emit('selectCity', chengdu)
  // A refusal doesn't empty the page: all four titles return, filled with placeholder texts such
  // as a distance of 0km.
  await vi.waitFor(() => expect(host.textContent).toContain('距你0km用户名'))
  expect(host.querySelector('.poster')!.textContent).toContain('00.00')
  expect(titles()).toHaveLength(4)
  expect(ask.mock.lastCall).toEqual([{ adcode: '510100', pointClass: 1 }])
})

test.for([
  ['创建组队', PubBikeModal, 'pages/article-pub/team-article'],
  ['发布打卡点', PubBikeModal, 'pages/article-pub/point-base'],
  ['创建打卡点', PubRouteModal, 'pages/article-pub/point-base'],
] as const)('a guest logs in over the menu, then %s leads on', async ([text, Menu, editor]) => {
  const { host, page } = await mount(Menu)
  named(host, text).click()
  await vi.waitFor(() => expect(stackRoutes().at(-1)).toBe('pages/common/login/login'))
  await goBack()
  // The login page lies above the menu, so a guest who turns back still finds the menu open. Once
  // logged in, the same key leads to the editor in place of the menu, which leaves the editor
  // alone on the stack.
  expect(page.shown).toBe(true)
  setLogin({ userInfo: { openId: 'me', uuid: 'me' } as UserInfo, token: 'token' })
  named(host, text).click()
  await vi.waitFor(() => expect(stackRoutes()).toEqual([editor]))
})
