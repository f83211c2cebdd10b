/*
 * Builds the contribution ranking of a circle. `members` chooses the known riders in order, and
 * the handler turns them into rows, filling the places that are left with made-up members. The
 * caller's own place is worked out separately, from `places` or from the known riders, so it can
 * lie below the rows.
 */
import { gone, on, paged } from '../core'
import type { Circle } from '../data/circles'
import { author } from '../records'
import type { World } from '../world'

/** How many members have a place in the ranking. */
const ranked: Record<number, number> = { 2: 0, 304: 45, 316: 2, 338: 1 }
/** Places of riders who stand further down. */
const places: Record<string, number> = { rider: 98, newcomer: 99 }

/** Beginners, none of them a certified owner. */
const beginners = ['xiaoman', 'plain']

/** The owner stands second. */
function members(world: World, { id, master }: Circle) {
  if (id === 316) return beginners
  // `??` keeps the 0 of circle 2, which gives an empty ranking; circles not listed get 12 places.
  const count = ranked[id] ?? 12
  const others = world.riders.filter((r) => !r.phone && !r.staff && r.openId !== master)
  const known = others.map((r) => r.openId)
  // The owner was left out of `others`, so he is inserted once. With a single place he goes first,
  // because second would be cut off by the slice below.
  const all = master && count ? known.toSpliced(count === 1 ? 0 : 1, 0, master) : known
  return all.slice(0, count)
}

on('GET motorCircle/circleContributeRank', ({ world, viewer, query }) => {
  const circle = world.circles.find((c) => c.id === Number(query.circleId)) ?? gone()
  const openIds = members(world, circle)
  // The length comes from the table and not from `openIds`, so circle 304 has 45 rows even with
  // fewer riders. Points fall by 170 a place: 9800, 9630, 9460.
  const rows = Array.from({ length: ranked[circle.id] ?? 12 }, (_, i) => ({
    // Riders whom nobody has met elsewhere fill the long ranking.
    member: author(world, openIds[i]) ?? {
      openId: `member-${i}`,
      name: `摩友${9000 + i}`,
      avatarUrl: '',
    },
    intValueStr: `${9800 - i * 170}`,
  }))
  // `motorCertCount` counts the whole ranking, not just the page. A viewer who is in neither
  // `places` nor `openIds` gets rank 0, since `indexOf` gives -1.
  return {
    circleInfo: {
      circleId: circle.id,
      circleName: circle.name,
      imageUrl: circle.imageUrl,
      bgImageUrl: circle.bgImageUrl ?? circle.imageUrl,
      memberCount: circle.members,
      motorCertCount: rows.filter(({ member }) => 'motorCert' in member && member.motorCert).length,
      isJoin: world.joined.has(`${viewer?.openId} ${circle.id}`),
      master: author(world, circle.master),
    },
    memberRankList: paged(rows, query),
    myRank: viewer && {
      member: author(world, viewer.openId),
      rankValue: places[viewer.openId] ?? openIds.indexOf(viewer.openId) + 1,
      intValueStr: '12',
    },
  }
})
