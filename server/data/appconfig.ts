import { picture } from './pictures'

const button = (buttonName: string, icon: string, linkUrl: string, icon2 = '') => ({
  buttonName,
  iconUrl: picture(icon),
  icon2Url: icon2 && picture(icon2),
  linkUrl,
  isTab: false,
})

export const buttons = [
  button('匹配摩友', 'a12', '/pages/moto-circle/moto-nearby-match', 'a9'),
  button('骑行打卡', 's8', '/pages/moto-point/point-list', 's5'),
  { ...button('选车', 'b1', '/pages/main/lib'), isTab: true },
  button('装备商城', 'g1', '/pages/moto-goods/mall'),
  button('一起组队', 's7', '/pages/moto-team/team-search-list'),
  button('二手车', 'b17', '/pages/moto-second/moto-second', 'b18'),
  button('年度盘点', 's4', '/pages/moto-year/summary'),
]

/** Names an activity once the app can show it. */
export const activityTab = null

const banner = (image: string, type: string, linkId: number | string) => ({
  imageUrl: picture(image),
  type,
  linkId,
})

export const banners: Record<string, ReturnType<typeof banner>[]> = {
  START: [banner('s8', 'ARTICLE', 31001)],
  HOME_V2: [
    banner('s7', 'ARTICLE', 31001),
    banner('s3', 'ARTICLE_ACTIVITY', 502),
    banner('s10', 'PODCAST', 1),
  ],
  STORE_HOME: [banner('s13', 'ARTICLE', 31005)],
  MY: [banner('s10', 'ARTICLE_VIDEO', 32001), banner('s3', 'CIRCLE', 33001)],
  SECOND: [banner('s7', 'SECOND', 39001), banner('s13', 'ARTICLE', 31002)],
  ACTIVITY: [banner('s13', 'CIRCLE_BIG_ARTICLE', 34001), banner('s7', 'CIRCLE_BIG_ARTICLE', 34002)],
  CIRCLE: [banner('s3', 'CIRCLE_BIG_ARTICLE', 34002), banner('s8', 'ARTICLE', 31001)],
}

const program = (image: string, path: string) => ({
  imageUrl: picture(image),
  wxMiniProgramId: 'gh_0123456789ab',
  wxMiniProgramPath: `pages/${path}`,
})
/** Adverts that lead out of the app. */
export const modelBanners: Record<string, ReturnType<typeof program>[]> = {
  MODEL_LIB: [program('s7', 'ride'), program('s13', 'insure'), program('s10', 'club')],
  SEARCH_HOME: [program('s3', 'ride')],
}

export const hotKeys = [
  { keyword: '雨天骑行', hotValueStr: '12.3w' },
  { keyword: '山脊 450', hotValueStr: '9.8w' },
  { keyword: '头盔怎么选', hotValueStr: '0' },
  { keyword: '川西环线', hotValueStr: '' },
  { keyword: '链条保养' },
  { keyword: '女骑装备', hotValueStr: '3.1w' },
  { keyword: '首保多少钱', hotValueStr: '2.6w' },
]
