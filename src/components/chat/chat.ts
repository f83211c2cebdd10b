import { computed } from 'vue'
import { $api } from '@/api/api'
import { compress, toFile } from '@/api/upload'
import { useAction } from '@/common/asking/action'
import { useAnswer } from '@/common/asking/answer'
import { asMember, askAsMember } from '@/common/as_member'
import { keepForm, usePhotoField } from '@/common/forms/kept_form'
import { $openPage } from '@/common/open_page'
import { retryForAWhile, useSecondChance } from '@/common/asking/second_chance'
import {
  createCustomMessage,
  createTextMessage,
  getConversationProfile,
  sendMessageBase,
  sendMessageHint,
  sendMessageImage,
  sendUnsent,
  sendWarning,
} from '@/common/tim'
import { pickPictures, type MediaSource, type PickedFile } from '@/platform/media'
import { cancelled } from '@/platform/phone_only'
import { showToast, usePage } from '@/runtime'
import type { ImConversation, ImMessage } from '@/types/chat'
import type { Answer, Id } from '@/types/envelope'
import { useMessages } from './messages'
import { useTypedText } from './typed_text'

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

/** A conversation for its page: the other side, the typed text, and the calls that send. */
export function useChat(conversationID: string) {
  const { unsent, state, catchUp } = useMessages(conversationID)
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

  const hasFailed = () => unsent.value.some(({ state }) => state === 'failed')
  // A look at the newest messages may show that a failed one has arrived.
  useSecondChance(() => (state.isBehind || hasFailed() ? 'lost' : undefined), catchUp)

  /** The login may have ended while the chat was open. */
  const send = async (call: () => Promise<Answer<ImMessage>>, complaint = '发送失败') =>
    asMember(async () => {
      const { code } = await call()
      if (code === 200) return
      retryForAWhile()
      showToast(complaint)
    })
  function sendPicture([picture]: PickedFile[]) {
    if (!picture) return
    const { file } = picture
    // The camera's own file tells where it was taken.
    const makeCopy = () => compress(file).then(toFile)
    void send(() => sendMessageImage(receiver, type, file, makeCopy))
  }
  // The typed text is kept anyway.
  keepForm(usePage(), {})
  const photo = usePhotoField(sendPicture)
  const warn = (data: string, description = '') =>
    send(() => sendWarning(createCustomMessage(receiver, { data, description, extension: '' })))

  return {
    conversationID,
    opened,
    conversation: computed(() => opened.data.value?.conversation),
    author: computed(() => opened.data.value?.author),
    /** The text in the field. */
    text: useTypedText(conversationID),
    sendText: (words: string) =>
      send(() => sendMessageBase(createTextMessage(receiver, type, words.trimEnd()))),
    sendAgain: (message: ImMessage) => send(() => sendUnsent(message)),
    sendImage: useAction(
      async (_, source: MediaSource) => {
        if (!$openPage.openMediaPermissions()) return
        photo.beforeCamera()
        const picked = await pickPictures(1, source).finally(photo.afterCamera)
        if (picked.ok) {
          for (const { url } of picked.files) URL.revokeObjectURL(url)
          sendPicture(picked.files)
        } else if (picked.code !== cancelled) showToast('发送失败')
      },
      { aside: true },
    ),
    /** An item of the community, as a card. */
    sendSimple: (card: { articleId: Id; articleType: string }) => {
      const extension = JSON.stringify(card)
      const content = { data: 'msg-simple', description: '', extension }
      return send(() => sendMessageHint(createCustomMessage(receiver, content)))
    },
    /** A card that customer service reads. */
    sendCard: (card: object) => {
      const content = { data: JSON.stringify(card), description: '商品卡片', extension: '' }
      return send(() => sendMessageBase(createCustomMessage(receiver, content)), '发送消息失败')
    },
    sendSafeWarn: () => warn('msg-safa', courtesyWarning),
    sendSafeMoneyWarn: () => warn('msg-safa-money'),
  }
}

export type Chat = ReturnType<typeof useChat>
