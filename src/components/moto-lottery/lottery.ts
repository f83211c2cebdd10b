import { computed, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/api/refusal'
import { startLogin } from '@/api/session'
import { useAction } from '@/common/asking/action'
import { useAnswer } from '@/common/asking/answer'
import { useCountdown } from '@/common/timing/countdown'
import { on, onShow, openPage, showToast } from '@/runtime'
import { store } from '@/store'
import type { LotteryTask } from '@/types/lottery'
import { lotteryStates, stateOf } from './lottery_state'
import { useInvitation } from './invitation'

const { motorLottery } = $openApi

/** A lottery as the rider sees it; without an id the current one. */
export function useLottery(id?: string) {
  const lottery = useAnswer(() => motorLottery.getLotteryDetail(id ? { lotteryId: id } : undefined))
  const info = lottery.data
  /** The sheet that is open over the page. */
  const sheet = shallowRef<'joined' | 'task' | 'tasks' | 'won'>()
  /** The tasks left before the rider can take part. */
  const tasksBefore = shallowRef<LotteryTask[]>([])
  const newCode = shallowRef('')
  on('logout', () => {
    sheet.value = undefined
    lottery.forget()
    void lottery.load()
  })

  const secondsLeft = useCountdown(() => info.value?.endTimeStamp ?? 0)
  const state = computed(() => (info.value ? stateOf(info.value, !secondsLeft.value) : 'open'))
  const invitation = useInvitation(info)

  watch(state, (now) => {
    if (now === 'won') sheet.value = 'won'
  })
  watch(info, () => {
    if (state.value === 'joined') void invitation.prepare()
  })

  // The rider may return from a finished task.
  onShow(() => {
    if (info.value?.lotteryTaskList?.some(({ isFinish }) => !isFinish)) void lottery.reload()
  })

  const openPrize = () =>
    openPage('pages/moto-lottery/lottery-win-detail', { lotteryId: info.value!.lotteryId })

  const join = useAction(async ({ wait }) => {
    const before = info.value!
    const { lotteryId } = before
    const answer = await wait(motorLottery.joinLottery({ lotteryId }))
    if (answer.code !== 200) {
      // The lottery may have ended, or the rider takes part already and only the answer was lost.
      await wait(lottery.reload())
      if (state.value === 'open') showRefusal(answer, '参与失败，请稍后再试')
      return
    }
    const { data } = answer
    if (data.lotteryTaskList?.length) {
      tasksBefore.value = data.lotteryTaskList
      sheet.value = data.lotteryTaskList.length > 1 ? 'tasks' : 'task'
      return
    }
    newCode.value = data.lotteryCode ?? ''
    info.value = {
      ...before,
      joinLottery: true,
      memberCount: before.memberCount + 1,
      lotteryCodeList: [...(before.lotteryCodeList ?? []), newCode.value].filter(Boolean),
    }
    sheet.value = 'joined'
  })

  /** Answers the key at the foot of the page. */
  function confirmEngage() {
    if (!store.isLogin) return startLogin()
    if (!info.value || !state.value) return
    if (state.value === 'open') return join()
    if (state.value === 'joined') return invitation.shareWithWechat()
    if (state.value === 'won') return openPrize()
    showToast(lotteryStates[state.value].notice)
  }

  return {
    lottery,
    info,
    state,
    secondsLeft,
    sheet,
    tasksBefore,
    newCode,
    confirmEngage,
    openPrize,
    invitation,
  }
}
