/*
 * Holds line drawings as bare path tags without any paint, and wraps one in a group that sets
 * colour and width. The font build takes the raw paths instead and outlines their strokes itself,
 * so each tag must keep d as its first attribute.
 */
import type { Glyph } from './glyphs'

/**
 * A circle as two half arcs, because an arc that ends where it starts draws nothing. ring(13, 45,
 * 10) starts at 3 45, runs to 23 45 and comes back.
 */
const ring = (x: number, y: number, r: number) =>
  `<path d="M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0"/>`

// The line twins of the solid glyphs, in the same box of 64.
export const lines = {
  house:
    '<path d="M28.500 9C30.500 7.200 33.500 7.200 35.500 9L54.500 25.500C55.800 26.600 56.500 28.200 56.500 30V50.500C56.500 54 54 56.500 50.500 56.500H13.500C10 56.500 7.500 54 7.500 50.500V30C7.500 28.200 8.200 26.600 9.500 25.500Z"/>' +
    '<path d="M23 43C28 47 36 47 41 43"/>',
  motorcycle:
    ring(13, 45, 10) +
    ring(51, 45, 10) +
    '<path d="M44 24L51 45M42 14L39.500 9H34M13 45L28 41"/>' +
    '<path d="M3.500 18.500C11 17.500 18 19 24.500 24C28 17.500 33 14.500 39 14.500H46C50.500 14.500 53.500 17.500 54.500 22.500C54.700 23.600 54 24.500 53 24.500H46C44.500 30.500 40.500 34 34.500 34H28C20 34 15 26.500 3.500 18.500Z"/>' +
    '<path d="M28 34L29 45H37L39 33.500"/>',
  rings: ring(22, 32, 15.5) + '<path d="M34.500 19.200A15.500 15.500 0 1 1 34.500 44.800"/>',
  bag:
    '<path d="M14 20.500H50C52.500 20.500 54.200 22 54.400 24.500L56.500 51C56.900 54.500 54.300 57.500 50.500 57.500H13.500C9.700 57.500 7.100 54.500 7.500 51L9.600 24.500C9.800 22 11.500 20.500 14 20.500Z"/>' +
    '<path d="M22 29V16C22 10 26 6.500 32 6.500S42 10 42 16V29"/>',
  helmet:
    '<path d="M31 9C45 9 55.500 19 56 33L56.500 48C56.600 52 54 54.500 50.500 54.500H43C40.800 54.500 39 53.600 37.700 52L32.500 46H14.500C12.300 46 10.800 45 10 43C8.200 39.500 7.500 36 7.500 31.500C7.500 18.500 17.500 9 31 9Z"/>' +
    '<path d="M54 23H35C31.500 23 29.500 25.200 29.500 28.800C29.500 34 33.500 36.500 40 36.500H56"/>',
} satisfies Partial<Record<Glyph, string>>
export type LineGlyph = keyof typeof lines

/**
 * The paths carry no fill or stroke of their own, so they inherit both from this group.
 */
export const lineGlyph = (name: LineGlyph, colour: string, width: number) =>
  `<g fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round">${lines[name]}</g>`
