import { toSvg } from '../assets/kit/svg'
import { bikes, paints } from '../assets/scenes/media'
import { cutout as draw } from '../assets/scenes/subjects'

const frames = 40

/** The motorcycle of a sample picture without its ground, or one frame of its turn. */
export const cutout = (imageUrl: string, frame?: number) =>
  imageUrl.replace(
    /bike-(\d+)\.jpg$/,
    (_, bike) => `cutout-${bike}${frame === undefined ? '' : `-${frame}`}.svg`,
  )

/** Draws what `cutout` names. */
export function cutoutOf(name: string) {
  const [, bike, frame] = /^cutout-(\d+)(?:-(\d+))?\.svg$/.exec(name) ?? []
  const known = bikes[Number(bike) - 1]
  if (!known) return
  const [kind, paint] = known
  const side = frame ? Math.cos((2 * Math.PI * Number(frame)) / frames) : 1
  // From the front it is as wide as its handlebars.
  const width = Math.sign(side) * Math.max(0.2, Math.abs(side))
  return toSvg({ width: 1080, height: 810, body: draw(1080, 810, kind, paints[paint], width) })
}
