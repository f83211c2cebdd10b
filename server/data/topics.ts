export interface Topic {
  topicTagId: number
  topicTagName: string
  /** 2 with prizes, 3 hot. */
  topicType: number
  hotCount: number
  linkCount: number
}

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

export const topics: Topic[] = names.split('|').flatMap((group, kind) =>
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
