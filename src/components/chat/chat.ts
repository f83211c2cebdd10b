import { computed, watch } from 'vue'
import { $api } from '@/api/api'
import { useAction } from '@/common/action'
import { useAnswer } from '@/common/answer'
import { askAsMember } from '@/common/as_member'
import { $openPage } from '@/common/open_page'
import { retryForAWhile, useSecondChance } from '@/common/second_chance'
import {
  createCustomMessage,
  createTextMessage,
  getConversationProfile,
  sendMessageBase,
  sendMessageHint,
  sendMessageImage,
} from '@/common/tim'
import { pickPictures, type MediaSource } from '@/platform/media'
import { cancelled } from '@/platform/phone_only'
import { showToast } from '@/runtime'
import type { CustomPayload, ImConversation, ImMessage } from '@/types/chat'
import type { Answer, Id } from '@/types/envelope'
import { useMessages } from './messages'
import { useUnsentText } from './unsent_text'

/** The other side of a one-to-one chat, as its bar shows it. */
export interface ChatPeer {
  openId: string
  nickName: string
}

interface Opened {
  conversation: ImConversation
  /** Absent in a group. */
  author?: ChatPeer
}

/** Hears of a message that failed, if it could be made at all. */
type WhenLost = (message?: ImMessage) => void

const courtesyWarning =
  '沟通过程中请文明用语切勿辱骂他人，禁止发布黄色、暴力等不良信息，一经发现将做封号处理。'

/** What all chat pages do: they know whom they talk to, and send. */
export function useChat(conversationID: string) {
  const { list, has, catchUp, keepFor } = useMessages(conversationID)
  const receiver = conversationID.replace(/^(C2C|GROUP)/, '')
  const type = conversationID.startsWith('GROUP') ? 'GROUP' : 'C2C'

  async function open(): Promise<Answer<Opened>> {
    const [answer, record] = await Promise.all([
      getConversationProfile(conversationID),
      type === 'C2C'
        ? $api.getSomeUserInfo({ openId: receiver }).catch(() => undefined)
        : undefined,
    ])
    const conversation = answer.data
    const { userID: openId = '', nick: nickName = '' } = conversation?.userProfile ?? {}
    if (!openId) return { ...answer, data: { conversation } }
    // Accounts of the messaging service itself have no record at the server.
    const author = record?.code === 200 ? record.data : { openId, nickName }
    return { ...answer, data: { conversation, author } }
  }
  const opened = useAnswer(() => askAsMember(open))

  /** Something failed, and nobody knows yet whether it has arrived all the same. */
  let isInDoubt = false
  const settleDoubt = async () => void (isInDoubt = !(await catchUp()))

  async function sendNow(call: Promise<Answer<ImMessage>>, complaint: string, whenLost?: WhenLost) {
    const { code, data } = await call
    if (code === 200) return true
    // Perhaps only the answer was lost.
    await settleDoubt()
    if (has(data?.ID)) return true
    if (isInDoubt) retryForAWhile()
    whenLost?.(data)
    showToast(complaint)
    return false
  }
  /** Answers whether it went out. */
  const send = (call: Promise<Answer<ImMessage>>, complaint = '发送失败', whenLost?: WhenLost) =>
    keepFor(sendNow(call, complaint, whenLost))

  /** What follows when a failed card is seen in the chat after all. */
  const seenLater = new Map<string, () => void>()
  const follow =
    (seen = () => {}): WhenLost =>
    (message) =>
      message && seenLater.set(message.ID, seen)
  watch(list, () => {
    for (const [ID, seen] of seenLater)
      if (has(ID)) {
        seenLater.delete(ID)
        seen()
      }
  })
  /** Sends what never counts as unread. */
  const hint = (data: string, more: Partial<CustomPayload> = {}, whenLost?: WhenLost) =>
    send(
      sendMessageHint(
        createCustomMessage(receiver, { data, description: '', extension: '', ...more }),
      ),
      undefined,
      whenLost,
    )

  const unsent = useUnsentText({ conversationID, receiver, type, list, has, catchUp, send })
  useSecondChance(() => (isInDoubt || unsent.hasFailed() ? 'lost' : undefined), settleDoubt)

  return {
    conversationID,
    opened,
    conversation: computed(() => opened.data.value?.conversation),
    author: computed(() => opened.data.value?.author),
    /** What stands in the field. */
    text: unsent.text,
    /** A text that is refused comes back into the field. */
    sendText: unsent.sendText,
    /** What a key says for the rider: it never stands in the field. */
    sendWords: (words: string) => send(sendMessageBase(createTextMessage(receiver, type, words))),
    sendImage: useAction(
      async ({ wait }, source: MediaSource) => {
        if (!$openPage.openMediaPermissions()) return
        const picked = await pickPictures(1, source)
        if (!picked.ok) {
          if (picked.code !== cancelled) showToast('发送失败')
          return
        }
        const [picture] = picked.files
        if (!picture) return
        URL.revokeObjectURL(picture.url)
        await wait(send(sendMessageImage(receiver, type, picture.file)))
      },
      { aside: true },
    ),
    /** An item of the community, as a card. `seen` is called if a failed one turns out to have arrived. */
    sendSimple: (card: { articleId: Id; articleType: string }, seen?: () => void) =>
      hint('msg-simple', { extension: JSON.stringify(card) }, follow(seen)),
    /** A card that customer service reads. */
    sendCard: (data: object, seen?: () => void) =>
      send(
        sendMessageBase(
          createCustomMessage(receiver, {
            data: JSON.stringify(data),
            description: '商品卡片',
            extension: '',
          }),
        ),
        '发送消息失败',
        follow(seen),
      ),
    sendSafeWarn: () => hint('msg-safa', { description: courtesyWarning }),
    sendSafeMoneyWarn: () => hint('msg-safa-money'),
  }
}

export type Chat = ReturnType<typeof useChat>
