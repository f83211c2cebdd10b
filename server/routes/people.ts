// What a profile shows, and the rider's own fans, follows and likes.
import { card, published } from '../cards'
import { on, paged } from '../core'
import { interaction, received } from '../interactions'
import { author } from '../records'

/**
 * The order here is the order of the `keys` in the answer, since they are filtered from this
 * string.
 */
const kinds =
  'CIRCLE CIRCLE_VIDEO CIRCLE_ISSUE REVIEW SECOND QUALITY MOTOR_TEAM ARTICLE ARTICLE_VIDEO'

/** Long posts stand among the posts. */
const kindOf = (type: string) => (type === 'CIRCLE_BIG_ARTICLE' ? 'CIRCLE' : type)

on('GET common/getUserReleaseListV2', ({ world, viewer, query }) => {
  const written = published(world).filter((a) => a.by === query.openId)
  // Teams are not articles, so their tab is decided by `world.teams`. The other kinds go through
  // `kindOf`, so a user with nothing but long posts still gets the CIRCLE tab.
  const has = (kind: string) =>
    kind === 'MOTOR_TEAM'
      ? world.teams.some((t) => t.by === query.openId)
      : written.some((a) => kindOf(a.type) === kind)
  const rows = written.filter((a) => kindOf(a.type) === query.type)
  return {
    keys: kinds.split(' ').filter(has),
    releaseList: paged(rows, query).map((article) => card(world, article, viewer)),
  }
})

/** Its rows don't tell `isHeed`: all of them are followed. */
on('GET user/getMyHeedList', ({ world, me, query }) => {
  // A pair reads follower, space, followed. Matching with the space keeps one id from matching a
  // longer one that begins with it.
  const mine = [...world.heeds].filter((pair) => pair.startsWith(`${me.openId} `)).toReversed()
  return {
    dataList: paged(mine, query).map((pair, index) => ({
      author: { ...author(world, pair.split(' ')[1]), isHeed: undefined },
      time: `${index + 1}天前`,
      isRead: true,
    })),
  }
})

// Fans and likes take the same path and differ only in the kind given to `received`. Paging comes
// first, so `interaction` runs just for the rows of one page.
on('GET user/getMyFansList', (call) => ({
  dataList: paged(received(call, 'HEED'), call.query).map((item) => interaction(call, item)),
}))

on('GET user/getMyReceiveLikeList', (call) => ({
  dataList: paged(received(call, 'LIKE'), call.query).map((item) => interaction(call, item)),
}))
