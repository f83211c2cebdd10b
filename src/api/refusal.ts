import { showToast } from '@/runtime'
import type { Answer } from '@/types/envelope'
import { CallFailure } from './client'

/**
 * No answer has come, or none that is whole: the client gives that the code 0. Nobody knows then whether
 * the server has done what it was asked; there is nothing to read in it.
 */
export const isLost = <A extends Pick<Answer, 'code'>>(
  answer: A | undefined,
): answer is undefined => !answer?.code

/** Whether the rider has been led to the login page: after the login the same can be had. */
export const lacksLogin = (answer?: Pick<Answer, 'code'>) => answer?.code === 406

/** Whether the client has told the rider about a refusal: of a 402 it shows the message. */
export const isTold = (answer?: Answer) =>
  answer?.code === 402 ? Boolean(answer.message) : [406, 407, 408].includes(answer?.code ?? 0)

/** Says why the server refused; `otherwise` when it gave no reason or no answer. */
export function showRefusal(
  answer: Answer | undefined,
  otherwise: string,
  options?: Parameters<typeof showToast>[1],
) {
  if (!isTold(answer)) showToast(answer?.message || otherwise, options)
}

/** For the calls that a rider's tap makes: `await call().catch(sayConnectionFailed)` */
export function sayConnectionFailed(error: unknown): never {
  if (error instanceof CallFailure) showToast('网络连接失败')
  throw error
}
