/**
 * Holds the fixed labels of riding points in tables keyed by numeric code, from the kind of point
 * to the reasons to ride there. Object keys are texts, so 2001 and '2001' find the same row, and a
 * code without a row reads undefined. Whole-number keys are listed in ascending order however they
 * are written, so a list made from a table follows the codes. Rows of levels and classes repeat
 * their key as `value`, which lets a row taken out of its table still tell its code; the two must
 * change together.
 */
interface Entry {
  name: string
  icon: string
}

/** Kinds of riding points. */
export const MOTO_POINT_TYPE: Record<number, Entry & { tip: string }> = {
  1: { name: '打卡点', icon: '\ue708', tip: '值的一去的地方' },
  2: { name: '商家', icon: '\ue709', tip: '驿站、俱乐部、装备店' },
  3: { name: '经销商', icon: '\ue70a', tip: '车行、经销商、4s店' },
}

/** Things to do there: from 1001 sights, from 2001 leisure, from 3001 sports. */
export const MOTO_POINT_PROJECT: Record<number, Entry> = {
  1001: { name: '观赏动物', icon: '\ue6aa' },
  1002: { name: '观星', icon: '\ue68c' },
  1003: { name: '看云海', icon: '\ue687' },
  1004: { name: '看日出', icon: '\ue689' },
  1005: { name: '观雪山', icon: '\ue686' },
  1006: { name: '看日落', icon: '\ue651' },
  2001: { name: '追焦', icon: '\ue68f' },
  2002: { name: '戏水', icon: '\ue691' },
  2003: { name: '钓鱼', icon: '\ue690' },
  2004: { name: '烧烤', icon: '\ue68e' },
  2005: { name: '直播', icon: '\ue68d' },
  2006: { name: '露营', icon: '\ue692' },
  2007: { name: '咖啡', icon: '\ue65d' },
  2008: { name: '喝茶', icon: '\ue654' },
  2009: { name: '棋牌', icon: '\ue656' },
  3001: { name: '游泳', icon: '\ue693' },
  3002: { name: '攀岩', icon: '\ue695' },
  3003: { name: '划船', icon: '\ue68b' },
  3004: { name: '冲浪', icon: '\ue68a' },
  3005: { name: '划桨', icon: '\ue694' },
  3006: { name: '越野', icon: '\ue696' },
  3007: { name: '滑雪', icon: '\ue6a0' },
  3008: { name: '马术', icon: '\ue69a' },
  3009: { name: '潜水', icon: '\ue698' },
  3010: { name: '漂流', icon: '\ue697' },
  3011: { name: '探洞', icon: '\ue69e' },
  3012: { name: '徒步', icon: '\ue69d' },
  3013: { name: '射箭', icon: '\ue699' },
  3014: { name: '滑翔伞', icon: '\ue69c' },
  3015: { name: '皮划艇', icon: '\ue69f' },
  3016: { name: '卡丁车', icon: '\ue69b' },
}

/**
 * What a point offers, by codes that hold in this table alone. The services below count from 1 as
 * well: 5 is 加油站 here and 维修 there, so a code must stay with the table it was chosen from.
 */
export const MOTO_POINT_FACILITY: Record<number, Entry> = {
  1: { name: '公共卫生间', icon: '\ue646' },
  2: { name: '停车区', icon: '\ue64d' },
  3: { name: '餐厅', icon: '\ue644' },
  4: { name: '商店', icon: '\ue64e' },
  5: { name: '加油站', icon: '\ue63f' },
  6: { name: '住宿', icon: '\ue655' },
}

/** Services of a shop at a point. */
export const MOTO_POINT_SERVICE: Record<number, Entry> = {
  1: { name: '新车购买', icon: '\ue662' },
  2: { name: '洗车', icon: '\ue6a5' },
  3: { name: '自助洗车', icon: '\ue6a9' },
  4: { name: '保养', icon: '\ue6a3' },
  5: { name: '维修', icon: '\ue6a2' },
  6: { name: '补胎', icon: '\ue6a4' },
  7: { name: '装备购买', icon: '\ue6a7' },
  8: { name: '二手车买卖', icon: '\ue6a6' },
  9: { name: '过户上牌', icon: '\ue6a8' },
  10: { name: '救援', icon: '\ue6a1' },
}

/** How hard a point is to reach. */
export const MOTO_POINT_LEVEL: Record<number, Entry & { value: number; tip: string }> = {
  1: {
    value: 1,
    name: '简单',
    icon: '\ue63d',
    tip: '通常处于城市或者公路附近，有骑行经验者都可前往',
  },
  2: {
    value: 2,
    name: '一般',
    icon: '\ue63b',
    tip: '途径山路急弯或者小路，需要一定骑行经验才能抵达，通常为跑山打卡点，新手需要在有老手带领下才能前往',
  },
  3: {
    value: 3,
    name: '较难',
    icon: '\ue63a',
    tip: '到达途径高原、高坡、或者非铺装路面，需要较高骑行技巧才能到达，不推荐新手前往',
  },
  4: {
    value: 4,
    name: '困难',
    icon: '\ue63c',
    tip: '通常为越野路线，需要越野车或特殊车型才能到达',
  },
}

/** Reasons to ride there. */
export const MOTO_POINT_CLASS: Record<number, { value: number; name: string; tip: string }> = {
  0: { value: 0, name: '无', tip: '无玩法类型，商家、俱乐部可选此项目' },
  1: { value: 1, name: '跑山', tip: '体验风与自由，感受驾驶激情' },
  2: { value: 2, name: '越野', tip: '泥巴佬的最爱，非铺装路面为主，非越野车辆请勿前往' },
  3: { value: 3, name: '赛道', tip: '速度与激情的试炼场' },
  4: { value: 4, name: '聚点', tip: '在城市中，茶余饭后车友聚集处' },
  5: { value: 5, name: '安驾练车', tip: '封闭道路，适合练车控车，学习骑行技巧' },
  6: { value: 6, name: '景点', tip: '风景美丽值得一去的地方，适合骑车前往' },
}
