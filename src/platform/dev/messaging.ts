import type { ImMessage } from '@/types/chat'
import type { MessagingClient, MessagingEvents } from '../messaging'

const refusal = (code: number, message: string) => Object.assign(new Error(message), { code })
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Plays the messaging library over the stand-in server, with its habits and its refusals. */
export function playService(): MessagingClient {
  const handlers = new Map<string, Set<(event: any) => void>>()
  let user = ''
  let userSig = ''
  let loggingIn = false
  let ready = false
  /** This client's name at the server, a new one for every login. */
  let session = ''

  function tell<E extends keyof MessagingEvents>(name: E, data: MessagingEvents[E]) {
    for (const handler of handlers.get(name) ?? []) {
      try {
        handler({ name, data })
      } catch {
        // The library swallows it too.
      }
    }
  }

  async function ask(call: string, body: object = {}) {
    const response = await fetch(`/api/im/${call}`, {
      method: 'POST',
      headers: { token: userSig, 'content-type': 'application/json' },
      body: JSON.stringify({ ...body, window: session }),
    })
    const { code, message, data } = await response.json()
    if (code !== 200) throw refusal(code, message)
    return { data }
  }

  const call =
    (name: string) =>
    async (body?: object | string): Promise<any> => {
      if (!ready) throw refusal(2024, 'not ready')
      return ask(name, typeof body === 'string' ? { conversationID: body } : body)
    }

  function end() {
    user = ''
    session = ''
    ready = false
  }

  /** Each question waits at the server until there is something to tell. */
  async function listen(own: string) {
    let after = 0
    let connected = true
    while (session === own) {
      try {
        const { data } = await ask('events', { after })
        if (session !== own) return
        if (!connected) tell('netStateChange', { state: 'connected' })
        connected = true
        after = data.last
        for (const event of data.events) tell(event.name, event.data)
        if (data.events.some(({ name }: { name: string }) => name === 'kickedOut')) end()
      } catch (error) {
        if (session !== own) return
        const { code } = error as { code?: number }
        if (code === 402) {
          end()
          tell('kickedOut', { type: 'userSigExpired' })
        } else if (code === 404) {
          // The server has been started anew.
          after = 0
          await ask('login', { userID: user }).catch(() => pause(1000))
        } else {
          if (connected) tell('netStateChange', { state: 'disconnected' })
          connected = false
          await pause(500)
        }
      }
    }
  }

  const create =
    (type: string) =>
    ({ to, conversationType, payload }: any): ImMessage => ({
      ID: crypto.randomUUID(),
      conversationID: conversationType + to,
      conversationType,
      from: user,
      flow: 'out',
      type,
      payload,
      time: Math.floor(Date.now() / 1000),
    })

  async function upload(file: File) {
    const form = new FormData()
    form.append('file', file)
    const headers = { token: userSig }
    const response = await fetch('/api/common/imageUpload', { method: 'POST', headers, body: form })
    const { code, message, data } = await response.json()
    if (code !== 200) throw refusal(code, message)
    return data.url
  }

  async function sendMessage(message: ImMessage, options?: object) {
    const { ID, conversationID, conversationType, type, payload } = message
    const picture = payload.file && (await upload(payload.file))
    return call('sendMessage')({
      ID,
      to: conversationID.slice(conversationType.length),
      conversationType,
      type,
      payload,
      picture,
      silent: options !== undefined,
    })
  }

  return {
    async login({ userID, userSig: signature }) {
      if (loggingIn) throw refusal(2025, 'logging in')
      if (user) return { data: { repeatLogin: true } }
      loggingIn = true
      userSig = signature
      session = crypto.randomUUID()
      try {
        await ask('login', { userID })
      } catch (error) {
        end()
        throw (error as { code?: number }).code ? refusal(70001, 'userSig expired') : error
      } finally {
        loggingIn = false
      }
      user = userID
      ready = true
      void listen(session)
      queueMicrotask(() => tell('sdkStateReady', undefined))
      return { data: {} }
    },
    async logout() {
      if (user) await ask('logout')
      end()
    },
    isReady: () => ready,
    getLoginUser: () => user,
    on: (name, handler) => void handlers.set(name, (handlers.get(name) ?? new Set()).add(handler)),

    createTextMessage: create('TIMTextElem'),
    createImageMessage: create('TIMImageElem'),
    createCustomMessage: create('TIMCustomElem'),
    sendMessage,
    resendMessage: sendMessage,

    getMessageList: call('getMessageList'),
    setMessageRead: call('setMessageRead'),
    setAllMessageRead: call('setAllMessageRead'),
    getConversationList: call('getConversationList'),
    getConversationProfile: call('getConversationProfile'),
    deleteConversation: call('deleteConversation'),
    getBlacklist: call('getBlacklist'),
    addToBlacklist: call('addToBlacklist'),
    removeFromBlacklist: call('removeFromBlacklist'),
    getGroupList: call('getGroupList'),
    getGroupMemberList: call('getGroupMemberList'),
    setMessageRemindType: call('setMessageRemindType'),
  }
}
