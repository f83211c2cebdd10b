import { device } from './info'
import type { Coordinates } from './location'
import { phoneOnly } from './phone_only'

/** Takes GCJ-02, as the app has it; map apps expect WGS-84. */
export async function mapLink(place: Coordinates & { name: string }, platform = device.platform) {
  const { default: gcoord } = await import('gcoord')
  const gcj02: [number, number] = [place.longitude, place.latitude]
  const [longitude, latitude] = gcoord.transform(gcj02, gcoord.GCJ02, gcoord.WGS84)
  const coordinates = `${latitude.toFixed(6)},${longitude.toFixed(6)}`
  const name = encodeURIComponent(place.name)
  // iPhones know no geo: links.
  return platform === 'ios'
    ? `maps://?ll=${coordinates}&q=${name}`
    : `geo:${coordinates}?q=${coordinates}(${name})`
}

/** Shows a place in the phone's own map app. */
export const openMapApp = (place: Coordinates & { name: string }) =>
  phoneOnly({
    name: 'mapApp',
    title: '地图应用',
    sample: {},
    async run() {
      window.open(await mapLink(place))
      return {}
    },
  })
