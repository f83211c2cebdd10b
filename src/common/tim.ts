import { $api } from '@/api/api'
import {
  createMessagingClient,
  type ChatMessage,
  type Conversation,
  type MessagingClient,
  type OutgoingMessage,
} from '@/platform/messaging'
import { emit, storage } from '@/runtime'
import { setImCount, setTimStatus } from '@/store'
import { composeSystemPushMessage, computeUnReadTotal } from './notify'

const status = { disconnected: 0, connected: 1, connecting: 2 }

function onConversations(list: Conversation[]) {
  const counted = list.filter(
    ({ type, groupProfile }) =>
      type !== '@TIM#SYSTEM' &&
      !(type === 'GROUP' && groupProfile?.selfInfo?.messageRemindType === 'AcceptNotNotify'),
  )
  setImCount(counted.reduce((sum, { unreadCount }) => sum + unreadCount, 0))
  computeUnReadTotal()
}

function onReceived(messages: ChatMessage[]) {
  for (const message of messages) {
    if (message.conversationID === 'C2Cadministrator') composeSystemPushMessage(message)
    emit('unReadTotal')
  }
}

async function fetchSignature(openId: string) {
  const { code, data } = await $api.getChatToken()
  if (code !== 200) throw new Error(`chat/getToken ${code}`)
  // The answer may outlive the login that asked.
  if (storage.get('userInfo')?.openId === openId) storage.set('tim_token', data)
  return data
}

let client: MessagingClient | undefined

async function open(openId: string, signature: string) {
  await close()
  client = await createMessagingClient({
    state: (state) => setTimStatus(status[state]),
    conversations: onConversations,
    received: onReceived,
  })
  // An earlier step may have fetched one meanwhile.
  const known = signature || storage.get('tim_token') || (await fetchSignature(openId))
  try {
    await client.login(openId, known)
  } catch (error) {
    if ((error as { code?: number }).code !== 70001) throw error
    await client.login(openId, await fetchSignature(openId))
  }
}

async function close() {
  const old = client
  client = undefined
  await old?.logout().catch((error) => console.log('IM logout', error))
}

/** One step after the other: a login connects, disconnects and connects again in one turn. */
let steps: Promise<unknown> = Promise.resolve()
const inTurn = (step: () => Promise<void>) =>
  (steps = steps.then(step).catch((error) => console.log('IM', error))) as Promise<void>

/** Connects the user with the messaging service; without a signature it fetches one. */
export const connect = (openId: string, signature = '') => inTurn(() => open(openId, signature))

export const disconnect = () => inTurn(close)

export const createTextMessage = (to: string, type: string, text: string): OutgoingMessage => ({
  to,
  conversationType: type === 'GROUP' ? 'GROUP' : 'C2C',
  payload: { text },
})

/** Waits for a connection that is being made. */
export async function sendMessageBase(
  message: OutgoingMessage,
  success?: (answer: unknown) => void,
  fail?: (error: unknown) => void,
) {
  await steps
  try {
    if (!client) throw new Error('not connected')
    const answer = await client.send(message)
    success?.(answer)
  } catch (error) {
    console.log('IM send', error)
    fail?.(error)
  }
}
