import { articles } from './articles'
import { comments } from './comments'
import { picture } from './pictures'
import { riders } from './riders'

/** Something that one rider did to another, or to what he wrote. */
export interface Interaction {
  to: string
  by: string
  /** HEED, LIKE, COMMENT, COMMENT_REPLY or LIKE_COMMENT */
  kind: string
  /** "CIRCLE 33005" */
  article?: string
  commentId?: number
  /** The reader's own comment that was answered. */
  quote?: { text: string; picture: string }
  hours: number
  read: boolean
}

const people = riders.filter((r) => !r.phone && !r.wechat && !r.staff).map((r) => r.openId)
const kinds = ['COMMENT', 'HEED', 'LIKE', 'COMMENT_REPLY', 'LIKE_COMMENT']

const written = articles
  .filter((a) => a.by === 'rider' && a.status === 1 && a.type.startsWith('CIRCLE'))
  .map((a) => `${a.type} ${a.id}`)
const received = written.flatMap((article) =>
  comments.get(article)!.map(({ id, by }) => ({ article, commentId: id, by })),
)
/** Where he commented himself, and who wrote there after him. */
const talk = comments.get('CIRCLE 33001')!
const own = talk.find((c) => c.by === 'rider')!
const answers = talk.filter((c) => c.by !== 'rider' && c.text)

function interaction(index: number): Interaction {
  const kind = kinds[index % kinds.length]
  const turn = Math.floor(index / kinds.length)
  const base = {
    to: 'rider',
    by: people[index % people.length],
    hours: index * 7,
    read: index > 14,
  }
  const onOwn = { article: 'CIRCLE 33001', commentId: own.id }
  const more: Record<string, Partial<Interaction>> = {
    COMMENT: received[turn % received.length],
    HEED: {},
    LIKE: { article: written[turn % written.length] },
    COMMENT_REPLY: {
      article: 'CIRCLE 33001',
      commentId: answers[turn % answers.length].id,
      by: answers[turn % answers.length].by,
      quote: { text: own.text, picture: turn % 2 ? '' : picture('s14') },
    },
    LIKE_COMMENT: onOwn,
  }
  return { ...base, kind, ...more[kind] }
}

/** rider has 45 of all kinds, one that the app doesn't know and one on deleted content. */
export const interactions: Interaction[] = [
  ...Array.from({ length: 45 }, (_, index) => interaction(index)),
  { to: 'rider', by: 'lin', kind: 'GIFT', hours: 20, read: true },
  { to: 'rider', by: 'qiqi', kind: 'LIKE', article: 'CIRCLE 1', hours: 21, read: true },
  { to: 'rider', by: 'yezi', kind: 'HEED', hours: 22, read: true },
  ...['lin', 'ahui', 'momo'].map((by) => {
    return { to: 'workshop', by, kind: 'HEED', hours: 3, read: false }
  }),
].toSorted((a, b) => a.hours - b.hours)
