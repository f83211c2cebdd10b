import { shallowRef } from 'vue'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { createMessagingClient, type MessagingClient } from '@/platform/messaging'
import { emit, storage } from '@/runtime'
import { setImCount, setTimStatus, store } from '@/store'
import type {
  CustomPayload,
  GroupProfile,
  ImConversation,
  ImMessage,
  ImProfile,
  MessagePage,
} from '@/types/chat'
import type { Answer } from '@/types/envelope'
import { composeSystemPushMessage, computeUnReadTotal } from './notify'

// --- What the service reports

/** All conversations, as they were last reported. */
export const conversationList = shallowRef<ImConversation[]>([])

/** The copy in the group's profile can lag behind. */
export const isMuted = ({ type, messageRemindType, groupProfile }: ImConversation) =>
  type === 'GROUP' &&
  (messageRemindType || groupProfile?.selfInfo?.messageRemindType) === 'AcceptNotNotify'

/** Counts the reports, so that a late answer doesn't bring back what was deleted meanwhile. */
let reports = 0

function onConversationListUpdated(list: ImConversation[]) {
  reports++
  conversationList.value = [...list]
  const counted = list.filter((one) => one.type !== '@TIM#SYSTEM' && !isMuted(one))
  setImCount(counted.reduce((sum, { unreadCount }) => sum + unreadCount, 0))
  computeUnReadTotal()
}

function onMessageReceived(message: ImMessage) {
  if (message.from === '@TIM#SYSTEM') return
  if (message.conversationID === 'C2Cadministrator' && message.type === 'TIMCustomElem')
    composeSystemPushMessage(message)
  else {
    emit(`newMessage${message.conversationID}`, message)
    emit('messageListUpdate')
  }
  emit('unReadTotal')
}

// --- The connection

const status = { disconnected: 0, connected: 1, connecting: 2 }
/** ms that a call waits for the connection. */
const patience = 10_000

let client: MessagingClient | undefined
/** openId of the rider who is to be connected; empty for none. */
let wantedRider = ''
let signature = ''
/** Another phone took this one's place: to connect again would throw that one out. */
let isReplaced = false
/** The service ended the login by itself. */
let isLoginEnded = false

const isConnected = () =>
  !!client?.isReady() && !!wantedRider && client.getLoginUser() === wantedRider && !isLoginEnded

const waiting = new Set<{ go: () => void; fail: (error: unknown) => void }>()
function endWaiting(error?: unknown) {
  for (const { go, fail } of waiting) {
    if (error) fail(error)
    else go()
  }
  waiting.clear()
}

/** The library has one client for the app's whole life, so its events are heard once. */
async function openClient() {
  if (client) return client
  const opened = await createMessagingClient()
  /** A former rider's messages are nobody's business. */
  const isWantedRider = () => opened.getLoginUser() === wantedRider
  const each = (act: (message: ImMessage) => void) => (event: { data: ImMessage[] }) => {
    for (const message of isWantedRider() ? event.data : []) {
      try {
        act(message)
      } catch (error) {
        console.log('IM message', error)
      }
    }
  }
  opened.on('sdkStateReady', () => {
    setTimStatus(status.connected)
    if (isConnected()) endWaiting()
  })
  opened.on('onMessageReceived', each(onMessageReceived))
  opened.on(
    'onMessageReadByPeer',
    each((message) => emit(`readMessage${message.conversationID}`, message)),
  )
  opened.on('onConversationListUpdated', ({ data }) => {
    if (isWantedRider()) onConversationListUpdated(data)
  })
  opened.on('netStateChange', ({ data: { state } }) => {
    setTimStatus(status[state])
    if (state === 'connected') emit('messagesMissed')
  })
  opened.on('kickedOut', ({ data: { type } }) => {
    console.log('IM kicked out', type)
    isLoginEnded = true
    if (type !== 'userSigExpired') {
      isReplaced = true
      return
    }
    signature = ''
    storage.remove('tim_token')
    void reconnect()
  })
  client = opened
  return client
}

async function fetchUserSig(openId: string) {
  const { code, data } = await $api.getChatToken()
  if (code !== 200) throw new Error(`chat/getToken ${code}`)
  // The answer may outlive the login that asked.
  if (storage.get('userInfo')?.openId === openId) storage.set('tim_token', data)
  return data
}

async function logIn(opened: MessagingClient, userID: string) {
  try {
    await opened.login({ userID, userSig: signature || (await fetchUserSig(userID)) })
  } catch (error) {
    if ((error as { code?: number }).code !== 70001) throw error
    await opened.login({ userID, userSig: await fetchUserSig(userID) })
  }
  isLoginEnded = false
  if (isConnected()) endWaiting()
}

/** Connects the wanted rider in place of another, or nobody. */
async function switchRider() {
  const opened = wantedRider ? await openClient() : client
  if (!opened) return
  const user = opened.getLoginUser()
  if (user !== wantedRider) conversationList.value = []
  // While a former rider is logged in, the library takes every login for his.
  if (user && (user !== wantedRider || isLoginEnded))
    await opened.logout().catch(() => opened.logout())
  const isLoggedIn = opened.getLoginUser() === wantedRider
  if (wantedRider && !isReplaced && !isLoggedIn) await logIn(opened, wantedRider)
}

/** One step after the other, since a login connects, disconnects and connects again at once. */
let steps: Promise<unknown> = Promise.resolve()
function switchInTurn() {
  const step = steps.then(switchRider).catch((error) => {
    console.log('IM', error)
    endWaiting(error)
  })
  steps = step
  return step
}

/** Connects the user with the messaging service; without a signature it fetches one. */
export function connect(openId: string, userSig = '') {
  wantedRider = openId
  signature = userSig
  isReplaced = false
  return switchInTurn()
}

export function disconnect() {
  wantedRider = ''
  signature = ''
  endWaiting(new Error('disconnected'))
  return switchInTurn()
}

/** Run when the network or the rider returns: the last attempt may have failed. */
export const reconnect = async () => {
  if (wantedRider && !isReplaced && !isConnected()) await switchInTurn()
}

/** The client, once it answers calls. */
async function connectedClient() {
  // A push may open a chat before the launch has come to connecting.
  const { openId } = store.userInfo
  if (!wantedRider && openId) void connect(openId, storage.get('tim_token'))
  if (!wantedRider || isReplaced) throw new Error('not connected')
  if (!isConnected()) {
    const ready = new Promise<void>((go, fail) => {
      waiting.add({ go, fail })
      setTimeout(fail, patience, new Error('not connected'))
    })
    void reconnect()
    await ready
  }
  return client!
}

// --- What the app asks of the service

/** Answers as the server's calls do. A refusal gives no reason that riders would understand. */
async function ask<T>(act: (client: MessagingClient) => Promise<T>): Promise<Answer<T>> {
  try {
    return { code: 200, message: '', data: await act(await connectedClient()) }
  } catch (error) {
    console.log('IM', error)
    return { code: 0, message: '', data: undefined as T }
  }
}
function missing(): never {
  throw new Error('the answer holds nothing')
}

/** A message to be sent. The library's own is made later: without a connection it would be empty. */
export interface Draft {
  kind: 'Text' | 'Image' | 'Custom'
  to: string
  conversationType: 'C2C' | 'GROUP'
  payload: { text: string } | { file: File } | CustomPayload
}

const kindOf = (type: string) => (type === 'GROUP' ? 'GROUP' : 'C2C')

export const createTextMessage = (to: string, type: string, text: string): Draft => ({
  kind: 'Text',
  to,
  conversationType: kindOf(type),
  payload: { text },
})

/** Always goes to one person. */
export const createCustomMessage = (to: string, payload: CustomPayload): Draft => ({
  kind: 'Custom',
  to,
  conversationType: 'C2C',
  payload,
})

const send = ({ kind, ...message }: Draft, options?: object) =>
  ask(async (opened) => {
    const made = opened[`create${kind}Message`](message as never)
    return (await opened.sendMessage(made, options)).data.message
  })

export const sendMessageBase = (message: Draft) => send(message)

/** Sends what counts as unread for nobody and never stands as the last message. */
export const sendMessageHint = (message: Draft) =>
  send(message, {
    messageControlInfo: { excludedFromUnreadCount: true, excludedFromLastMessage: true },
  })

export const sendMessageImage = (to: string, type: string, file: File) =>
  send({ kind: 'Image', to, conversationType: kindOf(type), payload: { file } })

/** Without a cursor the newest messages, otherwise those before it. */
export function getMessageList(conversationID: string, nextReqMessageID = '') {
  const query = nextReqMessageID ? { nextReqMessageID, count: 20 } : { count: 15 }
  return ask(async (opened): Promise<MessagePage> => {
    const { data } = await opened.getMessageList({ conversationID, ...query })
    return data.messageList ? data : missing()
  })
}

export const setMessageRead = (conversationID: string) =>
  ask((opened) => opened.setMessageRead({ conversationID }))

export const setAllMessageRead = () =>
  ask((opened) => opened.setAllMessageRead({ scope: 'readAllMessage' }))

export const getConversationList = () =>
  ask(async (opened) => {
    const before = reports
    const { data } = await opened.getConversationList()
    if (before === reports) onConversationListUpdated(data.conversationList)
    return data.conversationList
  })

/**
 * A conversation whose profile names the other side, or the group. Offline it rejects, as the
 * server's calls do.
 */
export async function getConversationProfile(
  conversationID: string,
): Promise<Answer<ImConversation>> {
  const answer = await ask((opened) => opened.getConversationProfile(conversationID))
  if (answer.code !== 200) throw new CallFailure('no messaging service')
  const { conversation } = answer.data.data
  const isGroup = conversationID.startsWith('GROUP')
  const profile = isGroup ? conversation.groupProfile : conversation.userProfile
  return { code: profile ? 200 : 0, message: '', data: conversation }
}

export async function deleteConversation(conversationID: string) {
  const { code } = await ask((opened) => opened.deleteConversation(conversationID))
  return code === 200 ? 'success' : 'error'
}

export const setBlackList = (openId: string) =>
  ask((opened) => opened.addToBlacklist({ userIDList: [openId] }))

export const delBlackList = (openId: string) =>
  ask((opened) => opened.removeFromBlacklist({ userIDList: [openId] }))

export const getBlackList = () =>
  ask(async (opened): Promise<string[]> => (await opened.getBlacklist()).data ?? missing())

export const getGroupList = () =>
  ask(async (opened): Promise<GroupProfile[]> => (await opened.getGroupList()).data.groupList)

export const setMessageRemindType = (groupID: string, messageRemindType: string) =>
  ask((opened) => opened.setMessageRemindType({ groupID, messageRemindType }))

export const getGroupMemberList = (options: { groupID: string; count?: number; offset?: number }) =>
  ask(async (opened): Promise<ImProfile[]> => {
    const { data } = await opened.getGroupMemberList(options)
    return data.memberList ?? missing()
  })
