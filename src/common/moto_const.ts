import { formatCount, groupDigits } from './texts/format_count'
import { PAGE_BLACK_LIST } from './start/page_black_list'
import { previewImage } from './screen/preview_image'
import { shuffled } from './rows/shuffled'
import * as models from './tables/models'
import * as points from './tables/points'
import { interests, MOTO_USER_BENIFIT, quickReplies } from './tables/riders'
import * as shop from './tables/shop'
import { weatherGlyphs } from './tables/weather'

function freeze<T>(table: T): T {
  if (typeof table === 'object' && table) Object.values(table).forEach(freeze)
  return Object.freeze(table)
}

/** The app's fixed vocabularies, the same for every page. */
export const motoConst = {
  ...freeze({ ...models }),
  ...freeze({ ...points }),
  ...freeze({ ...shop }),
  ...freeze({ MOTO_USER_BENIFIT, PAGE_BLACK_LIST }),

  /** A copy each time, since pages tick its entries. */
  get interestedList() {
    return structuredClone(interests)
  },

  getMotoType: (code: number | string) => models.MOTO_MODEL_CLASS[Number(code)] ?? '',

  /** '' for weather without a picture, nothing for an unknown text. */
  getWeatherCode: (weather: string) => weatherGlyphs.get(weather),

  /** The quick replies in a new order each time. */
  QUICKREPLY: () => shuffled(quickReplies),

  priceFormatter(value: number | string | null | undefined, sign = '¥') {
    if (value === '' || value === null || value === undefined) return '-'
    return sign + groupDigits(Math.trunc(Number(value)))
  },

  dataFormatter: (count: number) => formatCount(count, 10_001, 'w'),
  previewImage,
}
