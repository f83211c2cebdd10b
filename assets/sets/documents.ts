/*
 * Draws sample licences, a sample purchase receipt and empty upload frames, and maps output paths
 * to functions that return them. The papers are SVG strings built once when the module loads, each
 * in a box of fixed size. The functions then use them in two ways: at full size, or scaled down in
 * strength and set inside a dashed frame by uploadTile. Positions inside a paper are absolute, so
 * a longer text or another row has to be fitted by hand.
 */
import { palette } from '../kit/palette'
import { blur, fade, type Drawing, type Pictures, place } from '../kit/svg'
import { text } from '../kit/text'

// Sample papers: every entry is invented, and each says so.

const sample = (x: number, y: number, size: number, colour: string) =>
  `<g transform="rotate(-16 ${x} ${y})" opacity="0.550">` +
  `<rect x="${x - size * 1.4}" y="${y - size * 0.85}" width="${size * 2.8}" height="${size * 1.4}" rx="${size * 0.2}" fill="none" stroke="${colour}" stroke-width="${size * 0.09}"/>` +
  text('示 例', x, y + size * 0.22, { size, fill: colour, anchor: 'middle' }) +
  '</g>'

/**
 * The gap counts from the start of the name, not from its end, so it has to be larger than the
 * name is wide. Six full-width characters at size 11.5 take about 6 x 9.43 = 56.6, which is why
 * the longest names of the vehicle licence use 62 and the four-character ones 44 or less.
 */
const field = (name: string, value: string, x: number, y: number, size: number, gap: number) =>
  text(name, x, y, { size: size * 0.82, fill: '#5B7A88', face: 'plain' }) +
  text(value, x + gap, y, { size, fill: '#20303A', face: 'plain' })

/** The vehicle licence in a box of 316 x 210. */
const vehicleLicence =
  `<rect x="2" y="2" width="312" height="206" rx="12" fill="${fade(35, '#DDF1EE', '#C5E3EA', '#DCEBF6')}" stroke="#9CC4CC" stroke-width="2"/>` +
  [0, 1, 2, 3, 4, 5, 6]
    .map(
      (i) =>
        `<path d="M4 ${70 + i * 20}C80 ${40 + i * 20} 160 ${100 + i * 20} 312 ${56 + i * 20}" fill="none" stroke="#FFFFFF" stroke-width="1.500" opacity="0.500"/>`,
    )
    .join('') +
  text('机动车行驶证', 158, 32, { size: 20, fill: '#1F4E5F', anchor: 'middle', spacing: 3 }) +
  text('Vehicle License', 158, 45, { size: 9, fill: '#5B7A88', anchor: 'middle', face: 'plain' }) +
  [
    field('号牌号码', '示A·00000', 18, 66, 11.5, 44),
    field('车辆类型', '普通二轮摩托车', 164, 66, 11.5, 44),
    field('所有人', '张示例', 18, 86, 11.5, 44),
    field('住址', '示例市样本路1号', 18, 106, 11.5, 44),
    field('使用性质', '非营运', 18, 126, 11.5, 44),
    field('品牌型号', '示例牌SL650', 164, 126, 11.5, 44),
    field('车辆识别代号', 'SAMPLE00000000001', 88, 148, 11.5, 62),
    field('发动机号码', '00000001', 88, 168, 11.5, 62),
    field('注册日期', '2024-01-01', 88, 188, 11, 42),
    field('发证日期', '2024-01-02', 200, 188, 11, 42),
  ].join('') +
  '<rect x="18" y="138" width="58" height="58" rx="4" fill="none" stroke="#D5604F" stroke-width="2.500" opacity="0.800"/>' +
  text('示例', 47, 164, { size: 20, fill: '#D5604F', anchor: 'middle', opacity: 0.8 }) +
  text('印章', 47, 186, { size: 20, fill: '#D5604F', anchor: 'middle', opacity: 0.8 })

/** The business licence in a box of 300 x 188. */
const businessLicence =
  `<rect width="300" height="188" fill="${fade(90, '#FFFDF6', '#FBF4E2')}"/>` +
  '<rect x="7" y="7" width="286" height="174" fill="none" stroke="#C9A55C" stroke-width="3"/><rect x="12" y="12" width="276" height="164" fill="none" stroke="#C9A55C" stroke-width="1" stroke-dasharray="4 2"/>' +
  '<circle cx="150" cy="29" r="10" fill="none" stroke="#C9A55C" stroke-width="2.500"/><circle cx="150" cy="29" r="4.500" fill="#C9A55C"/>' +
  text('营业执照', 150, 63, { size: 24, fill: '#3A3325', anchor: 'middle', spacing: 8 }) +
  [
    ['名称', '示例摩托车服务有限公司'],
    ['类型', '有限责任公司'],
    ['法定代表人', '李示例'],
    ['经营范围', '摩托车销售、维修'],
  ]
    .map(([name, value], i) => field(name, value, 28, 86 + i * 17, 10.5, 52))
    .join('') +
  field('统一社会信用代码', '00000000SAMPLE0000', 28, 160, 10, 72) +
  field('注册资本', '壹佰万元', 190, 103, 10.5, 40) +
  field('成立日期', '2024-01-01', 190, 120, 10, 40) +
  '<circle cx="252" cy="148" r="19" fill="none" stroke="#D5604F" stroke-width="2" opacity="0.700"/>' +
  text('示例', 252, 152, { size: 12, fill: '#D5604F', anchor: 'middle', opacity: 0.8 })

/**
 * The rows are 22 high and the texts follow the same step: the baselines run 70, 92, 114, 136 and
 * 158, each 6 above its lower line. Names start at 24 and values at 108, either side of the
 * upright line at 98. That line stops at 164 so that the seller can use the full width below; a
 * sixth row would land on the seller's text. The stamp marks the paper as a sample, so it is used
 * without the slanted mark.
 */
const invoice =
  '<rect width="316" height="210" rx="8" fill="#FFFFFF"/><rect x="1" y="1" width="314" height="208" rx="8" fill="none" stroke="#E2D3C4" stroke-width="2"/>' +
  text('购车凭证', 158, 32, { size: 20, fill: '#8A4A2B', anchor: 'middle', spacing: 5 }) +
  '<path d="M92 39H224" stroke="#8A4A2B" stroke-width="1.500"/>' +
  '<path d="M16 54H300V190H16ZM16 76H300M16 98H300M16 120H300M16 142H300M16 164H300M98 54V164" fill="none" stroke="#CFA98F" stroke-width="1.500"/>' +
  [
    ['购买方', '张示例'],
    ['车辆名称', '示例牌 SL650 摩托车'],
    ['车架号', 'SAMPLE00000000001'],
    ['数量', '1 辆'],
    ['价税合计', '¥ 00000.00'],
  ]
    .map(
      ([name, value], i) =>
        text(name, 24, 70 + i * 22, { size: 12, fill: '#8A4A2B', face: 'plain' }) +
        text(value, 108, 70 + i * 22, { size: 12, fill: '#333333', face: 'plain' }),
    )
    .join('') +
  text('销售方：示例机车行', 24, 181, { size: 12, fill: '#8A4A2B', face: 'plain' }) +
  '<ellipse cx="246" cy="150" rx="46" ry="30" fill="none" stroke="#E0483A" stroke-width="3" opacity="0.750" transform="rotate(-12 246 150)"/>' +
  text('示例专用章', 246, 155, { size: 15, fill: '#E0483A', anchor: 'middle', opacity: 0.8 })

/** A dashed frame with a very pale paper in it, on which the page puts a plus and its text. */
function uploadTile(width: number, height: number, paper: string, scale: number): Drawing {
  // The frame is inset by 2 and its stroke reaches 1.25 outwards, so the dashes are not cut at the
  // picture's edge.
  const frame = `<rect x="2" y="2" width="${width - 4}" height="${height - 4}" rx="14" fill="#F8F9FB" stroke="#CDD3DE" stroke-width="2.500" stroke-dasharray="10 8"/>`
  // Centres the paper, counting on a box of 316 x 210; a paper of another size would sit off
  // centre. For 686 x 384 at 1.68 the paper measures 530.88 x 352.8 and starts at 77.56 and 15.6.
  const [left, top] = [(width - 316 * scale) / 2, (height - 210 * scale) / 2]
  // The opacity is set on the group, so the paper fades as one finished picture. Set on each shape
  // instead, overlapping parts would show through one another.
  return { width, height, body: `${frame}<g opacity="0.130">${place(paper, left, top, scale)}</g>` }
}

const image = 'static/image'

/**
 * Four entries use the same vehicle licence, two at full size and two as upload tiles, so any
 * change to that string shows in all of them.
 */
export const documents: Pictures = {
  // Only the paper is inside the blurred group; the mark is added after it and stays sharp. With
  // size 30 at 150, 110 its frame runs from 108 to 192 across and from 84.5 to 126.5 down, before
  // it is turned.
  [`${image}/yyzz.png`]: () => ({
    width: 300,
    height: 188,
    body: `<g filter="${blur(0.35)}">${businessLicence}</g>${sample(150, 110, 30, '#B5762B')}`,
  }),
  // The mark sits in the free space to the right of the owner and address rows, so it hides no
  // entry there. The card picture below repeats these values, and both need the same edit to stay
  // alike.
  [`${image}/model_image_drivinglicense.png`]: () => ({
    width: 316,
    height: 210,
    body: vehicleLicence + sample(214, 100, 24, '#1F6E82'),
  }),
  'static/ui/v2/second/card.png': () => ({
    width: 316,
    height: 210,
    body: vehicleLicence + sample(214, 100, 24, '#1F6E82'),
  }),
  // The receipt already fills its box of 316 x 210, so it is used as it is.
  [`${image}/bill.png`]: () => ({ width: 316, height: 210, body: invoice }),
  [`${image}/feedback_image_drivingpermit.png`]: () => uploadTile(686, 384, vehicleLicence, 1.68),
  // At 0.92 the paper is 290.72 x 193.2, which leaves 12.64 at the sides and 8.4 above and below,
  // clear of the dashed frame.
  [`${image}/madel_image_uploaddrivinglicense.png`]: () =>
    uploadTile(316, 210, vehicleLicence, 0.92),
  // Unlike the tiles above, this one brings its own plus and text. Both strokes of the plus are 72
  // long and cross at 180, 216, on the middle line that the text is centred on too.
  [`${image}/photo_image_upload.png`]: () => ({
    width: 360,
    height: 480,
    body:
      '<rect x="3" y="3" width="354" height="474" rx="14" fill="#F5F6F9" stroke="#CDD3DE" stroke-width="3" stroke-dasharray="12 9"/>' +
      `<path d="M180 180V252M144 216H216" stroke="${palette.mist}" stroke-width="8" stroke-linecap="round"/>` +
      text('上传图片', 180, 308, { size: 30, fill: '#9FA5B4', face: 'plain', anchor: 'middle' }),
  }),
  'static/ui/v2/user/user_bg_uploadphoto.png': () => ({
    width: 300,
    height: 188,
    body: `<rect x="2" y="2" width="296" height="184" rx="12" fill="${palette.accentTint}" stroke="${palette.accentSoft}" stroke-width="2.500" stroke-dasharray="10 7"/>`,
  }),
}
