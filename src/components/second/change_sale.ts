import { $api } from '@/api/api'
import { isUnanswered } from '@/api/refusal'
import { whenConfirmed, type Steps } from '@/common/action'
import { showToast } from '@/runtime'
import type { Id } from '@/types/envelope'

/** Moves without an answer: they may be done all the same, and a second try then fails. */
const unanswered = new Set<string>()

/**
 * Puts a listing on sale or takes it off; answers whether it is there now. `reload` then shows how
 * things stand, also when the answer was lost.
 */
export async function changeSale(
  { ask }: Steps,
  move: 'upSecond' | 'downSecond',
  secondId: Id,
  reload: () => void,
) {
  const key = `${move} ${secondId}`
  const mayBeDone = unanswered.has(key)
  unanswered.add(key)
  const call = $api[move]({ secondId }).then((answer) => {
    if (!isUnanswered(answer)) unanswered.delete(key)
    return answer
  })
  const isMoved = (await ask(whenConfirmed(call, reload, reload))) || mayBeDone
  showToast(isMoved ? '操作成功' : '操作失败')
  return isMoved
}
