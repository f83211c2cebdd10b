import { shallowRef } from 'vue'
import { now } from '@/platform/clock'
import { removeSavedFile, savedFile, saveFile } from '@/platform/files'
import type { MessagingClient } from '@/platform/messaging'
import { emit, storage } from '@/runtime'
import { store } from '@/store'
import type { CustomPayload, ImMessage, MessagePage, UnsentMessage } from '@/types/chat'
import type { Answer } from '@/types/envelope'
import { known } from '../asking/answer'
import { ask, missing } from './tim_connection'

// What riders send stands here from the tap until the service has it, also when it fails and when the
// app ends. A failed message goes out again only when the rider says so.

/** When the app ended before a picture was kept, there is nothing left to send. */
const isWhole = ({ type, path }: UnsentMessage) => type !== 'TIMImageElem' || path !== undefined

/** Oldest first, of all riders who use this phone. */
export const outbox = shallowRef<UnsentMessage[]>(
  (storage.get('unsentMessages') ?? [])
    .filter(isWhole)
    .map((message) => ({ ...message, state: 'failed' })),
)
function setOutbox(messages: UnsentMessage[]) {
  outbox.value = messages
  storage.set('unsentMessages', messages)
}
const change = (ID: string, changes: Partial<UnsentMessage>) =>
  setOutbox(outbox.value.map((one) => (one.ID === ID ? { ...one, ...changes } : one)))
const find = (ID: string) => outbox.value.find((one) => one.ID === ID)

/** What is sent of each picture. */
const pictures = new Map<string, Blob>()
const preview = (file: Blob) => ({ imageInfoArray: [{ imageUrl: URL.createObjectURL(file) }] })
async function keepPicture(ID: string, file: Blob) {
  pictures.set(ID, file)
  const path = await saveFile(file)
  if (find(ID)) change(ID, { path })
  else void removeSavedFile(path)
}
async function restorePicture({ ID, path }: UnsentMessage) {
  const copy = path && (await savedFile(path))
  if (!copy) return
  pictures.set(ID, copy.blob)
  change(ID, { payload: preview(copy.blob) })
}
for (const message of outbox.value) void restorePicture(message)

/** The library's own messages, which it can send once more as the same ones. */
const made = new Map<string, ImMessage>()

/** Takes a message out that has arrived, or that nobody needs. */
export function forgetUnsent({ ID }: Pick<ImMessage, 'ID'>) {
  const { path, payload } = find(ID) ?? {}
  if (path) void removeSavedFile(path)
  const url = payload?.imageInfoArray?.[0].imageUrl
  // The rider may just be looking at it.
  if (url) setTimeout(() => URL.revokeObjectURL(url), 60_000)
  pictures.delete(ID)
  made.delete(ID)
  setOutbox(outbox.value.filter((one) => one.ID !== ID))
}

type PageQuery = Parameters<MessagingClient['getMessageList']>[0]
export async function readPage(client: MessagingClient, query: PageQuery): Promise<MessagePage> {
  const { data } = await client.getMessageList(query)
  // A new chat may come without the list.
  const messageList = data.messageList ?? (data.isCompleted ? [] : missing())
  // The library keeps its own messages that have failed among the others.
  return { ...data, messageList: messageList.filter(({ status }) => status !== 'fail') }
}

/** Seconds by which the phone's clock, which dates what it sends, may differ from the service's. */
const clockDifference = 600

/** Looks for a message without an answer in its conversation, however much has been written since. */
async function findArrived(client: MessagingClient, message: UnsentMessage) {
  const { conversationID, sentAs, time } = message
  let page: MessagePage | undefined
  do {
    const nextReqMessageID = page?.nextReqMessageID
    page = await readPage(client, { conversationID, nextReqMessageID, count: 20 })
    const arrived = page.messageList.find(({ ID }) => ID === sentAs)
    if (arrived) return arrived
  } while (!page.isCompleted && (page.messageList[0]?.time ?? 0) > time - clockDifference)
}

function make(client: MessagingClient, message: Outgoing & { ID?: string }) {
  const { ID, conversationID, conversationType, type, payload } = message
  const to = { to: conversationID.slice(conversationType.length), conversationType }
  if (type === 'TIMTextElem')
    return client.createTextMessage({ ...to, payload: { text: payload.text } })
  if (type === 'TIMCustomElem')
    return client.createCustomMessage({ ...to, payload: payload as CustomPayload })
  const file = pictures.get(ID!)
  if (!file) throw new Error('the picture is gone')
  return client.createImageMessage({ ...to, payload: { file: file as File } })
}

const hint = {
  messageControlInfo: { excludedFromUnreadCount: true, excludedFromLastMessage: true },
}
async function sendNow(client: MessagingClient, message: UnsentMessage) {
  // While it waited for the connection, somebody else may have logged in.
  if (client.getLoginUser() !== message.from) throw new Error('another rider')
  const arrived = message.sentAs && (await findArrived(client, message))
  if (arrived) return arrived
  const former = made.get(message.ID)
  const own = former ?? make(client, message)
  made.set(message.ID, own)
  change(message.ID, { sentAs: own.ID, time: own.time })
  const options = message.isHint ? hint : undefined
  const { data } = await (former
    ? client.resendMessage(own, options)
    : client.sendMessage(own, options))
  return data.message
}

/** Sends a message of the outbox, unless it has arrived. Where that fails, the answer brings it back. */
export async function sendUnsent(message: ImMessage): Promise<Answer<ImMessage>> {
  const { ID } = message
  change(ID, { state: 'sending' })
  let answer = await ask((client) => sendNow(client, find(ID)!))
  const unsent = find(ID)
  // The rider sees it in the chat already.
  if (!unsent) return known(message)
  // Perhaps only the answer was lost.
  if (answer.code !== 200 && unsent.sentAs)
    answer = await ask(async (client) => (await findArrived(client, unsent)) ?? missing())
  if (answer.code !== 200) {
    change(ID, { state: 'failed' })
    return { ...answer, data: message }
  }
  emit(`ownMessage${answer.data.conversationID}`, answer.data)
  forgetUnsent(message)
  return answer
}

type Outgoing = Pick<UnsentMessage, 'conversationID' | 'conversationType' | 'type' | 'payload'>
const outgoing = (to: string, kind: string, type: string, payload: object): Outgoing => {
  const conversationType = kind === 'GROUP' ? 'GROUP' : 'C2C'
  return { conversationID: conversationType + to, conversationType, type, payload }
}
export const createTextMessage = (to: string, kind: string, text: string) =>
  outgoing(to, kind, 'TIMTextElem', { text })
/** Always goes to one person. */
export const createCustomMessage = (to: string, payload: CustomPayload) =>
  outgoing(to, 'C2C', 'TIMCustomElem', payload)

let count = 0
function addToOutbox(content: Outgoing, isHint = false) {
  const { openId: from = '', avatarUrl: avatar } = store.userInfo
  const written = now()
  const ID = `unsent-${written}-${++count}`
  const time = Math.floor(written / 1000)
  const message = {
    ...content,
    ID,
    from,
    avatar,
    time,
    isHint,
    flow: 'out',
    state: 'sending',
  } as const
  setOutbox([...outbox.value, message])
  return message
}
export const sendMessageBase = (content: Outgoing) => sendUnsent(addToOutbox(content))
/** Sends what counts as unread for nobody and never stands as the last message. */
export const sendMessageHint = (content: Outgoing) => sendUnsent(addToOutbox(content, true))
/** Sends a warning that the rider's own app shows him: where it fails, nobody wants it again. */
export const sendWarning = (content: Outgoing) =>
  ask(async (client) => {
    const { data } = await client.sendMessage(make(client, content), hint)
    emit(`ownMessage${content.conversationID}`, data.message)
    return data.message
  })
/** One copy is made after the other: a phone may lack the memory for several. */
let lastCopy: Promise<unknown> = Promise.resolve()
/** The chosen picture stands in the chat at once; only its copy is kept and sent. */
export async function sendMessageImage(
  to: string,
  kind: string,
  chosen: Blob,
  makeCopy: () => Promise<File>,
) {
  const message = addToOutbox(outgoing(to, kind, 'TIMImageElem', preview(chosen)))
  const copy = lastCopy.then(makeCopy).catch(() => undefined)
  lastCopy = copy
  const file = await copy
  if (!file) {
    // It can't be read, so another try wouldn't help.
    forgetUnsent(message)
    return { code: 0, message: '', data: message }
  }
  void keepPicture(message.ID, file)
  return sendUnsent(message)
}
