import { ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { known, useChoice } from '@/common/answer'
import { $permission } from '@/common/permission'
import { mayLocate } from '@/common/position'
import { request } from '@/platform/http'
import { getLocation, type Coordinates } from '@/platform/location'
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
  return Number(JSON.parse(text)?.data?.availableMotorNum) || 0
}

/** What lies near the rider, once the app may know where he is. */
export function useNearby() {
  const hasLocationPermission = ref(false)
  const counts = useChoice(({ latitude, longitude }: Coordinates) =>
    $openApi.location.getNearbyTeamAndUserCount({ latitude, longitude }),
  )
  const points = useChoice(({ latitude, longitude }: Coordinates) =>
    $openApi.motorPoint.getPointList({
      latitude: `${latitude}`,
      longitude: `${longitude}`,
      page: 1,
      size: 5,
    }),
  )
  const rentals = useChoice(async (place: Coordinates) => known(await countRentals(place)))

  let hasLooked = false
  /** Call it once the app may know where the rider is; what is near is asked for only once. */
  async function lookAround() {
    hasLocationPermission.value = true
    if (hasLooked) return
    hasLooked = true
    const position = await getLocation()
    hasLooked = position.ok
    if (!position.ok) return
    void counts.load(position)
    void points.load(position)
    void rentals.load(position)
  }

  onReady(() => $permission.judgePermissionLocation({ success: lookAround }))
  onShow(() => $permission.refreshPermissionLocation({ type: 1, success: lookAround }))
  onShow(() => {
    if (hasLocationPermission.value) void lookAround()
  })

  async function openLocationPermission() {
    if (await mayLocate()) await lookAround()
  }

  return { hasLocationPermission, counts, points, rentals: rentals.data, openLocationPermission }
}
