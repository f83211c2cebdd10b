import { isLost } from '@/api/refusal'
import type { Answer } from '@/types/envelope'
import { known, mapped } from './answer'

/**
 * For what the server does once and refuses the second time: after a lost answer `isDone` asks whether
 * it has been done. `isFormer` tells that the server may hold an earlier version of the first argument.
 */
export function doOnce<Args extends unknown[]>(
  act: (...args: Args) => Promise<Answer<unknown>>,
  isDone: () => Promise<boolean>,
) {
  /** First arguments, as texts, of which nobody knows whether they have arrived. */
  let inDoubt: string[] = []

  return async (...args: Args): Promise<Answer<{ isFormer: boolean }>> => {
    const text = JSON.stringify(args[0])
    const isChanged = () => inDoubt.some((former) => former !== text)

    // Where that can't be told it is done again: at worst the server refuses.
    const isKnownDone = () => isDone().catch(() => false)
    if (inDoubt.length && !isChanged() && (await isKnownDone())) return known({ isFormer: false })
    const call = act(...args)
    const answer = await call.catch(() => undefined)
    if (isLost(answer)) inDoubt.push(text)
    else if (answer.code === 200) inDoubt = []
    // A refusal may mean that a try before has arrived.
    if (inDoubt.length && (await isDone())) return known({ isFormer: isChanged() })
    return mapped(call, () => ({ isFormer: false }))
  }
}
