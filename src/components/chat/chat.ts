import { computed, reactive } from 'vue'
import { $api } from '@/api/api'
import { confirmed, useAction } from '@/common/action'
import { useAnswer } from '@/common/answer'
import { $openPage } from '@/common/open_page'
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
import { store } from '@/store'
import type { CustomPayload, ImConversation, ImMessage } from '@/types/chat'
import type { Answer, Id } from '@/types/envelope'
import { useMessages } from './messages'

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

const courtesyWarning =
  '沟通过程中请文明用语切勿辱骂他人，禁止发布黄色、暴力等不良信息，一经发现将做封号处理。'

/** What riders have typed and not sent, by rider and conversation. */
const unsent = reactive<Record<string, string>>({})

const joined = (...texts: string[]) => texts.filter(Boolean).join(' ')

/** What all chat pages do: they know whom they talk to, and send. */
export function useChat(conversationID: string) {
  const { add } = useMessages(conversationID)
  const receiver = conversationID.replace(/^(C2C|GROUP)/, '')
  const type = conversationID.startsWith('GROUP') ? 'GROUP' : 'C2C'

  const opened = useAnswer(async (): Promise<Answer<Opened>> => {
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
  })

  /** Answers whether it went out. */
  async function send(call: Promise<Answer<ImMessage>>, complaint = '发送失败') {
    const { code } = await confirmed(call, add)
    if (code !== 200) showToast(complaint)
    return code === 200
  }
  /** Sends what never counts as unread. */
  const hint = (data: string, more: Partial<CustomPayload> = {}) =>
    send(
      sendMessageHint(
        createCustomMessage(receiver, { data, description: '', extension: '', ...more }),
      ),
    )

  const key = `${store.userInfo.openId} ${conversationID}`
  const text = computed({ get: () => unsent[key] ?? '', set: (typed) => (unsent[key] = typed) })
  /** The refused texts with which the field begins, in the order in which they were sent. */
  let givenBack = ''
  /** Puts a refused text behind the earlier ones, in front of what he has typed since. */
  function giveBack(refused: string) {
    // He may have sent or changed the earlier ones.
    if (!text.value.startsWith(givenBack)) givenBack = ''
    const typedSince = text.value.slice(givenBack.length).trimStart()
    givenBack = joined(givenBack, refused)
    text.value = joined(givenBack, typedSince)
  }

  return {
    conversationID,
    opened,
    conversation: computed(() => opened.data.value?.conversation),
    author: computed(() => opened.data.value?.author),
    /** What stands in the field. */
    text,
    /** A text that is refused comes back into the field. */
    async sendText(words: string) {
      const isSent = await send(sendMessageBase(createTextMessage(receiver, type, words)))
      if (!isSent) giveBack(words)
      return isSent
    },
    sendImage: useAction(
      async ({ ask }, source: MediaSource) => {
        if (!$openPage.openMediaPermissions()) return
        const picked = await pickPictures(1, source)
        if (!picked.ok) {
          if (picked.code !== cancelled) showToast('发送失败')
          return
        }
        const [picture] = picked.files
        if (!picture) return
        URL.revokeObjectURL(picture.url)
        await ask(confirmed(sendMessageImage(receiver, type, picture.file), add), '发送失败')
      },
      { aside: true },
    ),
    /** An item of the community, as a card. */
    sendSimple: (card: { articleId: Id; articleType: string }) =>
      hint('msg-simple', { extension: JSON.stringify(card) }),
    /** A card that customer service reads. */
    sendCard: (data: object) =>
      send(
        sendMessageBase(
          createCustomMessage(receiver, {
            data: JSON.stringify(data),
            description: '商品卡片',
            extension: '',
          }),
        ),
        '发送消息失败',
      ),
    sendSafeWarn: () => hint('msg-safa', { description: courtesyWarning }),
    sendSafeMoneyWarn: () => hint('msg-safa-money'),
  }
}

export type Chat = ReturnType<typeof useChat>
