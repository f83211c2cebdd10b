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

/** What `sendOnce` has to know of a form's earlier tries. */
export interface Tries<There = unknown> {
  /** Sent forms, as texts, without an answer: the server may have them. */
  inDoubt: string[]
  /** What stood in their place before the first of them, where that is known. */
  before?: There
  save?: () => void
}
