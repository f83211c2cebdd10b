import type { Id } from './envelope'

/** Something that a rider looked at, on its way into the phone's database. */
export interface Visit {
  table: 'article_history' | 'moto_history' | 'goods_history'
  key: Record<string, Id>
  firstSeen: Record<string, Id>
  /** UTC, as SQLite writes it. */
  time: string
}
