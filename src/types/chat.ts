// Records of the messaging service, as its library names them.

type Kind = 'C2C' | 'GROUP'

/** The texts that the sender chose; anybody's app may have written them. */
export interface CustomPayload {
  data: string
  description: string
  extension: string
}

export interface ImMessage {
  ID: string
  conversationID: string
  conversationType: Kind
  /** The sender's `openId`. */
  from: string
  /** 'in' for a received one. */
  flow: 'in' | 'out'
  type: string
  /** `text`, `imageInfoArray` or a CustomPayload, as `type` says. */
  payload: Record<string, any>
  nick?: string
  avatar?: string
  /** Seconds since 1970. */
  time: number
  /** The other side of a one-to-one conversation has read it. */
  isPeerRead?: boolean
  /** 'fail' for an own one that the service hasn't confirmed. */
  status?: string
}

/** By this a sent message is found in its conversation. */
export type SentMessage = Pick<ImMessage, 'ID' | 'time'>

export interface ImProfile {
  /** The `openId`. */
  userID: string
  nick?: string
  avatar?: string
}

export interface LastMessage {
  lastTime?: number
  fromAccount?: string
  /** What the service shows for it, of whatever kind it is. */
  messageForShow?: string
  cloudCustomData?: string
}

export interface GroupProfile {
  groupID: string
  name: string
  avatar?: string
  memberCount?: number
  selfInfo?: { messageRemindType?: string }
  lastMessage?: LastMessage
}

export interface ImConversation {
  /** 'C2C' and the other user's id, or 'GROUP' and the group's. */
  conversationID: string
  type: Kind | '@TIM#SYSTEM'
  unreadCount: number
  lastMessage?: LastMessage
  /** 'AcceptNotNotify' when muted. */
  messageRemindType?: string
  userProfile?: ImProfile
  groupProfile?: GroupProfile
}

export interface MessagePage {
  /** Oldest first. */
  messageList: ImMessage[]
  /** Where the next older page begins. */
  nextReqMessageID: string
  /** There is no older message. */
  isCompleted: boolean
}

/** How well the other side of a chat and the rider go together. */
export interface MatchCard {
  nickName: string
  avatarUrl: string
  /** 1 male, anything else female. */
  gender?: number
  city?: string
  distanceStr?: string
  /** Percent. */
  cpRate: number
  /** Interests by their number. */
  labelList?: number[] | null
  /** What the two share. */
  sameList?: string[] | null
  authorMotorCertInfo?: { brandName: string; modelName: string } | null
}

/** What a rider has typed in a chat and not sent. */
export interface ChatDraft {
  text: string
  /** The texts with which it begins: those that failed, in the order in which they were sent. */
  returned: SentText[]
  /** Texts on their way. Those that the end of the app has cut off come back too. */
  underWay?: SentText[]
}
/** Its message is absent until that has been made. */
export interface SentText extends Partial<SentMessage> {
  words: string
  /** Failed ones that go out with it, until it is known which of them have arrived. */
  after?: SentText[]
}
