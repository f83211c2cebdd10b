/*
 * Serves the lists of circles, the page of a single circle, joining and leaving, and the articles
 * and questions inside it. Membership is an entry of open id and circle id in `world.joined`,
 * while `circle.members` is a separate number, so joining and leaving must change both together.
 * The article tabs hand a test to `list`, which filters, sorts, pages and makes the cards.
 */
import { card, commentsOn, published } from '../cards'
import { type Call, gone, on, paged, refuse } from '../core'
import type { Article } from '../data/article'
import { type Circle, circleLists, standings } from '../data/circles'
import { author, type Viewer } from '../records'
import type { World } from '../world'

/**
 * For a guest the key starts with `undefined`, which matches no rider's entry, so he is a member
 * of nothing.
 */
const isMember = (world: World, viewer: Viewer, id: number) =>
  world.joined.has(`${viewer?.openId} ${id}`)

/** A circle in a list. */
const row = (world: World, circle: Circle, viewer: Viewer) => ({
  circleId: circle.id,
  circleName: circle.name,
  imageUrl: circle.imageUrl,
  masterName: world.riders.find((r) => r.openId === circle.master)?.name ?? '',
  memberCount: circle.members,
  isJoin: isMember(world, viewer, circle.id),
  modelId: circle.modelId,
})

/**
 * Without a brand every circle passes. With one, a circle that has no known model fails, since
 * undefined never equals a number.
 */
const isOfBrand = (world: World, { modelId }: Circle, brandId?: string) =>
  !brandId || world.models.find((m) => m.id === modelId)?.brandId === Number(brandId)

on('GET motorCircle/getCircleListV2', (call) => {
  const { world, viewer, query } = call
  const mine = world.circles.filter((c) => isMember(world, viewer, c.id))
  const others = world.circles.filter((c) => !mine.includes(c))
  const joins = [...world.joined]
  // A set keeps the order of insertion, so the index tells when a circle was joined. Sorting by it
  // in descending order puts the latest first.
  const turn = ({ id }: Circle) => joins.indexOf(`${viewer?.openId} ${id}`)
  const lists: Record<string, () => Circle[]> = {
    // Guests get an empty list.
    JOIN: () => (call.me ? mine.toSorted((a, b) => turn(b) - turn(a)) : []),
    // Two that he knows make a newcomer feel at home.
    INIT_INFO: () => [...mine.slice(0, 2), ...others].slice(0, 30),
    RECOMMEND: () => world.circles.filter((c) => c.id > 300).slice(0, 25),
    // Circles without a model are left out even when no brand is given.
    MODEL: () => world.circles.filter((c) => c.modelId && isOfBrand(world, c, query.brandId)),
    HOBBY: () => world.circles.filter((c) => circleLists.HOBBY.includes(c.id)),
    REGION: () => world.circles.filter((c) => circleLists.REGION.includes(c.id)),
    HISTORY: () => {
      const ids = (query.ids ?? '').split(',').map(Number)
      // Follows the order of the ids sent, not that of `world.circles`, and skips ids that no
      // longer exist.
      return ids.flatMap((id) => world.circles.find((c) => c.id === id) ?? [])
    },
  }
  // An unknown `select` gives an empty list instead of an error.
  const circles = lists[query.select]?.() ?? []
  return { dataList: paged(circles, query).map((circle) => row(world, circle, viewer)) }
})

const findCircle = (world: World, id: string | number) =>
  world.circles.find((c) => c.id === Number(id)) ?? gone()

on('GET motorCircle/circleInfo', ({ world, viewer, query }) => {
  const circle = findCircle(world, query.circleId)
  const isJoin = isMember(world, viewer, circle.id)
  // Pairs without an entry get 128 days and rank 17. Both are shown only to members; others see 0
  // days and no rank.
  const { days, rank } = standings[`${viewer?.openId} ${circle.id}`] ?? { days: 128, rank: 17 }
  return {
    ...row(world, circle, viewer),
    circleClass: circle.modelId ? 1 : 2,
    bgImageUrl: circle.bgImageUrl ?? circle.imageUrl,
    remark: circle.remark,
    isMaster: !!viewer && circle.master === viewer.openId,
    joinDayCount: isJoin ? days : 0,
    myRankModel: isJoin && !circle.unranked ? { rankValue: rank } : undefined,
    master: author(world, circle.master, viewer),
    wechatGroupQrCode: circle.group,
    circleTopArticleList: world.articles
      .filter((a) => a.circleId === circle.id && a.isTop)
      .map(({ id, type, title, text }) => ({ id, type, title: title || text })),
  }
})

on('POST motorCircle/joinCircle', ({ world, me, query }) => {
  const circle = findCircle(world, query.circleId)
  // Joining twice must not raise `members` twice, so a repeated call ends here without an error.
  if (isMember(world, me, circle.id)) return
  world.joined.add(`${me.openId} ${circle.id}`)
  circle.members++
})
on('DELETE motorCircle/quitCircle', ({ world, me, query }) => {
  const circle = findCircle(world, query.circleId)
  // Comes before the deletion, so a refused owner is still a member afterwards.
  if (circle.master === me.openId) refuse('圈主不能退出自己的圈子')
  // `delete` tells whether the entry was there, so leaving a circle one never joined doesn't lower
  // the count.
  if (world.joined.delete(`${me.openId} ${circle.id}`)) circle.members--
})

/** One page of the contents that a tab of a circle or model shows. */
export function list({ world, viewer, query }: Call, fits: (article: Article) => unknown) {
  const found = published(world).filter(fits)
  // An article without comments counts from its own time, so a new unanswered one can stand above
  // an old one with an old answer.
  const answeredAt = ({ type, id, at }: Article) => commentsOn(world, type, id)[0]?.at ?? at
  // Sorted before paging, so the order holds across pages. Any other `order` keeps that of
  // `published`.
  if (query.order === 'REPLY') found.sort((a, b) => answeredAt(b) - answeredAt(a))
  return paged(found, query).map((article) => card(world, article, viewer))
}

/**
 * Tabs cover one or more article classes. An article without a class is tested as 0, which is in
 * none of them, so it shows only under `ALL`.
 */
const classes: Record<string, number[]> = {
  SHOW: [1008],
  CHANGE: [1003],
  NEWS: [1010, 1011],
  USE: [1009, 1013],
  REPORT: [1004],
  EQUIP: [1001],
}

on('GET motorCircle/getArticleList2circleIdV5', (call) => {
  // `0` stands for no restriction by modification. `order` has two roles: `LEVEL` filters in the
  // test below, while `REPLY` sorts inside `list`.
  const { circleId, select, order, modifyClass = '0' } = call.query
  return {
    dataList: list(
      call,
      (a) =>
        /^CIRCLE(_VIDEO|_BIG_ARTICLE)?$/.test(a.type) &&
        a.circleId === Number(circleId) &&
        (select === 'ALL' || classes[select]?.includes(a.articleClass ?? 0)) &&
        (order !== 'LEVEL' || a.level) &&
        (modifyClass === '0' || a.modifyClass === Number(modifyClass)),
    ),
  }
})

on('GET motorIssue/getIssueList2circleIdV2', (call) => {
  // Each value adds one condition and the others have no effect, so an unknown `select` shows all
  // the circle's published questions.
  const { circleId, select } = call.query
  return {
    dataList: list(
      call,
      (a) =>
        a.type === 'CIRCLE_ISSUE' &&
        a.circleId === Number(circleId) &&
        (select !== 'LEVEL1' || a.level) &&
        (select !== 'ADOPTED' || a.solved) &&
        (select !== 'NOT_ADOPTED' || !a.solved),
    ),
  }
})
