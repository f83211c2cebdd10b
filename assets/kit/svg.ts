/** A picture before it is rendered: its size in rpx and the SVG inside it. */
export interface Drawing {
  width: number
  height: number
  body: string
  /** pixels per rpx, 2 when left out */
  scale?: number
  /** colours of the PNG palette, 128 when left out; 0 keeps true colour */
  colours?: number
}

export const drawing = (
  width: number,
  height: number,
  body: string,
  more: Partial<Drawing> = {},
): Drawing => ({ width, height, body, ...more })

/** Pictures by their path below public/. Films and animations answer with finished bytes. */
export type Pictures = Record<string, () => Drawing | Promise<Buffer>>

const hex = (colour: string) => colour.replace('#', '')

/** A linear gradient as a fill. 0 runs to the right, 90 downwards; #RRGGBBAA is allowed. */
export const fade = (angle: number, ...colours: string[]) =>
  `url(#lin_${angle}_${colours.map(hex).join('_')})`

/** A radial gradient as a fill, from the middle outwards. */
export const glow = (...colours: string[]) => `url(#rad_${colours.map(hex).join('_')})`

/** A blur as a filter, in units of the drawing. */
export const blur = (radius: number) => `url(#blur_${radius})`

function stops(colours: string[]) {
  return colours
    .map((colour, i) => {
      const opacity = colour.length === 8 ? parseInt(colour.slice(6), 16) / 255 : 1
      const offset = (i / (colours.length - 1)).toFixed(3)
      return `<stop offset="${offset}" stop-color="#${colour.slice(0, 6)}" stop-opacity="${opacity.toFixed(3)}"/>`
    })
    .join('')
}

function definition(id: string) {
  const [kind, ...args] = id.split('_')
  if (kind === 'rad') return `<radialGradient id="${id}">${stops(args)}</radialGradient>`
  if (kind === 'blur') {
    const area = 'x="-50%" y="-50%" width="200%" height="200%"'
    return `<filter id="${id}" ${area}><feGaussianBlur stdDeviation="${args[0]}"/></filter>`
  }
  const turn = (Number(args[0]) * Math.PI) / 180
  const [x, y] = [Math.cos(turn) / 2, Math.sin(turn) / 2]
  const ends = [0.5 - x, 0.5 - y, 0.5 + x, 0.5 + y].map((n) => n.toFixed(3))
  const line = `x1="${ends[0]}" y1="${ends[1]}" x2="${ends[2]}" y2="${ends[3]}"`
  return `<linearGradient id="${id}" ${line}>${stops(args.slice(1))}</linearGradient>`
}

/** The whole SVG file; gradients and blurs that the body names are defined on the way. */
export function toSvg({ width, height, body }: Drawing) {
  const ids = new Set([...body.matchAll(/url\(#((?:lin|rad|blur)_[^)]+)\)/g)].map((m) => m[1]))
  const defs = [...ids].map(definition).join('')
  const size = `width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"`
  return `<svg xmlns="http://www.w3.org/2000/svg" ${size}><defs>${defs}</defs>${body}</svg>`
}

/** Moves, scales and turns a part. */
export const place = (part: string, x: number, y: number, scale = 1, turn = 0) =>
  `<g transform="translate(${x} ${y}) scale(${scale}) rotate(${turn})">${part}</g>`
