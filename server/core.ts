import type { Rider } from './data/riders'
import type { World } from './world'

export type Query = Record<string, string>

/** Answers a call with `data` of the envelope; anything else is thrown by `refuse` or `gone`. */
type Handler = (call: Call) => unknown

export const handlers = new Map<string, Handler>()

/** `on('GET motorCircle/getTopicTagList', ({ world, query, me }) => …)` */
export function on(call: string, handler: Handler) {
  if (handlers.has(call)) throw new Error(`${call} is answered twice`)
  handlers.set(call, handler)
}

export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}

export function refuse(message: string, code = 402): never {
  throw new Refusal(code, message)
}

export const gone = () => refuse('内容已被删除', 404)

export class Call {
  constructor(
    readonly world: World,
    readonly query: Query,
    /** The JSON body, or the fields and files of a form. */
    readonly body: any,
    /** Who is logged in, if anyone. */
    readonly viewer?: Rider,
    /** Name and port under which the app was opened. */
    readonly host = 'localhost',
  ) {}

  /** Who is logged in; a guest is sent to the login page. */
  get me() {
    return this.viewer ?? refuse('请先登录', 406)
  }
}

/** For calls that need a login but not the rider himself. */
export const member =
  (handler: Handler): Handler =>
  (call) =>
    call.me && handler(call)

/** The rows that `page` and `size` ask for. */
export function paged<Row>(rows: Row[], { page = 1, size = 10 }: { page?: any; size?: any }) {
  const from = (Number(page) - 1) * Number(size)
  return rows.slice(from, from + Number(size))
}
