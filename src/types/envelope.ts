/** What every call answers. 200 is success; 404 means that the content is gone. */
export interface Answer<T = unknown> {
  code: number
  message: string
  data: T
}

/** A record of which nobody has needed the fields yet. */
export type Row = Record<string, any>

/** `page` counts from 1. */
export interface PageQuery {
  page: number
  size: number
}

export interface Paged<T = Row> {
  dataList: T[]
}
