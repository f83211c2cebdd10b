import { shallowRef } from 'vue'
import { on } from '@/runtime'
import type { Answer } from '@/types/envelope'
import { tellLoss } from './refusal'

/** No answer came, or one that holds nothing. */
export type Failure = 'lost' | 'refused'

/** What one call answers, for a page that stands on it alone; `load` asks again after a failure. */
export function useAnswer<T>(ask: () => Promise<Answer<T>>) {
  const data = shallowRef<T>()
  const failed = shallowRef<Failure>()
  let turn = 0

  async function load() {
    const mine = ++turn
    failed.value = undefined
    const answer = await ask().catch(() => undefined)
    if (mine !== turn) return
    if (answer?.code === 200) data.value = answer.data
    else failed.value = answer ? 'refused' : 'lost'
  }
  void load()
  // The login may be what was missing.
  on('login', () => failed.value && void load())
  return { data, failed, load }
}

/**
 * What a call answers for the rider's newest choice. One that is refused, lost or late leaves what
 * stood; `load` tells whether its answer counts.
 */
export function useChoice<Argument, T>(ask: (argument: Argument) => Promise<Answer<T>>) {
  const data = shallowRef<T>()
  const isLoading = shallowRef(false)
  /** There is nothing to show. */
  const failed = shallowRef<Failure>()
  let turn = 0

  async function load(argument: Argument) {
    const mine = ++turn
    isLoading.value = true
    failed.value = undefined
    const call = ask(argument)
    // With something on the screen, the rider would wait for a change in vain.
    const answer = await (data.value ? call.catch(tellLoss) : call).catch(() => undefined)
    if (mine !== turn) return false
    isLoading.value = false
    if (answer?.code === 200) data.value = answer.data
    if (!data.value) failed.value = answer ? 'refused' : 'lost'
    return answer?.code === 200
  }
  return { data, isLoading, failed, load }
}
