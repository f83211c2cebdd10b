import type { Answer, Row } from '@/types/envelope'
import { send } from './client'
import { sign } from './sign'

// The forms in which calls travel; the registries are tables of them:
//   getTopicList: get<TopicQuery, Paged<Topic>>('motorCircle/getTopicTagList'),
// {name} in a path is the argument's field of that name, {} the argument itself.

/** Takes a record or, by default, any record or nothing. */
type Call<Q, R> = (argument: Q) => Promise<Answer<R>>
type Any = Row | void
type Method = Parameters<typeof send>[0]

/** Values stand in a path as they are; only what would end them there is encoded. */
function fill(path: string, argument: any) {
  return path.replace(/\{(\w*)\}/g, (_, name) =>
    String((name ? argument?.[name] : argument) ?? '').replace(/[%&#+]/g, encodeURIComponent),
  )
}

/** Sends the path alone. */
export function plain<A = void, R = unknown>(method: Method, path: string): Call<A, R> {
  return (argument) => send(method, fill(path, argument))
}

export function get<Q = Any, R = unknown>(path: string): Call<Q, R> {
  return (query) => send('GET', path, { query: query as object })
}

export function del<Q = Any, R = unknown>(path: string): Call<Q, R> {
  return (query) => send('DELETE', path, { query: query as object })
}

export function postQuery<Q = Any, R = unknown>(path: string): Call<Q, R> {
  return (query) => send('POST', path, { query: query as object })
}

/** Sends the argument as JSON. */
export function post<B = Any, R = unknown>(path: string): Call<B, R> {
  return (body) => send('POST', fill(path, body), { body: body as object })
}

export function delBody<B = Any, R = unknown>(path: string): Call<B, R> {
  return (body) => send('DELETE', path, { body: body as object })
}

/** `reqRankParams` leaves the caller's record and becomes the body, the rest is the query. */
export function postRank<Q extends { reqRankParams?: object }, R = unknown>(
  path: string,
): Call<Q, R> {
  return (query) => {
    const { reqRankParams: body } = query
    delete query.reqRankParams
    return send('POST', path, { query, body })
  }
}

function signedQuery<Q, R>(method: Method, path: string): Call<Q, R> {
  return (argument) => {
    const query: object = argument ?? {}
    // The caller's own record takes the pair: some send it again.
    return send(method, path, { query: Object.assign(query, sign(query)) })
  }
}

export const signedGet = <Q = Any, R = unknown>(path: string) => signedQuery<Q, R>('GET', path)
export const signedDel = <Q = Any, R = unknown>(path: string) => signedQuery<Q, R>('DELETE', path)

const signature = (query?: object, body?: object) => {
  const pair = sign(query, body)
  return `timestamp=${pair.timestamp}&signature=${pair.signature.replaceAll('+', '%2B')}`
}

/** Sends the argument as JSON, signed. */
export function signedPost<B extends object, R = unknown>(path: string): Call<B, R> {
  return (body) => send('POST', `${path}?${signature(undefined, body)}`, { body })
}

/** Sends a list of ids in the path, as `field`. */
export function signedIds<R = unknown>(method: Method, path: string, field: string) {
  return (list: (number | string)[]): Promise<Answer<R>> => {
    const ids = list.join(',')
    return send(method, fill(`${path}?${signature({ [field]: ids })}&${field}={}`, ids))
  }
}

/** Sends a filter as JSON; its page and an id stand in the path as {page}, {size} and {id}. */
export function signedFilter<F extends object, R = unknown>(path: string) {
  return (body: F, page: number, size: number, id?: number | string): Promise<Answer<R>> => {
    const place = fill(path, { page, size, id })
    const query = Object.fromEntries(new URLSearchParams(place.split('?')[1]))
    return send('POST', `${place}&${signature(query, body)}`, { body })
  }
}
