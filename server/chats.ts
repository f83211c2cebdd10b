// Conversations as one rider sees them, in the shapes of the messaging library.
import { type Group, type Message, roomOf } from './data/chats'
import type { World } from './world'

const accounts: Record<string, string> = {
  administrator: '系统管理员',
  '@TIM#SYSTEM': '系统',
}

function person(world: World, userID: string) {
  const rider = world.riders.find((r) => r.openId === userID)
  if (!rider && !accounts[userID]) return undefined
  return { userID, nick: rider?.name ?? accounts[userID]!, avatar: rider?.avatarUrl ?? '' }
}

const peerOf = (me: string, room: string) =>
  room.startsWith('GROUP') ? undefined : room.split(' ').find((id) => id !== me)

const idOf = (me: string, room: string) =>
  room.startsWith('GROUP')
    ? room
    : peerOf(me, room) === '@TIM#SYSTEM'
      ? '@TIM#SYSTEM'
      : `C2C${peerOf(me, room)}`

export const readBy = (world: World, who: string, room: string) =>
  world.chatReads.get(`${who} ${room}`) ?? (world.chats.get(room)?.length || 0)

/** The members that have an account here; the others of a large group only fill it up. */
export function members(world: World, group: Group) {
  const known = world.riders.filter((r) => !r.state && !r.staff && r.openId !== 'newcomer')
  if (group.riders) return group.riders.flatMap((userID) => person(world, userID) ?? [])
  return Array.from({ length: group.size }, (_, i) => {
    const rider = known[i]
    if (rider) return { userID: rider.openId, nick: rider.name, avatar: rider.avatarUrl }
    return { userID: `member${i}`, nick: `摩友${1000 + i}`, avatar: '' }
  })
}

const groupOf = (world: World, room: string) =>
  world.groups.find((group) => `GROUP${group.id}` === room)

const isIn = (world: World, me: string, group: Group) =>
  !(group.left && me === 'rider') && members(world, group).some(({ userID }) => userID === me)

/** Who gets what is written there. */
export const readersOf = (world: World, room: string) => {
  const group = groupOf(world, room)
  if (!group) return room.split(' ')
  return members(world, group).flatMap(({ userID }) => (isIn(world, userID, group) ? userID : []))
}

/** One message; `index` is its place in the room. */
export function message(world: World, me: string, room: string, index: number) {
  const { silent: _, ...sent } = world.chats.get(room)![index]!
  const peer = peerOf(me, room)
  const { nick = '', avatar = '' } = person(world, sent.from) ?? {}
  return {
    ID: `${room}-${index}`,
    ...sent,
    conversationID: idOf(me, room),
    conversationType: peer ? 'C2C' : 'GROUP',
    flow: sent.from === me ? 'out' : 'in',
    nick,
    avatar,
    isPeerRead: !!peer && sent.from === me && index < readBy(world, peer, room),
  }
}

const shown: Record<Message['type'], string> = {
  TIMTextElem: '',
  TIMImageElem: '[图片]',
  TIMCustomElem: '[自定义消息]',
}

export function conversation(world: World, me: string, room: string) {
  const sent = world.chats.get(room) ?? []
  const from = readBy(world, me, room)
  const last = sent.findLast((m) => !m.silent)
  const lastMessage = {
    lastTime: last?.time ?? 0,
    fromAccount: last?.from ?? '',
    messageForShow: last ? shown[last.type] || String(last.payload.text) : '',
    cloudCustomData: last?.cloudCustomData ?? '',
  }
  const common = {
    conversationID: idOf(me, room),
    unreadCount: sent.slice(from).filter((m) => m.from !== me && !m.silent).length,
    lastMessage,
  }
  const peer = peerOf(me, room)
  if (peer) {
    const userProfile = person(world, peer)
    const type = peer === '@TIM#SYSTEM' ? peer : 'C2C'
    return userProfile && { ...common, type, userProfile }
  }
  const group = groupOf(world, room)
  if (!group || !isIn(world, me, group)) return undefined
  const muted = world.mutedGroups.has(`${me} ${group.id}`)
  const messageRemindType = muted ? 'AcceptNotNotify' : 'AcceptAndNotify'
  const { id: groupID, name, avatar } = group
  const memberCount = group.riders?.length ?? group.size
  return {
    ...common,
    type: 'GROUP',
    messageRemindType,
    groupProfile: {
      groupID,
      name,
      avatar,
      memberCount,
      selfInfo: { messageRemindType },
      lastMessage,
    },
  }
}

export function conversations(world: World, me: string) {
  const mine = [...world.chats].filter(
    ([room, sent]) =>
      (groupOf(world, room) || room.split(' ').includes(me)) &&
      sent.slice(world.deletedChats.get(`${me} ${room}`) ?? 0).some((m) => !m.silent),
  )
  return mine
    .flatMap(([room]) => conversation(world, me, room) ?? [])
    .sort((a, b) => b.lastMessage.lastTime - a.lastMessage.lastTime)
}

export { roomOf }
