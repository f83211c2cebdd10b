/*
 * Draws three short looping animations and encodes them as GIFs. Each drawing function turns a
 * moment from 0 up to 1 into one picture and keeps no state; loop samples it at even steps,
 * renders the samples and joins them. For a smooth repeat, a drawing must look the same at moment
 * 1 as at 0, or hide the jump.
 */
import sharp from 'sharp'
import { glyph, styles } from '../kit/glyphs'
import { palette } from '../kit/palette'
import { pixels } from '../kit/render'
import { fade, type Drawing, type Pictures, place } from '../kit/svg'
import { tabler } from '../kit/tabler'

/** A looping GIF of one drawing at several moments, from 0 up to 1. */
async function loop(frames: number, delay: number, draw: (moment: number) => Drawing) {
  // Eight frames give 0, 0.125 and so on to 0.875. Moment 1 is left out because it would repeat
  // the first frame and make the loop halt briefly.
  const pictures = Array.from({ length: frames }, (_, i) => pixels(draw(i / frames)).asPng())
  return sharp(pictures, { join: { animated: true } })
    .gif({ delay: pictures.map(() => delay), loop: 0, effort: 10, colours: 64, dither: 0 })
    .toBuffer()
}

const wave = (moment: number) => Math.sin(moment * 2 * Math.PI)

function ride(moment: number): Drawing {
  // Each spoke is a full line through the hub, so three of them repeat every 60 degrees, and a
  // turn of 60 per loop closes without a jump.
  const spokes = [0, 60, 120]
    .map(
      (turn) =>
        `<path d="M-7 0H7" transform="rotate(${turn + moment * 60})" stroke="#141E34" stroke-width="2"/>`,
    )
    .join('')
  const wheels = place(spokes, 12.5, 44) + place(spokes, 51.5, 44)
  const lines = [0, 0.4, 0.7]
    .map((late, i) => {
      // The remainder wraps each line from the left back to 62. With late 0.4 at moment 0.75 it is
      // 0.15, so x is 50.9.
      const x = 62 - ((moment + late) % 1) * 74
      return `<path d="M${x} ${57 + i * 2.5}H${x + 12}" stroke="${palette.mist}" stroke-width="1.600" stroke-linecap="round"/>`
    })
    .join('')
  const bike = place(glyph('motorcycle', styles.orange) + wheels, 0, wave(moment) * 0.8)
  return { width: 60, height: 60, body: place(bike + lines, 1.5, 0, 57 / 64) }
}

function flash(moment: number): Drawing {
  // Swings between 18.5 and 23.5; the sign is placed by half of this size, so it grows about the
  // centre of the pill.
  const size = 21 + wave(moment) * 2.5
  const pill = `<rect width="56" height="28" rx="8" fill="${fade(0, '#02CC9D', '#3289FC')}"/>`
  const bright = 0.12 + 0.12 * wave(moment)
  const halo = `<circle cx="28" cy="14" r="${12 + wave(moment) * 2}" fill="#FFFFFF" opacity="${bright}"/>`
  const sign = tabler('filled/bolt', 28 - size / 2, 14 - size / 2, size, '#FFFFFF')
  return { width: 56, height: 28, body: pill + halo + sign }
}

function glint(moment: number): Drawing {
  // The band starts wholly left of the coin and has left it on the right by the last frame (x is
  // about 110.6), so the jump back is not seen.
  const x = -30 + moment * 150
  const band = `<path d="M${x} 0H${x + 14}L${x - 8} 64H${x - 22}Z" fill="#FFFFFF" opacity="0.700"/>`
  const clip = '<clipPath id="coin"><circle cx="32" cy="32" r="27"/></clipPath>'
  const body = `${clip}${glyph('coin', styles.gold)}<g clip-path="url(#coin)">${band}</g>`
  return { width: 80, height: 80, body: place(body, 2, 2, 76 / 64) }
}

export const animations: Pictures = {
  'static/ui/loading4.gif': () => loop(8, 60, ride),
  'static/image/electro.gif': () => loop(12, 90, flash),
  'static/image/hilight_gold.gif': () => loop(16, 80, glint),
}
