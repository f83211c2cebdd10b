/*
 * Checks what the map view draws and reports, and the link that hands a place to a map app. The
 * view gets reactive props, so a later change reaches it as it would from a parent.
 */
import { nextTick, reactive } from 'vue'
import { expect, test, vi } from 'vitest'
import MapView from '@/components/map/map-view.vue'
import { mapLink } from '@/platform/map_app'
import { blankPicture } from '@/runtime'
import { settings } from '@/settings'
import { mount } from './mount'

// With a blank picture for tiles the test depends on no tile server.
settings.mapTiles = blankPicture

const place = { latitude: 30.27, longitude: 120.15 }

test('what has no place is left out, and a name is no markup', async () => {
  const onMarkerTap = vi.fn()
  const onMoved = vi.fn()
  const props: Record<string, unknown> = reactive({
    center: place,
    markers: [
      {},
      { latitude: '', longitude: '' },
      { ...place, id: 7, label: '<b>甲</b>', icon: '' },
    ],
    lines: [{ points: [place, { latitude: Number.NaN }, { latitude: 30.28, longitude: 120.16 }] }],
    onMarkerTap,
    onMoved,
  })
  const { host } = await mount(MapView, props)
  const markers = () => [...host.querySelectorAll<HTMLElement>('.map-marker')]
  // Of three markers just the one with real coordinates is drawn, and the NaN point in the line
  // must not break mounting.
  expect(markers()).toHaveLength(1)
  expect(host.textContent).toContain('<b>甲</b>')
  markers()[0]!.click()
  expect(onMarkerTap).toHaveBeenCalledWith(7)

  props.center = { latitude: 31, longitude: 121 }
  props.markers = []
  await nextTick()
  expect(markers()).toHaveLength(0)
  // Only the rider's own moves are told.
  expect(onMoved).not.toHaveBeenCalled()
})

test('the map app gets the place where it really is', async () => {
  const link = await mapLink({ ...place, name: '甲 & 乙' }, 'android')
  // The link carries corrected coordinates, about 0.0024 degrees north and 0.0047 west of those
  // given. The & in the name is escaped, or it would cut the query short.
  const [, latitude, longitude] = /^geo:([\d.]+),([\d.]+)\?q=.*\(%E7%94%B2%20%26%20/.exec(link)!
  expect(Number(latitude)).toBeCloseTo(30.2724, 3)
  expect(Number(longitude)).toBeCloseTo(120.1453, 3)
})
