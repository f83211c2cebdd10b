import { shallowRef } from 'vue'
import { $api } from '@/api/api'
import { createMessagingClient, type MessagingClient } from '@/platform/messaging'
import { emit, storage } from '@/runtime'
import { setImCount, setTimStatus, store } from '@/store'
import type { ImConversation, ImMessage } from '@/types/chat'
import type { Answer } from '@/types/envelope'
import { composeSystemPushMessage, computeUnReadTotal } from '../notify'

// The rider's connection with the messaging service, and what the service reports by itself.

/** All conversations, as they were last reported. */
export const conversationList = shallowRef<ImConversation[]>([])

/** Whether the rider has muted a group. Its profile tells that too, but its copy can lag behind. */
export const isMuted = ({ type, messageRemindType, groupProfile }: ImConversation) =>
  type === 'GROUP' &&
  (messageRemindType || groupProfile?.selfInfo?.messageRemindType) === 'AcceptNotNotify'

export function setConversationList(list: ImConversation[]) {
  conversationList.value = [...list]
  const counted = list.filter(
    (conversation) => conversation.type !== '@TIM#SYSTEM' && !isMuted(conversation),
  )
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

const status = { disconnected: 0, connected: 1, connecting: 2 }
/** ms that a call waits for the connection. */
const patience = 10_000

let client: MessagingClient | undefined
/** openId of the rider to connect; empty for none. */
let wantedRider = ''
let signature = ''
/** The service has ended the login, though the library still names its rider. */
let isLoginEnded = false
/** The rider has logged in on another phone, which another login here would throw out. */
let isOnOtherPhone = false

function isConnected() {
  if (!wantedRider || isLoginEnded || !client?.isReady()) return false
  return client.getLoginUser() === wantedRider
}

/** The calls that wait for the connection: each is told when it stands, or why it doesn't. */
const waitingCalls = new Set<(error?: unknown) => void>()
function endWaiting(error?: unknown) {
  for (const tell of waitingCalls) tell(error)
  waitingCalls.clear()
}

/** The service may be ready before or after it has answered the login. */
function noticeConnection() {
  if (!isConnected()) return
  endWaiting()
  // Some may have come while another phone had the login.
  emit('messagesMissed')
}

function listen(opened: MessagingClient) {
  /** A former rider's messages are nobody's business. */
  const isWantedRider = () => opened.getLoginUser() === wantedRider
  function handleEach(messages: ImMessage[], handle: (message: ImMessage) => void) {
    if (!isWantedRider()) return
    for (const message of messages) {
      // One that fails doesn't keep the others back.
      try {
        handle(message)
      } catch (error) {
        console.log('IM message', error)
      }
    }
  }
  opened.on('onMessageReceived', ({ data }) => handleEach(data, onMessageReceived))
  opened.on('onMessageReadByPeer', ({ data }) =>
    handleEach(data, (message) => emit(`readMessage${message.conversationID}`, message)),
  )
  opened.on('onConversationListUpdated', ({ data }) => {
    if (isWantedRider()) setConversationList(data)
  })
  opened.on('sdkStateReady', () => {
    setTimStatus(status.connected)
    noticeConnection()
  })
  opened.on('netStateChange', ({ data: { state } }) => {
    setTimStatus(status[state])
    if (state === 'connected') emit('messagesMissed')
  })
  opened.on('kickedOut', ({ data: { type } }) => {
    console.log('IM kicked out', type)
    isLoginEnded = true
    if (type !== 'userSigExpired') {
      isOnOtherPhone = true
      // Who taps or types on this phone uses it again.
      const options = { once: true, capture: true }
      for (const event of ['click', 'keydown'])
        globalThis.document?.addEventListener(event, () => void resume(), options)
      return
    }
    signature = ''
    storage.remove('tim_token')
    void reconnect()
  })
}

/** The library has one client for the app's whole life, so its events are heard once. */
async function openClient() {
  if (client) return client
  const opened = await createMessagingClient()
  listen(opened)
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
    const isSignatureExpired = (error as { code?: number }).code === 70001
    if (!isSignatureExpired) throw error
    await opened.login({ userID, userSig: await fetchUserSig(userID) })
  }
  isLoginEnded = false
  noticeConnection()
}

/** Logs the former rider out, and the wanted one in. */
async function switchRider() {
  const opened = wantedRider ? await openClient() : client
  if (!opened) return
  const user = opened.getLoginUser()
  // While a former rider is logged in, the library takes every login for his.
  if (user && (user !== wantedRider || isLoginEnded))
    await opened.logout().catch(() => opened.logout())
  const isLoggedIn = opened.getLoginUser() === wantedRider
  if (wantedRider && !isOnOtherPhone && !isLoggedIn) await logIn(opened, wantedRider)
}

/** One after the other, since a login connects, disconnects and connects again at once. */
let lastSwitch: Promise<unknown> = Promise.resolve()
function switchInTurn() {
  lastSwitch = lastSwitch.then(switchRider).catch((error) => {
    console.log('IM', error)
    endWaiting(error)
  })
  return lastSwitch
}

function want(openId: string, userSig = '') {
  if (openId !== wantedRider) conversationList.value = []
  wantedRider = openId
  signature = userSig
}

/** Connects the user with the messaging service; without a signature it fetches one. */
export function connect(openId: string, userSig = '') {
  want(openId, userSig)
  isOnOtherPhone = false
  return switchInTurn()
}

export function disconnect() {
  want('')
  endWaiting(new Error('disconnected'))
  return switchInTurn()
}

/** Run when the line returns: the last attempt may have failed. */
export async function reconnect() {
  if (wantedRider && !isOnOtherPhone && !isConnected()) await switchInTurn()
}

/** Run when the rider returns: he uses this phone now, whichever he has used since. */
export function resume() {
  isOnOtherPhone = false
  return reconnect()
}

/** The client, once it answers calls. */
export async function connectedClient() {
  // A push may open a chat before the launch has come to connecting.
  const { openId } = store.userInfo
  if (!wantedRider && openId) void connect(openId, storage.get('tim_token'))
  if (!wantedRider || isOnOtherPhone) throw new Error('not connected')
  if (!isConnected()) {
    const connected = new Promise<void>((resolve, reject) => {
      waitingCalls.add((error) => (error ? reject(error) : resolve()))
      setTimeout(reject, patience, new Error('not connected'))
    })
    void reconnect()
    await connected
  }
  return client!
}

/** Answers as the server's calls do. A refusal gives no reason that riders would understand. */
export async function ask<T>(act: (client: MessagingClient) => Promise<T>): Promise<Answer<T>> {
  try {
    return { code: 200, message: '', data: await act(await connectedClient()) }
  } catch (error) {
    console.log('IM', error)
    return { code: 0, message: '', data: undefined as T }
  }
}
/** An answer without what was asked for counts as a failure. */
export function missing(): never {
  throw new Error('the answer holds nothing')
}
