import { picture } from './pictures'

/** A message of the messaging service, as it is kept. */
export interface Message {
  /** As the sender's app has made it. */
  ID?: string
  from: string
  type: 'TIMTextElem' | 'TIMImageElem' | 'TIMCustomElem'
  payload: Record<string, unknown>
  /** Seconds since 1970; 0 where the service lost it. */
  time: number
  cloudCustomData?: string
  /** Counts as unread for nobody and is never the conversation's last message. */
  silent?: boolean
}

export interface Group {
  id: string
  name: string
  avatar: string
  /** The riding team it belongs to. */
  team?: number
  size: number
  /** Who is in it; without them it is filled up to its size. */
  riders?: string[]
  /** rider has left it. */
  left?: boolean
}

const now = Math.floor(Date.now() / 1000)
const minute = 60
const hour = 3600
const day = 86_400

const text = (from: string, words: string, age = 0, more = {}): Message => ({
  from,
  type: 'TIMTextElem',
  payload: { text: words },
  time: now - age,
  ...more,
})

export const pictureMessage = (from: string, url: string, time: number): Message => ({
  from,
  type: 'TIMImageElem',
  payload: { imageInfoArray: [{ imageUrl: url }, { imageUrl: url }, { imageUrl: url }] },
  time,
})

const custom = (from: string, data: unknown, extension: unknown = ''): Message => ({
  from,
  type: 'TIMCustomElem',
  payload: {
    data: typeof data === 'string' ? data : JSON.stringify(data),
    description: '',
    extension: typeof extension === 'string' ? extension : JSON.stringify(extension),
  },
  time: now,
})

const goodsCard = (content?: object) => ({ src: '22', content, customerServicePlugin: 0 })
const orderCard = (content?: object) => ({ src: '28', content, customerServicePlugin: 0 })

/** What the chat has no row for: cards that are empty, broken or unknown, or whose vehicle is gone. */
const unseen: Message[] = [
  custom('lin', 'msg-simple', { articleId: 119999, articleType: 'SECOND' }),
  custom('lin', 'msg-simple', '{'),
  custom('lin', null),
  custom('lin', '123'),
  custom('lin', { kind: 'unknown' }),
  custom('lin', goodsCard()),
  custom('lin', orderCard()),
]
const latest: Message[] = [
  text('lin', '路线定好了：\n北门 → 青石湖 → 云岭垭口\n\n午饭在垭口吃面'),
  text(
    'rider',
    'https://www.quorvel.example/routes/hangzhou-qingshihu-yunling-two-days-with-friends?from=chat',
  ),
  pictureMessage('lin', picture('s11'), now),
  pictureMessage('rider', picture('b3'), now),
  text('lin', '对了，你问的波尔多，朋友正好在出'),
  custom('lin', 'msg-simple', { articleId: 39002, articleType: 'SECOND' }),
  custom('rider', 'msg-simple', { articleId: 39001, articleType: 'SECOND' }),
  text('lin', '先把你这台卖掉再说 😄'),
]

const talk = [
  '周末去哪儿骑？',
  '云岭垭口吧，早上的云海很好看。',
  '几点出发？',
  '五点半北门加油站见，记得穿厚一点。',
  '好，我把链条上点油。',
  '别忘了带雨衣，下午可能有阵雨。',
]
const small = Array.from({ length: 40 - unseen.length - latest.length }, (_, i) =>
  text(i % 2 ? 'rider' : 'lin', talk[i % talk.length]!),
)

/** 40 messages over three days; the second one reaches beyond the first page. */
const withLin = [...unseen, ...small, ...latest].map((message, i) => {
  const daysAgo = i < 10 ? 2 : i < 30 ? 1 : 0
  return { ...message, time: now - daysAgo * day - (40 - i) * 20 }
})

const many = (count: number, from: string, to: string, age: number) =>
  Array.from({ length: count }, (_, i) =>
    text(i % 5 ? from : to, talk[i % talk.length]!, age + (count - i) * 10 * minute),
  )

const unread = (count: number, from: string, age: number) =>
  Array.from({ length: count }, (_, i) =>
    text(from, talk[i % talk.length]!, age + (count - 1 - i) * 3),
  )

const service = '@customer_service_account'
const welcome = custom(service, {
  subtype: 'welcome_msg',
  content: {
    title: '您好，请问有什么可以帮您？',
    items: ['如何查询物流？', '如何申请售后？', '人工服务'].map((content) => ({ content })),
  },
})

/** The two riders of a conversation, or the group. */
export const roomOf = (me: string, conversationID: string) =>
  conversationID.startsWith('GROUP')
    ? conversationID
    : [me, conversationID.replace(/^C2C/, '')].sort().join(' ')

const dissolved = text('administrator', '此群聊已解散', 5 * day, {
  cloudCustomData: JSON.stringify({ GroupStatus: 'Delete' }),
})

/** Every conversation, the oldest message first. */
export const chats = new Map<string, Message[]>([
  [roomOf('rider', 'lin'), withLin],
  [roomOf('rider', 'momo'), [text('rider', '早'), ...unread(2, 'momo', 30)]],
  [roomOf('rider', 'ahui'), unread(97, 'ahui', 61)],
  [roomOf('rider', 'daqiang'), [text('daqiang', '链条到货了，有空来换。', 3570)]],
  [roomOf('rider', 'yezi'), [pictureMessage('yezi', picture('s6'), now - 25 * hour)]],
  [roomOf('rider', 'laohe'), many(2000, 'laohe', 'rider', 3 * day)],
  [roomOf('rider', 'nanfeng'), [text('nanfeng', '明年春天再见。', 400 * day)]],
  [roomOf('rider', 'tiechui'), [text('tiechui', '护手到了，有空来装。', 0, { time: 0 })]],
  [roomOf('rider', 'administrator'), [text('administrator', '欢迎来到 Quorvel。', 6 * day)]],
  [roomOf('rider', '@TIM#SYSTEM'), unread(3, '@TIM#SYSTEM', 2 * day)],
  [roomOf('rider', service), [{ ...welcome, time: now - 2 * hour }]],
  ['GROUP@TGS#2J4SZ', [text('momo', '早上五点，别迟到。', hour)]],
  ['GROUP@TGS#3FENG', unread(5, 'yezi', 2 * hour)],
  ['GROUP@TGS#4HUBA', unread(150, 'lin', 3 * hour)],
  ['GROUP@TGS#5YUNL', [text('club', '集合点改到南门。', 4 * day, { cloudCustomData: 'hello' })]],
  ['GROUP@TGS#6SANL', [text('tiechui', '今天谢谢大家。', 6 * day), dissolved]],
  ['GROUP@TGS#7LIKA', [text('laohe', '海鲜真不错。', 7 * day)]],
])

export const groups: Group[] = [
  { id: '@TGS#2J4SZ', name: '周六看日出，五点出发', avatar: picture('s8'), team: 41, size: 19 },
  { id: '@TGS#3FENG', name: '去年的枫叶还在等我们', avatar: picture('s2'), team: 43, size: 20 },
  { id: '@TGS#4HUBA', name: '湖边骑士', avatar: picture('s5'), size: 150 },
  { id: '@TGS#5YUNL', name: '云岭环线两日', avatar: picture('s1'), team: 44, size: 250 },
  { id: '@TGS#6SANL', name: '林道入门课', avatar: picture('s9'), team: 47, size: 4 },
  { id: '@TGS#7LIKA', name: '海边吃海鲜', avatar: picture('s3'), team: 49, size: 4, left: true },
]

/** Up to which message somebody has read: `rider GROUP…`. Whoever isn't here has read all. */
export const chatReads = new Map(
  [
    [roomOf('rider', 'momo'), 1],
    [roomOf('rider', 'ahui'), 0],
    [roomOf('rider', '@TIM#SYSTEM'), 0],
    ['GROUP@TGS#2J4SZ', 0],
    ['GROUP@TGS#3FENG', 0],
    ['GROUP@TGS#4HUBA', 0],
  ].map(([room, count]) => [`rider ${room}`, Number(count)]),
)

/** Who has muted which group. */
export const mutedGroups = new Set(['rider @TGS#3FENG', 'rider @TGS#4HUBA'])
/** Who doesn't want to hear from whom. */
export const blacklist = new Set(['rider qiqi'])
/** Conversations that one side has deleted, and how many messages went with them. */
export const deletedChats = new Map<string, number>()
