import { showToast } from '@/runtime'
import type { Answer } from '@/types/envelope'
import { CallFailure } from './client'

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

/** For the calls that a rider's tap makes: `await call().catch(tellLoss)` */
export function tellLoss(error: unknown): never {
  if (error instanceof CallFailure) showToast('网络连接失败')
  throw error
}
