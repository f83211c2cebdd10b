import { computed, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { startLogin } from '@/api/session'
import { useCountdown } from '@/common/countdown'
import { tellLoss } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { openPage, showToast } from '@/runtime'
import { store } from '@/store'
import type { LotteryInfo, LotteryTask } from '@/types/lottery'
import { lotteryStates, stateOf } from './lottery_state'
import { useInvitation } from './invitation'

const { motorLottery } = $openApi

/** A lottery as the rider sees it; without an id the current one. */
export function useLottery(id: string) {
  const info = shallowRef<LotteryInfo>()
  /** Before anything has come: no answer, or no such lottery. */
  const failed = shallowRef<'lost' | 'gone'>()
  /** The panel over the page. */
  const sheet = shallowRef<'joined' | 'task' | 'tasks' | 'won'>()
  const asked = shallowRef<LotteryTask[]>([])
  const newCode = shallowRef('')

  const left = useCountdown(() => info.value?.endTimeStamp ?? 0)
  const state = computed(() => (info.value ? stateOf(info.value, !left.value) : 'open'))
  const invitation = useInvitation(info)

  async function load() {
    const asker = store.token
    failed.value = undefined
    const answer = await motorLottery
      .getLotteryDetail(id ? { lotteryId: id } : undefined)
      .catch((error) => console.log('lottery', error))
    if (asker !== store.token) return
    if (answer?.code !== 200) {
      if (!info.value) failed.value = answer ? 'gone' : 'lost'
      return
    }
    info.value = answer.data
    if (state.value === 'won') sheet.value = 'won'
    if (state.value === 'joined') void invitation.prepare()
  }
  void load()
  // The next rider has other codes, and invites friends for them.
  watch(
    () => store.token,
    () => {
      invitation.forget()
      void load()
    },
  )

  const openPrize = () =>
    openPage('pages/moto-lottery/lottery-win-detail', { lotteryId: info.value!.lotteryId })

  const join = oneAtATime(async () => {
    const lottery = info.value!
    const { lotteryId } = lottery
    const { code, data } = await motorLottery.joinLottery({ lotteryId }).catch(tellLoss)
    // It has ended meanwhile, or an earlier answer was lost and he takes part already.
    if (code !== 200) return load()
    if (data.lotteryTaskList?.length) {
      asked.value = data.lotteryTaskList
      sheet.value = asked.value.length > 1 ? 'tasks' : 'task'
      return
    }
    newCode.value = data.lotteryCode ?? ''
    info.value = {
      ...lottery,
      joinLottery: true,
      memberCount: lottery.memberCount + 1,
      lotteryCodeList: [...(lottery.lotteryCodeList ?? []), newCode.value].filter(Boolean),
    }
    sheet.value = 'joined'
    void invitation.prepare()
  })

  /** The key at the foot of the page. */
  function confirmEngage() {
    if (!store.isLogin) return startLogin()
    if (!info.value || !state.value) return
    if (state.value === 'open') return join()
    if (state.value === 'joined') return invitation.shareWithWechat()
    if (state.value === 'won') return openPrize()
    showToast(lotteryStates[state.value].notice)
  }

  return {
    ...{ info, failed, state, left, sheet, asked, newCode },
    ...{ load, confirmEngage, openPrize, invitation },
  }
}
