/*
 * Tests the chat connection against the development server, which runs in the same process: the
 * stubbed fetch hands requests to `api`, always in the world named tim. The platform module is
 * replaced so that the code under test gets the very client whose login and logout are spied on
 * here. Further clients from playService act as other riders or other phones. The tests share that
 * client, the store and the network switches, so beforeEach has to disconnect and log the rider in
 * anew.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { watch } from 'vue'
import { CallFailure } from '@/api/client'
import { syncUnReadMessage } from '@/common/notify'
import { connect, disconnect, reconnect } from '@/common/tim'
import * as tim from '@/common/tim'
import { playService } from '@/platform/dev/messaging'
import { createMessagingClient, type MessagingClient } from '@/platform/messaging'
import { on, storage } from '@/runtime'
import { setLogin, store } from '@/store'
import type { ImMessage } from '@/types/chat'
import type { UserInfo } from '@/types/user'
import { createApi } from '../../server/api'
import { issueToken } from '../../server/token'

vi.mock('@/platform/messaging', () => ({ createMessagingClient: vi.fn() }))

const api = createApi()
let offline = false
/** Ends what is under way, too. */
let cut = () => {}
const asked: string[] = []

/** The service of a world of its own, as any window reaches it. */
const client: MessagingClient = playService()
vi.mocked(createMessagingClient).mockResolvedValue(client)
const logIn = vi.spyOn(client, 'login')
const logOut = vi.spyOn(client, 'logout')

/**
 * Goes to the server directly and not through fetch, so it works offline and isn't counted in
 * `asked`. One call prepares one answer; two refusals need two calls.
 */
const next = (path: string, answer: unknown) =>
  api.request('/api/_dev/next', {
    method: 'POST',
    headers: { cookie: 'world=tim' },
    body: JSON.stringify({ path, answer }),
  })

beforeEach(async () => {
  offline = false
  vi.stubGlobal('localStorage', { setItem() {}, removeItem() {} })
  vi.stubGlobal('fetch', (address: string, init: RequestInit = {}) => {
    if (offline) return Promise.reject(new TypeError('offline'))
    const path = address.replace(/^https?:\/\/[^/]+/, '')
    asked.push(path)
    const headers = { ...(init.headers as Record<string, string>), cookie: 'world=tim' }
    // Each request adds its own rejection to the chain in `cut`, so one cut() fails all that are
    // pending. For requests already answered it changes nothing, as a settled race stays settled.
    const lost = new Promise<Response>((_, reject) => {
      const before = cut
      cut = () => (before(), reject(new TypeError('lost')))
    })
    return Promise.race([api.request(path, { ...init, headers }), lost])
  })
  // The network has to be back before this, as a logout may need it. The counters are cleared
  // last, so that a test doesn't count what this preparation asked for.
  await disconnect()
  storage.remove('tim_token')
  logInAs('rider')
  asked.length = 0
  logIn.mockClear()
  logOut.mockClear()
})

const logInAs = (openId: string) =>
  setLogin({ userInfo: { openId } as UserInfo, token: issueToken(openId) })

const signatures = () => asked.filter((path) => path.startsWith('/api/chat/getToken')).length

// The first two calls aren't awaited, so all three are made before any of them can finish. The
// last wish holds, at the price of a single signature and a single login.
test('connecting, disconnecting and connecting in one turn logs in once', async () => {
  void connect('rider')
  void disconnect()
  await connect('rider')
  expect(client.getLoginUser()).toBe('rider')
  expect([signatures(), logIn.mock.calls.length]).toEqual([1, 1])
  expect(storage.get('tim_token')).toBeTruthy()
})

// The signature handed over is refused, one new one is fetched, and that is refused as well. There
// it must stop: one signature, two logins, nobody connected, and no endless loop.
test('an expired signature is replaced once, whatever comes of it', async () => {
  await next('im/login', 'refused')
  await next('im/login', 'refused')
  await connect('rider', issueToken('rider'))
  expect([signatures(), logIn.mock.calls.length]).toEqual([1, 2])
  expect(client.getLoginUser()).toBe('')
})

test('nobody is connected in the name of a former rider who could not be logged out', async () => {
  await connect('rider')
  // With both logouts failing, the client still belongs to the former rider. The conversation list
  // must be empty meanwhile, or lin would be shown chats that aren't his.
  logOut.mockRejectedValueOnce(new Error()).mockRejectedValueOnce(new Error())
  logInAs('lin')
  await connect('lin')
  expect(client.getLoginUser()).toBe('rider')
  expect(tim.conversationList.value).toEqual([])
  await reconnect()
  expect(client.getLoginUser()).toBe('lin')
})

test('after a start without signal the network brings the connection, and waiting calls go on', async () => {
  offline = true
  // Resolves although its requests are rejected. No online event is sent afterwards, so the list
  // call below has to get its answer without one.
  await connect('rider')
  offline = false
  const { data } = await tim.getConversationList()
  expect(data.length).toBeGreaterThan(10)
  expect(store.unReadMessage.imCount).toBe(100)
})

test('a chat that opens before the launch has connected its rider does so itself', async () => {
  const { data } = await tim.getConversationList()
  expect(data.length).toBeGreaterThan(10)
  // Finds the rider connected by the list call above, so the count stays at one login.
  await connect('rider')
  expect(logIn).toHaveBeenCalledTimes(1)
})

test('a chat that is opened offline learns that the line is lost', async () => {
  await connect('rider')
  offline = true
  // The login from before doesn't hide the loss: the caller gets a CallFailure that it can tell
  // from an empty profile.
  await expect(tim.getConversationProfile('C2Clin')).rejects.toBeInstanceOf(CallFailure)
})

test('the service ends a login: a new signature brings it back; after one on another phone, the rider', async () => {
  await connect('rider')
  await next('im/events', 'refused')
  await tim.setAllMessageRead()
  // The first login is that of connect, the second the return with a new signature.
  await vi.waitFor(() => expect(logIn).toHaveBeenCalledTimes(2))
  await vi.waitFor(() => expect(client.getLoginUser()).toBe('rider'))

  // Two more clients log in under the same name, which pushes the first one out. An automatic
  // return would push out another phone in turn, so reconnect must leave him logged out and only
  // resume brings him back.
  for (let i = 0; i < 2; i++)
    await playService().login({ userID: 'rider', userSig: issueToken('rider') })
  await vi.waitFor(() => expect(client.getLoginUser()).toBe(''))
  await reconnect()
  expect(client.getLoginUser()).toBe('')
  // A tap that brings him back may be meant for a conversation.
  const lengths: number[] = []
  // The sync flush notes each value as it is set; the default one would merge changes and could
  // miss a list that is empty for a moment.
  watch(tim.conversationList, (list) => lengths.push(list.length), { flush: 'sync' })
  await tim.resume()
  expect(client.getLoginUser()).toBe('rider')
  expect(lengths).not.toContain(0)
})

test('messages and read marks pass between two riders, through a lost network too', async () => {
  const lin = playService()
  await lin.login({ userID: 'lin', userSig: issueToken('lin') })
  await connect('rider')

  // Collects the names of the events in the order they come, because the message itself has to
  // arrive before the news about list and total.
  const told: string[] = []
  const texts: string[] = []
  on('newMessageC2Clin', ({ payload }: ImMessage) => {
    told.push('newMessage')
    texts.push(payload.text)
  })
  on('messageListUpdate', () => void told.push('messageListUpdate'))
  on('unReadTotal', () => void told.push('unReadTotal'))

  const write = (text: string) =>
    lin.sendMessage(
      lin.createTextMessage({ to: 'rider', conversationType: 'C2C', payload: { text } }),
    )
  await write('在吗')
  await vi.waitFor(() => expect(texts).toEqual(['在吗']))
  expect(told).toEqual(['newMessage', 'messageListUpdate', 'unReadTotal'])

  const read = vi.fn()
  on('readMessageC2Clin', read)
  // Lin's read mark has to lead back to this message, so its ID is compared with that of the
  // event.
  const { data } = await tim.sendMessageBase(tim.createTextMessage('lin', 'C2C', '在'))
  await lin.setMessageRead({ conversationID: 'C2Crider' })
  await vi.waitFor(() => expect(read.mock.lastCall?.[0]).toMatchObject({ ID: data.ID }))

  // New requests fail from here on, and cut() also ends the pending ones, such as one that waits
  // for events. Lin's client uses the same fetch, so his message fails too and must not turn up
  // later; the two after it must arrive once each and in order.
  offline = true
  cut()
  await expect(write('听得到吗')).rejects.toThrow()
  offline = false
  await write('一')
  await write('二')
  await vi.waitFor(() => expect(texts).toEqual(['在吗', '一', '二']))
})

test('news about a rider reach his counters at once', async () => {
  await connect('rider')
  // Brings the counter up to date first, so that the rise by one can come from nothing but the
  // request below, which goes to the server directly in lin's name.
  await syncUnReadMessage()
  const before = store.unReadMessage.interactCount
  const headers = { cookie: 'world=tim', token: issueToken('lin') }
  const body = JSON.stringify({ openId: 'rider' })
  await api.request('/api/common/setHeed', { method: 'POST', headers, body })
  await vi.waitFor(() => expect(store.unReadMessage.interactCount).toBe(before + 1))
})

test('who has no chats, groups and blocked riders may get answers without lists', async () => {
  await connect('rider')
  // Covers both shapes of an answer without a list, an object that lacks it and no data at all.
  // Each must become an empty array, so that callers can go through it without a check.
  vi.spyOn(client, 'getConversationList').mockResolvedValueOnce({ data: {} })
  vi.spyOn(client, 'getGroupList').mockResolvedValueOnce({ data: {} })
  vi.spyOn(client, 'getBlacklist').mockResolvedValueOnce({ data: undefined })
  for (const read of [tim.getConversationList, tim.getGroupList, tim.getBlackList])
    expect(await read()).toMatchObject({ code: 200, data: [] })
})

test("a late answer doesn't bring back a conversation that was deleted meanwhile", async () => {
  await connect('rider')
  // Taken before the spy is set, so this is a real answer that still contains the conversation. It
  // is held back until the deletion is through and then delivered as if it had been slow.
  const old = await client.getConversationList()
  let answer = () => {}
  const late = new Promise<typeof old>((resolve) => (answer = () => resolve(old)))
  vi.spyOn(client, 'getConversationList').mockReturnValueOnce(late)
  // Within this test the name means the pending call and hides the list of requested paths above.
  const asked = tim.getConversationList()
  const ids = () => tim.conversationList.value.map(({ conversationID }) => conversationID)
  expect(await tim.deleteConversation('C2Cyezi')).toBe('success')
  await vi.waitFor(() => expect(ids()).not.toContain('C2Cyezi'))
  answer()
  await asked
  expect(ids()).not.toContain('C2Cyezi')
})
