import { watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost } from '@/api/refusal'
import { askThen, useAction } from '@/common/asking/action'
import { useAnswer } from '@/common/asking/answer'
import { doOnce } from '@/common/asking/do_once'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { emit, showToast } from '@/runtime'
import type { Answer, Id, Row } from '@/types/envelope'

interface Section<Stored> {
  pointId: Id
  /** The section's name in the request that changes it. */
  member: string
  /** Its field in the answer about the point's progress. */
  status: string
  load: () => Promise<Answer<Stored>>
  /** Fills in the stored section; the rider may have begun to write by then. */
  take: (stored: Stored) => void
  /** The fields that the rider can change. */
  form: () => object
  /** The section as it is sent; undefined, after a notice, while something is missing. */
  build: () => Row | void
  /**
   * Set if the request replaces the whole stored section: nothing is sent before that has been
   * filled in. With 'seen' the rider is asked to check it and to tap once more.
   */
  replaces?: 'seen' | 'unseen'
  close: () => void
}

/** One section of a point while a rider completes it; answers the action of its key. */
export function useSection<Stored>(section: Section<Stored>) {
  const { pointId, replaces, form, close } = section
  const { editPoint, getEditPointStatus } = $openApi.motorPoint
  const edit = doOnce(editPoint, async () => {
    const told = await getEditPointStatus({ pointId }).catch(() => undefined)
    return told?.data?.[section.status] === 2
  })

  const leaveQuestion = useLeaveQuestion(form, '修改还没有提交，是否确认返回？', close)
  leaveQuestion.begin()
  /** What was stored as the editor opened, as text. */
  let filledIn: string | undefined
  function take(stored: Stored) {
    if (filledIn) return
    filledIn = JSON.stringify(stored)
    leaveQuestion.fill(() => section.take(stored))
  }
  const { data } = useAnswer(section.load)
  watch(data, (stored) => stored && take(stored))

  let wasRefused = false
  return useAction(async (steps) => {
    if (replaces && !filledIn) {
      take(await steps.ask(section.load(), '打卡点资料加载失败，请稍后再试'))
      if (replaces === 'seen') return showToast('打卡点资料已加载，请核对后提交')
    }
    const content = section.build()
    if (!content) return
    if (replaces && wasRefused) {
      // A refusal may mean that another rider's change was in review, which this one would undo.
      const stored = await steps.ask(section.load(), '打卡点资料加载失败，请稍后再试')
      if (JSON.stringify(stored) !== filledIn)
        return showToast('打卡点资料刚有更新，请返回后重新编辑')
    }
    const change = { pointId, [section.member]: { ...content, pointId } }
    const sent = edit(change)
    // After a lost answer the stored section may hold this very change.
    void sent.then((answer) => (wasRefused ||= !isLost(answer))).catch(() => {})
    await askThen(steps, sent, async ({ isFormer }) => {
      emit('pointEdited', pointId)
      showToast(isFormer ? '已在审核中，以已提交的内容为准' : '提交成功，正在审核中···')
      close()
    })
  })
}
