import { computed, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { useGarage } from '@/common/garage'
import { syncUnReadMessage } from '@/common/notify'
import { riderAnswer } from '@/common/rider_answer'
import { emit, onShow } from '@/runtime'
import { store } from '@/store'
import type { UserData } from '@/types/user'

const profile = riderAnswer(() => $api.getSomeUserInfo({ openId: store.userInfo.openId }))
const points = riderAnswer(() => $openApi.motorUser.getUserHomeGold())

/** What the my tab shows of the rider. */
export function useMyRecord() {
  // Others follow and like him, and he follows others, while he is elsewhere.
  const { data: told, reload } = profile.use(true)
  const { data: today } = points.use(true)
  const garage = useGarage()

  const userData = computed((): Partial<UserData> => {
    const userLevel = today.value?.userLevel ?? told.value?.userLevel
    return { ...told.value, userLevel }
  })
  const main = computed(() => {
    const vehicles = garage.data.value
    return vehicles?.find(({ isMaster }) => isMaster) ?? vehicles?.[0]
  })
  /** The profile tells of the circles that belong to the rider's vehicles. */
  const described = computed(() =>
    told.value?.motorCertInfoList?.find(
      ({ motorCertId, modelId }) =>
        motorCertId === main.value?.motorCertId && modelId === main.value?.modelId,
    ),
  )
  const vehicle = computed(() => {
    if (!main.value) return
    const { circleId, circleMemberCount, circleArticleCount, circleTopArticles } =
      described.value ?? main.value
    const circle = { circleId, circleMemberCount, circleArticleCount, circleTopArticles }
    return { ...main.value, ...circle }
  })
  watch(main, () => {
    if (main.value && told.value && !described.value) void reload()
  })

  onShow(() => {
    if (!store.isLogin) return
    emit('unReadTotal')
    void syncUnReadMessage()
  })

  return {
    userData,
    gold: computed(() => today.value?.gold),
    isTodaySingin: computed(() => today.value?.isSignIn ?? false),
    vehicle,
    garage,
  }
}
