/*
 * Serves start-up and home-screen data from fixed tables without reading or changing the world;
 * only the certificate expiry depends on the clock.
 */
import { gone, on } from '../core'
import { activities, activityTab, banners, buttons, hotKeys } from '../data/appconfig'
import { picture } from '../data/pictures'

const day = 86_400

// Rounding down to a whole day keeps both expiry times, 10 and 365 days ahead, the same for every
// call within one UTC day.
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

on('GET appconfig/getActivityInfo', ({ query, host }) => {
  const { id, title, text, image } =
    activities.find((a) => a.id === Number(query.activityId)) ?? gone()
  // The link needs the port this server was reached on: `localhost:3000` gives 3000, a host
  // without a port gives 80.
  const [, port = '80'] = host.split(':')
  return {
    activityId: id,
    title,
    // Another origin than the app's, as activities have.
    url: `http://activity.localhost:${port}/media/activities/${id}?a=1&b=2`,
    shareContext: text,
    shareImageUrl: picture(image),
  }
})

on('GET appconfig/getBannerList', ({ query }) => banners[query.bannerType] ?? [])

on('GET search/getKeyRank', () => hotKeys)
