/** What every call answers. 200 is success; 404 means that the content is gone. */
export interface Answer<T = unknown> {
  code: number
  message: string
  data: T
}

/** Ids are numbers, or texts where they come from a page's query. */
export type Id = number | string

/** A record that nobody has described yet. Types never extend it: misspelt fields would pass. */
export type Row = Record<string, any>

/** `page` counts from 1. */
export type PageQuery<More = object> = { page: number; size: number } & More

export type Paged<T = Row, More = object> = { dataList: T[] } & More

/** What lost answers of `sendOnce` leave open. Stored with an unsent text, so that it outlives the editor and the app. */
export interface Tries<There = unknown> {
  /** Forms, as texts, of which nobody knows whether they have arrived. */
  unanswered: string[]
  /** What stood there before the first of them. */
  before?: There
  save?: () => void
}
