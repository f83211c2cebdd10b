import { computed, ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/asking/action'
import { useAnswer, useChoice } from '@/common/asking/answer'
import { device } from '@/platform/info'
import { showToast } from '@/runtime'
import type { UserTask } from '@/types/user'

/** A task that leads to the task centre is the sign-in itself. */
const isSignIn = (task: UserTask) => task.taskPathUrl === '/pages/common/user/task-center'

/** The daily sign-in, the days ahead and the tasks that earn points. */
export function useSignIn() {
  const { motorUser } = $openApi
  const today = useChoice(() => motorUser.getSingInPreviewGold())
  const tasks = useAnswer(() =>
    motorUser.getTaskListBySelect({ version: device.versionCode, select: 'GOLD' }),
  )
  const showSinginSucc = ref(false)

  /** Undefined until the answer has come. */
  const isTodaySigned = computed(() => today.data.value?.todaySingIn)
  const signInData = computed(() => {
    const { signInDayList = [], signInGoldList = [] } = today.data.value ?? {}
    return Array.from({ length: 7 }, (_, i) => ({
      day: ['今天', '明天'][i] ?? `第${today.data.value ? (signInDayList[i] ?? i + 1) : '-'}天`,
      gold: signInGoldList[i],
    }))
  })
  // The tasks may have been asked for before the sign-in.
  const taskList = computed(() =>
    (tasks.data.value?.goldTasks ?? []).map((task) =>
      today.data.value?.todaySingIn && isSignIn(task)
        ? { ...task, taskIsFinish: true, isFinishCount: 1 }
        : task,
    ),
  )

  const startSignIn = useAction(
    async ({ ask, wait }) => {
      if (today.data.value?.todaySingIn) return
      // Each time anew: the server may have taken a sign-in whose answer was lost.
      const isLoaded = await wait(today.load())
      if (today.failed.value === 'lost') showToast('网络连接失败')
      if (!isLoaded || isTodaySigned.value) return
      const { signInCount, totalGold } = await ask(motorUser.userSystemSingIn())
      today.data.value = {
        ...today.data.value!,
        signInCount,
        myGold: totalGold,
        todaySingIn: true,
      }
      showSinginSucc.value = true
    },
    { aside: true },
  )

  return {
    today,
    totalGold: computed(() => today.data.value?.myGold ?? '-'),
    signedCount: computed(() => today.data.value?.signInCount ?? '-'),
    isTodaySigned,
    signInData,
    taskList,
    currentgold: computed(() => signInData.value[0]!.gold ?? 10),
    showSinginSucc,
    startSignIn,
  }
}
