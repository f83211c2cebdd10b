/*
 * Turns reviews that are split into sides into articles of the kind REVIEW. The blocks of all
 * sides are flattened into one list, from which the article takes its text and its pictures, so
 * neither is written twice. The review itself goes along unchanged.
 */
import { article, type Article, type Block, type ReviewItem } from './article'
import { picture } from './pictures'

const text = (context: string): Block => ({ contextClass: 1, context })
const photo = (name: string): Block => ({ contextClass: 2, context: picture(name) })

const item = (itemClass: number, score: number, ...contextList: Block[]): ReviewItem => ({
  itemClass,
  score,
  contextList,
})

/**
 * `more` is spread after the derived fields, so it can replace `modelId`, `pictures` or `review`
 * as well as add likes and comments.
 */
const rating = (
  id: number,
  by: string,
  modelId: number,
  review: Article['review'],
  more?: Partial<Article>,
) => {
  // The review must have `items`, though its type lets them be absent; without them this throws
  // while the module loads. A side without blocks, such as `item(4, 7.5)`, adds nothing.
  const blocks = review!.items!.flatMap(({ contextList }) => contextList)
  // The order of the items decides the text: in 38012 side 1 has no words, so the text comes from
  // side 2, not from side 0 at the end.
  const first = blocks.find(({ contextClass }) => contextClass === 1)
  return article('REVIEW', id, by, '', String(first?.context ?? ''), '', {
    modelId,
    pictures: blocks.filter((b) => b.contextClass === 2).map((b) => String(b.context)),
    review,
    ...more,
  })
}

/** Reviews that speak of each side on its own. */
export const ratings = [
  rating(
    38011,
    'lin',
    101,
    {
      score: 8.5,
      usageTime: 0,
      mileage: 860,
      price: 33_800,
      motorId: 10101,
      items: [
        item(0, 0, text('提车三周，通勤和周末进山都骑过了。起步轻，转向灵，坐垫再软一点就完美。')),
        item(1, 9.2, text('漆面厚实，焊点也收得干净。'), photo('b1'), photo('g5')),
        item(2, 8.4, text('三千转就有劲，红灯起步不用补油。')),
        item(3, 8.8, text('窄路掉头一把过。'), photo('s5')),
        item(4, 7.5),
        item(5, 8.6, text('暂时没有毛病。')),
        item(11, 0, text('灯光亮，油耗低。')),
        item(12, 0, text('坐垫偏硬，后座更硬。')),
      ],
    },
    { likes: 62, comments: 25 },
  ),
  rating(38012, 'rider', 106, {
    score: 7.9,
    motorId: 10601,
    items: [
      item(1, 8),
      item(2, 7.25, text('借朋友的车跑了两百公里，够用。')),
      item(3, 8.5),
      item(4, 8),
      item(5, 7.75),
      item(0, 0, text('还没有买，先把试骑的感受记下来，等换车的时候再翻出来看。')),
    ],
  }),
  rating(38013, 'yezi', 101, {
    score: 8,
    usageTime: 7,
    mileage: 5400,
    price: 34_200,
    items: [...[1, 2, 3, 4, 5].map((itemClass) => item(itemClass, 8)), item(11, 0, text('省心。'))],
  }),
]
