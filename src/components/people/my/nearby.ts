/*
 * Finds the rider's position and then asks for three things around it: the counts of riders and
 * teams, a short list of points, and the number of vehicles for rent. `lookAround` drives it, both
 * when the page is ready and when `usePosition` calls back. Without a position nothing is asked.
 */
import { $openApi } from '@/api/open_api'
import { known, useChoice } from '@/common/asking/answer'
import { $permission } from '@/common/permission'
import { usePosition } from '@/common/places/position'
import { request } from '@/platform/http'
import type { Coordinates } from '@/platform/location'
import { onReady, onShow } from '@/runtime'
import { settings } from '@/settings'

/** The rental partner's count of vehicles; its host learns nothing of the rider's login. */
async function countRentals({ longitude, latitude }: Coordinates) {
  const query = new URLSearchParams({
    longitude: `${longitude}`,
    latitude: `${latitude}`,
    distance: '80',
  })
  const url = `${settings.rentalOrigin}/thirdCommon/getAvailableMotor?${query}`
  const { text } = await request({ method: 'GET', url, timeout: 10_000 })
  // A missing or unreadable number becomes 0, since Number(undefined) is NaN; a text such as '12'
  // gives 12.
  return Number(JSON.parse(text)?.data?.availableMotorNum) || 0
}

/** The counts of riders, teams and rentals nearby, once the phone has found the rider. */
export function useNearby() {
  const { locate } = usePosition(() => lookAround())
  const counts = useChoice((place: Coordinates) =>
    $openApi.location.getNearbyTeamAndUserCount(place),
  )
  const points = useChoice(({ latitude, longitude }: Coordinates) =>
    $openApi.motorPoint.getPointList({
      latitude: `${latitude}`,
      longitude: `${longitude}`,
      page: 1,
      size: 5,
    }),
  )
  // `countRentals` gives a bare number, so `known` wraps it for `useChoice`.
  const rentals = useChoice(async (place: Coordinates) => known(await countRentals(place)))

  async function lookAround() {
    const place = await locate()
    if (!place) return
    // None waits for another, so a slow rental host doesn't hold up the other two.
    void counts.load(place)
    void points.load(place)
    void rentals.load(place)
  }
  onReady(lookAround)
  onShow($permission.offerLocationOnce)

  return { counts, points, rentals: rentals.data }
}
