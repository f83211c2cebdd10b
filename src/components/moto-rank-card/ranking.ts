import type { RankedModel } from '@/types/model'

/** The list on the screen, on its tab and with its choice. */
export interface ShownRanking<Row = RankedModel> {
  /** Undefined until there are rows, or the answer that there are none. */
  rows?: Row[]
  tab: { name: string; testType?: number }
  /** The place of the chosen chip: for models the code of their class, 0 for all. */
  choice: number
}

/** `JSON.stringify` leaves the other fields out. */
const posterFields = [
  'brandName',
  'modelName',
  'brandImage',
  'preViewImageUrl',
  'priceStr',
  'rankValueChange',
  'hotValue',
  'reviewScore',
  'testValue',
] as const

/** The first ten rows, as text for the poster's page. */
export const posterRows = (rows: RankedModel[]) =>
  JSON.stringify(rows.slice(0, 10), [...posterFields])
