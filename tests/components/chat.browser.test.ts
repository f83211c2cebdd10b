/*
 * Runs the chat pages in a browser on top of one fake messaging client, whose answers the tests
 * decide. A test sets the history that getMessageList returns, mounts a page, then types, clicks
 * or emits events such as messagesMissed, and polls what is drawn. Before a test the rider is
 * logged in and connected; afterwards the outbox is emptied and he is logged out. The client lives
 * for the whole file and just two of its mocks are cleared in between, so counts of other calls
 * need clearing in the test itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { bringBackForm, takePhotos } from '@/common/forms/kept_form'
import { connect, getConversationList } from '@/common/tim'
import { forgetUnsent, outbox } from '@/common/chats/tim_outbox'
import ChatMessage from '@/components/chat/chat-message.vue'
import GroupInfo from '@/pages/common/chat/group-info.vue'
import ServiceChat from '@/pages/common/chat/service-chat.vue'
import SingleChat from '@/pages/common/chat/single-chat.vue'
import MessageCenter from '@/pages/common/message/message-center.vue'
import { pickPictures } from '@/platform/media'
import { createMessagingClient } from '@/platform/messaging'
import { emit, storage, topPage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import type { ImMessage } from '@/types/chat'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

// Vitest lifts this above the imports, so the app gets this factory from the start. It returns
// undefined until it is given the client further down.
vi.mock('@/platform/messaging', () => ({ createMessagingClient: vi.fn() }))
// With spy the real functions go on working, while a single call, such as one of pickPictures, can
// be replaced.
vi.mock('@/platform/media', { spy: true })

/**
 * Not reset between tests, so two messages share an ID only where a test hands over the same one
 * again.
 */
let count = 0
/**
 * Builds an incoming text from lin. Since more is spread last it can override any field, the
 * payload included. The time is in seconds.
 */
const text = (words: string, more: Partial<ImMessage> = {}): ImMessage => ({
  ID: String(++count),
  conversationID: 'C2Clin',
  conversationType: 'C2C',
  from: 'lin',
  flow: 'in',
  type: 'TIMTextElem',
  payload: { text: words },
  time: 1_700_000_000,
  ...more,
})
/**
 * A string goes into the card untouched, so data that is no JSON, such as msg-simple, can be
 * tried. Other values are serialised.
 */
const card = (data: unknown, extension = '') =>
  text('', {
    type: 'TIMCustomElem',
    payload: { data: typeof data === 'string' ? data : JSON.stringify(data), extension },
  })

/**
 * C2C and lin give C2Clin, the conversation that openChat opens.
 */
const sentTo = ({ to, conversationType }: any) => ({ conversationID: conversationType + to })
/**
 * Sending and resending succeed by default and hand back the very object they were given, so a
 * message keeps its ID from creation to confirmation.
 */
const client = {
  login: async () => {},
  logout: async () => {},
  isReady: () => true,
  getLoginUser: vi.fn(() => ''),
  on: () => {},
  createCustomMessage: ({ payload, ...to }: any) =>
    text('', { flow: 'out', type: 'TIMCustomElem', payload, ...sentTo(to) }),
  // The payload with the file is dropped; a test that needs the file reads it from the arguments
  // of a spy on this method.
  createImageMessage: ({ payload: _, ...to }: any) =>
    text('', { flow: 'out', type: 'TIMImageElem', ...sentTo(to) }),
  createTextMessage: ({ payload, ...to }: any) =>
    text(payload.text, { flow: 'out', from: 'rider', ...sentTo(to) }),
  sendMessage: vi.fn(async (message: ImMessage) => ({ data: { message } })),
  resendMessage: vi.fn(async (message: ImMessage) => ({ data: { message } })),
  setMessageRead: vi.fn(async () => {}),
  getBlacklist: async () => ({ data: [] }),
  getConversationProfile: async () => ({
    data: { conversation: { type: 'C2C', userProfile: { userID: 'lin', nick: '林间有风' } } },
  }),
  getMessageList: vi.fn(),
  getConversationList: vi.fn(),
  getGroupMemberList: async () => ({ data: { memberList: [{ userID: 'lin', nick: '林' }] } }),
  setMessageRemindType: vi.fn(async () => {}),
}
vi.mocked(createMessagingClient).mockResolvedValue(client as never)

/**
 * Completion follows from the cursor: without one the history ends here, with one such as 'before'
 * there is an older page to ask for.
 */
const page = (messageList: ImMessage[], nextReqMessageID = '') => ({
  data: { messageList, nextReqMessageID, isCompleted: !nextReqMessageID },
})

// An unsent message outlives the page it was written on, so one left behind could stand in the
// next test's chat.
afterEach(() => {
  outbox.value.forEach(forgetUnsent)
  setLogout()
})
// Both lookups of user data fail, so the pages have to do without them. The reset takes the
// answers of getMessageList away, queued ones included, so a test gives its own history before it
// opens a chat. Clearing sendMessage just forgets its calls; it goes on succeeding.
beforeEach(async () => {
  vi.spyOn($api, 'getSomeUserInfo').mockRejectedValue(new Error())
  vi.spyOn($openApi.motorCommon, 'getUserCpInfo').mockRejectedValue(new Error())
  client.getMessageList.mockReset()
  client.sendMessage.mockClear()
  setLogin({ userInfo: { openId: 'rider' } as UserInfo, token: 'token' })
  await connect('rider', 'signature')
  client.getLoginUser.mockReturnValue('rider')
})

/**
 * Resolves once the input field is there, which can be before the history is drawn, so tests still
 * wait for their messages. The bubbles are looked up anew at each call.
 */
async function openChat() {
  const { host, page: opened } = await mount(SingleChat, {}, { conversationId: 'C2Clin' })
  await vi.waitFor(() => expect(host.querySelector('textarea')).toBeTruthy())
  return { host, page: opened, bubbles: () => [...host.querySelectorAll('.message')] }
}

/**
 * Setting value from a script fires no event, so the input event tells the page of it. The tick
 * lets the change take effect before Enter is pressed.
 */
async function write(host: HTMLElement, words: string) {
  const field = host.querySelector('textarea')!
  field.value = words
  field.dispatchEvent(new Event('input'))
  await nextTick()
}
const pressEnter = (host: HTMLElement, more = {}) =>
  host
    .querySelector('textarea')!
    .dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', ...more }))

/** The keys that send a failed message again. */
const again = (host: HTMLElement) => host.querySelectorAll<HTMLElement>('.again')

test('no message that another app wrote blanks the chat', async () => {
  // Among these are data that is no object, an extension that is broken or null, lists that are a
  // string or hold null, and a picture without its data. The good item next to a null one still
  // has to be drawn.
  const odd = [
    card(null),
    card('123'),
    card('msg-simple', '{'),
    card('msg-simple', 'null'),
    card({ src: '22' }),
    card({ src: '28', content: { subOrderList: 'x', customField: [null] } }),
    card({ subtype: 'welcome_msg' }),
    card({
      subtype: 'welcome_msg',
      content: { title: '菜单', items: [null, { content: '问题' }] },
    }),
    text('', { type: 'TIMImageElem', payload: {} }),
    text('<img src=x onerror=alert(1)>'),
  ]
  client.getMessageList.mockResolvedValue(page(odd))
  const { host } = await openChat()
  // This is the last message of the list. Finding its markup in textContent shows that it was
  // drawn as text and not turned into an element.
  await vi.waitFor(() => expect(host.textContent).toContain('<img src=x onerror=alert(1)>'))
  expect(host.textContent).toContain('问题')
})

test('a new chat opens also when its answer has no list', async () => {
  // The list is absent, not empty, and has to be taken as no messages.
  client.getMessageList.mockResolvedValue({ data: { isCompleted: true } })
  const { host } = await openChat()
  await vi.waitFor(() => expect(host.textContent).toContain('沟通过程中请文明用语'))
})

test('who writes to somebody for the first time is warned also when the connection came late', async () => {
  client.getMessageList.mockResolvedValue(page([]))
  const profile = await client.getConversationProfile()
  // Holds back the profile until open is called. Meanwhile messagesMissed fetches the empty
  // history, so the list is known before the person is, and the notice has to appear in that order
  // too.
  let open = () => {}
  vi.spyOn(client, 'getConversationProfile').mockImplementationOnce(
    () => new Promise((resolve) => (open = () => resolve(profile))),
  )
  const { host } = await mount(SingleChat, {}, { conversationId: 'C2Clin' })
  emit('messagesMissed')
  await expect.poll(() => client.getMessageList.mock.calls.length).toBe(1)
  open()
  await expect.poll(() => host.textContent).toContain('沟通过程中请文明用语')
})

test('no message is left out when many were missed while older ones were loading', async () => {
  const batch = (name: string, time: number) =>
    Array.from({ length: 15 }, (_, i) => text(`${name}${i}`, { time: time + i }))
  // Four batches of 15 messages, starting 100 seconds apart, from oldest to newest. The chat opens
  // with the second one.
  const [older, known, missed, newest] = ['甲', '乙', '丙', '丁'].map((name, i) =>
    batch(name, 1_700_000_000 + i * 100),
  )
  const answers: Record<string, ReturnType<typeof page>> = {
    '': page(known!, 'known'),
    known: page(older!),
    newest: page([...known!, ...missed!], 'known'),
  }
  // While holds is set, a call waits under its cursor until the test releases it. The answer is
  // picked before the wait, so a later change to answers doesn't reach a call already made.
  const held: Record<string, () => void> = {}
  let holds = false
  client.getMessageList.mockImplementation(async ({ nextReqMessageID: cursor = '' }) => {
    const answer = answers[cursor]
    if (holds) await new Promise<void>((resolve) => (held[cursor] = resolve))
    return answer
  })
  const { host, bubbles } = await openChat()
  await expect.poll(() => bubbles().length).toBe(15)
  holds = true
  const scroller = host.querySelector('.scroller')!
  // This scroller counts from its bottom, where scrollTop is 0, so its top lies at a negative
  // value. Getting there asks for the older page.
  scroller.scrollTop = -scroller.scrollHeight
  await expect.poll(() => held.known).toBeTruthy()
  // The latest page now leaves a gap: the missed batch lies between it and what is drawn, and is
  // reached through the cursor 'newest'.
  answers[''] = page(newest!, 'newest')
  emit('messagesMissed')
  await expect.poll(() => held['']).toBeTruthy()
  emit('newMessageC2Clin', text('刚到', { time: 1_700_000_900 }))
  // Turned off before the release, so the call that fills the gap is answered at once, while the
  // older page stays held.
  holds = false
  held['']!()
  await expect.poll(() => host.textContent).toContain('丁0')
  held.known!()
  const words = () => bubbles().map((one) => one.querySelector('.bubble')?.textContent)
  const all = [known, missed, newest].flatMap((part) => part!.map(({ payload }) => payload.text))
  // Three batches of 15 and the live message make 46. The known batch came twice and has to stand
  // once. The slice leaves aside what the older page puts above.
  await expect.poll(() => words().slice(-46)).toEqual([...all, '刚到'])
})

test('missed messages come also when the first look for them is lost, and count as read', async () => {
  const known = text('在吗')
  client.getMessageList.mockResolvedValueOnce(page([known]))
  const { host } = await openChat()
  await expect.poll(() => host.textContent).toContain('在吗')
  // The first look fails and no second event is emitted, so the chat has to look again by itself.
  client.getMessageList
    .mockRejectedValueOnce(new Error('lost'))
    .mockResolvedValue(page([known, text('到了')]))
  // Opening the chat may already have reported it as read, so the count starts afresh for the
  // missed message.
  client.setMessageRead.mockClear()
  emit('messagesMissed')
  await expect.poll(() => host.textContent).toContain('到了')
  expect(client.setMessageRead).toHaveBeenCalled()
})

test('older pages come above, a new message redraws no other, and each stands once', async () => {
  const day = 86_400
  // The first five are a day older than the other ten, which gives the two time labels counted
  // below.
  const newest = Array.from({ length: 15 }, (_, i) =>
    text(`新${i}`, { time: 1_700_000_000 + (i < 5 ? 0 : day) }),
  )
  const older = Array.from({ length: 20 }, (_, i) => text(`旧${i}`))
  // The older page repeats the first message of the newer one, so 15 and 21 have to come to 35
  // bubbles. Its messages share the time of that first one, so time alone can't tell that they
  // belong above.
  client.getMessageList
    .mockResolvedValueOnce(page(newest, 'before'))
    .mockResolvedValue(page([...older, newest[0]!]))
  const { host, bubbles } = await openChat()
  await vi.waitFor(() => expect(bubbles()).toHaveLength(15))
  expect(host.textContent!.match(/\d\d-\d\d \d\d:\d\d/g)).toHaveLength(2)

  const scroller = host.querySelector('.scroller')!
  scroller.scrollTop = -scroller.scrollHeight
  await vi.waitFor(() => expect(bubbles()).toHaveLength(35))
  expect(bubbles()[0]!.textContent).toContain('旧0')
  expect(client.getMessageList).toHaveBeenCalledTimes(2)

  const drawn = vi.spyOn(ChatMessage as unknown as { render: () => unknown }, 'render')
  const message = text('刚到')
  emit('newMessageC2Clin', message)
  // The same ID a second time adds nothing: 35 bubbles become 36, not 37.
  emit('newMessageC2Clin', message)
  await vi.waitFor(() => expect(bubbles()).toHaveLength(36))
  expect(drawn.mock.calls.length).toBeLessThanOrEqual(1)
})

test('an older page that was lost comes as soon as the line is back', async () => {
  setLogin({ userInfo: { openId: 'rider' } as UserInfo, token: 'token' })
  const newest = Array.from({ length: 15 }, (_, i) => text(`新${i}`))
  client.getMessageList
    .mockResolvedValueOnce(page(newest, 'before'))
    .mockRejectedValueOnce(new Error())
    .mockResolvedValue(page([text('旧')]))
  const { host, bubbles } = await openChat()
  await vi.waitFor(() => expect(bubbles()).toHaveLength(15))
  const scroller = host.querySelector('.scroller')!
  scroller.scrollTop = -scroller.scrollHeight
  await vi.waitFor(() => expect(host.textContent).toContain('加载失败'))
  // Nobody scrolls again; the browser's online event alone has to bring the page and take the
  // failure notice away.
  dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(bubbles()[0]!.textContent).toContain('旧'))
  expect(host.textContent).not.toContain('加载失败')
})

test('a text that could not be sent stays, marked, and a tap sends the same; nothing but a text is sent', async () => {
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  const { host } = await openChat()
  const field = host.querySelector('textarea')!
  await write(host, '   ')
  pressEnter(host)
  await write(host, '晚上见')
  // So iPhones tell of the Enter that ends a composition.
  pressEnter(host, { keyCode: 229 })
  // Neither Enter counts: the first meets nothing but blanks, and the second carries keyCode 229
  // although the field holds a text.
  expect(client.sendMessage).not.toHaveBeenCalled()

  client.sendMessage.mockImplementationOnce(async (message: ImMessage) => {
    // So the library keeps it.
    client.getMessageList.mockResolvedValue(page([{ ...message, status: 'fail' }]))
    throw new Error('lost')
  })
  pressEnter(host)
  // Typed while the first text is failing. Neither the failure nor the second sending may
  // overwrite it.
  await write(host, '还在写')
  await expect.poll(() => document.querySelector('.toast')?.textContent).toContain('发送失败')
  await expect.poll(() => again(host)).toHaveLength(1)
  again(host)[0]!.click()
  await expect.poll(() => host.querySelector('.read')?.textContent).toContain('未读')
  // The very object goes out again, not a new message with a new ID. The history lists it as
  // failed as well, so one bubble has to stand for both.
  expect(client.resendMessage.mock.lastCall![0]).toBe(client.sendMessage.mock.lastCall![0])
  expect(host.querySelectorAll('.bubble.own')).toHaveLength(1)
  expect([again(host).length, field.value]).toEqual([0, '还在写'])
  await write(host, '')
})

test('a text that is written after the login has ended waits for the next one', async () => {
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  const { host } = await openChat()
  const field = host.querySelector('textarea')!
  await write(host, '我在')
  setLogout()
  await expect.poll(() => field.value).toBe('我在')
  await write(host, '我在路上')
  pressEnter(host)
  await expect.poll(() => topPage()!.route).toBe('pages/common/login/login')
  setLogin({ userInfo: { openId: 'rider' } as UserInfo, token: 'token' })
  await expect.poll(() => field.value).toBe('我在路上')
  // The text is still in the field after the login, but a login by itself sends nothing.
  expect(client.sendMessage).not.toHaveBeenCalled()
})

test('goods that a rider sends after his login has ended wait for the next one', async () => {
  client.getMessageList.mockResolvedValue(page([text('您好')]))
  const goodsData = JSON.stringify({ itemCode: 'C1', goodsName: '手套', price: 19.9 })
  const { host } = await mount(ServiceChat, {}, { goodsData })
  const offer = () =>
    [...host.querySelectorAll('button')].find((key) => key.textContent!.includes('发送商品'))
  await expect.poll(offer).toBeTruthy()
  setLogout()
  // Without a login the click leads to the login page and the offer stays, so a second click can
  // send it. The single call at the end shows that the first click was not queued.
  offer()!.click()
  await expect.poll(() => topPage()!.route).toBe('pages/common/login/login')
  setLogin({ userInfo: { openId: 'rider' } as UserInfo, token: 'token' })
  offer()!.click()
  await expect.poll(() => client.sendMessage.mock.lastCall?.[0].type).toBe('TIMCustomElem')
  expect(client.sendMessage).toHaveBeenCalledOnce()
})

test('a text that was on its way when the rider left the chat stands there when he is back', async () => {
  // Older than the text sent below, which gets 1_700_000_000, so that text is the second bubble.
  client.getMessageList.mockResolvedValue(page([text('在吗', { time: 1_600_000_000 })]))
  const { host } = await openChat()
  let answer = () => {}
  client.sendMessage.mockImplementationOnce(
    (message: ImMessage) =>
      new Promise((resolve) => (answer = () => resolve({ data: { message } }))),
  )
  await write(host, '出发了')
  pressEnter(host)
  await expect.poll(() => client.sendMessage.mock.lastCall?.[0].payload.text).toBe('出发了')
  // Here again is the chat opened anew, and hides the helper of that name. The history doesn't
  // list the text, so it has to come from what is kept outside the page.
  const again = await openChat()
  const own = () => again.bubbles()[1]?.textContent?.replace(/\s/g, '')
  await expect.poll(own).toBe('出发了发送中')
  answer()
  await expect.poll(own).toBe('出发了未读')
  expect(again.bubbles()).toHaveLength(2)
})

test('a text whose answer was lost goes out once, however its arrival is seen', async () => {
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  const { host, bubbles } = await openChat()
  client.sendMessage.mockClear()
  client.resendMessage.mockClear()
  const lose = async () => {
    // The history is cut off too, so the chat can't find out whether the text arrived and has to
    // mark it.
    client.getMessageList.mockRejectedValue(new Error('lost'))
    client.sendMessage.mockRejectedValueOnce(new Error('lost'))
    await write(host, '刚到')
    pressEnter(host)
    await expect.poll(() => again(host)).toHaveLength(1)
    return client.sendMessage.mock.lastCall![0]
  }
  // He sends it again; others have written more than a page since.
  let sent = await lose()
  // The first page has a newer message and a cursor but not the text, so the search must go on to
  // the next page. Finding the text there clears the mark without a resend.
  client.getMessageList
    .mockResolvedValueOnce(page([text('在', { time: sent.time + 9 })], 'older'))
    .mockResolvedValue(page([sent]))
  again(host)[0]!.click()
  await expect.poll(() => again(host)).toHaveLength(0)
  // The line is back first.
  sent = await lose()
  client.getMessageList.mockResolvedValue(page([sent]))
  emit('messagesMissed')
  await expect.poll(() => again(host)).toHaveLength(0)
  // Two rounds leave two bubbles, with one send for each.
  expect(bubbles().filter((one) => one.textContent!.includes('刚到'))).toHaveLength(2)
  expect(client.sendMessage).toHaveBeenCalledTimes(2)
  expect(client.resendMessage).not.toHaveBeenCalled()
})

test('what a rider has read on a dead line is told to the service when the line is back', async () => {
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  // The history loads, but the report of reading is lost. Coming online has to bring a further
  // call.
  client.setMessageRead.mockClear().mockRejectedValueOnce(new Error('lost'))
  await openChat()
  // The app also tries again by itself.
  await expect.poll(() => client.setMessageRead.mock.calls.length).toBeGreaterThan(0)
  dispatchEvent(new Event('online'))
  await expect.poll(() => client.setMessageRead.mock.calls.length).toBeGreaterThan(1)
})

test('an own text stands above the answer that came before its confirmation', async () => {
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  const { host, bubbles } = await openChat()
  // The answer is emitted before sendMessage returns and is stamped 2 seconds after the own text.
  // The confirmation then puts the own text at 1 second, so it belongs above the answer.
  client.sendMessage.mockImplementationOnce(async (message: ImMessage) => {
    emit('newMessageC2Clin', text('好的', { time: message.time + 2 }))
    return { data: { message: { ...message, time: message.time + 1 } } }
  })
  await write(host, '晚上见')
  pressEnter(host)
  const words = () => bubbles().map((one) => one.querySelector('.bubble')?.textContent)
  await expect.poll(words).toEqual(['在吗', '晚上见', '好的'])
})

test('a photo goes out also when Android has ended the app behind its camera', async () => {
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  const { host } = await openChat()
  host.querySelector<HTMLElement>('[aria-label="更多功能"]')!.click()
  const camera = () =>
    [...host.querySelectorAll('button')].find((one) => /拍摄/.test(one.textContent!))
  await expect.poll(camera).toBeTruthy()
  camera()!.click()
  // Opening the camera stores the form that was left. The two calls below play the restarted app:
  // one reopens that form, the other hands it the photo.
  await expect.poll(() => storage.get('formBehindCamera')).toBeTruthy()
  expect(bringBackForm()).toBe(true)
  const canvas = new OffscreenCanvas(9, 9)
  // A canvas that has never had a context can refuse convertToBlob, so one is asked for though
  // nothing is drawn.
  canvas.getContext('2d')
  takePhotos([{ file: new File([await canvas.convertToBlob()], 'a.png'), url: '' }])
  await expect.poll(() => client.sendMessage.mock.lastCall?.[0].type).toBe('TIMImageElem')
  expect(client.sendMessage.mock.lastCall![0].conversationID).toBe('C2Clin')
})

test('chosen photos stand in the chat at once, go out compressed, and keep no words back', async () => {
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  const { host } = await openChat()
  // Keeps the real function: the mock needs it once readPhoto lets the first photo go on, and the
  // end of the test decodes the sent files with it.
  const make = createImageBitmap
  let readPhoto = () => {}
  vi.spyOn(globalThis, 'createImageBitmap').mockImplementationOnce(async (photo: any) => {
    await new Promise<void>((resolve) => (readPhoto = resolve))
    return make(photo)
  })
  const create = vi.spyOn(client, 'createImageMessage')
  const key = (name: string) =>
    [...host.querySelectorAll('button')].find((one) => one.textContent!.includes(name))
  const pictures = () => host.querySelectorAll('.message img.picture').length

  host.querySelector<HTMLElement>('[aria-label="更多功能"]')!.click()
  await expect.poll(() => key('相册')).toBeTruthy()
  // The width tells the photos apart after compression.
  const draw = (width: number) => {
    const canvas = new OffscreenCanvas(width, 9)
    canvas.getContext('2d')
    return canvas.convertToBlob()
  }
  // The second one can't be read.
  for (const [index, photo] of [await draw(30), '?', await draw(20)].entries()) {
    const files = [{ file: new File([photo], 'a.png', { type: 'image/png' }), url: '' }]
    vi.mocked(pickPictures).mockResolvedValueOnce({ ok: true, files })
    key('相册')!.click()
    // A chosen photo is shown before it has been read, the unreadable one included.
    await expect.poll(pictures).toBe(index + 1)
  }
  await write(host, '都好看')
  pressEnter(host)
  // The first photo is still held at this point, so the text has overtaken it.
  await expect.poll(() => client.sendMessage.mock.calls.length).toBe(1)

  readPhoto()
  await expect.poll(() => document.querySelector('.toast')?.textContent).toContain('发送失败')
  // One text and two photos. The unreadable photo ends in a toast, doesn't stop the one after it
  // and loses its bubble, which leaves two pictures.
  await expect.poll(() => client.sendMessage.mock.calls.length).toBe(3)
  const types = client.sendMessage.mock.calls.map(([{ type }]) => type)
  expect(types).toEqual(['TIMTextElem', 'TIMImageElem', 'TIMImageElem'])
  const sent = create.mock.calls.map(([{ payload }]) => payload.file as File)
  // The photos were chosen as PNG, so the JPEG type shows that they were encoded anew.
  expect(sent.map(({ type }) => type)).toEqual(['image/jpeg', 'image/jpeg'])
  expect(await Promise.all(sent.map(async (file) => (await make(file)).width))).toEqual([30, 20])
  expect(pictures()).toBe(2)
})

test('a message that was read before its sender heard of it counts as read', async () => {
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  const { host } = await openChat()
  client.sendMessage.mockImplementationOnce(async (message: ImMessage) => {
    // The receipt comes while the message is still on its way. The confirmation after it says
    // nothing of reading and must not set the mark back.
    emit('readMessageC2Clin', message)
    return { data: { message } }
  })
  await write(host, '在')
  pressEnter(host)
  await expect.poll(() => host.querySelector('.read')?.textContent).toContain('已读')
})

test('an own message that was read while the line was lost counts as read', async () => {
  const own = text('在吗', { flow: 'out' })
  client.getMessageList.mockResolvedValueOnce(page([own]))
  const { host } = await openChat()
  const mark = () => host.querySelector('.read')?.textContent
  await expect.poll(mark).toContain('未读')
  // The same ID now carries isPeerRead, so a look for missed messages has to update known ones
  // too, not just add new ones.
  client.getMessageList.mockResolvedValue(page([{ ...own, isPeerRead: true }]))
  emit('messagesMissed')
  await expect.poll(mark).toContain('已读')
})

// The third column is the label of the offered button, the fourth a piece of the card that is
// sent: a price of 899 becomes ¥899. Broken JSON and null give no button, which counts as an empty
// label.
test.each([
  ['goodsData', '{"itemCode":"A1","brandName":"R9","price":899}', '发送商品', '"desc":"¥899"'],
  ['goodsData', '{"itemCode":', '', ''],
  ['goodsData', 'null', '', ''],
  // The order's page may not have had its price yet.
  ['orderInfo', '{"orderNumber":"N1","subOrderList":[]}', '发送订单', '"guide":"N1"'],
])('%s handed over as %s stands ready to send', async (name, handed, key, sent) => {
  client.getMessageList.mockResolvedValue(page([text('您好')]))
  client.sendMessage.mockClear()
  const { host } = await mount(ServiceChat, {}, { conversationId: 'C2Clin', [name]: handed })
  await vi.waitFor(() => expect(host.querySelector('textarea')).toBeTruthy())
  expect(host.textContent).not.toContain('undefined')
  const offered = [...host.querySelectorAll('button')].find((one) => /发送/.test(one.textContent!))
  expect(offered?.textContent?.trim() ?? '').toBe(key)
  // Whomever the link names.
  expect(client.getMessageList.mock.lastCall![0].conversationID).toBe(
    'C2C@customer_service_account',
  )
  if (!offered) return
  offered.click()
  await vi.waitFor(() => expect(client.sendMessage).toHaveBeenCalledOnce())
  expect(client.sendMessage.mock.lastCall![0].payload.data).toContain(sent)
  expect(host.textContent).not.toContain(key)
})

test('a listing without a price is offered without one', async () => {
  // The price field is absent, and that must not be printed as undefined.
  const data = { id: 7, type: 'SECOND', title: '烈风', imageUrl: '' }
  vi.spyOn($api, 'getSimpleCard').mockResolvedValue({ code: 200, data, message: '' })
  client.getMessageList.mockResolvedValue(page([text('在吗')]))
  const { host } = await mount(SingleChat, {}, { conversationId: 'C2Clin', secondId: '7' })
  await expect.poll(() => host.textContent).toContain('烈风')
  expect(host.textContent).not.toContain('undefined')
})

test('a question that customer service offers is asked once while it is on its way', async () => {
  const menu = {
    subtype: 'welcome_msg',
    content: { title: '菜单', items: [{ content: '物流？' }] },
  }
  client.getMessageList.mockResolvedValue(page([card(menu)]))
  const { host } = await mount(ServiceChat)
  await expect.poll(() => host.querySelector('.menu button')).toBeTruthy()
  const question = host.querySelector<HTMLElement>('.menu button')!
  client.sendMessage.mockClear()
  // Set when sendMessage runs, so the test waits for that call before it uses arrive.
  let arrive!: () => void
  client.sendMessage.mockImplementationOnce(async (message) => {
    await new Promise<void>((resolve) => (arrive = resolve))
    return { data: { message } }
  })
  question.click()
  await expect.poll(() => client.sendMessage.mock.calls.length).toBe(1)
  question.click()
  expect(host.querySelectorAll('.bubble.own')).toHaveLength(1)
  arrive()
  await expect.poll(() => host.querySelector('.row.own')?.textContent).toMatch(/物流？\s*未读/)
  // Counted after the first question has arrived, when the second click has had time to act.
  expect(client.sendMessage).toHaveBeenCalledOnce()
})

test('goods that had arrived without an answer lose their mark once the line is back', async () => {
  client.getMessageList.mockResolvedValue(page([]))
  const goodsData = JSON.stringify({ itemCode: 'C1', goodsName: '手套', price: 19.9 })
  const { host } = await mount(ServiceChat, {}, { goodsData })
  const offer = () =>
    [...host.querySelectorAll('button')].find((key) => key.textContent!.includes('发送商品'))
  await expect.poll(offer).toBeTruthy()
  // Sending and history both fail, so the card gets its mark. Later the history lists it, and the
  // chat has to find that out by asking again.
  client.getMessageList.mockRejectedValue(new Error('lost'))
  client.sendMessage.mockClear().mockRejectedValueOnce(new Error('lost'))
  offer()!.click()
  await expect.poll(() => again(host)).toHaveLength(1)
  // No event tells of it.
  client.getMessageList.mockResolvedValue(page([client.sendMessage.mock.lastCall![0]]))
  await expect.poll(() => again(host)).toHaveLength(0)
  expect(host.textContent).toContain('¥19.9')
})

test('the switch of a group moves only when the service has agreed', async () => {
  // Telling the team service fails throughout, yet the second click moves the switch: it follows
  // setMessageRemindType alone. When that fails, the switch stays off and the team service isn't
  // called.
  const tell = vi.spyOn($openApi.motorTeam, 'setTeamGroupBlockMsg').mockRejectedValue(new Error())
  const query = { groupId: 'G', memberCount: '1', messageRemindType: 'AcceptAndNotify' }
  const { host } = await mount(GroupInfo, {}, query)
  await vi.waitFor(() => expect(host.querySelector('.van-switch')).toBeTruthy())
  const key = host.querySelector<HTMLElement>('.van-switch')!
  const isOn = () => key.getAttribute('aria-checked')

  client.setMessageRemindType.mockRejectedValueOnce(new Error())
  key.click()
  await vi.waitFor(() => expect(document.body.textContent).toContain('设置失败'))
  expect([isOn(), tell.mock.calls.length]).toEqual(['false', 0])

  key.click()
  await vi.waitFor(() => expect(isOn()).toBe('true'))
  expect(tell).toHaveBeenCalledWith({ groupId: 'G', blockMsg: 1 })
})

test("a rider whose only conversation is the service's own reads that he has no messages", async () => {
  // The system's own conversation isn't shown, so a list that holds nothing else counts as empty.
  const own = { conversationID: '@TIM#SYSTEM', type: '@TIM#SYSTEM', unreadCount: 0 }
  client.getConversationList.mockResolvedValue({ data: { conversationList: [own] } })
  const { host } = await mount(MessageCenter)
  await expect.poll(() => host.textContent).toContain('暂无消息')
  const chat = {
    conversationID: 'C2Clin',
    type: 'C2C',
    unreadCount: 0,
    userProfile: { nick: '林' },
  }
  client.getConversationList.mockResolvedValue({ data: { conversationList: [own, chat] } })
  // Fetches the list again by hand; the mounted page has to follow without being opened anew.
  await getConversationList()
  await expect.poll(() => host.textContent).toContain('林')
  expect(host.textContent).not.toContain('暂无消息')
})
