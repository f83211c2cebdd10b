import type { Answer, Row } from '@/types/envelope'
import { send } from './client'
import { queryText, sign } from './sign'

// The forms in which calls travel; the registries are tables of them:
//   getMotorParams: getSigned<ParamsQuery, ParamsTable>('motorLib/motorParamsV2'),
//   getTopicList: get<TopicQuery, Paged<Topic>>('motorCircle/getTopicTagList', { dataList: [] }),
// Servers may leave out empty data, or empty lists in them: the value after the path stands for both. Where
// none is given, an answer without data counts as lost. The compiler asks for it wherever an answer may be
// empty by its type.
// In the paths of `getPath`, `post` and their like {name} is the argument's field of that name, {} the
// argument itself.

// Such values, for many calls.
export const rows = { dataList: [] }
export const posts = { contentList: [] }
export const models = { motorModelList: [] }
/** In place of an empty value, where an answer without data is lost though all its fields may be missing. */
export const needsData = undefined

type List = readonly unknown[]
type Lists<R> = { [Name in keyof R as R[Name] extends List ? Name : never]: never[] }
/**
 * What an answer's type asks for:
 *   Rider | null                      null
 *   Rider[]                           []
 *   { riders: Rider[] }               { riders: [] }
 *   { riders?: Rider[] }              {}, or `needsData`
 *   { id: Id; riders?: Rider[] }      nothing
 *   { id: Id; riders: Rider[] }       an error: nothing stands for the id, so `riders` has to be optional
 */
type Empty<R> = null extends R
  ? [empty: null]
  : R extends List
    ? [empty: []]
    : R extends object
      ? EmptyRecord<R>
      : []
type EmptyRecord<R> =
  {} extends Omit<R, keyof Lists<R>>
    ? [empty: Lists<R> | typeof needsData]
    : {} extends Lists<R>
      ? []
      : [listsMustBeOptional: never]

type Call<Q, R> = (argument: Q) => Promise<Answer<R>>
/** Any record, or nothing. */
type Any = Row | void
type Method = Parameters<typeof send>[0]
/** Only for values behind a path's `?`: what would end them there is encoded. */
const inPath = (value: unknown) => String(value ?? '').replace(/[%&#+]/g, encodeURIComponent)

const fill = (path: string, argument: any) =>
  path.replace(/\{(\w*)\}/g, (_, name) => inPath(name ? argument?.[name] : argument))

const withQuery =
  (method: Method) =>
  <Q = Any, R = unknown>(path: string, ...[empty]: Empty<R>): Call<Q, R> =>
  (argument) =>
    send(method, path, { query: argument as object, empty })

const withJson =
  (method: Method) =>
  <B = Any, R = unknown>(path: string, ...[empty]: Empty<R>): Call<B, R> =>
  (argument) =>
    send(method, fill(path, argument), { body: argument as object, empty })

/** Nothing travels but what stands in the path. */
const withPath =
  (method: Method) =>
  <A = void, R = unknown>(path: string, ...[empty]: Empty<R>): Call<A, R> =>
  (argument) =>
    send(method, fill(path, argument), { empty })

/** Writes timestamp and signature into the caller's own record; sent once more, it is signed anew. */
const withSignedQuery =
  (method: Method) =>
  <Q = Any, R = unknown>(path: string, ...[empty]: Empty<R>): Call<Q, R> =>
  (argument) => {
    const record: object = argument ?? {}
    const query = Object.assign(record, sign(record))
    return send(method, path, { query, empty })
  }

function signature(fields?: object, body?: object) {
  const pair = sign(fields, body)
  return `timestamp=${pair.timestamp}&signature=${pair.signature.replaceAll('+', '%2B')}`
}

/** Takes a list of ids and sends it as `field`. */
const withSignedIds =
  (method: Method) =>
  (path: string, field: string): Call<(number | string)[], unknown> =>
  (list) => {
    const ids = list.join(',')
    const query = `${signature({ [field]: ids })}&${field}=${inPath(ids)}`
    return send(method, `${path}?${query}`, { empty: null })
  }

export const get = withQuery('GET')
export const getPath = withPath('GET')
export const getSigned = withSignedQuery('GET')
export const getSignedIds = withSignedIds('GET')

export const post = withJson('POST')
export const postQuery = withQuery('POST')
export const postPath = withPath('POST')

export const del = withQuery('DELETE')
export const delBody = withJson('DELETE')
export const delPath = withPath('DELETE')
export const delSigned = withSignedQuery('DELETE')
export const delSignedIds = withSignedIds('DELETE')

export function postSigned<B extends object, R = unknown>(
  path: string,
  ...[empty]: Empty<R>
): Call<B, R> {
  return (body) => send('POST', `${path}?${signature(undefined, body)}`, { body, empty })
}

/** A filter as JSON; `order` tells how its page, size and id follow each other in the path. */
export function postFilter<F extends object, R>(
  path: string,
  order: readonly string[],
  ...[empty]: Empty<R>
) {
  return (body: F, page: number, size: number, id?: number | string): Promise<Answer<R>> => {
    const paging: Record<string, number> = { page, size }
    const query = Object.fromEntries(
      order.map((name) => [name, name in paging ? paging[name] : (id ?? '')]),
    )
    return send('POST', `${path}?${queryText(query)}&${signature(query, body)}`, {
      body,
      empty,
    })
  }
}

/** `reqRankParams` leaves the caller's record and becomes the body, the rest is the query. */
export function postRank<Q extends { reqRankParams?: object }, R>(
  path: string,
  ...[empty]: Empty<R>
): Call<Q, R> {
  return (argument) => {
    const { reqRankParams: body } = argument
    delete argument.reqRankParams
    return send('POST', path, { query: argument, body, empty })
  }
}
