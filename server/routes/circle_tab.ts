// What the tab 圈子 shows.
import { card, findArticle, published } from '../cards'
import { type Call, on, paged } from '../core'
import type { Article } from '../data/article'
import type { Circle } from '../data/circles'
import { team, type Viewer } from '../records'
import { isNew, type World } from '../world'

/** Circles that every visitor is offered, some of them about a model. */
const offered = [301, 318, 304, 1, 305, 314, 326, 307, 315]

on('GET motorCircle/getHomeCircleList', ({ world, query }) => {
  const visited = (query.ids ?? '').split(',').map(Number)
  // The set drops repeats but keeps the first position, so visited circles lead. With ids
  // `314,305` the order is 314, 305, 301, 318, 304 and so on.
  const ids = new Set([...visited, ...offered])
  // An id without a circle becomes an empty list and vanishes, so it doesn't use up one of the
  // nine places.
  const circles = [...ids].flatMap((id) => world.circles.find((c) => c.id === id) ?? [])
  return circles.slice(0, 9).map(({ id, name, imageUrl, modelId = 0 }: Circle) => ({
    circleId: id,
    circleName: name,
    imageUrl: imageUrl && `${imageUrl}!preview_w350`,
    modelId,
    type: visited.includes(id) ? 1 : 0,
  }))
})

/** Only one city has riders who meet. */
const liveliest = '330100'

on('GET motorCircle/getHotRecommendData', ({ world, query }) => {
  // Other cities get the same three keys with empty lists, so the shape of the answer doesn't
  // change.
  if (query.adcode !== liveliest) return { actTopicTagList: [], pointList: [], teamList: [] }
  const posts = published(world).filter((a) => a.type === 'CIRCLE' && a.pictures.length)
  const topics = [800, 810, 820].flatMap(
    (id) => world.topics.find((t) => t.topicTagId === id) ?? [],
  )
  return {
    actTopicTagList: topics.map((topic, i) => {
      // Prefers a post about the topic. Without one, the third topic takes the third post with
      // pictures, so there must be at least as many such posts as topics.
      const post = posts.find((a) => a.topics?.includes(topic.topicTagId)) ?? posts[i]
      const author = world.riders.find((r) => r.openId === post.by)
      return {
        ...topic,
        articleAuthorAvatar: author?.avatarUrl ?? '',
        articleTitle: post.title || post.text,
        articlePreviewImage: post.pictures[0],
      }
    }),
    pointList: world.points
      .slice(0, 2)
      .map(({ id, imageUrl }) => ({ pointId: id, previewImageUrl: imageUrl })),
    teamList: world.teams.slice(0, 1).map((item) => team(world, item)),
  }
})

/**
 * The anchors matter: `CIRCLE_ISSUE` begins with `CIRCLE` too, but belongs to the questions and
 * must not match.
 */
const isPost = ({ type }: Article) => /^CIRCLE(_VIDEO|_BIG_ARTICLE)?$/.test(type)
const byLikes = (a: Article, b: Article) => b.likes - a.likes

/** Rows of a feed, below what was published since. */
function feed(world: World, fits: (article: Article) => unknown) {
  const rows = published(world).filter(fits)
  // Splitting off the new articles lets them lead `newest` without pushing others out: two new
  // ones and `newest(10)` give up to 12 rows. `hot` leaves them out altogether.
  const fresh = rows.filter((a) => isNew(a.id))
  const others = rows.filter((a) => !isNew(a.id))
  return {
    hot: (count: number) => others.toSorted(byLikes).slice(0, count),
    newest: (count: number) => [...fresh, ...others.slice(0, count)],
  }
}

/** One for each way in which a card arranges its pictures. */
const examples = [33001, 33061, 33063, 33064, 33016, 33010, 33002, 33062, 33065]

function followed(world: World, viewer: Viewer) {
  // A guest's key begins with `undefined`, so he follows nobody and the feed stays empty.
  const follows = ({ by }: Article) => world.heeds.has(`${viewer?.openId} ${by}`)
  // The examples keep the order of their list, but appear only if the viewer follows their
  // authors.
  const first = examples.flatMap((id) => findArticle(world, 'CIRCLE', id) ?? []).filter(follows)
  // Leaves out what already stands in `first`, or an example would appear twice.
  const others = published(world).filter((a) => isPost(a) && follows(a) && !first.includes(a))
  return [...first, ...others].slice(0, 45)
}

/**
 * The default turns an unknown `select`, which yields no rows, into an empty page.
 */
const cards = ({ world, viewer, query }: Call, rows: Article[] = []) =>
  paged(rows, query).map((article) => card(world, article, viewer))

on('GET motorCircle/getCircleSquareArticleList', (call) => {
  const { world, viewer, query } = call
  const posts = feed(world, isPost)
  // The entries are functions, so only the feed that was asked for gets sorted or filtered.
  const feeds: Record<string, () => Article[]> = {
    HOT: () => posts.hot(25),
    NEW: () => posts.newest(10),
    // The filter comes after the cut, so this shows the levelled posts among the 25 most liked,
    // and may hold far fewer than 25.
    LEVEL: () => posts.hot(25).filter((a) => a.level),
    FOLLOW: () => followed(world, viewer),
  }
  return { contentList: cards(call, feeds[query.select]?.()) }
})

on('GET motorIssue/getIssueListV2', (call) => {
  const questions = feed(call.world, (a) => a.type === 'CIRCLE_ISSUE')
  // Questions have no `FOLLOW` feed, so that value gives an empty list here.
  const feeds: Record<string, () => Article[]> = {
    HOT: () => questions.hot(25),
    NEW: () => questions.newest(23),
    LEVEL: () => questions.hot(25).filter((a) => a.level),
  }
  return { dataList: cards(call, feeds[call.query.select]?.()) }
})

on('GET motorIssue/getIssueCircleList', ({ world }) =>
  [1, 314, 318, 309, 316, 321].flatMap((id, i) => {
    // The count below follows the place in the id list: 18, 15, 12, down to 3. A circle that isn't
    // found is skipped without shifting the counts of those after it.
    const circle = world.circles.find((c) => c.id === id)
    return circle
      ? {
          circleId: id,
          circleClass: circle.modelId ? 1 : 2,
          circleName: circle.name,
          imageUrl: circle.imageUrl,
          memberCount: circle.members,
          issueCount: 18 - i * 3,
        }
      : []
  }),
)
