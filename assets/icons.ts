import { mkdtemp, mkdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import svgtofont from 'svgtofont'
import { save } from './kit/render.ts'
import { readTable } from './kit/table.ts'

const require = createRequire(import.meta.url)
const tabler = join(require.resolve('@tabler/icons/package.json'), '../icons')
const wasm = require.resolve('pathkit-wasm/bin/pathkit.wasm')
const PathKit = await require('pathkit-wasm/bin/pathkit.js')({ wasmBinary: await readFile(wasm) })

const fonts = {
  iconfontv2: 'motorIcon',
  customIconFont: 'customIcon',
  weatherIconFont: 'weatherIcon',
}

/** Fonts know only filled shapes, so the strokes of a line icon become outlines. */
function fillStrokes(svg: string) {
  if (!svg.includes('stroke-width="2"')) return svg
  const shapes = [...svg.matchAll(/<path d="([^"]+)"/g)].map(([, d]) => {
    const path = PathKit.FromSVGString(d)
    path.stroke({ width: 2, cap: PathKit.StrokeCap.ROUND, join: PathKit.StrokeJoin.ROUND })
    const outline = path.toSVGString()
    path.delete()
    return `<path d="${outline}"/>`
  })
  const box = 'width="24" height="24" viewBox="0 0 24 24"'
  return `<svg xmlns="http://www.w3.org/2000/svg" ${box}>${shapes.join('')}</svg>`
}

const icons = readTable('icons.tsv')
for (const [font, folder] of Object.entries(fonts)) {
  const work = await mkdtemp(join(tmpdir(), 'icons-'))
  await mkdir(join(work, 'svg'))
  for (const icon of icons.filter((row) => row.font === font)) {
    const svg = await readFile(join(tabler, `${icon.tabler}.svg`), 'utf8')
    await writeFile(join(work, 'svg', `${icon.code}.svg`), fillStrokes(svg))
  }
  await svgtofont({
    src: join(work, 'svg'),
    dist: join(work, 'font'),
    fontName: 'iconfont',
    css: false,
    log: false,
    excludeFormat: ['eot', 'woff', 'svg', 'symbol.svg', 'ttf'],
    getIconUnicode: (name) => [String.fromCodePoint(parseInt(name, 16)), 0],
    svgicons2svgfont: { fontHeight: 1000, normalize: true },
    svg2ttf: { ts: 0 },
  })
  const bytes = await readFile(join(work, 'font/iconfont.woff2'))
  await save(`public/static/iconfonts/${folder}/iconfont.woff2`, bytes)
  await rm(work, { recursive: true })
}
