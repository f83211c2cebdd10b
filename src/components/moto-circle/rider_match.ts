import { onScopeDispose, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { whenConfirmed, useAction, type Steps } from '@/common/asking/action'
import { findPosition, positionState } from '@/common/places/position'
import { createTextMessage, sendMessageBase } from '@/common/tim'
import { showModal, storage, usePage } from '@/runtime'
import { store } from '@/store'
import type { RiderMatch } from '@/types/circle'

/** `used`: no matches are left today. */
type State = 'matching' | 'nobody' | 'used' | 'failed'

/** The `cpStatus` of a search that has found somebody. */
const matched = 1

/** The other rider has been told of the match, so he is greeted even when this one has left. */
function greet({ cpStatus, session, message }: RiderMatch) {
  if (cpStatus !== matched) return
  const openId = session.replace('C2C', '')
  void sendMessageBase(createTextMessage(openId, 'C2C', message))
}

/**
 * Looks for a rider nearby. A rider who leaves before the server is asked keeps his match: he has
 * only a few a day. The pauses let him see the search.
 */
export function useRiderMatch() {
  const page = usePage()
  const state = ref<State>('matching')
  const reason = ref('')
  const asksForProfile = ref(false)
  /** Which of the avatars have appeared. */
  const arrived = ref(Array<boolean>(7).fill(false))
  const timers: ReturnType<typeof setTimeout>[] = []
  onScopeDispose(() => timers.forEach(clearTimeout))

  /** Settles once the rider looks at the page. */
  const untilShown = () =>
    new Promise<boolean>((resolve) => {
      if (page.shown) resolve(true)
      else watch(() => page.shown, resolve, { once: true })
    })

  async function match({ wait }: Steps) {
    for (const slot of arrived.value.keys()) {
      const arrive = () => (arrived.value = arrived.value.with(slot, true))
      timers.push(setTimeout(arrive, Math.random() * 3000))
    }
    const position = await wait(findPosition({ patience: Infinity }))
    if (!position) {
      const isOn = positionState.value === 'unavailable'
      const content = isOn
        ? '暂时无法获取您的位置，请稍后再试'
        : '请先开启手机系统定位，否则无法匹配哦！'
      await showModal({ title: '提示', content }, page)
      return page.close()
    }
    await wait(4500)
    await wait(untilShown())
    const { latitude, longitude } = position
    const query = { latitude, longitude, myOpenId: store.userInfo.openId }
    const call = whenConfirmed($openApi.common.getUserCp(query), greet)
    const answer = await wait(call.catch(() => undefined))
    if (answer?.code !== 200) {
      reason.value = answer?.message || '网络错误，请稍后再试'
      state.value = 'failed'
      return
    }
    const { cpStatus, session } = answer.data
    await wait(1000)
    if (cpStatus === 0) state.value = 'nobody'
    if (cpStatus === 2) state.value = 'used'
    if (cpStatus !== matched) return
    await wait(untilShown())
    void page.replace('pages/common/chat/single-chat', { conversationId: session })
  }

  const begin = useAction(
    async (steps) => {
      if (!storage.get('CHECK_USER_INIT')) {
        const check = $openApi.user.getCheckKeyStatus().catch(() => undefined)
        const answer = await steps.wait(check)
        if (answer?.code === 200 && answer.data.initStatus === false) {
          await steps.wait(500)
          asksForProfile.value = true
          return
        }
      }
      await match(steps)
    },
    { aside: true },
  )
  void begin()

  const skipProfile = useAction(
    async (steps) => {
      asksForProfile.value = false
      await match(steps)
    },
    { aside: true },
  )
  return { state, reason, arrived, asksForProfile, skipProfile }
}
