import type { Id, Row } from '@/types/envelope'
import type { ArticleClass, ModifyForm, ModifyItem, TopicChoice, VoteForm } from '@/types/post'

/** The tools at the foot of the editors. */
export const tools = {
  image: { name: '图片', icon: '\ue788' },
  topic: { name: '话题', icon: '\ue787' },
  class: { name: '分类', icon: '\ue786' },
  address: { name: '地址', icon: '\ue784' },
  vote: { name: '投票', icon: '\ue789' },
  list: { name: '清单', icon: '\ue78a' },
  draft: { name: '草稿箱', icon: '\ue793' },
}
export type Tool = keyof typeof tools

/** Requests of the editors of posts and long posts to the page that holds them. */
export interface EditorEvents {
  /** How many topics are chosen. */
  selectTopic: [count: number]
  selectClass: [chosen: ArticleClass | null, group?: number]
  openVoteEdit: [vote: VoteForm]
  /** The part that is to be changed; without one the rider adds a part. */
  openModifyEdit: [item?: ModifyItem, index?: number]
}

/** The part of an editor that its page uses. */
export interface Editor {
  selectTopicList: string[]
  modifyInfo: ModifyForm
  getDraftData: (draftId: Id) => void
  openPreview: () => void
  pub: () => void
  addTopic: (topic: TopicChoice) => void
  addClass: (chosen: ArticleClass, group?: number) => void
  addVote: (vote: VoteForm) => void
  addModify: (items: ModifyItem[] | ModifyItem, index?: number) => void
  /** A sheet of the page has closed. */
  closePopup?: () => void
  /** Fills in a published post. */
  edit?: (post: Row) => void
}
