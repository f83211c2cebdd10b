/*
 * Finds the rider's position once location is allowed, then loads counts, points and rentals
 * around it. The ready and show hooks and the button's function all lead to the same step, which
 * does its work a single time. Each result has its own ref, which keeps its starting value until
 * an answer comes.
 */
import { ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { $permission } from '@/common/permission'
import { mayLocate } from '@/common/position'
import { request } from '@/platform/http'
import { getLocation, type Position } from '@/platform/location'
import { onReady, onShow } from '@/runtime'
import { settings } from '@/settings'
import type { MotorPointCard } from '@/types/riding'

/** The rental partner's count of vehicles; its host learns nothing of the rider's login. */
async function countRentals({ longitude, latitude }: Position) {
  const query = new URLSearchParams({
    longitude: `${longitude}`,
    latitude: `${latitude}`,
    distance: '80',
  })
  const url = `${settings.rentalOrigin}/thirdCommon/getAvailableMotor?${query}`
  const { text } = await request({ method: 'GET', url, timeout: 10_000 })
  // A missing count or one that isn't a number becomes 0. Malformed JSON throws here, and
  // loadRentals turns that into 0 as well.
  return Number(JSON.parse(text)?.data?.availableMotorNum) || 0
}

/** What lies near the rider, once the app may know where he is. */
export function useNearby() {
  const hasLocationPermission = ref(false)
  const nearByInfo = shallowRef({ userCount: 0, teamCount: 0 })
  const nearByPointList = shallowRef<MotorPointCard[]>([])
  const availableMotorNum = ref(0)

  async function loadCounts({ latitude, longitude }: Position) {
    const { code, data } = await $openApi.location.getNearbyTeamAndUserCount({
      latitude,
      longitude,
    })
    // Any other code leaves the former counts in place.
    if (code === 200) nearByInfo.value = data
  }
  async function loadPoints({ latitude, longitude }: Position) {
    const { code, data } = await $openApi.motorPoint.getPointList({
      latitude: `${latitude}`,
      longitude: `${longitude}`,
      page: 1,
      size: 5,
    })
    if (code === 200) nearByPointList.value = data.dataList
  }
  async function loadRentals(place: Position) {
    availableMotorNum.value = await countRentals(place).catch(() => 0)
  }

  /** Looks around, once in the page's life. */
  async function allowed() {
    if (hasLocationPermission.value) return
    // Set before the first await: when the ready and show hooks both report the permission, the
    // second call finds the flag and returns.
    hasLocationPermission.value = true
    const position = await getLocation()
    if (!position.ok) return
    // The three loads run side by side, so a slow rental host holds up neither the counts nor the
    // points.
    void loadCounts(position)
    void loadPoints(position)
    void loadRentals(position)
  }

  onReady(() => $permission.judgePermissionLocation({ success: allowed }))
  onShow(() => $permission.refreshPermissionLocation({ type: 1, success: allowed }))

  async function openLocationPermission() {
    // Goes through the same step as the hooks, so a press after an earlier success loads nothing
    // again.
    if (await mayLocate()) await allowed()
  }

  return {
    hasLocationPermission,
    nearByInfo,
    nearByPointList,
    availableMotorNum,
    openLocationPermission,
  }
}
