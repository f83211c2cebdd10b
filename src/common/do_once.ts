import type { Answer } from '@/types/envelope'
import { known } from './answer'

/**
 * For what the server does once and refuses the second time: after a lost answer `isDone` asks whether
 * it has been done.
 */
export function doOnce<Args extends unknown[], T>(
  act: (...args: Args) => Promise<Answer<T>>,
  isDone: () => Promise<boolean>,
) {
  let isUnsure = false
  return async (...args: Args): Promise<Answer<T | undefined>> => {
    if (isUnsure && (await isDone())) return known(undefined)
    const wasUnsure = isUnsure
    const call = act(...args)
    const answer = await call.catch(() => undefined)
    // The client's own code 0 doesn't tell what the server has done.
    isUnsure = !answer?.code
    // A refusal may mean that the try before has arrived late.
    const mayBeDone = isUnsure || (wasUnsure && answer?.code !== 200)
    return mayBeDone && (await isDone()) ? known(undefined) : call
  }
}
