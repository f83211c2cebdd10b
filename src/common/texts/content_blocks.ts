import type { ArticleContext } from '@/types/content'

const contentsOf = (kind: number, blocks: readonly ArticleContext[]) =>
  blocks.filter(({ contextClass }) => contextClass === kind).map(({ context }) => context)

/** The texts of a body, block by block. */
export const textsOf = (blocks: readonly ArticleContext[] = []) => contentsOf(1, blocks)

/** The addresses of its pictures. */
export const picturesOf = (blocks: readonly ArticleContext[] = []) => contentsOf(2, blocks)
