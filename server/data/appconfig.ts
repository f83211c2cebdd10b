/*
 * Holds the fixed content that editors would arrange: entry buttons, an activity tab, banners,
 * adverts and hot search words. Small builders turn picture names into addresses and give the
 * entries of a list the same shape. The lists are built once, when the module loads, and exported
 * as plain data.
 */
import { picture } from './pictures'

/**
 * Without a second icon, `&&` passes the empty string on, so icon2Url is '' and picture is not
 * asked for a nameless one.
 */
const button = (buttonName: string, icon: string, linkUrl: string, icon2 = '') => ({
  buttonName,
  iconUrl: picture(icon),
  icon2Url: icon2 && picture(icon2),
  linkUrl,
  isTab: false,
})

/**
 * The entry with isTab true overrides the builder's false by standing after the spread.
 */
export const buttons = [
  button('匹配摩友', 'a12', '/pages/moto-circle/moto-nearby-match', 'a9'),
  button('骑行打卡', 's8', '/pages/moto-point/point-list', 's5'),
  { ...button('选车', 'b1', '/pages/main/lib'), isTab: true },
  button('装备商城', 'g1', '/pages/moto-goods/mall'),
  button('一起组队', 's7', '/pages/moto-team/team-search-list'),
  button('二手车', 'b17', '/pages/moto-second/moto-second', 'b18'),
  button('实测中心', 's27', '/pages/moto-lib/model-test-center'),
  button('改装中心', 'g13', '/pages/moto-circle/moto-modify-center'),
  button('免费抽奖', 'g16', '/pages/article-detail/lottery-detail'),
  button('年度盘点', 's4', '/pages/moto-year/summary'),
]

/** The name of a tab, drawn in a colour. */
const label = (text: string, colour: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="140" height="42"><text x="70" y="33" fill="${colour}" style="font: italic bold 34px sans-serif; text-anchor: middle">${text}</text></svg>`,
  )}`

/**
 * Shares id 501 with the first of the activities. The name is drawn three times because the colour
 * is baked into each image; changing the title means changing all three labels as well.
 */
export const activityTab = {
  activityId: 501,
  title: '山路季',
  tabUrl: label('山路季', '#141e34'),
  tabSelectUrl: label('山路季', '#ff6100'),
  tabDarkUrl: label('山路季', '#fff'),
}

/** 503 has ended. */
export const activities = [
  { id: 501, title: '山路季', text: '把你骑过的山路晒出来，票数最高的送头盔。', image: 's32' },
  { id: 502, title: '夏夜骑行节', text: '周五晚八点，城北广场集合。', image: 's3' },
]

const banner = (image: string, type: string, linkId: number | string) => ({
  imageUrl: picture(image),
  type,
  linkId,
})

/**
 * Keyed by the place where the banners stand. The type says what linkId refers to:
 * ARTICLE_ACTIVITY with 502 carries the id of the second activity above.
 */
export const banners: Record<string, ReturnType<typeof banner>[]> = {
  START: [banner('s8', 'ARTICLE', 31001)],
  HOME_V2: [
    banner('s7', 'ARTICLE', 31001),
    banner('s3', 'ARTICLE_ACTIVITY', 502),
    banner('s10', 'PODCAST', 1),
  ],
  STORE_HOME: [banner('s36', 'ARTICLE', 31005)],
  MY: [banner('s37', 'ARTICLE_VIDEO', 32001), banner('s35', 'CIRCLE', 33001)],
  SECOND: [banner('s7', 'SECOND', 39001), banner('s13', 'ARTICLE', 31002)],
  ACTIVITY: [
    banner('s36', 'CIRCLE_BIG_ARTICLE', 34001),
    banner('s34', 'CIRCLE_BIG_ARTICLE', 34002),
  ],
  CIRCLE: [banner('s35', 'CIRCLE_BIG_ARTICLE', 34002), banner('s37', 'ARTICLE', 31001)],
}

/**
 * The path gets its prefix here: 'ride' becomes pages/ride.
 */
const program = (image: string, path: string) => ({
  imageUrl: picture(image),
  wxMiniProgramId: 'gh_0123456789ab',
  wxMiniProgramPath: `pages/${path}`,
})
/** Adverts that lead out of the app. */
export const modelBanners: Record<string, ReturnType<typeof program>[]> = {
  MODEL_LIB: [program('s34', 'ride'), program('s36', 'insure'), program('s37', 'club')],
  SEARCH_HOME: [program('s35', 'ride')],
}

/**
 * The value may be a figure, '0', empty or absent. The words split from the string have none, and
 * their types run 0 to 4 and start again: 烈风 gets 0, 改装 4, 排气 0.
 */
export const hotKeys = [
  { keyword: '刹车', hotValueStr: '12.3w', type: 2 },
  { keyword: '山脊 450', hotValueStr: '9.8w', type: 1 },
  { keyword: '头盔', hotValueStr: '0', type: 3 },
  { keyword: '摩旅', hotValueStr: '' },
  { keyword: '链条' },
  { keyword: '女骑', hotValueStr: '3.1w' },
  { keyword: '轮胎', hotValueStr: '2.6w' },
  ...'烈风 远帆 新手 通勤 改装 排气 尾箱 手套 机油 行车记录仪 蓝牙耳机 驮包 骑行服'
    .split(' ')
    .map((keyword, i) => ({ keyword, type: i % 5 })),
]
