import { computed, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { tellLoss } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { device } from '@/platform/info'
import type { SignInPreview, UserTask } from '@/types/user'

/** A task that leads to the task centre is the sign-in itself. */
const isSignIn = (task: UserTask) => task.taskPathUrl === '/pages/common/user/task-center'

/** The daily sign-in, the days ahead and the tasks that earn points. */
export function useSignIn() {
  const totalGold = ref(0)
  const signedCount = ref(0)
  /** Until the server has told, the rider isn't asked to. */
  const isTodaySigned = ref(true)
  const preview = shallowRef<SignInPreview>()
  const tasks = shallowRef<UserTask[]>([])
  const showSinginSucc = ref(false)
  /** Not after a failure: the server may have taken a sign-in whose answer was lost. */
  const isKnown = ref(false)

  const signInData = computed(() => {
    const { signInDayList = [], signInGoldList = [] } = preview.value ?? {}
    return Array.from({ length: 7 }, (_, i) => ({
      day: ['今天', '明天'][i] ?? `第${signInDayList[i] ?? i + 1}天`,
      gold: signInGoldList[i],
    }))
  })
  const currentgold = computed(() => signInData.value[0]!.gold ?? 10)
  // The tasks may have been asked for before the sign-in.
  const taskList = computed(() =>
    tasks.value.map((task) =>
      isKnown.value && isTodaySigned.value && isSignIn(task)
        ? { ...task, taskIsFinish: true, isFinishCount: 1 }
        : task,
    ),
  )

  async function getPreview() {
    const call = $openApi.motorUser.getSingInPreviewGold()
    const answer = await call.catch(tellLoss).catch(() => undefined)
    isKnown.value = answer?.code === 200
    if (answer?.code !== 200) return void (isTodaySigned.value = false)
    preview.value = answer.data
    totalGold.value = answer.data.myGold
    signedCount.value = answer.data.signInCount
    isTodaySigned.value = answer.data.todaySingIn
  }

  const startSignIn = oneAtATime(async () => {
    if (!isKnown.value) await getPreview()
    if (!isKnown.value || isTodaySigned.value) return
    const call = $openApi.motorUser.userSystemSingIn()
    const answer = await call.catch(tellLoss).catch(() => undefined)
    isKnown.value = answer?.code === 200
    if (answer?.code !== 200) return
    signedCount.value = answer.data.signInCount
    totalGold.value = answer.data.totalGold
    isTodaySigned.value = showSinginSucc.value = true
  })

  async function getTasks() {
    const query = { version: device.versionCode, select: 'GOLD' }
    const { code, data } = await $openApi.motorUser.getTaskListBySelect(query)
    if (code === 200) tasks.value = data.goldTasks ?? []
  }

  return {
    totalGold,
    signedCount,
    isTodaySigned,
    signInData,
    taskList,
    currentgold,
    showSinginSucc,
    startSignIn,
    getTasks,
  }
}
