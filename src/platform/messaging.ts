import { settings } from '@/settings'

export interface Conversation {
  /** 'C2C' and the other user's id, or 'GROUP' and the group's. */
  conversationID: string
  type: 'C2C' | 'GROUP' | '@TIM#SYSTEM'
  unreadCount: number
  groupProfile?: { selfInfo?: { messageRemindType?: string } }
}

export interface ChatMessage {
  conversationID: string
  from: string
  type: string
  payload?: { data?: unknown }
}

/** A message that is to be sent. */
export interface OutgoingMessage {
  to: string
  conversationType: 'C2C' | 'GROUP'
  payload: { text: string }
}

interface Handlers {
  state: (state: 'connected' | 'connecting' | 'disconnected') => void
  /** The whole list, whenever something in it changed. */
  conversations: (list: Conversation[]) => void
  received: (messages: ChatMessage[]) => void
}

export interface MessagingClient {
  /** Rejects with the service's `code`; 70001 is a signature that it doesn't take. */
  login(userId: string, signature: string): Promise<void>
  logout(): Promise<void>
  send(message: OutgoingMessage): Promise<unknown>
}

/**
 * A client of the messaging service; until that is built in, a development build plays one. Its
 * library is larger than all that the first screen needs: take it in here, with `import()`.
 */
export async function createMessagingClient(handlers: Handlers): Promise<MessagingClient> {
  return {
    async login(_userId, signature) {
      if (!settings.dev) throw Object.assign(new Error('no messaging service'), { code: -3 })
      if (!signature) throw Object.assign(new Error('no signature'), { code: 70001 })
      handlers.state('connected')
      handlers.conversations([])
    },
    async logout() {},
    async send(message) {
      console.log('IM send', message)
    },
  }
}
