import { readFileSync } from 'node:fs'

/** By character: the width in thousandths of the size, a blank and the path. */
const load = (name: string): Record<string, string> =>
  JSON.parse(readFileSync(new URL(`outlines/${name}.json`, import.meta.url), 'utf8'))

const faces = {
  heavy: load('heavy'),
  plain: load('plain'),
  racing: load('racing'),
  digits: load('digits'),
}

interface TextStyle {
  size: number
  fill?: string
  /** heavy: titles; plain: documents and small notes; racing and digits: Latin only */
  face?: keyof typeof faces
  anchor?: 'start' | 'middle' | 'end'
  /** degrees to lean to the right */
  slant?: number
  spacing?: number
  stroke?: string
  strokeWidth?: number
  opacity?: number
}

function outline(face: keyof typeof faces, character: string) {
  const found = faces[face][character] ?? faces.heavy[character]
  if (!found) throw new Error(`No outline of ${character}: run assets/kit/outlines.ts`)
  const blank = found.indexOf(' ')
  return { advance: Number(found.slice(0, blank)), path: found.slice(blank + 1) }
}

export function textWidth(text: string, { size, face = 'heavy', spacing = 0 }: TextStyle) {
  const units = [...text].reduce((sum, character) => sum + outline(face, character).advance, 0)
  return (units * size) / 1000 + spacing * ([...text].length - 1)
}

/** A line of text as one outline. The point is on the base line; Chinese is 0.88 sizes high. */
export function text(content: string, x: number, y: number, style: TextStyle) {
  const { size, fill = '#141E34', face = 'heavy', anchor = 'start', slant = 0 } = style
  const shift = { start: 0, middle: 0.5, end: 1 }[anchor] * textWidth(content, style)
  const lean = -Math.tan((slant * Math.PI) / 180)
  const scale = size / 1000
  let pen = 0
  const glyphs = [...content].map((character) => {
    const { advance, path } = outline(face, character)
    const glyph = `<path transform="translate(${pen.toFixed(1)} 0)" d="${path}"/>`
    pen += advance + (style.spacing ?? 0) / scale
    return glyph
  })
  const matrix = [scale, 0, lean * scale, scale, x - shift, y].map((n) => +n.toFixed(4)).join(' ')
  const edge = style.stroke
    ? ` stroke="${style.stroke}" stroke-width="${(style.strokeWidth ?? 1) / scale}" stroke-linejoin="round" paint-order="stroke"`
    : ''
  const opacity = style.opacity ? ` opacity="${style.opacity}"` : ''
  return `<g transform="matrix(${matrix})" fill="${fill}"${edge}${opacity}>${glyphs.join('')}</g>`
}
