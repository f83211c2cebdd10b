/*
 * Checks which name useCityLocate gives for a located place, depending on the field asked for.
 * Permission, position and the answer of the server are all played, so only the choice of the name
 * is left to test.
 */
import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { useCityLocate } from '@/common/places/city_locate'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { mount } from '../components/mount'

vi.mock('@/platform/location')

// The text '[]' counts as no name. An alias of '[]' falls back to cityName, and when cityName is
// '[]' too the result is undefined.
test.each([
  ['cityAlias', '延边州', '延边朝鲜族自治州', '延边州'],
  ['cityAlias', '[]', '延边朝鲜族自治州', '延边朝鲜族自治州'],
  ['cityName', '延边州', '', '延边州'],
  ['cityName', '[]', '[]', undefined],
] as const)('by %s a city called "%s" and "%s" is %s', async (field, alias, cityName, name) => {
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  const place = { ok: true, accuracy: 20, latitude: 42.9, longitude: 129.5 } as const
  vi.mocked(getLocation).mockResolvedValue(place)
  const city = { adcode: '222400', cityName, cityAlias: alias }
  vi.spyOn($api, 'getLocation').mockResolvedValue({ code: 200, message: '', data: city })
  let locate!: ReturnType<typeof useCityLocate>['locate']
  // The composable runs in the setup of a mounted component, and locate is carried out of it by
  // assignment.
  await mount({ setup: () => (({ locate } = useCityLocate(field)), () => null) })
  expect((await locate())?.name).toBe(name)
})
