import { computed, effectScope, onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { retryForAWhile } from '@/common/asking/second_chance'
import { forgetUnsent, getMessageList, outbox } from '@/common/tim'
import { wait } from '@/common/timing/wait'
import { on } from '@/runtime'
import { store } from '@/store'
import type { ImMessage, MessagePage } from '@/types/chat'

/** A copy, since the messaging library goes on using its own. */
export interface ChatMessage extends ImMessage {
  /** The first of its day in the page it came with. */
  opensDay?: boolean
  state?: 'sending' | 'failed'
}

/** Cards travel as JSON in a text; plain words stay as they are. */
function parse(message: ChatMessage): ChatMessage {
  const payload = { ...message.payload }
  try {
    payload.data = JSON.parse(payload.data)
  } catch {
    // A plain word.
  }
  return { ...message, payload }
}

const dayOf = ({ time }: ImMessage) => new Date(time * 1000).toDateString()

const parsePage = ({ messageList }: MessagePage): ChatMessage[] =>
  messageList.map((message, i) => ({
    ...parse(message),
    opensDay: !i || dayOf(message) !== dayOf(messageList[i - 1]!),
  }))

/**
 * An own message may be confirmed after the answer to it has come: it goes to its place in time.
 */
function insert(list: ChatMessage[], message: ChatMessage) {
  const isBefore = ({ time, flow }: ChatMessage) =>
    time < message.time || (time === message.time && (flow === 'out' || message.flow === 'in'))
  return list.toSpliced(list.findLastIndex(isBefore) + 1, 0, message)
}

function openMessages(conversationID: string) {
  /** Oldest first. */
  const list = shallowRef<ChatMessage[]>([])
  const state = shallowReactive({
    loading: false,
    failed: false,
    /** The first page has come. */
    started: false,
    isCompleted: false,
    /** The newest messages were asked for in vain. */
    isBehind: false,
  })
  let cursor = ''

  const has = (ID?: string) => list.value.some((known) => known.ID === ID)
  const isNew = ({ ID }: ImMessage) => !has(ID)

  /** A message may be read before its sender hears that it went out. */
  const readByPeer = new Set<string>()
  function markRead({ ID }: ImMessage) {
    readByPeer.add(ID)
    const index = list.value.findIndex((message) => message.ID === ID)
    const message = list.value[index]
    if (message && !message.isPeerRead)
      list.value = list.value.with(index, { ...message, isPeerRead: true })
  }
  function add(message: ImMessage) {
    if (!isNew(message)) return
    const isPeerRead = message.isPeerRead || readByPeer.has(message.ID)
    list.value = insert(list.value, { ...parse(message), isPeerRead })
  }

  function setCursor(page: MessagePage) {
    cursor = page.nextReqMessageID
    state.isCompleted = page.isCompleted
  }

  /** Loads the newest page, and each time after that an older one. */
  async function load(): Promise<void> {
    if (state.loading || state.isCompleted) return
    state.loading = true
    state.failed = false
    const before = cursor
    const { code, data } = await getMessageList(conversationID, before)
    // The sign of waiting above the older messages stands long enough to be seen.
    if (code === 200 && state.started) await wait(500)
    state.loading = false
    // The list has begun anew meanwhile: other messages come before it now.
    if (cursor !== before) return load()
    state.failed = code !== 200
    if (state.failed) return
    setCursor(data)
    list.value = [...parsePage(data).filter(isNew), ...list.value]
    state.started = true
  }

  /** Loads the messages missed while the connection was lost; answers whether that worked. */
  async function catchUp() {
    if (!state.started) {
      await load()
      return state.started
    }
    const { code, data } = await getMessageList(conversationID)
    state.isBehind = code !== 200
    if (state.isBehind) {
      retryForAWhile()
      return false
    }
    const page = parsePage(data)
    const missed = page.filter(isNew)
    page.filter(({ isPeerRead }) => isPeerRead).forEach(markRead)
    if (!missed.length) return true
    const isGapClosed = missed.length < page.length || data.isCompleted
    if (isGapClosed) list.value = missed.reduce(insert, list.value)
    else {
      // Older ones may be missing too: begin anew with this page and what has come since.
      const since = list.value.filter(({ time }) => time >= page[0]!.time)
      list.value = since.reduce(insert, page)
      setCursor(data)
    }
    return true
  }

  const ownUnsent = () =>
    outbox.value.filter(
      (one) => one.conversationID === conversationID && one.from === store.userInfo.openId,
    )
  const unsent = computed(() => ownUnsent().map(parse))
  // A message whose answer was lost may turn up in the list.
  watch(
    list,
    () =>
      ownUnsent()
        .filter(({ sentAs }) => has(sentAs))
        .forEach(forgetUnsent),
    {
      flush: 'sync',
    },
  )
  const shown = computed(() => unsent.value.reduce(insert, list.value))
  on(`ownMessage${conversationID}`, add)
  on(`newMessage${conversationID}`, add)
  on(`readMessage${conversationID}`, markRead)
  on('messagesMissed', catchUp)
  return { list, unsent, shown, state, load, catchUp }
}

export type Messages = ReturnType<typeof openMessages>

function openShared(conversationID: string) {
  // Independent of the first page: it lives as long as any page shows the conversation.
  const scope = effectScope(true)
  return { messages: scope.run(() => openMessages(conversationID))!, scope, users: 0 }
}
const sharedMessages = new Map<string, ReturnType<typeof openShared>>()

/** The messages of one conversation, the same for every page that shows it. */
export function useMessages(conversationID: string) {
  const shared = sharedMessages.get(conversationID) ?? openShared(conversationID)
  sharedMessages.set(conversationID, shared)
  shared.users++
  onScopeDispose(() => {
    shared.users--
    if (shared.users > 0) return
    shared.scope.stop()
    sharedMessages.delete(conversationID)
  })
  return shared.messages
}
