// Writes the table of cities with their initials: npx tsx scripts/cities.ts
import { writeFileSync } from 'node:fs'
import { areaList } from '@vant/area-data'
import { pinyin } from 'pinyin-pro'

const municipalities = ['110000', '120000', '310000', '500000']
// Towns that a province governs directly, and what lies outside the mainland's provinces.
const isLeftOut = (code: string) => /^(..90|11|12|31|50|71|81|82)/.test(code)

const rows = [
  ...municipalities.map((code) => [code, areaList.province_list[code]!] as const),
  ...Object.entries(areaList.city_list).filter(([code]) => !isLeftOut(code)),
].sort(([a], [b]) => Number(a) - Number(b))

const groups: Record<string, string[]> = {}
for (const [code, name] of rows) {
  const [initial] = pinyin(name, { pattern: 'first', toneType: 'none', type: 'array' })
  ;(groups[initial!.toUpperCase()] ??= []).push(code.slice(0, 4) + name)
}
const lines = Object.keys(groups)
  .sort()
  .map((letter) => `  ${letter}: '${groups[letter]!.join(' ')}',`)

writeFileSync(
  'src/common/tables/cities.ts',
  `/** Cities by initial: the first four digits of the code, then the name. Made by scripts/cities.ts. */
export const cities = {
${lines.join('\n')}
}
`,
)
