/*
 * Builds by hand the styles and page details of a few products, once, when the module loads. A
 * single helper fills in the usual fields of a style, and what a caller passes last overrides
 * them. The styles then join the cart's and the service parts' in one list, while the page details
 * sit in a record keyed by `spuCode`. That code is what ties the two together, so a new product
 * needs the same code in both.
 */
import { type Block } from './article'
import { clip, image, text } from './body'
import { cartStyles } from './cart_goods'
import { goods } from './goods'
import { picture } from './pictures'
import { serviceParts } from './service_parts'

/**
 * Follows the shape of `goods`, so a field changed there changes here too. `price` is widened
 * because some amounts are kept as text, such as "73.90"; convert before calculating.
 */
export type Style = Omit<(typeof goods)[number], 'price'> & {
  price: number | string
  discountPrice?: number | string
  orderCount?: number
  goodsPrivilegeList?: string[]
  previewParamsList?: { name: string; value: string; paramsKey?: string }[]
  postTime?: number
  expressPrice?: number | string
}

/** What the page of a product shows beside its styles. */
export interface Product {
  sizeList?: string[]
  sizeParams?: object
  contextList?: Block[]
  circleId?: number
  rank?: number
  score?: string
  bgVideoUrl?: string
  /** How many other goods are shown beside it. */
  related: number
  /** Riders' photos. */
  photos: number
  /** Models that its parts fit. */
  fits?: number[]
}

export const allPrivileges = [
  'SEVEN_DAY_NO_REASON',
  'QUALITY_SECURITY',
  'POST_FREE',
  'CUSTOMER_SERVICE',
]

/**
 * `more` is spread last and wins over every default, even with an undefined value. A price of 0
 * gives a `guidePrice` of null, and "73.90" gives 73.9. An empty image name stays an empty string
 * and never reaches `picture`.
 */
const style = (
  itemCode: string,
  spuCode: string,
  brandName: string,
  spuName: string,
  itemName: string,
  image: string,
  price: number | string,
  more: Partial<Style> = {},
): Style => ({
  itemCode,
  spuCode,
  brandName,
  spuName,
  itemName,
  price,
  guidePrice: Number(price) || null,
  previewItemImageUrl: image && picture(image),
  itemImageUrl: image && picture(image),
  browseCount: 1234,
  favorCount: 860,
  score: 8.6,
  ...more,
})

const helmet = (itemCode: string, itemName: string, price: number, more: Partial<Style>) =>
  style(itemCode, 'SPU91000', 'RIDGEON', '旅行全盔 T3', itemName, 'g1', price, more)

/**
 * The codes are out of order here, with A91001 last, so the first helmet is not the lowest code.
 * A91003 costs 0 and so has no guide price, while A91001 replaces its 599 with 699.
 */
const helmets = [
  helmet('A91002', '雪山白', 599, {
    discountPrice: 599,
    orderCount: 50,
    expressPrice: 12,
    postTime: 48,
    goodsPrivilegeList: ['QUALITY_SECURITY'],
  }),
  helmet('A91003', '限量金', 0, { orderCount: 0 }),
  helmet('A91001', '峡谷橙', 599, {
    discountPrice: 549,
    guidePrice: 699,
    orderCount: 51,
    expressPrice: 0,
    postTime: 24,
    goodsPrivilegeList: [...allPrivileges, 'GIFT_BOX'],
    previewParamsList: [
      { name: '材质', value: '玻璃钢、碳纤维' },
      { name: '认证', value: '3C、ECE' },
    ],
  }),
]

/**
 * The first pair costs the number 19.9, the others text: index 1 gives 60 + 13, so "73.90", and
 * index 7 gives "151.90".
 */
const gloves = '黑 白 红 蓝 绿 橙 灰 黄 紫'.split(' ').map((colour, i) =>
  style(
    `C${92_001 + i}`,
    'SPU92000',
    'GRIPPA',
    '三季手套',
    `${colour}色 均码`,
    'g2',
    i ? `${60 + i * 13}.90` : 19.9,
    {
      // As text, "99" would stand above "151.9".
      discountPrice: i === 7 ? '99' : undefined,
      orderCount: i * 20,
    },
  ),
)

/** Products whose pages show what those made by rule don't. Lists of goods don't have them. */
export const productStyles = [
  ...helmets,
  ...gloves,
  style('M93001', 'SPU93000', 'STOPPER', '可调牛角手把', '钛灰', 'g12', 268, { orderCount: 320 }),
  style('H94001', 'SPU94000', 'SLIKO', '全合成机油 10W-50', '桶装', 'g5', 318, {
    previewParamsList: [
      { name: '容量', value: '4', paramsKey: 'engine_oil_content' },
      { name: '粘度', value: '10W-50' },
    ],
  }),
  style('Z95001', 'SPU95000', 'NORDFELL', '纪念徽章', '铜', '', 0, { browseCount: 0, score: 0 }),
  ...cartStyles,
  ...serviceParts,
]

/**
 * The index is taken before empty values are dropped, so the sizes stay aligned: "1350g", "",
 * "1420g" yields S and L, not S and M.
 */
const sizeColumn = (name: string, ...values: string[]) => ({
  name,
  list: values.flatMap((value, i) => (value ? { size: 'S M L XL'.split(' ')[i], value } : [])),
})
export const sizeParams = {
  sizeList: 'S M L XL'.split(' '),
  keyAndValueList: [
    sizeColumn('头围', '55-56cm', '57-58cm', '59-60cm', '61-62cm'),
    sizeColumn('重量', '1350g', '', '1420g'),
    sizeColumn('壳体', '', 'M 壳', 'L 壳', 'L 壳'),
    sizeColumn('内衬厚度', '30mm', '28mm', '', '24mm'),
    sizeColumn('适合头型', '偏圆', '偏圆', '偏长', '偏长'),
  ],
}

/**
 * The final `map` sets `itemIndex` to undefined on each block, so the order rests on the place in
 * the array alone.
 */
const introduction: Block[] = [
  text('从雪线到海边，一顶就够。\n三层通风，   双镜片。', 0),
  text('镜片单手就能换，戴着手套也行。', 1),
  image('g1', 2),
  clip(9002, 3),
  clip(9003, 4),
  { contextClass: 4, context: '未知内容' },
].map((block: Block) => ({ ...block, itemIndex: undefined }))

export const products: Record<string, Product> = {
  SPU91000: {
    sizeList: sizeParams.sizeList,
    sizeParams,
    contextList: introduction,
    circleId: 1,
    rank: 3,
    score: '8.6',
    related: 6,
    photos: 25,
  },
  SPU92000: { related: 3, photos: 9, score: '0.0', circleId: 309 },
  SPU93000: {
    bgVideoUrl: '/media/clip-l-10.mp4',
    related: 7,
    photos: 3,
    fits: [101],
    score: '7.4',
    contextList: [text('铝合金锻造，角度可调。', 0), image('g12', 1)],
  },
  SPU94000: { related: 4, photos: 2, fits: [101, 106], score: '9.1' },
  SPU95000: { related: 0, photos: 0, score: '0.0' },
}
