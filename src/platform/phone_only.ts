import { settings } from '@/settings'
import { isPhone } from './shell'

export interface Failure {
  ok: false
  code: number
  message: string
}
export type Result<T extends object = object> = ({ ok: true } & T) | Failure

/** Codes that all facilities share; others are a maker's own. */
export const cancelled = -100
export const missing = -3
export const failed = -1

/** Plugins tell a cancelled call only by its message. */
export function failure(error: unknown): Failure {
  const { code, message } = error as { code?: string; message: string }
  if (/cancel/i.test(message)) return { ok: false, code: cancelled, message }
  return { ok: false, code: code === 'UNIMPLEMENTED' ? missing : Number(code) || failed, message }
}

interface Call<T> {
  /** Under this name a development build prepares answers. */
  name: string
  /** The title of its dialog. */
  title: string
  run: () => Promise<T>
  /** The answer of a success in a development build. */
  sample: T
  /** The code that a failure has there. */
  failureCode?: number
  /** For what has no screen of its own: the answer when none was prepared. Nobody is asked. */
  silent?: 'success' | 'failure'
}

/**
 * Calls what only phones have. In a browser a development build asks how the call shall end, and any
 * other build answers that the facility is missing.
 */
export async function phoneOnly<T extends object>(call: Call<T>): Promise<Result<T>> {
  if (isPhone) {
    return call.run().then((result) => ({ ok: true, ...result }), failure)
  }
  if (!settings.dev) return { ok: false, code: missing, message: `${call.name} needs a phone` }
  const { ask, preparedAnswer } = await import('./dev/ask')
  const outcome = call.silent
    ? (preparedAnswer(call.name) ?? call.silent)
    : await ask(call.name, call.title)
  if (outcome === 'success') return { ok: true, ...call.sample }
  const code = outcome === 'cancel' ? cancelled : (call.failureCode ?? failed)
  return { ok: false, code, message: outcome }
}
