import type {
  CustomPayload,
  GroupProfile,
  ImConversation,
  ImMessage,
  ImProfile,
  MessagePage,
} from '@/types/chat'

interface Receiver<P> {
  to: string
  conversationType: 'C2C' | 'GROUP'
  payload: P
}
type Reply<T = unknown> = Promise<{ data: T }>

/** The client's reports, as `data` of the event. */
export interface MessagingEvents {
  /** From now on calls are answered. */
  sdkStateReady: unknown
  onMessageReceived: ImMessage[]
  onMessageReadByPeer: ImMessage[]
  /** All of them, whenever one has changed. */
  onConversationListUpdated: ImConversation[]
  kickedOut: { type: string }
  netStateChange: { state: 'connected' | 'connecting' | 'disconnected' }
}

/** The part of the messaging library that the app uses. Refusals carry the service's `code`. */
export interface MessagingClient {
  login(user: { userID: string; userSig: string }): Promise<unknown>
  logout(): Promise<unknown>
  isReady(): boolean
  /** Empty while nobody is logged in. */
  getLoginUser(): string
  on<E extends keyof MessagingEvents>(
    name: E,
    handler: (event: { data: MessagingEvents[E] }) => void,
  ): void

  createTextMessage(message: Receiver<{ text: string }>): ImMessage
  createImageMessage(message: Receiver<{ file: File }>): ImMessage
  createCustomMessage(message: Receiver<CustomPayload>): ImMessage
  sendMessage(message: ImMessage, options?: object): Reply<{ message: ImMessage }>
  /** Sends one that has failed. It keeps its ID, also at the receiver's. */
  resendMessage(message: ImMessage, options?: object): Reply<{ message: ImMessage }>

  getMessageList(query: {
    conversationID: string
    nextReqMessageID?: string
    count: number
  }): Reply<MessagePage>
  setMessageRead(query: { conversationID: string }): Reply
  setAllMessageRead(query: { scope: 'readAllMessage' }): Reply
  getConversationList(): Reply<{ conversationList?: ImConversation[] }>
  getConversationProfile(conversationID: string): Reply<{ conversation: ImConversation }>
  deleteConversation(conversationID: string): Reply

  getBlacklist(): Reply<string[] | undefined>
  addToBlacklist(query: { userIDList: string[] }): Reply<string[]>
  removeFromBlacklist(query: { userIDList: string[] }): Reply<string[]>

  getGroupList(): Reply<{ groupList?: GroupProfile[] }>
  getGroupMemberList(query: {
    groupID: string
    count?: number
    offset?: number
  }): Reply<{ memberList: ImProfile[] }>
  setMessageRemindType(query: { groupID: string; messageRemindType: string }): Reply
}

/** The messaging service; its library comes in at the first call, after the first screen. */
export async function createMessagingClient(): Promise<MessagingClient> {
  // Asked here and not in the settings, so that a build leaves out what it doesn't use.
  if (import.meta.env.VITE_MESSAGING_APP) return (await import('./messaging/library')).openLibrary()
  if (import.meta.env.MODE !== 'production') return (await import('./dev/messaging')).playService()
  throw new Error('no messaging service')
}
