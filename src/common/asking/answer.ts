import { shallowRef, type Ref } from 'vue'
import { isLost, showRefusal } from '@/api/refusal'
import type { Answer } from '@/types/envelope'
import { reloadLost, retryForAWhile, useSecondChance } from './second_chance'
import { onlyNewest } from './only_newest'

/** What the page says: no answer came, or none that can be read (lost), the server gave no data (refused), or what was asked for exists no more (gone). */
export type Failure = 'lost' | 'refused' | 'gone'

/** The data of a part of a page, which `<moto-answer :of>` draws. */
export interface Loaded<T> {
  data: Readonly<Ref<T | undefined>>
  isLoading: Readonly<Ref<boolean>>
  /** Why there is nothing to show. */
  failed: Readonly<Ref<Failure | undefined>>
  /** Asks again for the same. */
  reload: () => Promise<boolean>
}

/** Data that needed no call, in the form of an answer. */
export const known = <T>(data: T): Answer<T> => ({ code: 200, message: '', data })

/** The same answer with what a page makes of its data. */
export async function mapped<T, Made>(call: Promise<Answer<T>>, make: (data: T) => Made) {
  const answer = await call
  const isThere = answer.code === 200
  return { ...answer, data: isThere ? make(answer.data) : undefined } as Answer<Made>
}

function failureOf(answer?: Answer): Failure | undefined {
  if (isLost(answer)) return 'lost'
  if (answer.code === 200) return undefined
  return answer.code === 404 ? 'gone' : 'refused'
}

/**
 * The answer to the rider's newest choice. Late answers are dropped; after a refused or lost
 * one the former `choice` holds with its `data`. `load(choice)` answers whether new data has come.
 * `turnTo(choice)` is for data that follow something else on the screen: those of another choice go at once.
 * With `insists` it asks again by itself for a while, where nothing on the screen offers that. With
 * `quiet` it doesn't say that a choice was refused or lost: for searches at every letter.
 */
export function useChoice<Choice extends unknown[], T>(
  ask: (...choice: Choice) => Promise<Answer<T>>,
  { insists = false, quiet = false } = {},
) {
  const data = shallowRef<T>()
  const isLoading = shallowRef(false)
  const failed = shallowRef<Failure>()
  /** The choice that `data` belongs to. */
  const choice = shallowRef<Choice>()
  let newestChoice: Choice | undefined
  /** Why `newestChoice` has no answer, where asking again may help. */
  let missing: 'lost' | 'refused' | undefined
  const begin = onlyNewest()

  async function take(asked: Choice) {
    const isNewest = begin()
    newestChoice = asked
    isLoading.value = true
    failed.value = undefined
    const answer = await ask(...asked).catch(() => undefined)
    if (!isNewest()) return false
    isLoading.value = false
    const failure = failureOf(answer)
    const isLineBack = missing === 'lost' && failure !== 'lost'
    const hasFormer = data.value && asked !== choice.value
    if (failure && hasFormer) {
      // The former data stay, and stay chosen; nothing else on the screen would tell him so.
      newestChoice = choice.value
      if (!quiet) showRefusal(answer, answer ? '加载失败' : '网络连接失败')
    } else {
      missing = failure === 'gone' ? undefined : failure
      if (!data.value) failed.value = failure
      if (!answer && insists) retryForAWhile()
    }
    if (!failure) {
      choice.value = asked
      data.value = answer!.data
    }
    if (isLineBack) reloadLost()
    return !failure
  }
  const load = (...asked: Choice) => take(asked)
  const reload = async () => newestChoice !== undefined && take(newestChoice)
  /** Asks again for what is missing. */
  const retry = useSecondChance(() => (isLoading.value ? undefined : missing), reload)
  function forget() {
    begin()
    newestChoice = undefined
    choice.value = undefined
    data.value = undefined
    failed.value = undefined
    missing = undefined
    isLoading.value = false
  }
  function turnTo(...asked: Choice) {
    if (JSON.stringify(asked) !== JSON.stringify(newestChoice)) forget()
    return take(asked)
  }
  return { data, choice, isLoading, failed, load, turnTo, reload, retry, forget }
}

/** The answer of one call, which is made at once. */
export function useAnswer<T>(ask: () => Promise<Answer<T>>) {
  const answer = useChoice(ask)
  void answer.load()
  return answer
}

/** The record that the page's address names; without a name there is none, and nobody is asked. */
export const useRecord = <T>(name: string | undefined, ask: (name: string) => Promise<Answer<T>>) =>
  useAnswer(async () => (name ? ask(name) : ({ code: 404, message: '' } as Answer<T>)))
