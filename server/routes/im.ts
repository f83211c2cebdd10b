// The messaging service; `src/platform/dev/messaging.ts` speaks to it.
import { closeWindow, nextEvents, openWindow, tell } from '../chat_events'
import { conversation, conversations, members, message, readBy, readersOf } from '../chats'
import { type Call, on, refuse } from '../core'
import { type Message, pictureMessage, roomOf } from '../data/chats'
import type { World } from '../world'

const service = '@customer_service_account'
const seconds = () => Math.floor(Date.now() / 1000)

const listChanged = (world: World, owner: string) =>
  tell(world, owner, 'onConversationListUpdated', () => conversations(world, owner))

/** Puts a message into its room and tells everybody but the window that sent it. */
export function deliver(world: World, room: string, sent: Message, window = '') {
  // The length before adding is also the index of the new message, which is returned and used to
  // build the event.
  const all = world.chats.get(room) ?? []
  const readers = readersOf(world, room)
  // Whoever had read all so far has not read this one.
  for (const reader of readers) {
    // Only a sender who was up to date moves on with his own message. With five messages in the
    // room, a sender who had read 5 goes to 6, while one who had read 3 stays at 3 and keeps his
    // unread ones. This has to be worked out before the room gets the new message.
    const before = readBy(world, reader, room)
    const read = reader === sent.from && before === all.length ? before + 1 : before
    world.chatReads.set(`${reader} ${room}`, read)
  }
  world.chats.set(room, [...all, sent])
  for (const reader of readers) {
    // The message is already in the room here, so it can be built by its index, once for each
    // reader. The sending window is left out of this event only; the list update below is sent
    // without naming a window.
    const received = () => [message(world, reader, room, all.length)]
    tell(world, reader, 'onMessageReceived', received, window)
    listChanged(world, reader)
  }
  return all.length
}

function markRead(world: World, reader: string, room: string) {
  const from = readBy(world, reader, room)
  const sent = world.chats.get(room) ?? []
  // With nothing new to read no event goes out, so repeated calls are harmless.
  if (from >= sent.length) return
  world.chatReads.set(`${reader} ${room}`, sent.length)
  listChanged(world, reader)
  // Read receipts exist only between two riders. Such a room's name holds both ids with a space
  // between them, which is how the peer is found below.
  if (room.startsWith('GROUP')) return
  const peer = room.split(' ').find((id) => id !== reader)!
  // Reports only what became read just now and was sent by the peer. With 3 read before and 6 in
  // the room, it looks at indexes 3 to 5. Each message is built as the peer sees it.
  const read = sent.flatMap(({ from: sender }, i) =>
    i >= from && sender === peer ? message(world, peer, room, i) : [],
  )
  if (read.length) tell(world, peer, 'onMessageReadByPeer', () => read)
}

/** momo reads after a second and answers after two; so does customer service. */
function answerBack(world: World, room: string, { from, type, payload, silent }: Message) {
  // The sender himself is never the one who answers. In a group, or a chat with anybody else, no
  // peer is found and nothing happens.
  const peer = ['momo', service].find((id) => room.split(' ').includes(id) && id !== from)
  if (!peer || silent) return
  const words =
    peer === 'momo'
      ? '收到，路上见！'
      : payload.text === '人工服务'
        ? '您好，我是人工客服小石，请问有什么可以帮您？'
        : type === 'TIMCustomElem'
          ? '已收到您发来的卡片，请稍等，我看一下。'
          : '您可以点下方的“人工服务”，由客服为您解答。'
  // Reading comes before answering, so the receipt arrives first. With unref a waiting timer
  // doesn't keep the process running.
  setTimeout(() => markRead(world, peer, room), 1000).unref()
  const answer = { from: peer, type: 'TIMTextElem' as const, payload: { text: words } }
  // The time is taken when the answer is sent, not when it is planned.
  setTimeout(() => deliver(world, room, { ...answer, time: seconds() }), 2000).unref()
}

on('POST im/login', ({ world, me, body }) => {
  if (body.userID !== me.openId) refuse('票据不属于该用户', 70_013)
  // The window has to be open before the list is announced, so that it can get this first update.
  openWindow(world, body.window, me.openId)
  listChanged(world, me.openId)
})
on('POST im/logout', ({ world, body }) => void closeWindow(world, body.window))

on('POST im/events', async ({ world, body }) => {
  const next = await nextEvents(world, body.window, body.after)
  return next ?? refuse('未登录', 404)
})

on('POST im/sendMessage', ({ world, me, body }) => {
  const { ID, to, conversationType, type, payload, silent, picture, window } = body
  const room = roomOf(me.openId, conversationType === 'GROUP' ? `GROUP${to}` : `C2C${to}`)
  const found = conversation(world, me.openId, room) ?? refuse('会话不存在', 20_003)
  // A dissolved group is known only by the text of its last message, so this wording must match
  // the stored one.
  if (found.lastMessage.messageForShow === '此群聊已解散') refuse('群组已解散', 10_010)
  // The pair is owner first, so this asks whether the receiver has blocked the sender.
  if (world.blacklist.has(`${to} ${me.openId}`)) refuse('对方拒收消息', 20_007)
  // For a picture the client's ID is put in last and wins over one from pictureMessage.
  const sent: Message = picture
    ? { ...pictureMessage(me.openId, picture, seconds()), ID }
    : { ID, from: me.openId, type, payload, time: seconds(), silent }
  // Delivered first, so the planned answer can only follow it, and the index is known for the
  // reply.
  const index = deliver(world, room, sent, window)
  answerBack(world, room, sent)
  return { message: message(world, me.openId, room, index) }
})

on('POST im/getMessageList', ({ world, me, body }) => {
  const { conversationID, nextReqMessageID } = body
  const room = roomOf(me.openId, conversationID)
  // Number of messages from the start of the room that the rider has deleted; no page reaches
  // below it.
  const deleted = world.deletedChats.get(`${me.openId} ${room}`) ?? 0
  // The page ends before this index. It is the part of the cursor after the last dash, so dashes
  // in the room's name do no harm.
  const end = nextReqMessageID
    ? Number(nextReqMessageID.split('-').at(-1))
    : (world.chats.get(room)?.length ?? 0)
  // The first page holds 15 messages, later ones 20. Of 40 messages the first page is 25 to 39,
  // the next 5 to 24 and the last 0 to 4, which also completes the list.
  const start = Math.max(deleted, end - (nextReqMessageID ? 20 : 15))
  const messageList = Array.from({ length: Math.max(0, end - start) }, (_, i) =>
    message(world, me.openId, room, start + i),
  )
  const isCompleted = start <= deleted
  return { messageList, isCompleted, nextReqMessageID: isCompleted ? '' : `${room}-${start}` }
})

on('POST im/setMessageRead', ({ world, me, body }) =>
  markRead(world, me.openId, roomOf(me.openId, body.conversationID)),
)
on('POST im/setAllMessageRead', ({ world, me }) => {
  for (const { conversationID } of conversations(world, me.openId))
    markRead(world, me.openId, roomOf(me.openId, conversationID))
})

on('POST im/getConversationList', ({ world, me }) => ({
  conversationList: conversations(world, me.openId),
}))

on('POST im/getConversationProfile', ({ world, me, body }) => {
  const room = roomOf(me.openId, body.conversationID)
  const found = conversation(world, me.openId, room)
  // Of a group that the rider isn't in the library knows no profile.
  if (!found && !room.startsWith('GROUP')) refuse('会话不存在', 2501)
  return { conversation: found ?? { conversationID: room, type: 'GROUP', unreadCount: 0 } }
})

on('POST im/deleteConversation', ({ world, me, body }) => {
  const room = roomOf(me.openId, body.conversationID)
  // Marked as read first, so the peer still gets his receipts. The messages stay in the room for
  // the other side; only this rider's start moves to the present end, and later messages show up
  // again.
  markRead(world, me.openId, room)
  world.deletedChats.set(`${me.openId} ${room}`, world.chats.get(room)?.length ?? 0)
  listChanged(world, me.openId)
})

/**
 * Entries are "owner other" pairs for all riders; this picks the ids blocked by the one who asks.
 */
const blocked = ({ world, me }: Call) =>
  [...world.blacklist].flatMap((pair) => {
    const [owner, other] = pair.split(' ')
    return owner === me.openId ? other! : []
  })
on('POST im/getBlacklist', blocked)
on('POST im/addToBlacklist', (call) => {
  for (const id of call.body.userIDList) call.world.blacklist.add(`${call.me.openId} ${id}`)
  return blocked(call)
})
on('POST im/removeFromBlacklist', (call) => {
  for (const id of call.body.userIDList) call.world.blacklist.delete(`${call.me.openId} ${id}`)
  return blocked(call)
})

on('POST im/getGroupList', ({ world, me }) => ({
  groupList: conversations(world, me.openId).flatMap((c) =>
    'groupProfile' in c ? c.groupProfile : [],
  ),
}))

on('POST im/getGroupMemberList', ({ world, body }) => {
  const group = world.groups.find(({ id }) => id === body.groupID) ?? refuse('群组不存在', 10_010)
  // At most 100 members come in one answer, and 15 if no count is given.
  const { count = 15, offset = 0 } = body
  return { memberList: members(world, group).slice(offset, offset + Math.min(count, 100)) }
})

on('POST im/setMessageRemindType', ({ world, me, body }) => {
  const key = `${me.openId} ${body.groupID}`
  if (body.messageRemindType === 'AcceptNotNotify') world.mutedGroups.add(key)
  else world.mutedGroups.delete(key)
  listChanged(world, me.openId)
})
