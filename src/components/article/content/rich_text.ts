import type { ArticleContext } from '@/types/content'

/** Blocks with the same number stand together; without numbers each stands alone. */
export function paragraphs(blocks: ArticleContext[]): ArticleContext[][] {
  if (typeof blocks[0]?.itemIndex !== 'number') return blocks.map((block) => [block])
  const last = blocks.at(-1)!.itemIndex!
  const groups = new Map<number, ArticleContext[]>()
  for (const block of blocks) {
    const place = block.itemIndex!
    if (place <= last) groups.set(place, [...(groups.get(place) ?? []), block])
  }
  return [...groups.keys()].sort((a, b) => a - b).map((place) => groups.get(place)!)
}

const looks = new Set([
  'color',
  'background-color',
  'font-weight',
  'font-style',
  'font-size',
  'text-decoration',
  'text-align',
])

/** Riders write these styles: they change how a text looks, never where it stands. */
export function textStyle({ format }: ArticleContext) {
  const rules = (format?.style ?? '').split(';').map((rule) => {
    const [name = '', value = ''] = rule.split(':').map((part) => part.trim().toLowerCase())
    return [name, name === 'font-size' ? `min(${value}, 2em)` : value]
  })
  return Object.fromEntries(rules.filter(([name]) => looks.has(name!)))
}

/** Editors put a line break before the first line. */
export const textOf = ({ context }: ArticleContext) => String(context ?? '').replace(/^\r?\n/, '')

/** Captions were once stored from a missing value. */
export const captionOf = ({ format }: ArticleContext) =>
  format?.imageDescribe === 'undefined' ? '' : format?.imageDescribe
