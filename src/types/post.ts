import type { ArticleContext } from './content'
import type { Id } from './envelope'
import type { PictureEntry } from './media'
import type { Place } from './place'

/** What kind of post it is; the label starts with an emoji. */
export interface ArticleClass {
  name: string
  articleClass: number
}

export interface CircleChoice {
  circleId: Id
  circleName: string
}

export interface TopicChoice {
  topicTagId: number
  topicTagName: string
}

export interface VoteForm {
  voteTitle?: string
  voteItemList: { itemText: string }[]
  /** The last change altered the title or an option. */
  editFlag?: boolean
}

/** A part that a rider fitted. */
export interface ModifyItem {
  /** 1 described by the rider, 2 goods of the shop. */
  type: number
  itemName: string
  itemUrl?: string
  /** The same picture, small; published posts have it. */
  previewItemUrl?: string
  itemPrice?: number | string | null
  itemCode?: string
}

/** What the rider writes of a part of his own. */
export interface OwnPartForm {
  name: string
  price: string
  images: PictureEntry[]
}

export interface ModifyForm {
  modifyItemList: ModifyItem[]
  modifyClass?: number
  editFlag?: boolean
}

/** What the editors of posts, long posts and short videos publish. */
export interface PostForm {
  /** 1 a post, 2 a long post, 3 a short video. */
  type: number
  circleId: Id | null
  contentList: ArticleContext[]
  location: Place | null
  title: string
  autoJoinCircle: boolean
  topicTagIdList: number[]
  draftId?: Id | null
  articleClass?: number
  /** Changes this post. */
  articleId?: Id
  voteInfo?: VoteForm
  modifyInfo?: ModifyForm
  videoId?: Id
}

export interface QuestionForm {
  circleId: Id
  content: string
  imageUrlList: string[]
  draftId: Id | null
  /** Changes this question. */
  issueId?: Id
}

export interface Draft {
  articleType: string
  /** The editor's state as JSON. */
  draftData: string
  /** null for a new one. */
  draftId: Id | null
}

/** A draft as the phone knows it, from its first word on. */
export interface PhoneDraft {
  /** Its name on the phone, which never changes. */
  readonly key: string
  readonly articleType: string
  /** Its name on the server, once that has it. */
  draftId?: Id | null
  /** The writer's; a guest's draft goes to the rider who logs in. */
  openId?: string
  /** The newest text, only while the server lacks it: `!== undefined` asks just that. */
  draftData?: string
  /** When that was written, in ms. */
  at?: number
  /** A text whose save got no answer: the server may have it, under an id that nobody knows. */
  saveInDoubt?: string
  state: 'written' | 'publishing' | 'published' | 'deleted'
}

export interface DraftRow {
  /** One that only the phone has goes by its key there. */
  draftId: Id
  articleType: string
  title?: string
  content?: string
  previewImageUrls?: string[]
  /** When it was saved, as the rider reads it. */
  time?: string
}
