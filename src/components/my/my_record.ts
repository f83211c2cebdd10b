import { computed, ref, shallowRef } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { syncUnReadMessage } from '@/common/notify'
import { emit, on, onShow } from '@/runtime'
import { store } from '@/store'
import type { UserData } from '@/types/user'

/** What the my tab shows of the rider; nothing of the last one is left after a logout. */
export function useMyRecord() {
  const userData = shallowRef<Partial<UserData>>({})
  const gold = ref<number>()
  const isTodaySingin = ref(false)
  const vehicle = computed(() => {
    const { motorCertInfoList: garage } = userData.value
    return garage?.find(({ isMaster }) => isMaster) ?? garage?.[0]
  })

  async function getUserInfo() {
    const { openId } = store.userInfo
    const { code, data } = await $api.getSomeUserInfo({ openId })
    if (code === 200 && store.userInfo.openId === openId) userData.value = data
  }

  async function getUserGoldInfo() {
    const { openId } = store.userInfo
    const { code, data } = await $openApi.motorUser.getUserHomeGold()
    if (code !== 200 || store.userInfo.openId !== openId) return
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
  on('MY_CAR_MASETR_CHANGE', getUserInfo)
  on('MY_CAR_LIST_CHANGE', (garage) => {
    const shown = vehicle.value
    const fresh = garage.find(
      ({ motorCertId, modelId }) =>
        motorCertId === shown?.motorCertId && modelId === shown?.modelId,
    )
    if (garage.length && !(shown && fresh)) return void getUserInfo()
    // Its circle stands in the profile only.
    const motorCertInfoList = shown && fresh ? [{ ...shown, ...fresh }] : []
    userData.value = { ...userData.value, motorCertInfoList }
  })

  return { userData, gold, isTodaySingin, vehicle }
}
