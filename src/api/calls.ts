import type { Answer, Row } from '@/types/envelope'
import { send } from './client'
import { queryText, sign } from './sign'

// The forms in which calls travel; the registries are tables of them:
//   getTopicList: get<TopicQuery, Paged<Topic>>('motorCircle/getTopicTagList'),
// What a type promises is there, or the call counts as refused. Data that may be empty says so twice:
//   getAppAd: getPath<void, Banner | null>('appconfig/getStartAd', 'optional'),
// {name} in a path is the argument's field of that name, {} the argument itself.

type Call<Q, R> = (argument: Q) => Promise<Answer<R>>
/** Any record, or nothing. */
type Any = Row | void
type Method = Parameters<typeof send>[0]
type Mark<R> = null extends R ? [data: 'optional'] : []

/** Values stand in a path as they are; only what would end them there is encoded. */
function fill(path: string, argument: any) {
  return path.replace(/\{(\w*)\}/g, (_, name) =>
    String((name ? argument?.[name] : argument) ?? '').replace(/[%&#+]/g, encodeURIComponent),
  )
}

const query =
  (method: Method) =>
  <Q = Any, R = unknown>(path: string, ...optional: Mark<R>): Call<Q, R> =>
  (argument) =>
    send(method, path, { query: argument as object, optional: optional.length > 0 })

const json =
  (method: Method) =>
  <B = Any, R = unknown>(path: string, ...optional: Mark<R>): Call<B, R> =>
  (argument) =>
    send(method, fill(path, argument), {
      body: argument as object,
      optional: optional.length > 0,
    })

/** Nothing travels but what stands in the path. */
const path =
  (method: Method) =>
  <A = void, R = unknown>(place: string, ...optional: Mark<R>): Call<A, R> =>
  (argument) =>
    send(method, fill(place, argument), { optional: optional.length > 0 })

/** Writes timestamp and signature into the caller's own record, since some send it once more. */
const signedQuery =
  (method: Method) =>
  <Q = Any, R = unknown>(place: string, ...optional: Mark<R>): Call<Q, R> =>
  (argument) => {
    const record: object = argument ?? {}
    const query = Object.assign(record, sign(record))
    return send(method, place, { query, optional: optional.length > 0 })
  }

function signature(fields?: object, body?: object) {
  const pair = sign(fields, body)
  return `timestamp=${pair.timestamp}&signature=${pair.signature.replaceAll('+', '%2B')}`
}

/** Takes a list of ids and sends it as `field`. */
const signedIds =
  (method: Method) =>
  (place: string, field: string): Call<(number | string)[], unknown> =>
  (list) => {
    const ids = list.join(',')
    const path = fill(`${place}?${signature({ [field]: ids })}&${field}={}`, ids)
    return send(method, path, { optional: true })
  }

export const get = query('GET')
export const getPath = path('GET')
export const getSigned = signedQuery('GET')
export const getSignedIds = signedIds('GET')

export const post = json('POST')
export const postQuery = query('POST')
export const postPath = path('POST')

export const del = query('DELETE')
export const delBody = json('DELETE')
export const delPath = path('DELETE')
export const delSigned = signedQuery('DELETE')
export const delSignedIds = signedIds('DELETE')

export function postSigned<B extends object, R = unknown>(
  place: string,
  ...optional: Mark<R>
): Call<B, R> {
  return (body) =>
    send('POST', `${place}?${signature(undefined, body)}`, { body, optional: optional.length > 0 })
}

/** A filter as JSON; `order` tells how its page, size and id follow each other in the path. */
export function postFilter<F extends object, R = unknown>(place: string, order: readonly string[]) {
  return (body: F, page: number, size: number, id?: number | string): Promise<Answer<R>> => {
    const paging: Record<string, number> = { page, size }
    const query = Object.fromEntries(order.map((name) => [name, paging[name] ?? id ?? '']))
    return send('POST', `${place}?${queryText(query)}&${signature(query, body)}`, { body })
  }
}

/** `reqRankParams` leaves the caller's record and becomes the body, the rest is the query. */
export function postRank<Q extends { reqRankParams?: object }, R = unknown>(
  place: string,
): Call<Q, R> {
  return (argument) => {
    const { reqRankParams: body } = argument
    delete argument.reqRankParams
    return send('POST', place, { query: argument, body })
  }
}
