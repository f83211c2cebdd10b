/*
 * Gathers what the my tab shows of the rider from three sources: his profile, his points of today
 * and his garage. The garage decides which vehicle is the main one, and the profile adds that
 * vehicle's circle where it lists the same vehicle. Each showing of the tab also retries his own
 * record and refreshes the unread messages, if he is logged in.
 */
import { computed, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { useGarage } from '@/common/vehicles/garage'
import { syncUnReadMessage } from '@/common/notify'
import { retryOwnRecord } from '@/common/asking/own_record'
import { riderAnswer } from '@/common/asking/rider_answer'
import { emit, onShow } from '@/runtime'
import { store } from '@/store'
import type { UserData } from '@/types/user'

const profile = riderAnswer(() => $api.getSomeUserInfo({ openId: store.userInfo.openId }))
const points = riderAnswer(() => $openApi.motorUser.getUserHomeGold())

/** The data of the rider on the my tab. */
export function useMyRecord() {
  // Asked for anew whenever the tab shows: others follow and like him while he is elsewhere.
  const { data: user, reload } = profile.use(true)
  const { data: pointsToday } = points.use(true)
  const garage = useGarage()

  const userData = computed((): Partial<UserData> => {
    // The level that came with the points wins; the profile's fills in until then.
    const userLevel = pointsToday.value?.userLevel ?? user.value?.userLevel
    return { ...user.value, userLevel }
  })
  const mainVehicle = computed(() => {
    const vehicles = garage.data.value
    // Without a marked main vehicle the first one serves; an empty garage gives undefined.
    return vehicles?.find(({ isMaster }) => isMaster) ?? vehicles?.[0]
  })
  /** The main vehicle in the profile, where it has its circle too. */
  const mainInProfile = computed(() =>
    user.value?.motorCertInfoList?.find(
      ({ motorCertId, modelId }) =>
        motorCertId === mainVehicle.value?.motorCertId && modelId === mainVehicle.value?.modelId,
    ),
  )
  const vehicle = computed(() => {
    if (!mainVehicle.value) return
    // Only these four fields come from the profile; the rest stays the garage's, which is the
    // newer after a change there.
    const { circleId, circleMemberCount, circleArticleCount, circleTopArticles } =
      mainInProfile.value ?? mainVehicle.value
    const circle = { circleId, circleMemberCount, circleArticleCount, circleTopArticles }
    return { ...mainVehicle.value, ...circle }
  })
  // A vehicle just added, or given another model, has no match in the profile yet, so that is
  // loaded anew. Only the main vehicle is watched: a profile that still lacks it doesn't set off
  // one reload after another.
  watch(mainVehicle, () => {
    if (mainVehicle.value && user.value && !mainInProfile.value) void reload()
  })

  onShow(() => {
    if (!store.isLogin) return
    retryOwnRecord()
    emit('unReadTotal')
    void syncUnReadMessage()
  })

  return {
    userData,
    gold: computed(() => pointsToday.value?.gold),
    isTodaySingin: computed(() => pointsToday.value?.isSignIn ?? false),
    vehicle,
    garage,
  }
}
