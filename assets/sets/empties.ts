/*
 * Draws the pictures shown where there is nothing to show: grey scenes, white line symbols and
 * motorcycle placeholders. A grey picture is a subject in a box of 200, which scene sets on a
 * common ground and enlarged can scale up. The map at the end ties each output path to a function
 * that returns a drawing, while the shared subjects are strings built once on load.
 */
import { glyph } from '../kit/glyphs'
import { palette } from '../kit/palette'
import { blur, fade, type Drawing, type Pictures, place } from '../kit/svg'
import { tabler } from '../kit/tabler'
import { text } from '../kit/text'

const { accent, mist } = palette
/**
 * Shared by the glyphs and the road sign, whose plate takes the gradient in A, so the grey scenes
 * change tone together here.
 */
const grey = { A: fade(90, '#E3E7EF', '#C3C9D6'), B: '#A7AEBE', C: '#FFFFFF', D: '#F1F3F7' }

/** A grey scene in a box of 200: floor, dotted arcs and small stars round the subject. */
function scene(subject: string): Drawing {
  // Four curves bend in towards the centre, so r is the reach of the points: a star at 34, 70 with
  // r 8 has its tips at 26 and 42 across, 62 and 78 down.
  const star = (x: number, y: number, r: number) =>
    `<path d="M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z" fill="${mist}"/>`
  // The subject comes last and covers the ground. The floor is centred at y 168, so a subject that
  // should stand on it has to end there, as the sign's post and the rider's shoulders do.
  return {
    width: 200,
    height: 200,
    colours: 64,
    body:
      `<ellipse cx="100" cy="168" rx="70" ry="9" fill="#C9CFDB" opacity="0.500" filter="${blur(3)}"/>` +
      '<path d="M22 128A80 80 0 0 1 178 128" fill="none" stroke="#DDE1EA" stroke-width="3" stroke-dasharray="3 9" stroke-linecap="round"/>' +
      star(34, 70, 8) +
      star(168, 58, 10) +
      star(150, 30, 5) +
      subject,
  }
}

/**
 * Meant for drawings in a box of 200, as scene returns: a size of 400 scales by 2. The spread
 * comes first so that the colour limit is kept while size and body are replaced.
 */
const enlarged = (drawing: Drawing, size: number): Drawing => ({
  ...drawing,
  width: size,
  height: size,
  body: place(drawing.body, 0, 0, size / 200),
})

const roadSign =
  '<path d="M96 108H104L107 168H93Z" fill="#A7AEBE"/>' +
  `<path d="M95 25C97.500 20.700 102.500 20.700 105 25L153 106C155.500 110.500 153 115 148 115H113L108 103L98 115H52C47 115 44.500 110.500 47 106Z" fill="${grey.A}"/>` +
  '<path d="M98 37L138 104H109L106 97L94 104H62Z" fill="#F6F7FA"/>' +
  text('?', 100, 95, { size: 50, fill: '#A7AEBE', anchor: 'middle' }) +
  '<path d="M108 104L116 92L110 84L119 73" fill="none" stroke="#C3C9D6" stroke-width="3" stroke-linejoin="round"/>' +
  '<path d="M58 168L66 152L80 158L86 168ZM120 168L128 160L140 168Z" fill="#CDD3DE"/>'

/**
 * The helmet, 89.6 wide from 52, is centred near 96 like the shoulders below it. The lens is
 * painted last and is slightly see-through, so what it overlaps stays faintly visible.
 */
const rider =
  '<path d="M46 168C46 138 66 120 96 120S146 138 146 168Z" fill="#CDD3DE"/>' +
  place(glyph('helmet', grey), 52, 38, 1.4) +
  '<circle cx="140" cy="128" r="23" fill="#FFFFFF" fill-opacity="0.850" stroke="#A7AEBE" stroke-width="8"/><path d="M157 146L176 166" stroke="#A7AEBE" stroke-width="11" stroke-linecap="round"/>'

/**
 * The group hands its stroke down, so a body needs nothing but shapes. No ground is drawn, and the
 * white lines show only on something darker.
 */
const onBlack = (body: string) => (): Drawing => ({
  width: 128,
  height: 128,
  colours: 16,
  body: `<g fill="none" stroke="#FFFFFF" stroke-width="5" stroke-linecap="round" stroke-linejoin="round">${body}</g>`,
})
/**
 * Short dashes down both sides of the film, at heights 28, 50, 72 and 94, each starting or ending
 * 8 inside the outline.
 */
const filmHoles = [32, 54, 76, 98]
  .map((y) => `<path d="M20 ${y - 4}H27M101 ${y - 4}H108"/>`)
  .join('')

const bikeLine = (colour: string, x: number, y: number, size: number) =>
  place(glyph('motorcycle', { A: colour, B: colour, C: '#FFFFFF', D: colour }), x, y, size / 64)

const image = 'static/image'

export const empties: Pictures = {
  [`${image}/empty-404.png`]: () => enlarged(scene(roadSign), 400),
  // The three dots land at 72, 88 and 104 and are added after the bubbles, which would otherwise
  // hide them.
  [`${image}/empty-comment.png`]: () =>
    scene(
      place(glyph('bubbles', grey), 44, 48, 1.75) +
        [64, 80, 96].map((x) => `<circle cx="${x + 8}" cy="85" r="5" fill="#FFFFFF"/>`).join(''),
    ),
  [`${image}/empty-data.png`]: () => scene(place(glyph('helmet', grey), 42, 52, 1.8)),
  [`${image}/no-message.png`]: () => scene(place(glyph('envelope', grey), 44, 56, 1.75)),
  [`${image}/default_icon_nouser.png`]: () => scene(rider),
  // The dotted trail comes before the pin so that the pin covers it where they meet.
  [`${image}/mark_image_empty.png`]: () =>
    scene(
      `<path d="M40 164C76 134 126 180 162 150" fill="none" stroke="#A7AEBE" stroke-width="5" stroke-dasharray="2 11" stroke-linecap="round"/>${place(glyph('pin', grey), 56, 44, 1.4)}`,
    ),
  [`${image}/default_icon_lost.png`]: onBlack(
    `<path d="M58 20H22C16 20 12 24 12 30V98C12 104 16 108 22 108H50L60 88L50 70L64 50L52 36ZM72 20H106C112 20 116 24 116 30V98C116 104 112 108 106 108H64L74 88L64 70L78 50L66 36Z"/>${filmHoles}`,
  ),
  [`${image}/default_icon_photo.png`]: onBlack(
    '<rect x="12" y="22" width="104" height="84" rx="10"/><circle cx="42" cy="50" r="9"/><path d="M14 96L46 70L64 84L88 56L114 82"/>',
  ),
  // The plus is 26 wide from 121, 81, so its middle falls on that of the circle at 134, 94. The
  // circle's white edge parts it from the grey motorcycle behind.
  [`${image}/goods_addmodel_default.png`]: () => ({
    width: 160,
    height: 120,
    body:
      bikeLine('#D3D8E2', 12, -8, 128) +
      `<circle cx="134" cy="94" r="19" fill="${accent}" stroke="#FFFFFF" stroke-width="4"/>` +
      tabler('outline/plus', 121, 81, 26, '#FFFFFF', 3),
  }),
  'static/ui/v2/second/nopic.png': () => ({
    width: 224,
    height: 168,
    body: `<rect width="224" height="168" fill="#EEF0F4"/>${place(glyph('motorcycle', { A: '#D3D8E2', B: '#D3D8E2', C: '#EEF0F4', D: '#D3D8E2' }), 58, 33, 108 / 64)}`,
  }),
}
