/*
 * Passes the pages' requests to the messaging service and re-exports the connection and the
 * outbox, so that one import serves for all of it. A request goes through `ask`, which hands the
 * client to a callback and answers with a code and the data. Where the caller relies on the data,
 * `read` stands in between and throws on a bad code. The conversation list is shared state of the
 * connection, and a fetch here may refresh it.
 */
import { CallFailure } from '@/api/client'
import type { GroupProfile, ImConversation, ImProfile } from '@/types/chat'
import type { Answer } from '@/types/envelope'
import { ask, conversationList, missing, setConversationList } from './chats/tim_connection'
import { readPage } from './chats/tim_outbox'

export * from './chats/tim_outbox'
export {
  connect,
  conversationList,
  disconnect,
  isMuted,
  reconnect,
  resume,
} from './chats/tim_connection'

/** Without a cursor the newest messages, otherwise those before it. */
export function getMessageList(conversationID: string, nextReqMessageID = '') {
  // An empty cursor counts as none, so it is left out of the request; the first page then has 15
  // messages, later ones 20.
  const query = nextReqMessageID ? { nextReqMessageID, count: 20 } : { count: 15 }
  return ask((client) => readPage(client, { conversationID, ...query }))
}

export const setMessageRead = (conversationID: string) =>
  ask((client) => client.setMessageRead({ conversationID }))

export const setAllMessageRead = () =>
  ask((client) => client.setAllMessageRead({ scope: 'readAllMessage' }))

export const getConversationList = () =>
  ask(async (client) => {
    // Kept to be compared by identity after the wait: if the shared list has been replaced
    // meanwhile, writing the fetched one would put older data over it.
    const listBefore = conversationList.value
    const { conversationList: list = [] } = (await client.getConversationList()).data
    // The service may have reported a newer one meanwhile.
    if (conversationList.value === listBefore) setConversationList(list)
    // The caller gets the fetched list even when the shared one was left as it is.
    return list
  })

/** Offline it rejects, as the server's calls do, so that it is asked again when the line is back. */
async function read<T>(act: Parameters<typeof ask<T>>[0]) {
  const answer = await ask(act)
  // Past this line the code is 200, so callers use the data unchecked.
  if (answer.code !== 200) throw new CallFailure('no messaging service')
  return answer
}

/**
 * A conversation whose profile names the other side, or the group. Code 404: the rider isn't in that
 * group.
 */
export async function getConversationProfile(
  conversationID: string,
): Promise<Answer<ImConversation>> {
  const answer = await read((client) => client.getConversationProfile(conversationID))
  // The callback returns the client's response whole, so the outer `data` is the answer's and the
  // inner one the response's.
  const { conversation } = answer.data.data
  const isGroup = conversationID.startsWith('GROUP')
  const profile = isGroup ? conversation.groupProfile : conversation.userProfile
  // With a profile 200; without one a group gives 404 and a single rider 0. The conversation goes
  // along in each case.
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

/**
 * Goes through `read`, so a failure throws and can't pass for an empty blacklist.
 */
export const getBlackList = () =>
  read(async (client): Promise<string[]> => (await client.getBlacklist()).data ?? [])

export const getGroupList = () =>
  ask(async (client): Promise<GroupProfile[]> => (await client.getGroupList()).data.groupList ?? [])

export const setMessageRemindType = (groupID: string, messageRemindType: string) =>
  ask((client) => client.setMessageRemindType({ groupID, messageRemindType }))

export const getGroupMemberList = (options: { groupID: string; count?: number; offset?: number }) =>
  ask(async (client): Promise<ImProfile[]> => {
    const { data } = await client.getGroupMemberList(options)
    // Unlike the group list, a member list that is absent isn't taken for an empty one.
    return data.memberList ?? missing()
  })
