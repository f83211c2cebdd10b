/*
 * Builds three icon fonts and one font for scores, all as woff2. A row of icons.tsv gives a font,
 * a code point and an icon; read fetches that icon as SVG, and line icons pass through fillStrokes
 * on the way. makeFont then collects the glyphs in a temporary folder, runs svgtofont and hands
 * the result to save. PathKit has to be loaded before the first line icon is read, so it is
 * awaited at the top level.
 */
import { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import svgtofont from 'svgtofont'
import digits from './kit/outlines/digits.json' with { type: 'json' }
import { lines } from './kit/lines'
import { save } from './kit/render'
import { readTable } from './kit/table'
import { tablerFile } from './kit/tabler'
import { wordMark, wordWidth } from './sets/logo'

const require = createRequire(import.meta.url)
const wasm = require.resolve('pathkit-wasm/bin/pathkit.wasm')
const PathKit = await require('pathkit-wasm/bin/pathkit.js')({ wasmBinary: await readFile(wasm) })

const folders = {
  iconfontv2: 'motorIcon',
  customIconFont: 'customIcon',
  weatherIconFont: 'weatherIcon',
}

const svg = (width: number, height: number, body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" ` +
  `viewBox="0 0 ${width} ${height}">${body}</svg>`

/** Fonts know only filled shapes, so the strokes of a line icon become outlines. */
function fillStrokes(icon: string, size = 24, width = 2) {
  // Only path tags with d as their first attribute match; other shapes are left out.
  const shapes = [...icon.matchAll(/<path d="([^"]+)"/g)].map(([, d]) => {
    const path = PathKit.FromSVGString(d)
    path.stroke({ width, cap: PathKit.StrokeCap.ROUND, join: PathKit.StrokeJoin.ROUND })
    const outline = path.toSVGString()
    // PathKit objects live in WebAssembly memory, which the garbage collector does not free.
    path.delete()
    return `<path d="${outline}"/>`
  })
  return svg(size, size, shapes.join(''))
}

/** The glyphs are SVG files by their code point in hex. */
async function makeFont(file: string, glyphs: [code: string, icon: string][], descent = 0) {
  const work = await mkdtemp(join(tmpdir(), 'font-'))
  await mkdir(join(work, 'svg'))
  for (const [code, icon] of glyphs) await writeFile(join(work, 'svg', `${code}.svg`), icon)
  await svgtofont({
    src: join(work, 'svg'),
    dist: join(work, 'font'),
    fontName: 'font',
    css: false,
    log: false,
    excludeFormat: ['eot', 'woff', 'svg', 'symbol.svg', 'ttf'],
    // The file name leads back to the character: '30' is hex for 48, which is '0'.
    getIconUnicode: (name) => [String.fromCodePoint(parseInt(name, 16)), 0],
    svgicons2svgfont: { fontHeight: 1000, normalize: true, descent },
    svg2ttf: { ts: 0 },
  })
  // With ts at 0 no build time enters the font, so the same glyphs can give the same bytes and
  // save leaves the file alone.
  await save(file, await readFile(join(work, 'font/font.woff2')))
  await rm(work, { recursive: true })
}

function read(name: string) {
  if (name === 'own/wordmark') return svg(Math.ceil(wordWidth(24)), 24, wordMark(0, 20, 24, '#000'))
  if (name === 'own/motorcycle') return fillStrokes(lines.motorcycle, 64, 4.8)
  return name.startsWith('filled') ? tablerFile(name) : fillStrokes(tablerFile(name))
}

const icons = readTable('icons.tsv')
for (const [font, folder] of Object.entries(folders)) {
  const glyphs = icons
    .filter((icon) => icon.font === font)
    .map(({ code, tabler }): [string, string] => [code, read(tabler)])
  await makeFont(`public/static/iconfonts/${folder}/iconfont.woff2`, glyphs)
}

/**
 * The outlines have their base line at 0 and rise into negative y. Moving them 800 down in the box
 * of 1000 leaves 200 below the line, the same 200 that makeFont gets as descent.
 */
const numbers = Object.entries(digits).map(([character, outline]): [string, string] => {
  const [, advance, path] = outline.match(/^(\d+) (.*)$/)!
  const code = character.codePointAt(0)!.toString(16)
  return [code, svg(Number(advance), 1000, `<path transform="translate(0 800)" d="${path}"/>`)]
})
await makeFont('public/static/fonts/score.woff2', numbers, 200)
