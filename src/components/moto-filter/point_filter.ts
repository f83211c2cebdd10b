import type { CityInfo } from '@/catalogue'

/**
 * The selection that the filters of riding points report. Fields from `isSticker` on are absent
 * until the rider confirms 综合筛选; those that he leaves open there are 0 or an empty text.
 */
export interface PointFilterSelection {
  cityData: CityInfo
  /** 1 nearest, 2 best, 3 most visited. */
  select: number
  /** 1: only points with a sticker. */
  isSticker?: number
  /** The codes that were chosen, joined by commas. */
  pointType?: string
  pointLevel?: string
  pointShopService?: string
  pointFacility?: string
  pointProject?: string
}

/** Chosen at the start. */
export interface PointFilterPreset {
  isSticker?: number
  /** One kind, 1 to 3. */
  pointType?: number | string
}

/** The part of the selection that 综合筛选 reports. */
export interface PointChoice extends Omit<
  PointFilterSelection,
  'cityData' | 'select' | 'pointType'
> {
  name: string
  /** The `pointType` of the selection. */
  pointSelect: string
  /** Nothing is chosen any more. */
  restart?: true
}
