import { ref } from 'vue'
import { CallFailure } from '@/api/client'
import { isLost, showRefusal } from '@/api/refusal'
import {
  emit,
  hideToast,
  Left,
  ownPage,
  showToast,
  tappedKey,
  useStay,
  type StayOptions,
} from '@/runtime'
import type { Answer } from '@/types/envelope'
import { wait as pause } from '../timing/wait'

class Refused extends Error {}

export interface Steps {
  /** The data that the server answers; `refusal` is said where it refuses without a reason. */
  ask: <T>(call: Promise<Answer<T>>, refusal?: string) => Promise<T>
  /** Anything else that takes time, or so many ms. */
  wait: <T = void>(work: Promise<T> | number) => Promise<T>
}

interface Action<Args extends unknown[], Result> {
  /** Answers nothing when it didn't come to its end. */
  (...args: Args): Promise<Result | undefined>
  readonly busy: boolean
}

interface ActionOptions extends Pick<StayOptions, 'aside' | 'text'> {
  /** The notice when an `ask` fails after the rider has left: where to find his text. */
  whenLeft?: () => string
}

const isAnswer = (result: unknown): result is Answer =>
  typeof result === 'object' && result !== null && 'code' in result

/**
 * Makes the work of a tap. A second tap changes nothing until it is done. The lines after an `ask` or
 * `wait` run only when that went well and the rider is still there; of a failure he has been told.
 */
export function useAction<Args extends unknown[], Result>(
  act: (steps: Steps, ...args: Args) => Promise<Result>,
  options: ActionOptions = {},
): Action<Args, Result> {
  const stay = useStay()
  const page = ownPage()
  const busy = ref(false)

  /** The outcome matters to the rider also when he no longer waits for it. */
  async function follow(work: Promise<unknown>, stayed: Promise<unknown>, isAsked: boolean) {
    const result = await work.catch((error: unknown) => error)
    const hasNoAnswer = result instanceof CallFailure || (isAnswer(result) && isLost(result))
    if (hasNoAnswer && page && !options.aside) page.isInDoubt = true
    // A mere look-up aside changes nothing on the screen.
    if (hasNoAnswer && (isAsked || !options.aside)) emit('screenOutdated')
    const hasLeft = await stayed.then(
      () => false,
      (reason) => reason instanceof Left,
    )
    // The page to which he has gone on may have loaded before the server did this.
    if (hasLeft && isAnswer(result) && !isLost(result) && !options.aside) emit('screenOutdated')
    const isDone = isAnswer(result) && result.code === 200
    if (!isAsked || isDone || !hasLeft) return
    // He left while it was being sent, and takes it for done.
    const notice = options.whenLeft?.() ?? (options.text && '刚才的操作可能没有成功，请查看')
    if (notice) showToast(notice, { duration: 3000 })
  }

  async function run(...args: Args) {
    if (busy.value) return
    busy.value = true
    const key = tappedKey()
    // An older toast would stand in the place of the text.
    if (options.text) hideToast()
    function stayFor<T>(work: Promise<T>, isAsked = false) {
      const stayed = stay(work, { ...options, key })
      void follow(work, stayed, isAsked)
      return stayed
    }
    const wait = <T>(work: Promise<T> | number) =>
      typeof work === 'number'
        ? (stay(pause(work), { ...options, key }) as Promise<T>)
        : stayFor(work)
    const ask = async <T>(call: Promise<Answer<T>>, refusal = '网络错误，请稍后再试') => {
      const answer = await stayFor(call, true)
      if (answer.code === 200) return answer.data
      showRefusal(answer, refusal)
      throw new Refused()
    }
    try {
      return await act({ ask, wait }, ...args)
    } catch (error) {
      if (error instanceof CallFailure) showToast('网络连接失败')
      else if (!(error instanceof Left || error instanceof Refused)) throw error
    } finally {
      busy.value = false
    }
  }
  return Object.defineProperty(run, 'busy', { get: () => busy.value }) as Action<Args, Result>
}

/**
 * Tells the app what the server has confirmed, whether or not the rider still waits for it. `otherwise`
 * hears of a refusal or of a lost answer, after which a page may show what is no longer true: load that
 * anew.
 */
export async function whenConfirmed<T>(
  call: Promise<Answer<T>>,
  tell: (data: T) => void,
  otherwise?: (refusal?: Answer<T>) => void,
) {
  const answer = await call.catch((error) => {
    otherwise?.()
    throw error
  })
  if (answer.code === 200) tell(answer.data)
  else otherwise?.(answer)
  return answer
}

/**
 * Sends a form in, and then leaves it by `next`, also beneath another page to which the rider has gone on:
 * a form that stayed would be sent once more.
 */
export async function askThen<T>(
  { ask, wait }: Steps,
  call: Promise<Answer<T>>,
  next: (data: T) => Promise<void>,
  refusal?: string,
) {
  let left = Promise.resolve()
  await ask(
    whenConfirmed(call, (data) => void (left = next(data))),
    refusal,
  )
  await wait(left)
}

/** Like `whenConfirmed`, for a deletion: what is gone already went with a try whose answer was lost. */
export async function whenDeleted(call: Promise<Answer<unknown>>, tell: () => void) {
  const answer = await whenConfirmed(call, tell)
  if (answer.code !== 404) return answer
  tell()
  // The screen may have been renewed since, and know it already.
  emit('screenOutdated')
  return { ...answer, code: 200 }
}
