import { ref, shallowRef } from 'vue'
import { $api } from '@/api/api'
import { $openPage } from '@/common/open_page'
import {
  createCustomMessage,
  createTextMessage,
  getConversationProfile,
  sendMessageBase,
  sendMessageHint,
  sendMessageImage,
  type Draft,
  type Sent,
} from '@/common/tim'
import type { MediaSource } from '@/platform/media'
import { on, showToast, usePage } from '@/runtime'
import type { CustomPayload, ImConversation, ImProfile } from '@/types/chat'
import type { Id } from '@/types/envelope'
import { useMessages } from './messages'

/** The other side of a one-to-one chat, as its bar shows it. */
export interface ChatPeer {
  openId: string
  nickName: string
}

/** Accounts of the messaging service itself have no record at the server. */
async function findPeer({ userID, nick = '' }: ImProfile): Promise<ChatPeer> {
  const answer = await $api.getSomeUserInfo({ openId: userID }).catch(() => undefined)
  return answer?.code === 200 ? answer.data : { openId: userID, nickName: nick }
}

const civility =
  '沟通过程中请文明用语切勿辱骂他人，禁止发布黄色、暴力等不良信息，一经发现将做封号处理。'

/** What all chat pages do: they know whom they talk to, and send. */
export function useChat(conversationID: string) {
  const page = usePage()
  const { add } = useMessages(conversationID)
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  const conversation = shallowRef<ImConversation>()
  const author = shallowRef<ChatPeer>()

  function load() {
    state.value = 'loading'
    const fail = () => (state.value = 'failed')
    getConversationProfile(
      conversationID,
      async (found) => {
        if (!found?.userProfile && !found?.groupProfile) return fail()
        if (found.userProfile) author.value = await findPeer(found.userProfile)
        conversation.value = found
        state.value = 'ready'
      },
      fail,
    )
  }
  load()
  // Whoever logs in next has nothing to do with it.
  on('logout', () => page.close('none'))

  const receiver = () => conversationID.replace(/^(C2C|GROUP)/, '')
  const type = conversationID.startsWith('GROUP') ? 'GROUP' : 'C2C'
  const keep = ({ data }: Sent) => add(data.message)

  /** Answers whether the message went out. */
  const send = (act: typeof sendMessageBase, draft: Draft, complaint = '发送失败') =>
    new Promise<boolean>((resolve) =>
      act(
        draft,
        (sent) => {
          keep(sent)
          resolve(true)
        },
        () => {
          showToast(complaint)
          resolve(false)
        },
      ),
    )
  const hint = (data: string, more: Partial<CustomPayload> = {}) =>
    send(
      sendMessageHint,
      createCustomMessage(receiver(), { data, description: '', extension: '', ...more }),
    )

  return {
    conversationID,
    state,
    conversation,
    author,
    load,
    sendText: (text: string) => send(sendMessageBase, createTextMessage(receiver(), type, text)),
    async sendImage(source: MediaSource) {
      if (!$openPage.openMediaPermissions()) return
      await sendMessageImage(receiver(), type, source, keep, () => showToast('发送失败'))
    },
    /** An item of the community, as a card. */
    sendSimple: (card: { articleId: Id; articleType: string }) =>
      hint('msg-simple', { extension: JSON.stringify(card) }),
    /** A card that customer service reads. */
    sendCard: (data: object) =>
      send(
        sendMessageBase,
        createCustomMessage(receiver(), {
          data: JSON.stringify(data),
          description: '商品卡片',
          extension: '',
        }),
        '发送消息失败',
      ),
    sendSafeWarn: () => hint('msg-safa', { description: civility }),
    sendSafeMoneyWarn: () => hint('msg-safa-money'),
  }
}

export type Chat = ReturnType<typeof useChat>
