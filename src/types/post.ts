import type { Id, Row } from './envelope'

/** What kind of post it is; the label starts with an emoji. */
export interface ArticleClass {
  name: string
  articleClass: number
}

export interface CircleChoice extends Row {
  circleId: Id
  circleName: string
}

export interface TopicChoice {
  topicTagId: number
  topicTagName: string
}

export interface VoteForm extends Row {
  voteTitle?: string
  voteItemList: { itemText: string }[]
  /** The last change altered the title or an option. */
  editFlag?: boolean
}

/** A part that a rider fitted. */
export interface ModifyItem extends Row {
  /** 1 described by the rider, 2 goods of the shop. */
  type: number
  itemName: string
  itemUrl?: string
  itemPrice?: number | string | null
  itemCode?: string
}

export interface ModifyForm extends Row {
  modifyItemList: ModifyItem[]
  modifyClass?: number
  editFlag?: boolean
}
