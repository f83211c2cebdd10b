/*
 * Mounts the team map with one fixed answer and counts what is drawn under each tab. The first tab
 * shows places, riders and route together, the second the places with the route, the third the
 * riders alone. The test then follows a button to the page for a single place and checks what is
 * handed over.
 */
import { expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import TeamMap from '@/pages/moto-team/team-map.vue'
import { playPermission } from '@/platform/permissions'
import { blankPicture, stackRoutes, topPage } from '@/runtime'
import { settings } from '@/settings'
import { mount } from './mount'

settings.mapTiles = blankPicture

test('each tab of the map shows its own places, riders and route', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'denied')
  // Coordinates come both as strings and as numbers. The rider at 0, 0 and the one without a
  // position must not be drawn, so two places and two riders make the 4 markers.
  const data = {
    startLocation: { name: '<b>北门</b>加油站旁边', latitude: '30.27', longitude: '120.15' },
    endLocation: { name: '垭口', latitude: 30.3, longitude: 120.2 },
    memberList: [
      { avatarUrl: '/a.jpg', latitude: 30.28, longitude: 120.16 },
      { avatarUrl: '/b.jpg', latitude: '30.29', longitude: '120.17' },
      { avatarUrl: '/c.jpg', latitude: 0, longitude: 0 },
      { avatarUrl: '/d.jpg' },
    ],
    polyline: '120.15,30.27;120.2,30.3;',
  }
  const ask = vi
    .spyOn($openApi.motorTeam, 'getTeamMapInfo')
    .mockResolvedValue({ code: 200, message: '', data })
  const { host } = await mount(TeamMap, {}, { id: '41' })
  const count = (what: string) => host.querySelectorAll(what).length
  const seen = () => [count('.map-marker'), count('.map-label'), count('.map path')]
  await expect.poll(seen).toEqual([4, 2, 1])
  expect(ask.mock.calls).toEqual([[{ teamId: 41 }]])
  // The name is shown as text: were it parsed as markup, the tags would be gone from textContent.
  // It is cut after 10 characters, tags included: 3 for the opening tag, 2, 4 for the closing tag,
  // and 1.
  expect(host.querySelector('.map-label')!.textContent).toBe('<b>北门</b>加...')

  const tabs = host.querySelectorAll<HTMLElement>('[role=tab]')
  tabs[1]!.click()
  await expect.poll(seen).toEqual([2, 2, 1])
  tabs[2]!.click()
  await expect.poll(seen).toEqual([2, 0, 0])

  host.querySelector<HTMLElement>('.route-ends button')!.click()
  await expect.poll(() => stackRoutes().at(-1)).toBe('pages/common/place-map')
  // The next page gets the full name, not the shortened label.
  expect(topPage()!.query).toMatchObject({ latitude: '30.27', name: '<b>北门</b>加油站旁边' })
})
