import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'

const folder = join(
  createRequire(import.meta.url).resolve('@tabler/icons/package.json'),
  '../icons',
)

/** An icon file of the open set, by folder and name: 'outline/bell', 'filled/star'. */
export const tablerFile = (name: string) => readFileSync(join(folder, `${name}.svg`), 'utf8')

/** The same as a part of a drawing, with its box of 24 scaled to a size. */
export function tabler(
  name: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  width = 2,
) {
  const paths = tablerFile(name)
    .split('>')
    .filter((tag) => tag.includes('<path') && !tag.includes('M0 0h24v24H0z'))
    .map((tag) => tag.match(/ d="([^"]+)"/)![1])
    .map((d) => `<path d="${d}"/>`)
  const paint = name.startsWith('filled')
    ? `fill="${colour}"`
    : `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`
  return `<g transform="translate(${x} ${y}) scale(${size / 24})" ${paint}>${paths.join('')}</g>`
}
