// What other riders did, as notices and the lists of fans and likes show it.
import { findArticle } from './cards'
import { refreshInteract } from './chat_events'
import type { Call } from './core'
import type { Interaction } from './data/interactions'
import { ago, author, marked } from './records'

const hour = 3_600_000

/** Notes what the rider does to another, whose app then asks for its counters. */
export function interact(
  { world, me }: Call,
  to: string,
  kind: string,
  about: Pick<Interaction, 'article' | 'commentId' | 'quote'> = {},
) {
  // What riders do to themselves gives no notice.
  if (to === me.openId) return
  // Goes to the front, so the newest come first, and is stored before refreshInteract, so that the
  // row is there when the app asks for its counters.
  world.interactions.unshift({ to, by: me.openId, kind, ...about, hours: 0, read: false })
  refreshInteract(world, to)
}

export const received = ({ world, me }: Call, ...kinds: string[]) =>
  world.interactions.filter((n) => n.to === me.openId && (!kinds.length || kinds.includes(n.kind)))

export function interaction({ world, me }: Call, item: Interaction) {
  // article holds type and id in one text with a space between; comments are kept under the same
  // pair.
  const [type = '', id = ''] = item.article?.split(' ') ?? []
  const article = findArticle(world, type, id)
  // Replies are searched along with their comments, one level deep, as commentId may name either.
  const comment = world.comments
    .get(`${type} ${id}`)
    ?.flatMap((c) => [c, ...c.replies])
    .find((c) => c.id === item.commentId)
  // An article that can't be found keeps its id and type, with status 0 and an empty picture; a
  // comment that can't be found leaves its fields out.
  return {
    interactType: item.kind,
    isRead: item.read,
    author: author(world, item.by, me),
    time: ago(Date.now() - item.hours * hour),
    ...(item.article && {
      articleId: Number(id),
      articleType: type,
      articleStatus: article?.status ?? 0,
      articleImageUrl: article?.pictures[0] ?? '',
    }),
    ...(comment && {
      commentId: comment.id,
      commentContent: comment.text,
      previewCommentImage: comment.picture,
      commentIsLike: marked(world.likes, me, 'COMMENT', comment.id),
    }),
    replyCommentContent: item.quote?.text,
    replyCommentImage: item.quote?.picture,
  }
}
