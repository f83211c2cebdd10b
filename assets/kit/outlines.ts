// Takes the outlines of every character that the drawings use out of the unpacked npm packages
// @fontsource/noto-sans-sc, saira and barlow-semi-condensed, so that texts look alike everywhere:
//   npx tsx assets/kit/outlines.ts NOTO_FOLDER SAIRA_FOLDER BARLOW_FOLDER
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const opentype = createRequire(import.meta.url)('opentype.js')
const [noto, saira, barlow] = process.argv.slice(2)
/**
 * The pattern takes .ts as well as .tsv, so characters written in code count too. The path is
 * relative, so the script must start in the folder that holds assets.
 */
const sources = (readdirSync('assets', { recursive: true }) as string[])
  .filter((file) => /\.tsv?$/.test(file))
  .map((file) => readFileSync(`assets/${file}`, 'utf8'))
/**
 * The set drops repeats, and sorting keeps the order free of where a character was found.
 */
const chinese = [
  ...new Set(sources.join('').match(/[\u3001-\u9fff\uff00-\uffef·×¥“”…]/g) ?? []),
].sort()
/**
 * The printable ASCII characters, codes 32 to 126, and the yen sign.
 */
const latin = [...Array.from({ length: 95 }, (_, i) => String.fromCharCode(32 + i)), '¥']

function outline(file: string, characters: string[]) {
  const bytes = readFileSync(file)
  // A Buffer may be a view into a larger shared ArrayBuffer, so exactly its own bytes are cut out
  // for the parser.
  const font = opentype.parse(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length))
  // Characters that the font lacks have index 0 and are dropped here; text() later looks for them
  // in the heavy face.
  return characters
    .filter((character) => font.charToGlyphIndex(character))
    .map((character) => {
      const glyph = font.charToGlyph(character)
      const drawn = glyph.getPath(0, 0, 1000)
      // toPathData glues a rounded -0 to the number before it
      for (const command of drawn.commands as Record<string, unknown>[]) {
        for (const [key, n] of Object.entries(command)) {
          if (typeof n === 'number') command[key] = Math.round(n) + 0
        }
      }
      const path = drawn.toPathData(0)
      // Font units become thousandths of the size: 1024 of 2048 units per em gives 500.
      const advance = Math.round((glyph.advanceWidth! * 1000) / font.unitsPerEm)
      return [character, `${advance} ${path}`]
    })
}

function write(name: string, glyphs: string[][]) {
  const json = JSON.stringify(Object.fromEntries(glyphs), null, 2)
  writeFileSync(`assets/kit/outlines/${name}.json`, `${json}\n`)
}

for (const [name, weight] of [
  ['heavy', 900],
  ['plain', 500],
] as const) {
  const han = outline(
    `${noto}/files/noto-sans-sc-chinese-simplified-${weight}-normal.woff`,
    chinese,
  )
  const rest = outline(`${noto}/files/noto-sans-sc-latin-${weight}-normal.woff`, latin)
  // For a character in both lists, such as the yen sign, the later entry wins, here the Chinese
  // one.
  write(name, [...rest, ...han])
}
write('racing', outline(`${saira}/files/saira-latin-800-italic.woff`, latin))
write('digits', outline(`${barlow}/files/barlow-semi-condensed-latin-600-normal.woff`, latin))
