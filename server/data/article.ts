import type { Offer } from './listings'
import { pictures } from './pictures'

/** One block of a body: 1 text, 2 a picture, 3 a video's id. */
export interface Block {
  contextClass: number
  context: string | number
  itemIndex?: number
  format?: { style?: string; imageDescribe?: string }
  expand?: { previewImageUrl: string; time: string }
}

/** A part that was fitted to a vehicle; goods of the shop have a code. */
export interface Part {
  itemCode?: string
  itemName: string
  itemPrice: number
  itemUrl: string
  /** 1 described by the author, 2 goods. */
  type: number
}

/** What a review says of one side of the vehicle. */
export interface ReviewItem {
  itemClass: number
  score: number
  contextList: Block[]
}

export interface Vote {
  voteId: number
  voteTitle: string
  voteItemList: { voteItemId: number; itemText: string; itemCount: number }[]
}

/** Content of every kind. */
export interface Article {
  type: string
  id: number
  /** openId of the author; empty for none. */
  by: string
  title: string
  text: string
  pictures: string[]
  at: number
  views: number
  likes: number
  favors: number
  /** How many comments are made up for it, when data/comments.ts has no talk of its own. */
  comments: number

  circleId?: number
  modelId?: number
  /** Featured when above 0, pinned in its circle when `isTop`. */
  level?: number
  isTop?: boolean
  articleClass?: number
  /** Stands in the home feed of its class. */
  inFeed?: boolean
  topics?: number[]
  /** What an editor sent of it is kept beside the id and name. */
  place?: {
    locationId?: number
    locationName: string
    pointId?: number
    pointImage?: string
    [field: string]: unknown
  }
  vote?: Vote
  parts?: Part[]
  modifyClass?: number
  /** Without one, the text and the pictures are the body. */
  body?: Block[]
  videoId?: number

  /** 1 published, 2 under review, 3 refused, for the reason in `remark`, 4 taken off sale. */
  status: number
  remark?: string
  /** 2: written on the desktop site. */
  platform?: number
  /** An answer was accepted, a problem solved. */
  solved?: boolean

  /** Of an article: models it mentions, content it recommends, and its rating by all readers. */
  models?: number[]
  recommends?: string[]
  rating?: { score: number; scoreCount: number }
  /** Posts shown below it; the nearest ones of its circle when not given. */
  related?: number[]
  /** Of a video: its programme. */
  programId?: number
  /** Of a review; one who owns the vehicle tells how long, how far and for how much. */
  review?: {
    score: number
    usageTime?: number
    mileage?: number
    price?: number
    motorId?: number
    items?: ReviewItem[]
  }
  /** Of a buyer's review: the product, and his score out of 10. */
  goods?: { spuCode: string; score: number }
  /** Of a post that scores a riding point: the score out of 10. */
  point?: { id: number; score: number }
  /** Of a quality report: what is broken, and what the owner demands. */
  quality?: {
    issue: number
    claim: number
    /** Whom the maker may call, and his licence. */
    contact?: Record<'userName' | 'phone' | 'wxNumber' | 'address' | 'registerImage', string>
    /** openIds of riders with the same problem. */
    joined?: string[]
  }
  /** Of a used vehicle. */
  second?: { price: number; mileage: number; time?: string; cityName: string; labelList: string[] }
  /** What its seller told besides. */
  offer?: Offer

  /** Picture and size of the cover, where they differ from the first picture's. */
  cover?: { singleImage?: string; singleImageWidth?: unknown; singleImageHeight?: unknown }
  /** Fields of the card that differ from what the record gives. */
  card?: Record<string, unknown>
}

const hour = 3_600_000
const start = Date.now()

/** Of a piece of content, what `article` takes besides its kind. */
export type Written = [
  id: number,
  by: string,
  title: string,
  text: string,
  pictureNames?: string,
  more?: Partial<Article>,
]

export const article = (
  type: string,
  ...[id, by, title, text, pictureNames = '', more]: Written
): Article => ({
  type,
  id,
  by,
  title,
  text,
  pictures: pictures(pictureNames),
  // Most of it is from the last days, some is weeks old.
  at: start - (1 + ((id * 37) % 331) ** 2 / 300) * hour,
  views: 40 + ((id * 137) % 860),
  likes: (id * 13) % 70,
  favors: (id * 7) % 25,
  comments: 0,
  status: 1,
  ...more,
})

let voteId = 700

/** "项一 3" is an option with three votes. */
export const vote = (voteTitle: string, ...options: string[]): Vote => ({
  voteId: ++voteId,
  voteTitle,
  voteItemList: options.map((option, i) => {
    const [itemText, count] = option.split(' ')
    return { voteItemId: voteId * 10 + i, itemText, itemCount: Number(count) }
  }),
})
