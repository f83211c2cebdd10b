import { CallFailure } from '@/api/client'
import type { MessagingClient } from '@/platform/messaging'
import { emit } from '@/runtime'
import { store } from '@/store'
import type {
  CustomPayload,
  GroupProfile,
  ImConversation,
  ImMessage,
  ImProfile,
  MessagePage,
  SentMessage,
} from '@/types/chat'
import type { Answer } from '@/types/envelope'
import { connectedClient, conversationList, setConversationList } from './tim_connection'

export { connect, conversationList, disconnect, isMuted, reconnect } from './tim_connection'

/** Answers as the server's calls do. A refusal gives no reason that riders would understand. */
async function ask<T>(act: (client: MessagingClient) => Promise<T>): Promise<Answer<T>> {
  try {
    return { code: 200, message: '', data: await act(await connectedClient()) }
  } catch (error) {
    console.log('IM', error)
    return { code: 0, message: '', data: undefined as T }
  }
}
/** An answer without what was asked for counts as a failure. */
function missing(): never {
  throw new Error('the answer holds nothing')
}

/** What is to be sent. The library can make its own message of it only with a connection. */
interface OutgoingMessage {
  kind: 'Text' | 'Image' | 'Custom'
  to: string
  conversationType: 'C2C' | 'GROUP'
  payload: { text: string } | { file: File } | CustomPayload
}

const kindOf = (type: string) => (type === 'GROUP' ? 'GROUP' : 'C2C')

export const createTextMessage = (to: string, type: string, text: string): OutgoingMessage => ({
  kind: 'Text',
  to,
  conversationType: kindOf(type),
  payload: { text },
})

/** Always goes to one person. */
export const createCustomMessage = (to: string, payload: CustomPayload): OutgoingMessage => ({
  kind: 'Custom',
  to,
  conversationType: 'C2C',
  payload,
})

/** Messages that have failed, by what they say. They may have gone out all the same. */
const failed = new Map<string, ImMessage>()
/** ms in which a rider may still be choosing a picture or card again that he hasn't seen arrive. */
const choosing = 30_000
/** Whoever writes the same after he has seen it there means another one. */
function forgetArrived(messages: ImMessage[]) {
  const arrived = new Set(messages.map(({ ID }) => ID))
  for (const [key, message] of failed) {
    if (!arrived.has(message.ID)) continue
    const forget = () => failed.get(key) === message && failed.delete(key)
    if (message.payload.text) forget()
    else setTimeout(forget, choosing)
  }
}

function contentOf({ payload, ...message }: OutgoingMessage) {
  // Phones give the same picture another name and date each time.
  const file = 'file' in payload && [payload.file.type, payload.file.size]
  return JSON.stringify([store.userInfo.openId, message, file || payload])
}

/** The library keeps its own messages that have failed among the others. */
async function readPage(client: MessagingClient, query: PageQuery): Promise<MessagePage> {
  const { data } = await client.getMessageList(query)
  if (!data.messageList) return missing()
  return { ...data, messageList: data.messageList.filter(({ status }) => status !== 'fail') }
}
type PageQuery = Parameters<MessagingClient['getMessageList']>[0]

/** Seconds by which the phone's clock, which dates what it sends, may differ from the service's. */
const clockDifference = 600

/** Those of the sent messages that stand in the conversation, however much has been written since. */
async function findArrived(client: MessagingClient, conversationID: string, sent: SentMessage[]) {
  const since = Math.min(...sent.map(({ time }) => time)) - clockDifference
  const arrived: ImMessage[] = []
  let page: MessagePage | undefined
  do {
    const nextReqMessageID = page?.nextReqMessageID
    page = await readPage(client, { conversationID, nextReqMessageID, count: 20 })
    arrived.push(...page.messageList.filter(({ ID }) => sent.some((one) => one.ID === ID)))
  } while (
    !page.isCompleted &&
    arrived.length < sent.length &&
    (page.messageList[0]?.time ?? 0) > since
  )
  forgetArrived(arrived)
  return arrived
}
export const getArrived = (conversationID: string, sent: SentMessage[]) =>
  ask((client) => findArrived(client, conversationID, sent))

/** A message that has failed is sent again as the same one, unless it stands in the conversation. */
async function sendAgain(client: MessagingClient, message: ImMessage, options?: object) {
  const [arrived] = await findArrived(client, message.conversationID, [message])
  return arrived ? { data: { message: arrived } } : client.resendMessage(message, options)
}

/** Pictures and cards on their way: chosen once more meanwhile, such a one is still the same. */
const underWay = new Map<string, Promise<Answer<ImMessage>>>()
function send(outgoing: OutgoingMessage, ...more: [options?: object, tell?: Tell]) {
  if (outgoing.kind === 'Text') return sendNow(outgoing, ...more)
  const key = contentOf(outgoing)
  const call = underWay.get(key) ?? sendNow(outgoing, ...more).finally(() => underWay.delete(key))
  underWay.set(key, call)
  return call
}

type Tell = (message: SentMessage) => void
/** Where it fails, the answer still brings the message, once there is one. */
async function sendNow(
  outgoing: OutgoingMessage,
  options?: object,
  tell?: Tell,
): Promise<Answer<ImMessage>> {
  const { kind, ...content } = outgoing
  const key = contentOf(outgoing)
  let message = failed.get(key)
  const answer = await ask(async (client) => {
    const isNew = !message
    message ??= client[`create${kind}Message`](content as never)
    tell?.(message)
    emit(`ownMessage${message.conversationID}`, message, 'sending')
    const { data } = await (isNew
      ? client.sendMessage(message, options)
      : sendAgain(client, message, options))
    return data.message
  })
  const isSent = answer.code === 200
  if (isSent) failed.delete(key)
  else if (message) failed.set(key, message)
  const data = answer.data ?? message
  if (data) emit(`ownMessage${data.conversationID}`, data, isSent ? 'sent' : 'failed')
  return { ...answer, data }
}

/** `tell` hears of the message before it goes out. */
export const sendMessageBase = (message: OutgoingMessage, tell?: Tell) =>
  send(message, undefined, tell)

/** Sends what counts as unread for nobody and never stands as the last message. */
export const sendMessageHint = (message: OutgoingMessage) =>
  send(message, {
    messageControlInfo: { excludedFromUnreadCount: true, excludedFromLastMessage: true },
  })

export const sendMessageImage = (to: string, type: string, file: File) =>
  send({ kind: 'Image', to, conversationType: kindOf(type), payload: { file } })

/** Without a cursor the newest messages, otherwise those before it. */
export function getMessageList(conversationID: string, nextReqMessageID = '') {
  const query = nextReqMessageID ? { nextReqMessageID, count: 20 } : { count: 15 }
  return ask(async (client) => {
    const page = await readPage(client, { conversationID, ...query })
    forgetArrived(page.messageList)
    return page
  })
}

export const setMessageRead = (conversationID: string) =>
  ask((client) => client.setMessageRead({ conversationID }))

export const setAllMessageRead = () =>
  ask((client) => client.setAllMessageRead({ scope: 'readAllMessage' }))

export const getConversationList = () =>
  ask(async (client) => {
    const listBefore = conversationList.value
    const { data } = await client.getConversationList()
    // The service may have reported a newer one meanwhile.
    if (conversationList.value === listBefore) setConversationList(data.conversationList)
    return data.conversationList
  })

/**
 * A conversation whose profile names the other side, or the group. Code 404: the rider isn't in that
 * group. Offline it rejects, as the server's calls do.
 */
export async function getConversationProfile(
  conversationID: string,
): Promise<Answer<ImConversation>> {
  const answer = await ask((client) => client.getConversationProfile(conversationID))
  if (answer.code !== 200) throw new CallFailure('no messaging service')
  const { conversation } = answer.data.data
  const isGroup = conversationID.startsWith('GROUP')
  const profile = isGroup ? conversation.groupProfile : conversation.userProfile
  const code = profile ? 200 : isGroup ? 404 : 0
  return { code, message: '', data: conversation }
}

export async function deleteConversation(conversationID: string) {
  const { code } = await ask((client) => client.deleteConversation(conversationID))
  return code === 200 ? 'success' : 'error'
}

export const setBlackList = (openId: string) =>
  ask((client) => client.addToBlacklist({ userIDList: [openId] }))

export const delBlackList = (openId: string) =>
  ask((client) => client.removeFromBlacklist({ userIDList: [openId] }))

export const getBlackList = () =>
  ask(async (client): Promise<string[]> => (await client.getBlacklist()).data ?? missing())

export const getGroupList = () =>
  ask(async (client): Promise<GroupProfile[]> => (await client.getGroupList()).data.groupList)

export const setMessageRemindType = (groupID: string, messageRemindType: string) =>
  ask((client) => client.setMessageRemindType({ groupID, messageRemindType }))

export const getGroupMemberList = (options: { groupID: string; count?: number; offset?: number }) =>
  ask(async (client): Promise<ImProfile[]> => {
    const { data } = await client.getGroupMemberList(options)
    return data.memberList ?? missing()
  })
