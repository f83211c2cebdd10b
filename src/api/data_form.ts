// What the type of an answer promises is there, or the call counts as refused. But servers may leave out
// what is empty, so the table of calls names the lists of each answer, and the client fills them in:
//
//   getCommentList: get<Query, { commentList: CommentItem[]; total?: number }>(path, { commentList: [] }),
//     An answer without any data is an empty one, too.
//   getOrderInfo: getSigned<OrderKey, OrderInfo>(path, { subOrderList: [] }, 'required'),
//     There is more to an order than its list: without data the call is refused.
//   getAppAd: getPath<void, Banner | null>(path, 'optional'),
//     Without data it answers null or undefined.
//
// The compiler asks for these marks, from the type of the answer.

type ListNames<R> = string extends keyof R
  ? never
  : {
      [Name in keyof R]-?: undefined extends R[Name]
        ? never
        : R[Name] extends readonly unknown[]
          ? Name
          : never
    }[keyof R]
type Lists<R> = { [Name in ListNames<R>]: never[] }

export type Mark = object | 'optional' | 'required' | undefined
export type Marks<R> = null extends R
  ? [data: 'optional']
  : R extends readonly unknown[]
    ? [empty: never[]]
    : R extends object
      ? RecordMarks<R>
      : []
/** A record of mere lists may be left out whole; beside other fields the lists alone may. */
type RecordMarks<R> =
  {} extends Omit<R, ListNames<R>>
    ? [empty: Lists<R>, data?: 'required'] | [data: 'required']
    : [ListNames<R>] extends [never]
      ? []
      : [lists: Lists<R>, data: 'required']

// Answers of many calls that hold one list.
export const rows = { dataList: [] }
export const posts = { contentList: [] }
export const models = { motorModelList: [] }

export interface DataForm {
  /** The data itself if it is a list, else its fields that are. */
  lists?: object
  /** What an answer without data counts as. */
  withoutData: 'refused' | 'complete' | 'empty'
}

export function dataForm([mark, required]: Mark[]): DataForm {
  if (mark === 'optional') return { withoutData: 'complete' }
  if (!mark || mark === 'required') return { withoutData: 'refused' }
  return { lists: mark, withoutData: required ? 'refused' : 'empty' }
}

/** The data of an answer with the lists that it leaves out. */
export function completed(data: unknown, { lists, withoutData }: DataForm): unknown {
  if (!lists || (data == null && withoutData !== 'empty')) return data
  if (Array.isArray(lists)) return data ?? []
  const record = (data ?? {}) as Record<string, unknown>
  if (typeof record === 'object') for (const name in lists) record[name] ??= []
  return record
}
