/*
 * Feeds are put together in two steps: rows are chosen and cut to a page, then turned into cards
 * or details for the viewer. The home feed has three sources, picked by select: curated rows from
 * the data, articles of followed riders, or published articles of one class. Follows are read from
 * world.heeds, under "follower followed". The other routes offer riders to follow, blocks of
 * places, teams or reels, and short videos.
 */
import { card, detail, findArticle, published } from '../cards'
import { type Call, on, paged } from '../core'
import { classFeeds, feeds } from '../data/feeds'
import type { Article } from '../data/article'
import { kilometres } from '../distance'
import { fansOf, team, type Viewer } from '../records'
import { isNew, type World } from '../world'

/** The curated rows, below what was published since. */
function curated(world: World, name: string) {
  const fresh = published(world).filter((a) => isNew(a.id))
  // A row is written as a type and an id, or as a type alone. The first kind is looked up as an
  // article; the second becomes a bare object with its type, a slot in the feed that has no
  // article. Articles that are not found become undefined and are dropped below.
  const rows = feeds[name].map((row) => {
    const [type, id] = row.split(' ')
    return id ? findArticle(world, type, id) : { type }
  })
  return [...fresh, ...rows.filter((row) => row !== undefined)]
}

function followed(world: World, viewer: Viewer) {
  // Without a viewer the key begins with "undefined", so it matches no rider's follows.
  const rows = published(world).filter((a) => world.heeds.has(`${viewer?.openId} ${a.by}`))
  // The cut to 25 comes before paging, so later pages run out there.
  return rows.slice(0, 25)
}

on('GET motorArticle/articleListV6', ({ world, viewer, query }) => {
  const { select, page } = query
  // A row without an id is a bare slot and goes out with id 0 and its type.
  const show = (row: Article | { type: string }) =>
    'id' in row ? card(world, row, viewer) : { id: 0, ...row }

  if (select in feeds) {
    // These come in pages of 20, 15 and the rest, whatever was asked for.
    const from = [0, 20, 35][Number(page) - 1] ?? Infinity
    // Page 1 takes rows 0 to 19 and page 2 rows 20 to 34. Page 3 has no end here, so slice runs
    // from 35 to the last row. Further pages start at Infinity and are empty. New articles stand
    // in front, so they push the curated rows towards later pages.
    const to = [20, 35][Number(page) - 1]
    return { contentList: curated(world, select).slice(from, to).map(show) }
  }
  const rows =
    select === 'FOLLOW'
      ? followed(world, viewer)
      : published(world).filter((a) => a.inFeed && a.articleClass === classFeeds[select])
  return { contentList: paged(rows, query).map(show) }
})

on('GET common/getHeedUserArticle', ({ world, viewer }) => {
  const follows = (openId: string) => world.heeds.has(`${viewer?.openId} ${openId}`)
  const heeded = world.riders.filter((r) => follows(r.openId))
  const offered = ['lin', 'club', 'ahui', 'zhaojie', 'laohe', 'qiqi']
  // A rider who follows nobody gets this fixed selection, in the order of world.riders, and
  // recommend tells the app which of the two lists it has.
  const users = heeded.length ? heeded : world.riders.filter((r) => offered.includes(r.openId))
  return {
    recommend: !heeded.length,
    userList: users.map((rider) => ({
      openId: rider.openId,
      nickName: rider.name,
      avatarUrl: rider.avatarUrl,
      fansCount: fansOf(world, rider),
      isHeed: follows(rider.openId),
    })),
  }
})

function hotPoints({ world, query }: Call) {
  return world.points.slice(0, 10).map(({ id, name, imageUrl, ...place }) => {
    // The rest of the point is passed on as its position. The text stays empty when the query has
    // no latitude or the distance is Infinity; otherwise 3.14 becomes 3.1km.
    const far = kilometres(place, Number(query.latitude), Number(query.longitude))
    const distanceStr = query.latitude && far < Infinity ? `${far.toFixed(1)}km` : ''
    return {
      id,
      type: 'MOTOR_POINT',
      expandPoint: { name, previewImageUrl: imageUrl, distanceStr },
    }
  })
}

on('GET motorArticle/getDataByVirtureCard', (call) => {
  const { world, viewer, query } = call
  if (query.select === 'HOT_POINT') return { contentList: hotPoints(call) }
  if (query.select === 'HOT_TEAM') {
    // The first 15 teams are taken before the filter, so fewer may remain.
    const open = world.teams.slice(0, 15).filter((team) => team.activityStatus < 3)
    // The row is called t because team is the imported function here.
    const rows = open.map((t) => ({ id: t.id, type: 'MOTOR_TEAM', expandTeam: team(world, t) }))
    return { contentList: rows }
  }
  const reels = world.articles.filter((a) => a.type === 'CIRCLE_VIDEO').slice(0, 6)
  return { contentList: reels.map((reel) => card(world, reel, viewer)) }
})

/** Short videos after the one that was opened. */
const moreReels = ({ world, viewer, query }: Call) => ({
  dataList: paged(
    world.articles.filter(
      (a) => a.type === 'CIRCLE_VIDEO' && a.status === 1 && a.id !== Number(query.articleId),
    ),
    query,
  ).map((reel) => detail(world, reel, viewer)),
})

// Opens with one fixed reel, which the data must contain.
on('GET motorArticle/getHomeShortVideo', ({ world, viewer }) =>
  detail(world, findArticle(world, 'CIRCLE_VIDEO', 37001)!, viewer),
)
// Both paths share one handler. The reel that was opened is excluded before paging, so the pages
// do not shift around it.
on('GET motorCircle/getRecommendHotCircleVideo', moreReels)
on('GET motorCircle/getCircleVideoRecommendV2', moreReels)
