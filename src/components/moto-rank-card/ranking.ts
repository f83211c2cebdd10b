import type { RankedModel } from '@/types/model'

/** The ranking on the screen, as a list of models or brands exposes it. */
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
