import { picture } from './pictures'

const hour = 3_600_000
const now = Date.now()

export interface Article {
  type: string
  id: number
  /** openId of the author; empty for none. */
  by: string
  title: string
  text: string
  pictures: string[]
  at: number
  views: number
  likes: number
  comments: number
  favors: number
  circleId?: number
  /** Featured when above 0. */
  level?: number
  articleClass?: number
  /** Fields of the card that differ from what the record gives. */
  card?: Record<string, unknown>
}

let age = 0

/** Rows grow older from top to bottom. */
const article = (
  type: string,
  id: number,
  by: string,
  title: string,
  text: string,
  pictures: string[],
  more?: Partial<Article>,
): Article => ({
  type,
  id,
  by,
  title,
  text,
  pictures,
  at: now - ++age * 1.7 * hour,
  views: (id * 37) % 900,
  likes: (id * 13) % 60,
  comments: 0,
  favors: (id * 7) % 30,
  ...more,
})

export const articles: Article[] = [
  article(
    'ARTICLE',
    31001,
    'news',
    '青隼 400 旅行版亮相：油箱变大，座椅变低',
    '',
    [picture('b1'), picture('b2'), picture('s1')],
    {
      views: 12345,
      likes: 1001,
      articleClass: 1,
    },
  ),
  article(
    'CIRCLE',
    33001,
    'lin',
    'A&B #1 50%',
    '雨停之后的盘山路，柏油像镜子。',
    [picture('s2'), picture('s3'), picture('s4'), picture('b3'), picture('b4')],
    {
      circleId: 301,
      level: 1,
      articleClass: 1005,
      likes: 999,
    },
  ),
]
