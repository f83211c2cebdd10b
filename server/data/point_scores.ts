/*
 * Generates scored posts for riding points, with authors, words, pictures and scores taken in turn
 * by index. They are dated 900 hours before loading and 30 hours further back for each following
 * post.
 */
import { article } from './article'

const hour = 3_600_000
const words = [
  '路面刚铺过，弯道很顺，早上七点以前几乎没有车。',
  '停车的地方不大，周末要早点来。茶园边上的风是甜的。',
  '上山那段有落叶，压弯留点余量。',
  '看日落正好，下山记得开灯。',
  '适合新手跟着老手来一次，慢慢骑就好。',
]
const riders = ['lin', 'ahui', 'zhaojie', 'momo', 'gaoyuan', 'qiqi', 'nanfeng']

/** Posts that score riding points: 25 of one, a few of the others. */
const of = (point: number, from: number, count: number) =>
  Array.from({ length: count }, (_, i) => {
    const names = ['s8 s2', '', 's5 s11 s12', 's3 s6 s13 s15'][i % 4]
    return article(
      'CIRCLE',
      from + i,
      riders[i % riders.length],
      i === 1 ? '' : `第${i + 1}次来，还是喜欢`,
      words[i % words.length],
      names,
      {
        point: { id: point, score: [7, 8, 10][i % 3] },
        likes: i % 5,
        at: Date.now() - (900 + i * 30) * hour,
      },
    )
  })

/**
 * Each call takes `count` ids from its start, so ranges must not meet: 25 from 130101 end at
 * 130125, before 130131.
 */
export const pointScores = [
  ...of(132_101, 130_101, 25),
  ...of(132_102, 130_131, 2),
  ...of(132_103, 130_141, 1),
  ...of(71, 130_151, 10),
  ...of(74, 130_171, 3),
  ...of(78, 130_181, 3),
  ...of(79, 130_191, 2),
  ...of(80, 130_201, 1),
]
