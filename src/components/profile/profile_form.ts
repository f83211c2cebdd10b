import { computed, reactive, ref } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/common/refusal'
import { store, updateUserInfo } from '@/store'
import type { CircleRow } from '@/types/circle'
import type { Profile } from '@/types/user'

const toggled = <T>(list: T[], item: T) =>
  list.includes(item) ? list.filter((other) => other !== item) : [...list, item]

/** What a newcomer tells of himself; null is what nobody has filled in yet. */
export function useProfileForm() {
  const user = reactive<Profile>({
    nickName: null,
    avatarUrl: null,
    gender: null,
    birthdayStr: null,
    remark: null,
  })
  /** Left out until it is known, since the server takes an empty list as the new one. */
  const interests = ref<number[]>()
  const circles = ref<CircleRow[]>([])
  const circleList = ref<number[]>([])
  const joinCircleIndex = computed(() => circles.value.filter((circle) => circle.isJoin).length)
  const allSelect = computed(() => joinCircleIndex.value === circles.value.length)

  async function loadProfile() {
    const { code, data } = await $api.getSomeUserInfo({ openId: store.userInfo.openId })
    if (code !== 200) return
    // What was typed meanwhile stays.
    user.nickName ??= data.nickName || null
    user.gender ??= data.gender || null
    user.birthdayStr ??= data.birthdayStr || null
    user.remark ??= data.remark || null
    interests.value ??= data.interestList ?? []
  }
  async function loadCircles() {
    const { code, data } = await $api.getCircleListV2({ page: 1, size: 30, select: 'INIT_INFO' })
    if (code === 200) circles.value = data.dataList
  }

  function toggleInterest(type: number) {
    interests.value = toggled(interests.value ?? [], type)
  }
  function toggleCircle(circle: CircleRow) {
    circle.isJoin = !circle.isJoin
    const others = circleList.value.filter((id) => id !== circle.circleId)
    circleList.value = circle.isJoin ? [...others, circle.circleId] : others
  }
  function toggleAllCircles() {
    const join = !allSelect.value
    for (const circle of circles.value) circle.isJoin = join
    circleList.value = join ? circles.value.map(({ circleId }) => circleId) : []
  }

  /** True once the server has taken the whole record. */
  async function send() {
    const sent = { ...user }
    const answer = await $openApi.user
      .setCompleteUserInfo({
        user: sent,
        interestList: interests.value,
        circleList: circleList.value,
      })
      .catch(() => undefined)
    if (answer?.code !== 200) {
      showRefusal(answer, answer ? '提交失败' : '网络连接失败')
      return false
    }
    updateUserInfo(sent)
    void $api.refreshUserInfo()
    return true
  }

  return {
    user,
    interests,
    circles,
    joinCircleIndex,
    allSelect,
    loadProfile,
    loadCircles,
    toggleInterest,
    toggleCircle,
    toggleAllCircles,
    send,
  }
}
