import type { RankedModel } from '@/types/model'

/** What a list of ranked models or brands tells of the ranking on the screen. */
export interface ModelRanking {
  ranking: {
    /** Absent until it has come. */
    list?: RankedModel[]
    /** Name of the tab. */
    rankType?: string
    /** 0 for all. */
    motoClass?: number
    testType?: number
  }
}

/** What the poster draws of a row; `JSON.stringify` leaves the other fields out. */
const drawn = [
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
export const posterRows = (rows: RankedModel[]) => JSON.stringify(rows.slice(0, 10), [...drawn])
