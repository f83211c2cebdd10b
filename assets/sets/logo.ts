/*
 * Builds the logo in its various forms: the mark alone on a square, mark and name in a row, a
 * repeated watermark, launcher icons and splash pictures. The mark and the name are plain markup;
 * square and signature turn them into drawings with a known size, which centred needs to place one
 * inside a larger picture.
 */
import { palette } from '../kit/palette'
import { fade, type Drawing, type Pictures, place } from '../kit/svg'
import { text, textWidth } from '../kit/text'

const orange = fade(60, '#FF8A2B', '#FF5A00')

/** The mark in a box of 64: a leaning Q that is a wheel with its track. */
export const mark = (colour: string) =>
  `<g transform="translate(5.500 0) skewX(-10)" fill="none" stroke="${colour}">` +
  '<path d="M36.48 49.45A18.500 18.500 0 1 1 50.5 31.5" stroke-width="9"/>' +
  `<path d="M32.500 35H43.500L59.500 57H48Z" fill="${colour}" stroke="none"/></g>`

/**
 * The y is the baseline of the text, and the letter spacing grows with the size: 4 at size 240.
 */
export const wordMark = (x: number, y: number, size: number, fill: string) =>
  text('Quorvel', x, y, { size, fill, face: 'racing', spacing: size / 60 })
/**
 * Face and spacing must stay equal to those in wordMark, or the measured width no longer fits the
 * drawn name.
 */
export const wordWidth = (size: number) =>
  textWidth('Quorvel', { size, face: 'racing', spacing: size / 60 })

/**
 * An empty ground leaves the square transparent around the mark.
 */
const square = (
  size: number,
  part: number,
  ground = `<rect width="${size}" height="${size}" fill="${orange}"/>`,
) => {
  // The part is the mark's share of the side. With 132 and 0.72 the margin is 18.48 and the mark
  // is scaled by 1.485.
  const edge = (size * (1 - part)) / 2
  return {
    width: size,
    height: size,
    body: ground + place(mark(palette.white), edge, edge, (size * part) / 64),
  }
}

/** Mark and name side by side, as wide as they are. */
function signature(height: number, markColour: string, nameColour: string): Drawing {
  const size = height * 0.8
  // The name starts at 1.02 heights, so the extra 0.12 leaves about a tenth of the height free on
  // the right.
  const width = Math.ceil(height + wordWidth(size) + height * 0.12)
  const body =
    place(mark(markColour), 0, 0, height / 64) +
    wordMark(height * 1.02, height * 0.77, size, nameColour)
  return { width, height, body }
}

const centred = (part: Drawing, width: number, height: number) =>
  place(part.body, (width - part.width) / 2, (height - part.height) / 2)

const pale = signature(70, '#AEB4C2', '#AEB4C2')
/**
 * Two columns and three rows, with the right column 20 higher. Index 3 lands at x 280, y 230.
 */
const watermark = [0, 1, 2, 3, 4, 5]
  .map((i) =>
    place(pale.body, (i % 2) * 256 + 24, 100 + Math.floor(i / 2) * 150 - (i % 2) * 20, 0.75, -18),
  )
  .join('')

function splash(ground: string, name: string): Drawing {
  const sign = signature(300, palette.accent, name)
  const body = `<rect width="2732" height="2732" fill="${ground}"/>${centred(sign, 2732, 2732)}`
  return { width: 2732, height: 2732, scale: 1, colours: 32, body }
}

/**
 * Spread after square, so its size and scale win.
 */
const launcher = { width: 1024, height: 1024, scale: 1 }

export const logos: Pictures = {
  'static/image/logo.png': () => square(132, 0.72),
  'static/image/ad_buttom.png': () => ({
    width: 750,
    height: 240,
    body: `<rect width="750" height="240" fill="#FFFFFF"/>${centred(signature(84, palette.accent, palette.ink), 750, 240)}`,
  }),
  'static/image/share_logo_app.png': () => {
    const sign = signature(31, palette.white, palette.white)
    return { width: 132, height: 44, body: centred(sign, 132, 44) }
  },
  'static/image/share_model_bg_log.png': () => ({
    width: 646,
    height: 188,
    body: wordMark((646 - wordWidth(158)) / 2, 142, 158, '#EEF0F4'),
  }),
  'static/image/watermark.png': () => ({
    width: 512,
    height: 452,
    body: `<g opacity="0.160">${watermark}</g>`,
  }),

  // Sources of the launcher icon and the splash picture, where Capacitor looks for them.
  '../assets/icon-only.png': () => ({ ...square(1024, 0.7), ...launcher, colours: 0 }),
  '../assets/icon-foreground.png': () => ({ ...square(1024, 0.46, ''), ...launcher }),
  '../assets/icon-background.png': () => ({
    ...launcher,
    colours: 0,
    body: `<rect width="1024" height="1024" fill="${orange}"/>`,
  }),
  '../assets/splash.png': () => splash('#FFFFFF', palette.ink),
  '../assets/splash-dark.png': () => splash(palette.night, palette.white),
}
