import { on } from '../core'
import { activityTab, banners, buttons, hotKeys } from '../data/appconfig'

const day = 86_400

on('GET appconfig/getServerCert', () =>
  [10, 365].map((days, i) => ({
    serverCert: `data:cert/pem;base64,${btoa(`certificate ${i + 1} of the development server`)}`,
    expireTimeStamp: (Math.floor(Date.now() / 1000 / day) + days) * day,
  })),
)

on('GET appconfig/getStartAd', () => banners.START[0])

// The newest version is the one that asks; tests set others.
on('GET appconfig/checkVersion', () => null)

on('GET appconfig/getHomeButtonAndTab', () => ({ buttons, activityTab }))

on('GET appconfig/getBannerList', ({ query }) => banners[query.bannerType] ?? [])

on('GET search/getKeyRank', () => hotKeys)
