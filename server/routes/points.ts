/*
 * Answers the queries about points, from lists, markers and details to photos and neighbours, and
 * records sign-ins and scores. Handlers for one point resolve it with `findPoint`, wider searches
 * go through `choosePoints`, and `cards` turns the chosen points into rows. A score is stored as
 * an article that refers to its point, while the point itself keeps only the running mean and
 * changes in place.
 */
import { card, published } from '../cards'
import { type Call, on, paged, refuse } from '../core'

import { article } from '../data/article'
import type { Point } from '../data/points'
import { sizeOf } from '../data/pictures'
import {
  albumOf,
  buildSummary,
  builds,
  choosePoints,
  distance,
  findPoint,
  pointBody,
  pointCard,
  pointDetail,
  scoresOf,
  visits,
} from '../points'
import { author } from '../records'
import { nextId } from '../world'

/**
 * `from` is handed to each card as the position to reckon from; callers without one leave it
 * empty.
 */
const cards = (call: Call, points: Point[], from = {}) =>
  points.map((point) => pointCard(call, point, from))

on('POST point/pointList', (call) => ({
  dataList: cards(call, paged(choosePoints(call, call.body), call.body), call.body),
}))

/** A position on the map leaves out what is hours away. */
on('POST point/getMarkers', (call) => {
  const { body } = call
  // Drops points whose latitude is zero or absent.
  const rows = choosePoints(call, body, true).filter(({ lat }) => lat)
  const near = rows.filter((point) => distance(point, body) < 135)
  // A missing latitude becomes NaN and an empty one 0. Both are falsy, so the rows are then not
  // limited by distance.
  const dataList = paged(Number(body.latitude) ? near : rows, body)
  return {
    dataList: dataList.map(({ id, lat, lng, type = 1 }) => ({ pid: id, lat, lon: lng, type })),
  }
})

on('POST point/pointListByIdList', (call) =>
  (call.body as number[]).flatMap((id) => {
    // Answers in the order of the ids sent. An unknown or lost point is left out, so one stale id
    // doesn't fail the whole request.
    const point = call.world.points.find((one) => one.id === Number(id) && !one.lost)
    return point ? [pointCard(call, point)] : []
  }),
)

on('GET point/pointDetailV3', (call) =>
  pointDetail(call, findPoint(call, call.query.pointId), call.query),
)

on('GET point/getPointBodyDetailV2', (call) =>
  pointBody(findPoint(call, call.query.pointId), call.query),
)

on('GET point/pointBuildSummary', (call) => buildSummary(call, findPoint(call, call.query.pointId)))
on('GET point/pointBuildDetail', (call) => builds(call, findPoint(call, call.query.pointId)))

on('GET point/pointPreImageList', (call) => {
  const { photos } = findPoint(call, call.query.pointId)
  // Object keys are strings, hence the conversion back to a number. Integer keys come in ascending
  // order, so type 1 stands first and type 10 after 3.
  return Object.entries(photos).flatMap(([type, addresses]) =>
    addresses.map((imageUrl) => ({ imageUrl, type: Number(type) })),
  )
})

const classes: Record<string, number> = { BASE: 1, SHOP: 2, ENV: 3, PASTER: 10 }
on('GET point/pointImageDetail', (call) => {
  const { query, world } = call
  // Photos of a point without a creator are credited to `club`.
  const { photos, by = 'club' } = findPoint(call, query.pointId)
  // An unknown `select` finds no class and gives an empty list.
  const rows = photos[classes[query.select]] ?? []
  const dataList = rows.map((imageUrl) => ({ imageUrl, author: author(world, by) }))
  return { dataList: paged(dataList, query) }
})

on('GET point/getAlbumByPoint', (call) => {
  const { world, query } = call
  const photos = albumOf(call, findPoint(call, query.pointId))
  const dataList = paged(photos, query).map(({ post, imageUrl }) => {
    const [imageWidth, imageHeight] = sizeOf(imageUrl)
    const { id: articleId, type } = post
    const authorInfo = author(world, post.by)
    return {
      imageUrl,
      preViewImageUrl: imageUrl,
      imageWidth,
      imageHeight,
      authorInfo,
      articleId,
      type,
    }
  })
  // `total` counts the whole album, while `dataList` holds one page of it.
  return { dataList, total: photos.length }
})

/** The five nearest; a point without a name that anybody knows has no neighbours. */
on('GET point/getLinkPointListV2', (call) => {
  const { query } = call
  const point = findPoint(call, query.pointId)
  if (!point.by) return []
  const from = { latitude: point.lat, longitude: point.lng }
  // The point is removed before the cut, or it could use up one of the five places as its own
  // nearest neighbour.
  const near = choosePoints(call, from).filter((one) => one !== point)
  // The cards get the query as their position, not the point's own position that chose the
  // neighbours.
  return cards(call, near.slice(0, 5), query)
})

on('GET point/getArticleByPoint', (call) => {
  const { world, viewer, query } = call
  const point = findPoint(call, query.pointId)
  if (!point.by) return []
  const posts = published(world).filter(
    (post) => /^CIRCLE(_VIDEO|_BIG_ARTICLE)?$/.test(post.type) && post.pictures.length,
  )
  const own = posts.filter((post) => post.place?.pointId === point.id)
  // Seven further posts, from a start that depends on the id, so a point shows the same window as
  // long as the posts stay the same. Id 64 gives 64 % 30 = 4 and thus the posts at 4 to 10.
  const others = posts.slice(point.id % 30, (point.id % 30) + 7)
  // The set keeps the first occurrence, so a post that is in both lists stays among the point's
  // own.
  return [...new Set([...own, ...others])].map((post) => card(world, post, viewer))
})

on('GET point/getPointScoreList', (call) => {
  const { world, viewer, query } = call
  const posts = scoresOf(call, findPoint(call, query.pointId))
  return { dataList: paged(posts, query).map((post) => card(world, post, viewer)) }
})

on('GET point/getPointSignInList', (call) => ({
  dataList: paged(visits(call, findPoint(call, call.query.pointId)), call.query),
}))

/** Within a kilometre, once a day. */
on('POST point/setPointSignIn', (call) => {
  const { world, me, query } = call
  const point = findPoint(call, query.pointId)
  const key = `${me.openId} ${point.id}`
  // Negated so that a NaN distance is turned away as well; a plain `> 1` would let it through.
  if (!(distance(point, query) <= 1)) return { status: 3, message: '距离打卡点过远，无法打卡' }
  if (world.signIns.has(key)) return { status: 2, message: '今日已打卡' }
  world.signIns.add(key)
  point.signCount++
  return { status: 1, message: '打卡成功' }
})

on('POST point/pubPointScore', (call) => {
  const { world, me, body } = call
  const point = findPoint(call, body.pointId)
  // Also negated, so a missing score is refused along with values outside 1 to 10.
  if (!(body.score >= 1 && body.score <= 10)) refuse('请选择评分')
  if (!body.imageUrlList?.length) refuse('请上传图片')
  const id = nextId(world)
  // Counted before the new article is pushed, since the mean below adds the new score itself.
  const before = scoresOf(call, point).length
  // With a mean of 8 from three scores, a new 10 gives (8 × 3 + 10) / 4 = 8.5. `toFixed` returns a
  // string, and the leading plus makes it a number again.
  point.score = +((point.score * before + body.score) / (before + 1)).toFixed(1)
  world.articles.push({
    ...article('CIRCLE', id, me.openId, body.title ?? '', body.content),
    pictures: body.imageUrlList,
    point: { id: point.id, score: body.score },
    place: {
      locationId: body.locationId,
      locationName: point.name,
      pointId: point.id,
      pointImage: point.imageUrl,
    },
    at: Date.now(),
    views: 0,
    likes: 0,
    favors: 0,
  })
  // Comments are kept by type and id, so the new article starts with an empty list under its own
  // key.
  world.comments.set(`CIRCLE ${id}`, [])
  return { articleId: id }
})

on('GET point/getFavorPointList', (call) => {
  const { world, me, query } = call
  // The prefix holds the type too, so favourites of other kinds are skipped and what follows it is
  // the point's id.
  const start = `${me.openId} MOTOR_POINT `
  const mine = [...world.favors].filter((key) => key.startsWith(start)).toReversed()
  const points = mine.flatMap(
    (key) => world.points.find(({ id }) => id === Number(key.slice(start.length))) ?? [],
  )
  return { dataList: cards(call, paged(points, query)) }
})

on('GET point/getMyBuildPointList', (call) => {
  const { world, me, query } = call
  // A creator is also the first of the `builders`, so the second case has to exclude own points
  // explicitly.
  const isMine = ({ by, builders }: Point) =>
    query.select === 'CREATE'
      ? by === me.openId
      : by !== me.openId && builders.some((builder) => builder.by === me.openId)
  return { dataList: cards(call, paged(world.points.filter(isMine).toReversed(), query)) }
})
