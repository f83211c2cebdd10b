/*
 * Gathers the rider's profile, gold and sign-in state, and joins the main vehicle with its circle.
 * Two requests share userData: one replaces it whole, the other merges in the level alone. Showing
 * the page and logging in start requests, and a logout empties the state.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { useGarage } from '@/common/garage'
import { syncUnReadMessage } from '@/common/notify'
import { emit, on, onShow } from '@/runtime'
import { store } from '@/store'
import type { UserData } from '@/types/user'

/** What the my tab shows of the rider; nothing of the last one is left after a logout. */
export function useMyRecord() {
  const userData = shallowRef<Partial<UserData>>({})
  const gold = ref<number>()
  const isTodaySingin = ref(false)
  const { data: garage } = useGarage()
  // Without a vehicle marked as master the first one counts; an empty garage gives undefined.
  const main = computed(() => garage.value?.find(({ isMaster }) => isMaster) ?? garage.value?.[0])
  /** The profile tells of the circles that belong to the rider's vehicles. */
  const profileOf = computed(() =>
    userData.value.motorCertInfoList?.find(
      ({ motorCertId, modelId }) =>
        motorCertId === main.value?.motorCertId && modelId === main.value?.modelId,
    ),
  )
  const vehicle = computed(() => {
    if (!main.value) return
    // While the profile doesn't know this vehicle, the circle's fields come from the garage entry
    // itself.
    const { circleId, circleMemberCount, circleArticleCount, circleTopArticles } =
      profileOf.value ?? main.value
    const circle = { circleId, circleMemberCount, circleArticleCount, circleTopArticles }
    return { ...main.value, ...circle }
  })
  // A new main vehicle that the loaded profile lacks calls for a new profile. Before the first
  // profile is there, nothing is asked here.
  watch(main, () => {
    if (main.value && userData.value.openId && !profileOf.value) void getUserInfo()
  })

  async function getUserInfo() {
    const { openId } = store.userInfo
    const { code, data } = await $api.getSomeUserInfo({ openId })
    // The id was noted before the request, so an answer that arrives after a logout or a change of
    // rider is dropped.
    if (code === 200 && store.userInfo.openId === openId) userData.value = data
  }

  async function getUserGoldInfo() {
    const { openId } = store.userInfo
    const { code, data } = await $openApi.motorUser.getUserHomeGold()
    if (code !== 200 || store.userInfo.openId !== openId) return
    // A new object is needed, since a shallowRef doesn't notice a change inside its value.
    userData.value = { ...userData.value, userLevel: data.userLevel }
    gold.value = data.gold
    isTodaySingin.value = data.isSignIn
  }

  onShow(() => {
    if (!store.isLogin) return
    if (!userData.value.openId) void getUserInfo()
    void getUserGoldInfo()
    emit('unReadTotal')
    void syncUnReadMessage()
  })
  on('login', getUserInfo)
  on('logout', () => {
    userData.value = {}
    gold.value = undefined
    isTodaySingin.value = false
  })

  return { userData, gold, isTodaySingin, vehicle, garage }
}
