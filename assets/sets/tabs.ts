/*
 * Draws the icons of the tab bar and exports them by picture path. An entry is a function: lined
 * gives an outline in one colour, slate or white, and chosen a filled glyph in orange; both pass
 * through icon, which sets the common size.
 */
import { glyph } from '../kit/glyphs'
import { lineGlyph, type LineGlyph } from '../kit/lines'
import { palette } from '../kit/palette'
import { type Drawing, fade, type Pictures, place } from '../kit/svg'

/**
 * A part of 64 units shrinks to 42, which with 3 on either side fills the 48.
 */
const icon = (part: string): Drawing => ({
  width: 48,
  height: 48,
  body: place(part, 3, 3, 42 / 64),
})

const lined = (name: LineGlyph, colour: string) => () => icon(lineGlyph(name, colour, 5))

const chosen = (name: LineGlyph) => () => {
  const orange = fade(90, '#FF8A3C', palette.accent)
  // The helmet's B part is white; on the other glyphs it takes the plain accent against the orange
  // fade.
  const detail = name === 'helmet' ? palette.white : palette.accent
  return icon(glyph(name, { A: orange, B: detail, C: palette.white, D: palette.white }))
}

const folder = 'static/ui/v2/tab'
export const tabIcons: Pictures = {
  [`${folder}/homes.png`]: lined('house', palette.slate),
  [`${folder}/homes_active.png`]: chosen('house'),
  [`${folder}/motos.png`]: lined('motorcycle', palette.slate),
  [`${folder}/motos_active.png`]: chosen('motorcycle'),
  [`${folder}/circles.png`]: lined('rings', palette.slate),
  [`${folder}/circles_active.png`]: chosen('rings'),
  [`${folder}/tabbar_icon_goods.png`]: lined('bag', palette.slate),
  [`${folder}/tabbar_icon_goods_pre.png`]: chosen('bag'),
  [`${folder}/mys.png`]: lined('helmet', palette.slate),
  [`${folder}/mys_active.png`]: chosen('helmet'),
  [`${folder}/tabbar_icon_modelsb.png`]: lined('motorcycle', palette.white),
  [`${folder}/tabbar_icon_circleb.png`]: lined('rings', palette.white),
  [`${folder}/tabbar_icon_goods_w.png`]: lined('bag', palette.white),
  [`${folder}/tabbar_icon_userb.png`]: lined('helmet', palette.white),
}
