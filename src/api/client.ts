import { followServerClock } from '@/platform/clock'
import { request, type HttpForm } from '@/platform/http'
import { isPhone } from '@/platform/shell'
import { showToast } from '@/runtime'
import { settings } from '@/settings'
import type { Answer } from '@/types/envelope'
import { queryText } from './sign'

type Method = 'GET' | 'POST' | 'DELETE'

interface Content {
  query?: object
  /** Goes as JSON. */
  body?: object
  form?: HttpForm
  /** Stands for an answer without data, and its lists for those that are missing in a record. */
  empty?: object | null
}

/** A call that got no acceptable answer. */
export class CallFailure extends Error {
  /** What callers look at. */
  readonly errMsg: string

  /** `status` is that of an answer without an envelope. */
  constructor(
    reason: string,
    readonly status?: number,
  ) {
    super(`request:fail ${reason}`)
    this.errMsg = this.message
  }
}

// A failed call has been logged here, so callers may leave it at that.
globalThis.addEventListener?.('unhandledrejection', (event) => {
  if (event.reason instanceof CallFailure) event.preventDefault()
})

export const apiRoot = isPhone ? `https://${settings.apiHost}/` : '/api/'
let token: string | undefined
let endLogin: (code: 406 | 408) => void = () => {}

export function setHeaderToken(value = '') {
  token = value
}

/** Sets what happens when the server no longer accepts the login. */
export function onLoginRefused(handler: typeof endLogin) {
  endLogin = handler
}

function react(path: string, { code, message }: Answer) {
  if (code === 402) showToast(message)
  if (code === 407) showToast('该账号已注销，暂时无法登录')
  if (code !== 406 && code !== 408) return
  console.log(code === 406 ? '接口返回没有登录或没有token' : '用户被封', { path, code })
  endLogin(code)
}

/** Makes fields that come as null undefined, so that defaults hold for them. */
function forgetNulls(record: unknown) {
  if (typeof record !== 'object' || !record) return
  const fields = record as Record<string, unknown>
  for (const name in fields)
    if (fields[name] === null) fields[name] = undefined
    else forgetNulls(fields[name])
}

/** Reads an answer; one that is no envelope gets the code 0, which nobody takes for success. */
function envelope(text: string): Answer {
  try {
    const answer = JSON.parse(text)
    if (typeof answer === 'object' && answer) {
      forgetNulls(answer.data)
      return answer
    }
  } catch {}
  return { code: 0, message: '', data: text }
}

function urlOf(path: string, query?: object) {
  // The token goes to our own server only.
  if (/^\s*([a-z][a-z\d+.-]*:|[/\\]{2})/i.test(path)) throw new CallFailure('invalid url')
  const url = apiRoot + path.replace(/^\/+/, '')
  const search = queryText(query)
  if (!search) return url
  return url + (path.includes('?') ? '&' : '?') + search
}

async function exchange(method: Method, path: string, content: Content) {
  const { query, body, form, empty } = content
  const url = urlOf(path, query)
  const headers: Record<string, string> = {}
  if (token !== undefined) headers.token = token
  if (body) headers['Content-Type'] = 'application/json'
  const sent = Date.now()
  const answer = await request({
    method,
    url,
    headers,
    body: body && JSON.stringify(body),
    form,
    timeout: 60_000,
  }).catch((error: Error) => {
    throw new CallFailure(`abort statusCode:-1 ${error.message}`)
  })
  followServerClock(answer.date, sent)
  if (answer.status < 200 || answer.status > 299)
    throw new CallFailure(`statusCode:${answer.status}`, answer.status)
  const read = envelope(answer.text)
  if (read.code !== 200) return read
  const data = (read.data ??= structuredClone(empty)) as Record<string, unknown>
  if (data instanceof Object) for (const list in empty) data[list] ??= []
  if (read.data !== undefined) return read
  console.log('接口没有返回数据', path.split('?')[0])
  // Its message is left out, since it speaks of success.
  return { ...read, code: 0, message: '' }
}

/** Answers the envelope, whatever its code; rejects with a `CallFailure` when there is none. */
export async function send<R = unknown>(
  method: Method,
  path: string,
  content: Content = {},
): Promise<Answer<R>> {
  const sentToken = token
  const endpoint = path.split('?')[0]!
  try {
    const answer = await exchange(method, path, content)
    // What an earlier login is told doesn't concern the present one.
    if ((sentToken || '') === (token || '')) react(endpoint, answer)
    // The login has just ended: asked again as a guest, since guests can read most things too.
    const forGuest = method === 'GET' && answer.code === 406 && sentToken && !token
    return (forGuest ? await exchange(method, path, content) : answer) as Answer<R>
  } catch (error) {
    console.log('请求失败', endpoint, (error as Error).message)
    throw error
  }
}
