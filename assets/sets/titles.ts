/*
 * Draws words as pictures and exports them by path, as functions that return a Drawing. Single
 * lines go through title, which fits the size to the box, centres the text and may lay a bar
 * behind it; accented, grey and onDark only preset its style. Layouts that title cannot give, such
 * as two lines, two colours or an icon beside the text, place their parts by fixed coordinates,
 * which hold for the given words and sizes only.
 */
import { glyph, type Glyph } from '../kit/glyphs'
import { palette } from '../kit/palette'
import { fade, type Drawing, type Pictures, place } from '../kit/svg'
import { tabler } from '../kit/tabler'
import { text, textWidth } from '../kit/text'

const { accent, ink, white } = palette
const slant = 10
const gold = fade(90, '#FFF3CF', '#F5C766', '#D9923B')

interface Title {
  fill?: string
  /** the bar under the first two characters */
  mark?: string
  size?: number
  slant?: number
}

/** A line of text, centred; without a size of its own the picture is as wide as the text. */
function title(content: string, box: [number, number] | number, style: Title = {}): Drawing {
  // A lone number is the height; the width 0 then means "not fixed" and is tested as false below.
  const [fixed, height] = typeof box === 'number' ? [0, box] : box
  let size = style.size ?? height * 0.78
  // With ?? a slant of 0 is kept and gives upright text; || would turn it into 10.
  const lean = style.slant ?? slant
  // A function, since size may change on the next line and the width must then be measured anew.
  const room = () => textWidth(content, { size }) + size * 0.24
  // Text is only ever shrunk, not enlarged: a box of 112 with 140 needed gives a factor of 0.8,
  // one with 100 needed leaves the size alone.
  if (fixed) size *= Math.min(1, fixed / room())
  const width = fixed || Math.ceil(room())
  const base = height / 2 + size * 0.37
  const left = (width - textWidth(content, { size })) / 2 - size * 0.03
  // The bar is two sizes long because a Chinese character is about one size wide. It reaches from
  // 0.18 of the size above the baseline to 0.14 below, and goes before the text in the body so
  // that the letters lie on it.
  const bar = style.mark
    ? `<path d="M${left} ${base - size * 0.18}h${size * 2}l${-size * 0.05} ${size * 0.32}h${-size * 2}Z" fill="${style.mark}"/>`
    : ''
  const body = bar + text(content, left, base, { size, fill: style.fill ?? ink, slant: lean })
  return { width, height, body, colours: 64 }
}

const underline = fade(0, '#FF7A26', '#FFA46C', '#FFC9A600')
const accented =
  (content: string, box: [number, number] | number = 44) =>
  () =>
    title(content, box, { mark: underline })
const grey = (content: string) => () =>
  title(content, [92, 32], { fill: palette.grey, size: 26, slant: 0 })
const onDark =
  (content: string, box: [number, number] | number = 44) =>
  () =>
    title(content, box, { fill: white })

/**
 * The lines are made once, when the table is built; the returned function only wraps them. Their
 * baselines are at 28 and 55 of 64.
 */
function twoLines(colour: string) {
  const lines = ['即将', '发售'].map((line, i) =>
    text(line, 32, 28 + i * 27, { size: 25, fill: colour, anchor: 'middle' }),
  )
  return () => ({ width: 64, height: 64, body: lines.join('') })
}

/** The large golden title that lies over the head of a ranking page. */
const ranking = (content: string, name: Glyph) => () => {
  // Five characters at 78 take about 390, four at 92 about 368; from x 44 both end before the
  // emblem at 508.
  const size = content.length > 4 ? 78 : 92
  // Centre and radius of each spark. The curves between its four tips all have the centre as
  // control point, which draws the sides inwards to a star.
  const sparks = [
    [480, 205, 10],
    [716, 190, 14],
    [704, 330, 9],
    [466, 318, 7],
  ]
    .map(
      ([x, y, r]) =>
        `<path d="M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z" fill="#FFE7AE"/>`,
    )
    .join('')
  const emblem = {
    A: fade(70, '#FFE9B0', '#F2B84B', '#B9721F'),
    B: '#8A5218',
    C: '#FFF6DD',
    D: '#E0A546',
  }
  const body =
    text(content, 44, 292, { size, fill: gold, slant }) +
    `<path d="M40 318H${60 + size * 3}L${52 + size * 3} 324H38Z" fill="${fade(0, '#F5C766', '#F5C76600')}"/>` +
    text('QUORVEL RANKING', 44, 356, {
      size: 25,
      fill: '#E9C98A',
      face: 'racing',
      spacing: 3,
      opacity: 0.75,
    }) +
    place(glyph(name, emblem), 508, 172, 3) +
    sparks
  return { width: 750, height: 560, body }
}

const image = 'static/image'
const user = 'static/ui/v2/user'

export const titles: Pictures = {
  // Each x is the sum of what stands before it at size 38: 4 + 38 = 42, then 42 + 2 × 38 = 118.
  // Another size or wording moves them all.
  [`${image}/addmodel_image_title.png`]: () => ({
    width: 288,
    height: 100,
    body:
      text('绑定车型', 4, 40, { size: 38, fill: ink }) +
      text('享', 4, 88, { size: 38, fill: ink }) +
      text('专属', 42, 88, { size: 38, fill: accent }) +
      text('方案', 118, 88, { size: 38, fill: ink }),
  }),
  [`${image}/goods_title_addmodel.png`]: () => title('绑定车型 享专属方案', 44, { slant: 0 }),
  [`${image}/circle_title_answer.png`]: accented('我来回答'),
  [`${image}/circle_title_question.png`]: accented('我要提问'),
  [`${image}/circle_title_mark.png`]: accented('骑行打卡'),
  [`${image}/circle_title_team.png`]: accented('骑行组队'),
  [`${image}/circle_title_mfriend.png`]: accented('匹配摩友', [112, 36]),
  [`${image}/circle_title_featured1.png`]: grey('精华'),
  [`${image}/circle_title_hot1.png`]: grey('最热'),
  [`${image}/circle_title_new1.png`]: grey('最新'),
  [`${image}/circle_title_featured_pre1.png`]: accented('精华', [108, 40]),
  [`${image}/circle_title_hot_pre1.png`]: accented('最热', [108, 40]),
  [`${image}/circle_title_new_pre1.png`]: accented('最新', [108, 40]),
  [`${image}/font_icon_vote.png`]: () => title('投票', [60, 32], { fill: accent }),
  [`${image}/home_title_exclusive.png`]: onDark('独家栏目'),
  [`${image}/home_title_news.png`]: onDark('最新资讯'),
  [`${image}/home_title_test.png`]: onDark('车型实测'),
  [`${image}/nav_title.png`]: onDark('车型实测', [180, 50]),
  [`${image}/nav_logo_test.png`]: () => ({
    width: 240,
    height: 50,
    body:
      tabler('filled/gauge', 4, 3, 44, white) +
      text('实测中心', 58, 40, { size: 42, fill: white, slant }),
  }),
  [`${image}/logo_list_circle.png`]: () =>
    title('摩友圈', [72, 20], { fill: accent, size: 20, slant: 0 }),
  // Four characters of 20 and the margin of 4.8 need about 84.8 of the 86, so a longer text would
  // be shrunk.
  [`${image}/motor_score.png`]: () =>
    title('机车评分', [86, 20], { fill: palette.slate, size: 20, slant: 0 }),
  [`${image}/maintenance_font_service.png`]: () => title('服务保障', 44, { fill: accent }),
  [`${image}/newcar_icon_upcoming.png`]: twoLines(white),
  [`${image}/saledate_icon_comingsoon.png`]: twoLines(ink),
  [`${image}/ranking_title_hot.png`]: ranking('备受关注', 'trophy'),
  [`${image}/ranking_title_score.png`]: ranking('口碑评分', 'trophy'),
  [`${image}/ranking_title_test.png`]: ranking('车况性能', 'trophy'),
  [`${image}/ranking_title_horsepower.png`]: ranking('最受欢迎', 'trophy'),
  [`${image}/ranking_mall_title_hot.png`]: ranking('装备排行榜', 'helmet'),
  [`${user}/user_title_enterprise.png`]: () =>
    title('企业认证', 52, { fill: fade(90, '#3B6FD0', '#173A86'), slant: 0 }),
  [`${user}/user_title_personal.png`]: () =>
    title('个人认证', 52, { fill: fade(90, '#D2691E', '#8A3F0C'), slant: 0 }),
  [`${user}/user_title_officialauthentication.png`]: () =>
    title('官方认证', 52, { fill: white, slant: 0 }),
}
