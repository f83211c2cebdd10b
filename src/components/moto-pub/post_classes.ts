import type { ArticleClass } from '@/types/post'

export const MODIFICATION = 1003

/** In the order in which editors show them. Drafts contain the names, so they must not change. */
export const articleClassList: ArticleClass[] = [
  { articleClass: 1003, name: ' 🛠改装升级' },
  { articleClass: 1009, name: '🔧用车养车' },
  { articleClass: 1001, name: '👩🏻‍🦰机车女骑' },
  { articleClass: 1011, name: '📰热点资讯' },
  { articleClass: 1010, name: '🤡奇闻趣事' },
  { articleClass: 1008, name: '📷骑车晒照' },
  { articleClass: 1005, name: '🏞️摩旅路上' },
  { articleClass: 1004, name: ' 🏍️复古格调' },
  { articleClass: 1006, name: ' ⛰️越野玩家' },
  { articleClass: 1013, name: ' ⛽能耗分享' },
  { articleClass: 1014, name: ' 🏁️赛事竞技' },
]

/** The groups of a modification post. */
export const refitGroup = [
  { modifyClass: 1, name: '性价比组' },
  { modifyClass: 2, name: '盆栽组' },
  { modifyClass: 3, name: '专业组' },
]

/** The first text of an empty post, by class. */
export const selectClassText: Record<number, string> = Object.fromEntries(
  Object.entries({
    1003: ['🛠️改装目的:', '💰️改件清单:', '🤓改装完的感受:'],
    1009: ['🏍️购买理由:', '😀骑行感受:', '🙅优缺点分享:'],
    1005: ['⛰️摩旅路线:', '🏍️骑行经历:', '😇感受分享:'],
    1013: ['🏍️车型介绍:', '⛽️油耗数据:'],
    1006: ['⛰️越野路线:', '🏍️越野经历:', '😇感受分享:'],
    1004: ['🏍️车辆介绍:', '😇玩车心得:'],
  }).map(([articleClass, headings]) => [articleClass, `${headings.join('\n\n')}\n`]),
)
