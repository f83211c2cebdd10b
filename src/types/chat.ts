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

/** A rider's own message until it stands in the conversation. Its `ID` is the phone's own. */
export interface UnsentMessage extends ImMessage {
  state: 'sending' | 'failed'
  /** The ID under which the service may have it. */
  sentAs?: string
  /** Where the phone keeps a picture. */
  path?: string
  /** Counts as unread for nobody and never stands as the last message. */
  isHint?: boolean
}

/** As earlier versions kept what stood in the field of a chat. */
export interface FormerChatDraft {
  text: string
  underWay?: { words: string }[]
}
