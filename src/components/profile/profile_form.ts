import { computed, reactive, ref } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { wait } from '@/common/wait'
import { showLoading, showToast, usePage } from '@/runtime'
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
  const page = usePage()
  /** What is stored shows for a moment; until then neither taps nor the back key count. */
  const leaving = ref(false)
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
        circleList: circles.value.length ? circleList.value : undefined,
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

  /** Sends the record and leaves the page once it is stored. */
  const submit = oneAtATime(async () => {
    leaving.value = true
    const done = showLoading('提交中...')
    leaving.value = await send()
    if (leaving.value) await wait(2000)
    done()
    if (!leaving.value) return
    showToast('提交成功', { duration: 2000 })
    await wait(2000)
    page.close()
  })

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
    submit,
    leaving,
  }
}
