// Posts that bear a word, and the words that often stand beside it.
import { card, published } from './cards'
import type { Call } from './core'
import type { Article } from './data/article'
import type { World } from './world'

const plain = (text: string) => text.replace(/\s/g, '').toLowerCase()
/** Blanks don't matter: rankings search a brand and its model as one word. */
export const has = (text: string, word: string) => plain(text).includes(plain(word))

const textOf = (world: World, { title, text, circleId }: Article) =>
  `${title} ${text} ${world.circles.find(({ id }) => id === circleId)?.name ?? ''}`

export const postsWith = (world: World, types: string[], ...words: string[]) =>
  published(world).filter(
    (post) =>
      types.includes(post.type) && words.every((word) => has(textOf(world, post), word ?? '')),
  )

const beside = '新手 通勤 保养 头盔 车友 周末 改装 摩旅 下雨 链条 女骑 露营'.split(' ')

/** None for a word that few posts have. */
export const topWords = (world: World, posts: Article[], word: string) =>
  posts.length < 6
    ? []
    : beside
        .filter((other) => other !== word && posts.some((post) => has(textOf(world, post), other)))
        .slice(0, 5)

/** Each page with rows brings the cursor of the next. */
export function searchPage({ world, viewer, body }: Call, posts: Article[]) {
  const size = Number(body.size)
  const from = Number(body.scrollId ?? ((body.page ?? 1) - 1) * size)
  const rows = posts.slice(from, from + size).map((post) => card(world, post, viewer))
  return { rows, scrollId: rows.length ? String(from + size) : undefined }
}
