import type { Result } from '../phone_only'
import { sheet } from '../sheet'
import { preparedAnswer } from './ask'

const outcomes = {
  success: '付款成功',
  cancel: '取消付款',
  failure: '付款失败',
  paidSilently: '付款成功，但没有回报',
  unpaidSilently: '没有付款，也没有回报',
  paidLate: '返回 3 秒后才付款成功',
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** The whole app goes behind Alipay and comes back. */
function setAway(isAway: boolean) {
  Object.defineProperty(document, 'hidden', { configurable: true, get: () => isAway })
  document.dispatchEvent(new Event('visibilitychange'))
  if (!isAway) Reflect.deleteProperty(document, 'hidden')
}

/** Takes the money at the stand-in server. */
async function take(prepay: string): Promise<Result> {
  const answer = await fetch('/api/_dev/alipay', {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ prepay }),
  })
  const { code, message } = await answer.json()
  return code === 200 ? { ok: true } : { ok: false, code, message }
}

/** Plays the trip to Alipay with everything that can go wrong on it. */
export async function playAlipay(prepay: string): Promise<Result> {
  const amount = new URLSearchParams(prepay).get('total_amount')
  setAway(true)
  const outcome =
    preparedAnswer('alipay') ?? (await sheet({ title: `支付宝付款 ¥${amount}`, choices: outcomes }))
  const isPaid = outcome === 'success' || outcome === 'paidSilently'
  const result: Result = isPaid ? await take(prepay) : { ok: false, code: -1, message: outcome }
  setAway(false)
  if (outcome.endsWith('Silently')) return new Promise(() => {})
  if (outcome !== 'paidLate') return result
  await pause(3000)
  return take(prepay)
}
