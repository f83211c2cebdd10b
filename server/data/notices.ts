/*
 * Produces two lists from short templates: system notices addressed to single riders, and
 * activities without an addressee or a read mark. Both repeat their templates in turn until the
 * wanted count is reached, and `days` grows with the position.
 */
import { picture } from './pictures'

interface Notice {
  to: string
  title: string
  content: string
  days: number
  previewImage?: string
  /** 1 opens `article`, 2 opens `linkUrl`. */
  pathType?: 1 | 2
  /**
   * Type and id of an entry in the other data, such as ARTICLE_VIDEO 32001; it goes with
   * `pathType` 1.
   */
  article?: [type: string, id: number]
  linkUrl?: string
  read: boolean
}

const notice = (title: string, content: string, more?: Partial<Notice>) => ({
  title,
  content,
  ...more,
})

/** Another rider was matched with the one who reads it. */
const greeting = (rider: object) => ({
  pathType: 2 as const,
  linkUrl: `/pages/common/pop-user-match?matchData=${encodeURIComponent(JSON.stringify(rider))}`,
})
/**
 * Fills in a whole rider, whereas the last greeting below carries just a nickname and a session.
 * The object travels as encoded JSON in the link, since a raw & or # would cut the query short.
 */
const lin = {
  avatarUrl: picture('a4'),
  nickName: '林间有风',
  gender: 2,
  distanceStr: '1.2km',
  city: '杭州',
  age: 28,
  constellation: '天蝎座',
  session: 'C2Clin',
}

/**
 * Templates are taken in this order, so the first ones are also those that stay unread.
 */
const texts = [
  notice('车主认证已通过', '恭喜，您的「烈风 500」已通过车主认证，快去车友圈报到吧。', {
    pathType: 2,
    linkUrl: '/pages/common/user/moto-car-owner',
  }),
  notice('您的动态被收录为精华', '「雨后的云岭盘山路」写得真好，圈主把它加进了精华内容。', {
    pathType: 1,
    article: ['CIRCLE', 33005],
    previewImage: picture('s3'),
  }),
  notice('积分到账提醒', '昨日签到与发布动态共获得 35 积分。', {
    pathType: 2,
    linkUrl: '/pages/common/user/task-center',
  }),
  notice('本周骑行天气', '周六晴，周日午后有阵雨，山区路面湿滑，请注意安全。'),
  notice('圈子公告', '「云岭摩旅圈」更新了出行公约，出发前请先看一遍。'),
  notice('系统维护通知', '今晚两点到四点进行维护，期间可能无法发布内容。'),
  notice('新车资讯', '远帆 800 的实测视频上线了，看看它的真实油耗。', {
    pathType: 1,
    article: ['ARTICLE_VIDEO', 32001],
  }),
  notice('有摩友向你打招呼', '林间有风就在附近，去看看吧。', greeting(lin)),
  notice(
    '有摩友向你打招呼',
    '一位摩友就在附近，去看看吧。',
    greeting({ nickName: '阿辉爱跑山', session: 'C2Cahui' }),
  ),
]

/** System notices: 25 for rider, 10, 3 and none for others. The first ones are unread. */
const counts: [string, number, unread: number][] = [
  ['rider', 25, 5],
  ['workshop', 10, 1],
  ['weekend', 3, 0],
]

/**
 * From the tenth on the nine texts repeat, with the issue added to keep titles apart: index 9 is
 * the first text again, marked 第 10 期. With `unread` 0 all are read.
 */
export const notices: Notice[] = counts.flatMap(([to, count, unread]) =>
  Array.from({ length: count }, (_, i) => ({
    ...texts[i % texts.length],
    title: i < texts.length ? texts[i].title : `${texts[i % texts.length].title}（第 ${i + 1} 期）`,
    to,
    days: i,
    read: i >= unread,
  })),
)

/** What the shop and the community send to everybody. */
const activities = [
  notice('夏季骑行周开始报名', '全国十二城同时出发，报名即送反光贴。', {
    pathType: 1,
    article: ['ARTICLE', 31001],
    previewImage: picture('s2'),
  }),
  notice('签到翻倍', '本周每天签到，积分翻倍。', {
    pathType: 2,
    linkUrl: '/pages/common/user/task-center',
    previewImage: picture('s9'),
  }),
  notice('周末门店开放日', '到店检查轮胎气压，免费。', { pathType: 2, linkUrl: '' }),
  notice('老车友故事征集', '写下你和车的第一年。', { pathType: 1, article: ['', 31003] }),
]
export const activityNotices = Array.from({ length: 12 }, (_, index) => ({
  ...activities[index % activities.length],
  days: index * 2,
}))
