import { $api } from '@/api/api'
import { isLost } from '@/api/refusal'
import { whenConfirmed, type Steps } from '@/common/asking/action'
import { showToast } from '@/runtime'
import type { Id } from '@/types/envelope'

/** By listing, the last move if its answer was lost: a second try fails where the first was done. */
const inDoubt = new Map<Id, string>()

/**
 * Puts a listing on sale or takes it off; answers whether it is there now. `reload` then shows the
 * present state, also after a lost answer.
 */
export async function changeSale(
  { ask }: Steps,
  move: 'upSecond' | 'downSecond',
  secondId: Id,
  reload: () => void,
) {
  const wasInDoubt = inDoubt.get(secondId) === move
  inDoubt.set(secondId, move)
  const call = $api[move]({ secondId }).then((answer) => {
    if (!isLost(answer)) inDoubt.delete(secondId)
    return answer
  })
  const isMoved = (await ask(whenConfirmed(call, reload, reload))) || wasInDoubt
  showToast(isMoved ? '操作成功' : '操作失败')
  return isMoved
}
