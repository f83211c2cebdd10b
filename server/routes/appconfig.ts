import { on } from '../core'
import { bike, scene } from '../data/pictures'

const day = 86_400

on('GET appconfig/getServerCert', () =>
  [10, 365].map((days, i) => ({
    serverCert: `data:cert/pem;base64,${btoa(`certificate ${i + 1} of the development server`)}`,
    expireTimeStamp: (Math.floor(Date.now() / 1000 / day) + days) * day,
  })),
)

on('GET appconfig/getStartAd', () => ({ imageUrl: scene(1), linkId: 31001, type: 'ARTICLE' }))

on('GET appconfig/checkVersion', () => null)

const buttons = [
  ['匹配摩友', bike(1), '/pages/moto-circle/cp', ''],
  ['骑行地图', scene(2), '/pages/moto-point/point-list', scene(3)],
]

on('GET appconfig/getHomeButtonAndTab', () => ({
  buttons: buttons.map(([buttonName, iconUrl, linkUrl, icon2Url]) => ({
    buttonName,
    iconUrl,
    icon2Url,
    linkUrl,
    isTab: false,
  })),
  activityTab: null,
}))

const banners: Record<string, [string, string | number, string][]> = {
  HOME_V2: [[scene(4), 31001, 'ARTICLE']],
}

on('GET appconfig/getBannerList', ({ query }) =>
  (banners[query.bannerType] ?? []).map(([imageUrl, linkId, type]) => ({ imageUrl, linkId, type })),
)
