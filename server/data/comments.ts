/*
 * Makes up the comments under articles and measured tests once, as the module loads, and keeps
 * them in a map. thread settles how many a content has and which of them have set words; comment
 * fills in the rest by arithmetic on the content's id and the index, so that authors, words and
 * likes come out the same at the next start as long as the data does.
 */
import { articles } from './articles'
import type { Article } from './article'
import { measuredTests } from './measured'
import { picture } from './pictures'
import { riders } from './riders'

export interface Comment {
  id: number
  by: string
  text: string
  picture: string
  at: number
  likes: number
  isTop?: boolean
  /** The accepted answer of a question. */
  adopted?: boolean
  /** openId of whom a reply to a reply answers. */
  toUser?: string
  /**
   * One level deep: an answer to a reply stands in the same list and names its addressee in
   * toUser.
   */
  replies: Comment[]
}

/** What is commented on. */
type Subject = Pick<Article, 'type' | 'id' | 'by' | 'at' | 'comments' | 'solved'>

// Any opening goes with any ending.
const talk = [
  '先赞后看， 路过打卡， 拍得真好， 终于等到更新， 收藏了， 同在路上的人， 看得我手痒， 早上通勤看到，' +
    ' 说到心坎里了， 学到了， 写得真实， 我也有同感， 下班刚看到， 翻了三遍， 给车友转过去了，' +
    ' 雨天在家看这个， 一口气看完， 羡慕了， 老规矩先留名，',
  '周末就照这个来。 注意安全。 等下一篇。 有机会一起骑。 感谢分享。 家里人已经在看了。 期待后续。' +
    ' 明年一定去。 风景和车都好看。 路况有变化记得说一声。 给你点赞。 下次叫上我。 头盔戴好。' +
    ' 这才是骑车的意义。 不说了，热车去。 已经发到群里了。 祝一路平安。 细节很到位。 比视频还清楚。 求装备清单。',
].map((text) => text.split(' '))
const answers = [
  '个人经验， 别担心， 我问过师傅， 先别急着花钱， 说点实在的， 同款车主来答， 新手路过， 亲测，',
  '先看说明书上的数值。 找个靠谱的店看一眼。 我的也这样，磨合完就好了。 拍个视频发上来，大家帮你听听。' +
    ' 别听网上乱说，实测最准。 慢慢来，习惯就好。 我换过一次，值得。',
].map((text) => text.split(' '))

/**
 * Whom the arithmetic can pick; set rows may name others.
 */
const people = riders.filter((r) => !r.phone && !r.staff && !r.state).map((r) => r.openId)

function comment(article: Subject, index: number, more?: Partial<Comment>): Comment {
  const [openings, endings] = article.type === 'CIRCLE_ISSUE' ? answers : talk
  const seed = index + article.id
  // Index 8 under article 31001 has seed 31009, which gives opening 1 of 19 and ending 93027 % 20
  // = 7.
  const ending = endings[(seed * 3 + Math.floor(index / openings.length)) % endings.length]
  // The higher the index, the older: 1 lies halfway between the article and now, 3 a quarter of
  // the way. What more holds replaces the computed values.
  return {
    id: article.id * 1000 + index,
    by: people[(seed * 5) % people.length],
    text: openings[seed % openings.length] + ending,
    picture: '',
    at: article.at + (Date.now() - article.at) / (index + 1),
    likes: (seed * 7) % 9,
    replies: [],
    ...more,
  }
}

/** What stands first in a lively talk: a pinned one, a long exchange, a picture, all levels. */
const lively = (article: Subject): Partial<Comment>[] => [
  { by: 'dawn', text: '这条必须顶上去，出发前都来看一眼。', isTop: true, likes: 128 },
  { by: 'lin', text: '请问那个弯道的碎石清了吗？', likes: 66, replies: exchange(article) },
  { by: 'yezi', text: '', picture: picture('s14'), likes: 52 },
  { by: 'rider', text: '上周刚走过，路面很好，早点出发不堵。' },
  { by: article.by, text: '谢谢大家，问题我都会回复。' },
  { by: 'plain', text: '新手可以去吗？' },
  { by: 'longname', text: '慢慢骑，路一直在。' },
]

function exchange(article: Subject) {
  const replies = [
    ['club', '昨天有人扫过了，外侧还有一点。'],
    ['lin', '太好了，谢谢！', 'club'],
    ['ahui', '我今天下午路过，给你拍一张。'],
    ['beijixing', '进弯前先看一眼护栏上的反光牌。'],
    ['zhaojie', '我走的时候是干净的。'],
    ['lin', '周六就去，有人一起吗？'],
    ['momo', '我的小踏板能跟上吗？', 'lin'],
    ['lin', '能，我们等你。', 'momo'],
  ]
  // Counting from 900 keeps these ids clear of the root comments while there are fewer than 900 of
  // those: under 31001 they run from 31001900 to 31001907.
  return replies.map(([by, text, toUser], i) => comment(article, 900 + i, { by, text, toUser }))
}

/** How many comments stand under the contents with a lively talk. */
const sizes: Record<string, number> = {
  'ARTICLE 31001': 25,
  'CIRCLE 33001': 12,
  'CIRCLE 33016': 10,
}

export function thread(article: Subject) {
  const size = sizes[`${article.type} ${article.id}`]
  // Without a set size it is the second comment that gets accepted, so a solved content needs at
  // least two to show an answer.
  const first: Partial<Comment>[] = size
    ? lively(article)
    : [article.id === 35001 ? { by: 'lin' } : {}, { adopted: article.solved }]
  // Past the end of first the entry is undefined, and spreading that changes nothing.
  return Array.from({ length: size ?? article.comments }, (_, i) =>
    comment(article, i + 1, first[i]),
  )
}

/**
 * Brought into the shape thread needs. The type is part of the map's key, so a test and an article
 * may share an id.
 */
const tests = measuredTests.map(({ id, comments }) => ({
  type: 'MOTOR_TEST',
  id,
  by: 'news',
  comments,
  at: Date.now() - 9 * 86_400_000,
}))

/** The root comments by content, "CIRCLE 33001", in the order of the page. */
export const comments = new Map(
  [...articles, ...tests].map((a) => [`${a.type} ${a.id}`, thread(a)]),
)
