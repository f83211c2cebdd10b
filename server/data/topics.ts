/*
 * Builds the list of topics: the names in one long string become rows whose ids and counts follow
 * from their group and place, and two rows written out by hand come after them.
 */
import { picture } from './pictures'

export interface Topic {
  topicTagId: number
  topicTagName: string
  /** 2 with prizes, 3 hot. */
  topicType: number
  hotCount: number
  linkCount: number
  bgImage?: string
  topicDescribe?: string
  /** The topic's own content. */
  articleId?: number
  articleType?: string
}

/**
 * A bar ends a group and a space ends a name.
 */
const names =
  '晒出你的第一台车 春日骑行计划|' +
  '周末去哪儿 我的通勤日记 雨天骑行技巧|' +
  '摩旅路上的一碗面 摩旅装备清单 摩旅住宿避坑 摩旅日出 摩旅夜骑 ' +
  '改装前后对比 改装避坑 改装预算五百块 改装排气 ' +
  '女骑穿搭 女骑的第一双靴子 女骑互助 ' +
  '越野新手村 越野护具 越野摔车合集 ' +
  '头盔测评 头盔贴纸 ' +
  '复古车的下午 复古头盔 ' +
  '拿本第一天 拿本经验 ' +
  '车库一角 露营看星星 钓鱼不空军 油耗挑战'

/**
 * The third name of the second group gets id 800 + 10 + 2 = 812. A group before the last can't
 * hold more than ten names without repeating ids.
 */
const usual = names.split('|').flatMap((group, kind): Topic[] =>
  group
    .trim()
    .split(' ')
    .map((topicTagName, i) => ({
      topicTagId: 800 + kind * 10 + i,
      topicTagName,
      topicType: [2, 3, 1][kind],
      hotCount: [98_000, 42_000, 3_000][kind] - i * 97,
      linkCount: [1260, 830, 75][kind] - i * 2,
    })),
)

export const topics: Topic[] = [
  ...usual,
  {
    topicTagId: 890,
    topicTagName: '改装&避坑 #1 能省50%?',
    topicType: 3,
    hotCount: 5600,
    linkCount: 23,
    bgImage: picture('s13'),
    topicDescribe:
      '改装之前先看看别人踩过的坑：买错的避震、装不上的尾箱、响得过不了年检的排气。' +
      '写下你花过的冤枉钱，让后来的人少花一点，也让自己的车多留一点余地。',
    articleId: 34001,
    articleType: 'CIRCLE_BIG_ARTICLE',
  },
  { topicTagId: 891, topicTagName: '还没人来的话题', topicType: 2, hotCount: 0, linkCount: 0 },
]
