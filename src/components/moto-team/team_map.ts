/*
 * Loads a team's map data together with the rider's position and derives from it what a map draws.
 * The answer feeds one computed value; places, riders and route follow from that, and the chosen
 * index decides which of them are shown. Helpers beside it read a route text and word a distance.
 */
import { computed, ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAnswer } from '@/common/asking/answer'
import { usePosition } from '@/common/places/position'
import type { MapLine, MapMarker } from '@/components/map/places'
import type { TeamPlace } from '@/types/riding'

/** The first characters of a name that would cover the map. */
const shorten = (name = '') => (name.length > 10 ? `${name.slice(0, 10)}...` : name)

/** Points with the longitude first, joined by semicolons. */
export const readRoute = (polyline = '') =>
  polyline.split(';').map((point) => {
    // '116.3,39.9;116.4,40.1' gives two points whose coordinates are still text.
    const [longitude, latitude] = point.split(',')
    return { latitude, longitude }
  })

/** How far a place is from the rider. */
export function distanceText({ distanceStr, distanceTime }: TeamPlace = {}) {
  const distance = distanceStr ? `距你${distanceStr}` : '暂无数据'
  // Zero is a known time. Without this test an empty text would become 0 through Number and read
  // as less than a minute.
  const isTimeKnown = (distanceTime ?? '') !== ''
  if (!isTimeKnown) return distance
  const minutes = Number(distanceTime)
  if (minutes > 0) return `${distance} 骑行时间约${minutes}分钟`
  return minutes === 0 ? `${distance} 骑行时间<1分钟` : distance
}

/** The markers and the route on the map of a riding team. */
export function useTeamMap(teamId: number) {
  // The callback uses team, which is declared below, so it must not run before that line has been
  // reached.
  const { position, locate } = usePosition(() => team.reload())
  const team = useAnswer(async () => {
    // Must come before the request, which spreads the position into its parameters.
    await locate()
    return $openApi.motorTeam.getTeamMapInfo({ teamId, ...position.value })
  })
  const info = computed(() => team.data.value ?? {})

  const places = computed(() => {
    const { startLocation, endLocation } = info.value
    const ends = [
      { place: startLocation, icon: 'startingpoint' },
      { place: endLocation, icon: 'end' },
    ]
    return ends.map(({ place, icon }, id): MapMarker => {
      const { latitude, longitude, name } = place ?? {}
      const image = `/static/image/map_icon_${icon}.png`
      return { id, latitude, longitude, icon: image, anchor: [0.5, 1], label: shorten(name) }
    })
  })
  const riders = computed(() =>
    (info.value.memberList ?? []).map(({ latitude, longitude, avatarUrl }, index): MapMarker => {
      // 0 and 1 are the places.
      return { id: index + 2, latitude, longitude, icon: avatarUrl, anchor: [0.1, 0] }
    }),
  )
  const route = computed((): MapLine[] => [{ points: readRoute(info.value.polyline) }])

  const selectList = computed(() => [
    { name: '全部', markers: [...places.value, ...riders.value], lines: route.value },
    { name: '路线', markers: places.value, lines: route.value },
    { name: '组队成员', markers: riders.value, lines: [] },
  ])
  const mapSelectIndex = ref(0)
  // The index must stay from 0 to 2; the exclamation mark only quiets the type check.
  const shown = computed(() => selectList.value[mapSelectIndex.value]!)
  return { position, team, info, selectList, mapSelectIndex, shown }
}
