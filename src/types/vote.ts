import type { Id } from './envelope'

/** The poll of a post. */
export interface VoteInfo {
  voteId: number
  voteTitle: string
  voteItemList?: { voteItemId: number; itemText: string; itemCount: number }[]
  /** Riders who have voted. */
  voteCount: number
  /** What the viewer chose. */
  chooseVoteItemId?: number | null
}

/** One reader's vote. */
export interface VoteChoice {
  voteId: Id
  voteItemId: Id
}
