import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { createTextMessage, sendMessageBase } from '@/common/tim'
import { getLocation } from '@/platform/location'
import { onUnload, showModal, storage, usePage } from '@/runtime'
import { store } from '@/store'
import type { RiderMatch } from '@/types/circle'
import type { Position } from '@/types/place'

type State = 'matching' | 'nobody' | 'used' | 'failed'

/** Looks for a rider nearby. Nothing of it outlives the page, or a visit would cost two matches. */
export function useRiderMatch() {
  const page = usePage()
  const state = ref<State>('matching')
  const reason = ref('')
  const asksForProfile = ref(false)
  /** Which avatars have come, by their slot. */
  const arrived = ref(Array<boolean>(7).fill(false))

  let left = false
  const timers: ReturnType<typeof setTimeout>[] = []
  const later = (ms: number, act: () => void) => void timers.push(setTimeout(act, ms))
  onScopeDispose(() => timers.forEach(clearTimeout))
  onUnload(() => (left = true))

  /** What waits here is done once the rider looks at the page. */
  const due = shallowRef<() => void>()
  watch([due, () => page.shown], () => {
    if (!due.value || !page.shown) return
    const act = due.value
    due.value = undefined
    act()
  })

  async function start() {
    for (let slot = 0; slot < 7; slot++)
      later(Math.random() * 3000, () => (arrived.value = arrived.value.with(slot, true)))
    const position = await getLocation()
    if (left) return
    if (position.ok) return later(4500, () => (due.value = () => void ask(position)))
    const content = '请先开启手机系统定位，否则无法匹配哦！'
    await showModal({ title: '提示', content }, page)
    page.close()
  }

  async function ask({ latitude, longitude }: Position) {
    const query = { latitude, longitude, myOpenId: store.userInfo.openId }
    const answer = await $openApi.common.getUserCp(query).catch(() => undefined)
    if (answer?.code === 200) return settle(answer.data)
    reason.value = answer?.message || '网络错误，请稍后再试'
    state.value = 'failed'
  }

  function settle({ cpStatus, session, message }: RiderMatch) {
    if (cpStatus === 1) {
      // The other rider has been told of the match, so he is greeted even when this one has left.
      void sendMessageBase(createTextMessage(session.slice(3), 'C2C', message))
      const openChat = () =>
        page.replace('pages/common/chat/single-chat', { conversationId: session })
      later(1000, () => (due.value = openChat))
    }
    if (cpStatus === 0) later(1000, () => (state.value = 'nobody'))
    if (cpStatus === 2) later(1000, () => (state.value = 'used'))
  }

  async function begin() {
    if (storage.get('CHECK_USER_INIT')) return start()
    const answer = await $openApi.user.getCheckKeyStatus().catch(() => undefined)
    if (left) return
    if (answer?.code === 200 && answer.data.initStatus === false)
      later(500, () => (asksForProfile.value = true))
    else void start()
  }
  void begin()

  function skipProfile() {
    asksForProfile.value = false
    void start()
  }
  return { state, reason, arrived, asksForProfile, skipProfile }
}
