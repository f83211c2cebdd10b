import { ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost } from '@/api/refusal'
import { askThen, useAction } from '@/common/asking/action'
import { useAnswer } from '@/common/asking/answer'
import { doOnce } from '@/common/asking/do_once'
import { awaitsKeptForm, keepForm } from '@/common/forms/kept_form'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { emit, showToast, usePage } from '@/runtime'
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
  /** The same as `keepForm` takes them, where the section has photos. */
  kept?: Record<string, object>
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
  /** The stored section on which the rider's changes stand, as text. */
  const ground = ref<string>()
  function take(stored: Stored) {
    if (ground.value) return
    ground.value = JSON.stringify(stored)
    leaveQuestion.fill(() => section.take(stored))
  }
  const { data } = useAnswer(section.load)
  watch(data, (stored) => stored && take(stored))

  const page = usePage()
  /** Another rider's change may have been approved since, which this one would undo. */
  let mayBeOutdated = awaitsKeptForm(page, section.status)
  if (section.kept) keepForm(page, { ...section.kept, ground }, { name: section.status })

  return useAction(async (steps) => {
    if (replaces && !ground.value) {
      take(await steps.ask(section.load(), '打卡点资料加载失败，请稍后再试'))
      if (replaces === 'seen') return showToast('打卡点资料已加载，请核对后提交')
    }
    const content = section.build()
    if (!content) return
    if (replaces && mayBeOutdated) {
      const stored = await steps.ask(section.load(), '打卡点资料加载失败，请稍后再试')
      mayBeOutdated = false
      const now = JSON.stringify(stored)
      if (now !== ground.value) {
        ground.value = now
        const notice = '打卡点资料刚有更新，可返回后重新编辑；再次提交将覆盖该更新'
        // The second of a double tap would overwrite it unread.
        return showToast(notice, { duration: 3000, mask: true })
      }
    }
    const change = { pointId, [section.member]: { ...content, pointId } }
    const sent = edit(change)
    // A refusal may mean that such a change is in review. After a lost answer the stored section may hold
    // this very one.
    void sent.then((answer) => (mayBeOutdated ||= !isLost(answer))).catch(() => {})
    await askThen(steps, sent, async ({ isFormer }) => {
      emit('pointEdited', pointId)
      showToast(isFormer ? '已在审核中，以已提交的内容为准' : '提交成功，正在审核中···')
      close()
    })
  })
}
