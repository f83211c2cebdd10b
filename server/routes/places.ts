import { on, refuse } from '../core'

const places = [
  { lat: 30.27, lng: 120.15, adcode: '330100', cityName: '杭州市', cityAlias: '杭州市' },
  { lat: 30.66, lng: 104.07, adcode: '510100', cityName: '成都市', cityAlias: '成都市' },
  { lat: 25.04, lng: 102.71, adcode: '530100', cityName: '昆明市', cityAlias: '昆明市' },
  // The map service has no city of its own for these.
  { lat: 39.9, lng: 116.4, adcode: '110000', cityName: '', cityAlias: '北京市' },
  { lat: 0, lng: 0, adcode: '[]', cityName: '[]', cityAlias: '[]' },
]

/** The city within a degree; 杭州市 for the rest, and no answer from the poles. */
on('GET common/getLocationCity', ({ query }) => {
  const [lat, lng] = [Number(query.latitude), Number(query.longitude)]
  if (lat > 85) refuse('定位服务暂不可用', 500)
  const near = places.find((p) => Math.hypot(p.lat - lat, p.lng - lng) < 1) ?? places[0]
  const { adcode, cityName, cityAlias } = near
  return { adcode, cityName, cityAlias }
})
