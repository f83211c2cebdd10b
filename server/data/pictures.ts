import { readFileSync } from 'node:fs'

/** Uploads add theirs. */
export const sizes: Record<string, [number, number]> = JSON.parse(
  readFileSync(new URL('../media/index.json', import.meta.url), 'utf8'),
)

const kinds: Record<string, string> = {
  a: 'avatar',
  b: 'bike',
  d: 'brand',
  g: 'goods',
  s: 'scene',
}

/** The address of a sample picture by its short name: `picture('s3')` is scene-03.jpg. */
export const picture = (name: string) =>
  `/media/${kinds[name[0]]}-${name.slice(1).padStart(2, '0')}.jpg`

export const pictures = (names: string) => names.split(' ').filter(Boolean).map(picture)

/** Width and height in pixels. */
export const sizeOf = (address = '') => sizes[address.split('/').pop()!] ?? [1080, 810]
