/*
 * Checks the cards of a point and of a team: the figures and places they show, and what a click on
 * their parts does. Cards are mounted alone with their data as props, while requests are caught at
 * `window.fetch` and page opening at a spy. Events pass through the shared `emit` and `on`.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $openPage } from '@/common/open_page'
import PointCard from '@/components/moto-point/point-card.vue'
import CardTeam from '@/components/moto-team/card-team.vue'
import { emit, on, stackRoutes } from '@/runtime'
import { mount } from './mount'

afterEach(() => {
  vi.restoreAllMocks()
  emit('logout')
})
const pointData = { pointId: 71, name: '青石湖' }

// A score of 0 and a missing count are left out rather than shown as zero, and 8 reads 8分 without
// a decimal.
test.each([
  [{}, ''],
  [{ score: 8.6 }, '8.6分'],
  [{ score: 0, signCount: 12 }, '12人已打卡'],
  [{ score: 8, signCount: 12 }, '8分12人已打卡'],
])('the figures %j of a point read %s', async (figures, text) => {
  const { host } = await mount(PointCard, { pointData: { ...pointData, ...figures } })
  const line = host.querySelector('.score')?.textContent ?? ''
  expect(line.replace(/[\s\ue636]/g, '')).toBe(text)
})

test('the star favours a point without opening it', async () => {
  const open = vi.spyOn($openPage, 'openArticle').mockReturnValue()
  const call = vi
    .spyOn(window, 'fetch')
    .mockImplementation(async () => Response.json({ code: 200 }))
  const { host } = await mount(PointCard, { pointData })
  const star = host.querySelector<HTMLElement>('.star')!
  star.click()
  // The second click comes while the first request is still under way and must not send another.
  // The star lies on the card, so its clicks may not reach the card either, which opens the point.
  star.click()
  await vi.waitFor(() => expect(star.ariaPressed).toBe('true'))
  expect(call.mock.calls.map(([url]) => url)).toEqual([expect.stringContaining('setFavor')])
  expect(open).not.toHaveBeenCalled()
  host.querySelector<HTMLElement>('.card')!.click()
  expect(open).toHaveBeenCalledWith(71, 'MOTOR_POINT')
})

test('a picker hands the point back once and closes', async () => {
  const picked = vi.fn()
  const { host } = await mount(PointCard, { pointData, mode: 'select' })
  const off = on('selectPoint', picked)
  host.querySelector<HTMLElement>('.select')!.click()
  // The listener goes right after the click, so the event has to be emitted during the click
  // itself.
  off()
  expect(picked.mock.calls).toEqual([[pointData]])
  await vi.waitFor(() => expect(stackRoutes()).toEqual([]))
})

const from = { locationName: '北门' }
const to = { locationName: '云岭' }
// The phase needs both a known status and `isActivityStatus`: status 2 is silent without the flag,
// and 9 has no label even with it. A single place stands without the dash.
test.each([
  [{ activityStatus: 2, startLocation: from, endLocation: to }, true, '已发车', '北门-云岭'],
  [{ activityStatus: 2, endLocation: to }, false, undefined, '云岭'],
  [{ activityStatus: 9, startLocation: from }, true, undefined, '北门'],
  [{}, true, undefined, ''],
])('the team %j', async (teamData, isActivityStatus, phase, places) => {
  const { host } = await mount(CardTeam, { teamData, isActivityStatus })
  expect(host.querySelector('.phase')?.textContent!.trim()).toBe(phase)
  const line = host.querySelector('.about p:last-child')!.textContent!
  expect(line.replace(/[\s\ue744]/g, '')).toBe(places)
})
