/*
 * Generates the talk in circle 1 and the reviews and fault reports on model 101. Each kind has its
 * own id range, and index arithmetic picks authors, texts and pictures, so every start yields the
 * same texts.
 */
import { article } from './article'
import { riders } from './riders'

// What the owners of model 101 write in their circle: enough for lists of several pages.

const people = riders.filter((r) => !r.phone && !r.staff && !r.state).map((r) => r.openId)
/**
 * Steps of 7 keep neighbouring ids from getting neighbouring riders. At least one rider must pass
 * the filter above, or the index is NaN and the author undefined.
 */
const by = (id: number) => people[(id * 7) % people.length]!

const times =
  '提车第一周 磨合结束 第一个冬天 跑了三千公里 一万公里 雨天通勤 周末进山 带人高速'.split(' ')
/**
 * Seven remarks against eight times give 56 different pairs, enough for 41 reviews without a
 * repeat; an eighth remark would leave only 8. The leading spaces in the later strings keep
 * remarks from merging.
 */
const words = (
  '低扭够用，二档能走遍全城。 坐垫偏硬，换了凝胶垫就好。 油耗三个二，比说明书还低一点。' +
  ' 灯光足够，弯道里看得清路肩。 热机以后风扇有点吵，习惯了。 链条记得勤上油，声音会变好听。' +
  ' 前刹很线性，新手也不容易抱死。'
).split(' ')
const pictures = ['b1', 'b1 s5', '', 's11 b1 g5']
/** Posts have at least one. */
const shots = ['b1 s5', 's11 b1 g5', 's2']

/** Any time goes with any word. */
const written = (index: number) => {
  const title = times[index % times.length]!
  return [title, `${title}，${words[index % words.length]}`] as const
}
const many = <T>(count: number, make: (index: number) => T) =>
  Array.from({ length: count }, (_, i) => make(i))

const classes = [1008, 1009, 1003, 1004, 1010]

/**
 * Every fifth post, from i = 2 on, is of class 1003 and also names the model and a part: there the
 * seat costs 300 + 2 * 40 = 380.
 */
const posts = many(32, (i) => {
  const id = 332000 + i
  const articleClass = classes[i % classes.length]
  return article('CIRCLE', id, by(id), ...written(i), shots[i % shots.length], {
    circleId: 1,
    articleClass,
    comments: (i * 5) % 4,
    level: i % 9 === 4 ? 1 : 0,
    ...(articleClass === 1003 && {
      modifyClass: 2 + (i % 2),
      modelId: 101,
      parts: [{ type: 1, itemName: '凝胶坐垫', itemPrice: 300 + i * 40, itemUrl: '' }],
    }),
  })
})

/**
 * Scores go from 6 to 9.5 in halves: i = 3 gives 6 + (9 % 8) / 2 = 6.5.
 */
const reviews = many(41, (i) => {
  const id = 382000 + i
  return article('REVIEW', id, by(id), '', written(i)[1], pictures[i % pictures.length], {
    modelId: 101,
    review: {
      score: 6 + ((i * 3) % 8) / 2,
      // The others only tried it.
      ...(i % 3 && { usageTime: 1 + (i % 24), mileage: 300 + i * 410, price: 33_000 + i * 50 }),
    },
    comments: i % 3,
  })
})

const faults =
  '后视镜共振 仪表进水汽 链条异响 侧撑开关失灵 尾灯一边不亮 冷车熄火 空挡难找 油箱盖卡滞'.split(' ')
const reports = faults.map((fault, i) =>
  article(
    'QUALITY',
    362000 + i,
    by(i),
    fault,
    '已经预约门店检查，有消息再来更新。',
    pictures[i % 4],
    {
      modelId: 101,
      circleId: 1,
      quality: { issue: 300, claim: 2 },
      solved: i % 3 === 0,
    },
  ),
)

/** Taken down by the circle's owner. */
const removed = article(
  'CIRCLE',
  332900,
  'plain',
  '出一台二手踏板',
  '圈子里不能发广告，已下架。',
  '',
  {
    circleId: 1,
    status: 0,
  },
)

const question = article('CIRCLE_ISSUE', 352000, 'momo', '', '链条异响，上油还是换新？', '', {
  circleId: 1,
  comments: 2,
})

export const ownersTalk = [question, ...posts, ...reviews, ...reports, removed]
