import type { Id, Row } from '@/types/envelope'
import type { Place } from '@/types/place'
import type {
  ArticleClass,
  CircleChoice,
  ModifyForm,
  ModifyItem,
  TopicChoice,
  VoteForm,
} from '@/types/post'

/** What the editors of posts and long posts ask of the page that holds them. */
export interface EditorEvents {
  /** How many topics are chosen. */
  selectTopic: [count: number]
  selectClass: [chosen: ArticleClass | null, group?: number]
  selectCircle: []
  toLocation: []
  openVoteEdit: [vote: VoteForm]
  /** A part that is to be changed, or none to add one. */
  openModifyEdit: [item?: ModifyItem, index?: number]
}

/** What that page calls on them. */
export interface Editor {
  selectTopicList: string[]
  modifyInfo: ModifyForm
  location: Place | null
  getDraftData: (draftId: Id) => void
  openPreview: () => void
  pub: () => void
  addTopic: (topic: TopicChoice) => void
  addClass: (chosen: ArticleClass, group?: number) => void
  addLocation: (place: Place) => void
  addCircle: (circle: CircleChoice) => void
  addVote: (vote: VoteForm) => void
  addModify: (items: ModifyItem[] | ModifyItem, index?: number) => void
  /** A sheet of the page has closed. */
  closePopup?: () => void
  /** Takes a published post. */
  edit?: (post: Row) => void
}
