import md5 from 'spark-md5'
import { now } from '@/platform/clock'
import { settings } from '@/settings'

function textOf(value: unknown): string {
  if (Array.isArray(value)) return value.map(textOf).join(',')
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

/** A record as query text: absent values are left out, lists joined by commas. */
export function queryText(query: object = {}): string {
  const pairs = Object.entries(query).filter(([, value]) => value != null)
  return new URLSearchParams(pairs.map(([name, value]) => [name, textOf(value)]))
    .toString()
    .replaceAll('+', '%20')
}

/**
 * Signs a request. The server does the same with what it received, under the timestamp it
 * received, and compares.
 */
export function sign(query: object = {}, body?: object, timestamp = String(now())) {
  const signed = queryText({ ...query, timestamp, signature: undefined })
    .split('&')
    .sort()
  const text = `${settings.signKey}\n${signed.join('&')}\n${body ? JSON.stringify(body) : ''}`
  // Hashed twice, so that nothing can be appended to a signed request.
  const signature = btoa(md5.hash(settings.signKey + md5.hash(text), true))
  return { timestamp, signature }
}

/** Shows the server that the app itself asks for a reward. The server makes the same and compares. */
export function rewardKey(seconds = Math.floor(now() / 1000)) {
  const digest = md5.hash(`${settings.rewardSalt}${seconds}`)
  return digest.slice(settings.rewardTurn) + digest.slice(0, settings.rewardTurn) + seconds
}
