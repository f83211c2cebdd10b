import type { ContentCard } from './card'
import type { ArticleData } from './content'
import type { Id } from './envelope'

export interface SecondKey {
  secondId: Id
}

/** What a list of used vehicles is narrowed to. */
export interface SecondFilterResult {
  /** 0 the server's order, 1 the newest, 2 and 3 the highest and lowest price. */
  filter: number
  modelId?: number
  /** '000000' is the whole country. */
  adcode?: string
  /** Yuan; text as the rider typed it. */
  minPrice?: number | string
  maxPrice?: number | string
}

/** A used vehicle for sale. */
export interface SecondDetail extends Partial<ArticleData> {
  secondId: number
  /** The same under a second name. */
  id?: number
  /** 1 on sale, 2 under review, 3 review failed, 4 taken off sale. */
  secondStatus: number
  motorName?: string
  modelId?: number
  price: number | string
  title: string
  previewParamsList?: { paramsName: string; paramsValue?: string | number | null }[]
  /** The seller has shown the vehicle's papers. */
  isCert?: boolean
  /** 1 with a plate, 2 without. */
  type?: number
  serviceList?: string[]
  articleImageList?: string[]
  /** The seller can be reached on WeChat. */
  isWX?: boolean
  /** The seller can be reached by phone. */
  isPhone?: boolean
  secondList?: ContentCard[]
}

/** What the seller tells; the server's record of an earlier offer has more fields, sent back as they are. */
export interface SecondForm extends Partial<SecondKey> {
  adcode: string | null
  cityName: string | null
  context: string
  imageList?: string[]
  /** km */
  mileage: Id | null
  modelId: number | null
  oldPrice: number | null
  phone: Id | null
  price: Id | null
  registerCity: string | null
  registerCityArea: string | null
  /** The licence of a vehicle with a plate, else the voucher of its purchase. */
  registerImage: string | null
  registerNumber: string | null
  /** yyyy-mm-dd */
  registerTime: string | null
  serviceList?: number[]
  title: string | null
  transferCount: Id | null
  wxNumber: string | null
  /** 1 with a plate, 2 without. */
  type: number
  draftId?: Id | null
}
