import type { PageRoute } from '../routes'

/** What a page held when the phone's camera opened above it. */
export interface KeptForm {
  openId?: string
  route: PageRoute
  query: Record<string, unknown>
  data: Record<string, unknown>
  /** None where the text stands in a draft that the query names. */
  fields?: Record<string, any>
  /** The key that asked for the picture: its class, and its place among those of that class. */
  key: { looks: string; index: number }
}
