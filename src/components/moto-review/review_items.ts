import { picturesOf, textsOf } from '@/common/texts/content_blocks'
import { REVIEW_SIDES, CONS, PROS, SUMMARY } from '@/common/tables/review'
import { restorePictures, storedPicture } from '@/components/moto-upload/restore_pictures'
import type { PictureEntry } from '@/types/media'
import type { ReviewItem } from '@/types/review'

/** One side of the vehicle while it is rated. */
export interface ScoredSide {
  name: string
  itemClass: number
  placeholder: string
  /** 0 for none yet. */
  score: number
  context: string
  imageList: PictureEntry[]
  /** The fields for text and pictures are open. */
  show: boolean
}

export interface TextItem {
  name: string
  itemClass: number
  placeholder: string
  context: string
}

const hints: Record<number, string> = {
  1: '车辆的风格设计、用料质感、做工水平等',
  2: '发动机的制造水平、油耗、动力及运行品质、调教取向',
  3: '车架、减震、刹车在使用上的质感及调教',
  4: '车辆配置对应的价格是否匹配，与同级别对比是否具有竞争力',
  5: '车辆的质量稳定性、保值率等',
}

const texts = [
  { name: '总结', itemClass: SUMMARY, placeholder: '描述车辆的整体印象、性格、用途取向' },
  { name: '优点', itemClass: PROS, placeholder: '(选填)介绍一下该车辆的优点' },
  { name: '缺点', itemClass: CONS, placeholder: '(选填)介绍一下该车辆的缺点' },
]

/** Items as a draft holds them. */
type Kept<Item> = readonly Partial<Item>[]
const find = <Item extends { itemClass: number }>(items: Kept<Item>, itemClass: number) =>
  items.find((item) => item.itemClass === itemClass)

/** All sides in their order, with their content from a draft. */
export const scoredSides = (kept: Kept<ScoredSide> = []) =>
  REVIEW_SIDES.map(({ name, itemClass }): ScoredSide => {
    const { score = 0, context = '', imageList, show = true } = find(kept, itemClass) ?? {}
    const placeholder = hints[itemClass]!
    const pictures = restorePictures(imageList)
    return { name, itemClass, placeholder, score, context, imageList: pictures, show }
  })

export const textItems = (kept: Kept<TextItem> = []) =>
  texts.map((text): TextItem => ({ ...text, context: find(kept, text.itemClass)?.context ?? '' }))

/** The items of a published rating, in the form of a draft. */
export const draftItems = (items: readonly ReviewItem[]) =>
  items.map(({ itemClass, score, contextList = [] }) => ({
    itemClass,
    score: Number(score ?? 0),
    context: textsOf(contextList)[0],
    imageList: picturesOf(contextList).map(storedPicture),
  }))

const textBlocks = (text: string) => (text ? [{ contextClass: 1, context: text }] : [])
const pictureBlocks = (pictures: PictureEntry[]) =>
  pictures.flatMap(({ url }) => (url ? { contextClass: 2, context: url } : []))

/** The items to publish: every side, and the texts that aren't empty. */
export const publishedItems = (sides: ScoredSide[], others: TextItem[]): ReviewItem[] => [
  ...sides.map(({ itemClass, score, context, imageList }) => ({
    itemClass,
    score,
    contextList: [...textBlocks(context), ...pictureBlocks(imageList)],
  })),
  ...others
    .filter(({ context }) => context)
    .map(({ itemClass, context }) => ({ itemClass, score: 0, contextList: textBlocks(context) })),
]
