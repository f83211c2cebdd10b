import { computed, nextTick, reactive, ref, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { whenConfirmed, useAction, type Steps } from '@/common/asking/action'
import { useAnswer, useChoice } from '@/common/asking/answer'
import { changesOwnRecord } from '@/common/asking/own_record'
import { showToast, usePage } from '@/runtime'
import { store, updateUserInfo } from '@/store'
import type { CircleRow } from '@/types/circle'
import type { Profile } from '@/types/user'

const toggled = <T>(list: T[], item: T) =>
  list.includes(item) ? list.filter((other) => other !== item) : [...list, item]

/**
 * The form of a rider's profile; fields that are still empty are null. `fill` puts in the server's
 * record, `stored` is called once the server has the form.
 */
export function useProfileForm({ fill = (take: () => void) => take(), stored = () => {} } = {}) {
  const user = reactive<Profile>({
    nickName: null,
    avatarUrl: null,
    gender: null,
    birthdayStr: null,
    remark: null,
  })
  const page = usePage()
  /** Left out until it is known, since the server takes an empty list as the new one. */
  const interests = ref<number[]>()
  const circles = ref<CircleRow[]>([])
  const circleList = ref<number[]>([])
  const joinCircleIndex = computed(() => circles.value.filter((circle) => circle.isJoin).length)
  const allSelect = computed(() => joinCircleIndex.value === circles.value.length)

  const profile = useAnswer(() => $api.getSomeUserInfo({ openId: store.userInfo.openId }))
  watch(profile.data, (data) =>
    fill(() => {
      // Entries made meanwhile stay.
      user.nickName ??= data!.nickName || null
      user.gender ??= data!.gender || null
      user.birthdayStr ??= data!.birthdayStr || null
      user.remark ??= data!.remark || null
      interests.value ??= data!.interestList ?? []
    }),
  )
  const offered = useChoice(() => $api.getCircleListV2({ page: 1, size: 30, select: 'INIT_INFO' }))
  watch(offered.data, (data) => {
    if (!circles.value.length) circles.value = data!.dataList
  })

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

  /** Sends the whole record; answers whether it could. */
  async function send({ ask, wait }: Steps) {
    // Without the server's record its fields would be sent as empty.
    if (!profile.data.value && !(await wait(profile.reload()))) {
      showToast('资料加载失败，请重试')
      return false
    }
    await nextTick()
    const sent = { ...user }
    const call = $openApi.user.setCompleteUserInfo({
      user: sent,
      interestList: interests.value,
      circleList: circles.value.length ? circleList.value : undefined,
    })
    const sending = whenConfirmed(call, () => {
      updateUserInfo(sent)
      stored()
    })
    await ask(changesOwnRecord(sending), '提交失败')
    return true
  }

  /** Sends the record and leaves the page once it is stored. */
  const submit = useAction(
    async (steps) => {
      if (!(await send(steps))) return
      // The notice stays long enough to be read.
      await steps.wait(2000)
      showToast('提交成功', { duration: 2000 })
      await steps.wait(2000)
      page.close()
    },
    { text: '提交中...' },
  )

  return {
    profile,
    user,
    interests,
    circles,
    joinCircleIndex,
    allSelect,
    loadCircles: offered.load,
    toggleInterest,
    toggleCircle,
    toggleAllCircles,
    send,
    submit,
  }
}
