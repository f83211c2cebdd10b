import type { PageRoute } from '../routes'

/** What a page held when the phone's camera opened above it. */
export interface KeptForm {
  openId?: string
  route: PageRoute
  query: Record<string, unknown>
  data: Record<string, unknown>
  /** Tells the forms of one page apart. */
  name: string
  values: Record<string, any>
  /** Where the photo belongs. */
  photoField: string
}
