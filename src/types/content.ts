import type { CircleLink, ContentCard, PlaceLink } from './card'
import type { Id, PageQuery, Tries } from './envelope'
import type { LinkedModel } from './model'
import type { ModifyForm } from './post'
import type { Author, OwnerBadge } from './user'
import type { VoteInfo } from './vote'

/** Names a content item where it is liked, favoured, commented or shared. */
export interface ContentLink {
  type: string
  linkId: Id
}

export interface ContentPage {
  contentList: ContentCard[]
  total?: number
}

/** One block of a content body. */
export interface ArticleContext {
  /** 1 text, 2 a picture's address, 3 a video's id. */
  contextClass: number
  context: string
  /** Of rich text: blocks with the same number form one paragraph. */
  itemIndex?: number
  format?: { style?: string; imageDescribe?: string }
  /** Of a video: its cover and how long it is. */
  expand?: { previewImageUrl?: string; time?: string }
}

/** What riders made of a content, and what the viewer did. */
export interface Marks {
  likeCount: number
  isLike: boolean
  favorCount: number
  isFavor: boolean
  commentCount: number
}

/** A content item as its detail page shows it. */
export interface ArticleData extends Marks {
  articleId: number
  articleType: string
  articleTitle?: string
  author?: Author
  /** Display text. */
  time?: string
  browseCount?: number
  articleContextList?: ArticleContext[]
  sharePreviewImageUrl?: string
  linkMotorModel?: LinkedModel[] | null
  recommendArticleList?: ContentCard[] | null
  /** Out of 10; 0 before anybody has rated. */
  articleScoreInfo?: { score: number; scoreCount: number } | null
}

/** A series of films; `previewCardList` holds some of its episodes. */
export interface Programme {
  programId?: number
  title?: string
  remark?: string
  total?: number
  previewCardList: ContentCard[]
}

/** What the tab of the house's own films shows: strips, and one page of related rows. */
export interface ExclusiveColumn {
  newCardList?: ContentCard[]
  testCardList?: ContentCard[]
  exclusiveColumnList?: Programme[]
  relateArticleList?: ContentCard[]
}

/** A film as its page shows it; without `videoInfo` it can't be played yet. */
export interface FilmData extends ArticleData {
  videoId?: number
  videoInfo?: object | null
}

/** An owner's public complaint about a fault of his vehicle. */
export interface QualityReport extends ArticleData {
  title?: string
  /** Codes of `QUALITY_ISSUES` and `QUALITY_CLAIMS`. */
  reportIssue?: Id
  reportClaim?: Id
  brandName?: string
  modelName?: string
  /** 1 published, 2 under review. */
  status?: number
  /** 1 solved. */
  reportStatus?: number
  contextList?: ArticleContext[]
  imageList?: string[]
  qualitySameModelCardList?: {
    qualityId: number
    previewImageUrl: string
    title: string
    context: string
    avatarUrl: string
    name: string
  }[]
  permissionList?: string[]
  linkCircle?: CircleLink & { master?: Author }
}

/** A post of a circle, short or long, or a question. */
export interface CirclePost extends ArticleData {
  /** Of a question: 1 once an answer has been adopted. */
  type?: number
  articleImageList?: string[]
  topicTagList?: Topic[]
  location?: PlaceLink
  /** Stands in for a missing `time`. */
  createTime?: string
  /** Featured above 0. */
  level?: number
  articleClass?: number
  modifyInfo?: Partial<ModifyForm>
  linkCircle?: CircleLink & { master?: Author }
  voteInfo?: VoteInfo | null
  /** What the viewer may do with it. */
  permissionList?: string[]
}

/** One compact row of a user's own lists. */
export interface ReleaseCard {
  id: number
  type: string
  itemCode?: string
  imageUrl: string
  title: string
  title2?: string
  /** The price of a listing. */
  title3?: string
  /** A state worded by the server. */
  prompt?: string
  /** 1 published, 3 review failed, others under review; to the owner of its circle 0 is taken down. */
  status?: number
  activityStatus?: number
  platform?: number
  time?: string
  browseCount?: number
  likeCount?: number
  commentCount?: number
  favorCount?: number
  remark?: string
  level?: number
  isTop?: boolean
}

export interface ReleasePage {
  /** The kinds that have rows, in the order of their tabs. */
  keys: string[]
  releaseList: ReleaseCard[]
}

export interface CommentItem {
  commentId: number
  author: Author
  /** Of a reply to a reply: who is answered. */
  toUser?: Author | null
  /** Empty when it is only a picture. */
  content: string
  previewCommentImage?: string
  commentImage?: string
  likeCount: number
  isLike: boolean
  isTop?: boolean
  time: string
  province?: string
  /** The key ISSUE-CONFIRM marks an accepted answer. */
  extend?: { key?: string } | null
  /** Of a comment that is no reply: the first of its replies, and how many there are. */
  replyCommentList?: CommentItem[]
  replyCommentCount?: number
}

export type CommentQuery = PageQuery<{
  articleId: Id
  type: string
  showCommentImage?: boolean
  /** A comment to be among the first. */
  commentId?: Id
}>

/** Which comment is answered, and whose it is; empty for a comment on the content itself. */
export interface ReplyLink {
  rootCommentId?: number | null
  replyCommentId?: number | null
  toUserOpenId?: string
  toUserName?: string
}

export interface CommentForm extends ContentLink, ReplyLink {
  content: string
  commentImage?: string
}

export interface StoredComment {
  commentId: number
  province: string
  userlevel: number
  motorCert?: OwnerBadge
}

export interface Report {
  name: string
  text: string
  imageList: string[]
  articleId: Id
  articleType: string
}

export interface Feedback {
  type: Id
  text: string
  imageList: string[]
  name: string | null
  phone: string | null
  channel: string
  phoneModel: string
  version: string
  versionNumber: Id
}

export interface Topic {
  topicTagId: number
  topicTagName: string
  /** 2 an activity, 3 hot. */
  topicType?: number
  hotCount?: number
  /** Riders who took part. */
  linkCount?: number
  articlePreviewImage?: string
  articleTitle?: string
  bgImage?: string
  topicDescribe?: string
  /** The topic's own content. */
  articleId?: number
  articleType?: string
}

/** The item behind a pass-share or lottery code. */
export interface SharedItem {
  avatarUrl: string
  nickName: string
  imageUrl: string
  articleId: number
  /** Of a lottery's prize. */
  price?: number
}

/** A comment that the rider has written and not sent. */
export interface UnsentComment {
  content: string
  /** Address of the picture. */
  commentImage: string
  /** What stands on the picture until it is stored. */
  imageStatus: string
  isSending?: boolean
  tries?: Tries<CommentItem[]>
}
