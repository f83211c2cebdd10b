// What a city offers to riders, as the tab 去玩 and the pages of the play types show it.
import { card, published } from '../cards'
import { type Call, on, paged } from '../core'
import { choosePoints, pointCard, within } from '../points'
import { team } from '../records'

/** Only one city has riders who meet. */
const liveliest = '330100'
const chengdu = '510100'

const posts = ({ world, viewer }: Call, count: number) =>
  published(world)
    .filter(({ type, pictures, point }) => type === 'CIRCLE' && pictures.length && !point)
    .toSorted((a, b) => b.likes - a.likes)
    .slice(0, count)
    .map((article) => card(world, article, viewer))

/** The teams that can still be joined first; one of them names no time. */
const teams = ({ world, query }: Call) =>
  world.teams
    .filter(
      ({ activityStatus, adcode = liveliest }) =>
        activityStatus < 4 && within(adcode, query.adcode!),
    )
    .toSorted((a, b) => a.activityStatus - b.activityStatus)
    .map((item, i) => ({
      ...team(world, item),
      ...(i === 2 && { startTimeStr: '周末出发' }),
    }))

on('GET point/getPointList2CityV2', (call) => {
  const { world, query } = call
  const adcode = query.adcode!
  const rows = choosePoints(call, query).map((point) => pointCard(call, point, query))
  const isLively = within(liveliest, adcode)
  const ready = isLively ? 3 : adcode === chengdu ? 1 : 0
  const all = isLively ? teams(call) : []
  return {
    pointList: rows
      .slice(0, 5)
      .map((row, i) => (i === 3 ? { ...row, distanceStr: undefined } : row)),
    signInList: rows.length ? rows.slice(0, ready) : undefined,
    userAvatar: world.riders.slice(3, isLively ? 9 : 4).map(({ avatarUrl }) => avatarUrl),
    recommendTeamList: all.slice(0, 3),
    teamList: all.slice(3, 8),
  }
})

on('GET motorCircle/getCircleArticleLocationListV2', (call) => {
  const { adcode = '' } = call.query
  const count = within(liveliest, adcode) ? 45 : adcode === chengdu ? 15 : 0
  return { dataList: paged(posts(call, count), call.query) }
})

/** Points, teams and posts of each play type, to see the page with and without them. */
const amounts: Record<string, number[]> = {
  1: [4, 3, 10],
  2: [4, 0, 0],
  3: [0, 0, 10],
  4: [0, 0, 0],
  5: [1, 1, 1],
  6: [3, 2, 25],
}

on('GET point/getGoPlayClassHome', (call) => {
  const { adcode = '', pointClass = '' } = call.query
  const [points, rides, articles] = (within(liveliest, adcode) && amounts[pointClass]) || [0, 0, 0]
  const { pointClass: _, ...place } = call.query
  const rows = choosePoints(call, place)
  const fits = (point: (typeof rows)[number]) => point.pointClass === Number(pointClass)
  return {
    hotPointCardList: rows
      .toSorted((a, b) => Number(fits(b)) - Number(fits(a)))
      .slice(0, points)
      .map((point) => pointCard(call, point, call.query)),
    linkTeamCardList: teams(call).slice(0, rides),
    linkArticleCardList: posts(call, articles!),
  }
})
