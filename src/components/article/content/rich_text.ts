import type { ArticleContext } from '@/types/content'

/** Blocks with the same number stand together; without numbers each stands alone. */
export function paragraphs(blocks: ArticleContext[]): ArticleContext[][] {
  if (typeof blocks[0]?.itemIndex !== 'number') return blocks.map((block) => [block])
  // Blocks with a higher number than the last one aren't shown.
  const last = blocks.at(-1)!.itemIndex!
  const numbers = new Set(blocks.map(({ itemIndex }) => itemIndex!).filter((n) => n <= last))
  return [...numbers]
    .sort((a, b) => a - b)
    .map((number) => blocks.filter(({ itemIndex }) => itemIndex === number))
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

/** Riders write these styles, so only those apply that change the look of a text, not its place. */
export function textStyle({ format }: ArticleContext) {
  const rules = (format?.style ?? '').split(';').map((rule) => {
    const [name = '', value = ''] = rule.split(':').map((part) => part.trim().toLowerCase())
    return [name, name === 'font-size' ? `min(${value}, 2em)` : value]
  })
  return Object.fromEntries(rules.filter(([name]) => looks.has(name!)))
}

/** Editors put a line break before the first line. */
export const textOf = ({ context }: ArticleContext) => String(context ?? '').replace(/^\r?\n/, '')

/** Some stored captions are the text of a missing value. */
export const captionOf = ({ format }: ArticleContext) =>
  format?.imageDescribe === 'undefined' ? '' : format?.imageDescribe
