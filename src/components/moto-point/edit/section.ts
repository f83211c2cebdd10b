import { $openApi } from '@/api/open_api'
import { showRefusal, tellLoss } from '@/common/refusal'
import { emit, showToast } from '@/runtime'
import type { Answer, Id, Row } from '@/types/envelope'

interface Section<Stored> {
  pointId: Id
  /** Its name in the request that changes it. */
  member: string
  load: () => Promise<Answer<Stored>>
  /** Fills in what the point holds; the rider may have begun by then. */
  take: (stored: Stored) => void
  /** What is sent. Tells the rider what is missing, and answers nothing then. */
  build: () => Row | undefined
  /**
   * What is sent takes the place of all that the point holds, so that must have come before:
   * 'seen' lets the rider look at it first.
   */
  replaces?: 'seen' | 'unseen'
  close: () => void
}

/** One section of a point while a rider completes it; answers what its key does. */
export function useSection<Stored>(section: Section<Stored>) {
  const { pointId, replaces } = section

  let isHeld = false
  let asking: Promise<Answer<Stored> | undefined> | undefined
  async function ask() {
    const answer = await section.load().catch(() => undefined)
    asking = undefined
    if (answer?.code !== 200) return answer
    isHeld = true
    section.take(answer.data)
    return answer
  }
  const load = () => (asking ??= ask())
  void load()

  async function submit() {
    if (replaces && !isHeld) {
      const answer = await load()
      if (!isHeld) return showRefusal(answer, '打卡点资料加载失败，请稍后再试')
      if (replaces === 'seen') return showToast('打卡点资料已加载，请核对后提交')
    }
    const content = section.build()
    if (!content) return
    const answer = await $openApi.motorPoint
      .editPoint({ pointId, [section.member]: { ...content, pointId } })
      .catch(tellLoss)
    if (answer.code !== 200) return
    showToast('提交成功，正在审核中···')
    section.close()
    emit('pointEdited', pointId)
  }

  return submit
}
