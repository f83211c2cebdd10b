import { glyph, type Glyph, type Style, styles } from './glyphs'
import { type Drawing, place } from './svg'
import { tabler } from './tabler'
import { text } from './text'

interface Badge {
  /** a symbol of the open set, or a short text */
  badge?: string
  badgeColour?: string
  style?: Style
}

const gap = `<mask id="gap"><path d="M-8-8H72V72H-8Z" fill="#fff"/><circle cx="50" cy="50" r="16.500" fill="#000"/></mask>`

function sign(badge: string, ink: string) {
  if (badge.includes('/')) return tabler(badge, 42, 42, 16, ink, 3)
  const size = badge.length > 1 ? 13 : 19
  return text(badge, 50, 50 + size * 0.36, { size, fill: ink, face: 'racing', anchor: 'middle' })
}

/** A glyph in its box of 64, with a small sign at its lower right when one is given. */
export function part(name: Glyph, { badge, badgeColour, style = styles.orange }: Badge = {}) {
  if (!badge) return glyph(name, style)
  const ground = badgeColour ?? style.B
  const ink = ground === styles.white.B ? styles.white.C : '#FFFFFF'
  const disc = `<circle cx="50" cy="50" r="13.500" fill="${ground}"/>`
  return `${gap}<g mask="url(#gap)">${glyph(name, style)}</g>${disc}${sign(badge, ink)}`
}

export const icon = (size: number, name: Glyph, options?: Badge): Drawing => ({
  width: size,
  height: size,
  body: place(part(name, options), size * 0.05, size * 0.05, (size * 0.9) / 64),
})

/** One symbol of the open set, drawn in lines or solid. */
export const symbol = (size: number, name: string, colour: string, width?: number): Drawing => ({
  width: size,
  height: size,
  body: tabler(name, 0, 0, size, colour, width),
})

/** A symbol on a disc. */
export function onDisc(size: number, ground: string, name: string, ink = '#FFFFFF', share = 0.56) {
  const edge = (size * (1 - share)) / 2
  const disc = `<circle cx="${size / 2}" cy="${size / 2}" r="${size / 2}" fill="${ground}"/>`
  const body = disc + tabler(name, edge, edge, size * share, ink, 2.6)
  return { width: size, height: size, body }
}
