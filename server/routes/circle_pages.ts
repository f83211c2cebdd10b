/*
 * Answers the pages that are reached from a circle: search within it, places, and the modification
 * home page with its classes. The article lists start from `published`, are narrowed by the query,
 * and become one page of cards through `cards`. Sorting therefore has to come before that call, or
 * it would order only a single page.
 */
import { card, published } from '../cards'
import { type Call, gone, on, paged } from '../core'
import type { Article } from '../data/article'
import { author } from '../records'
import { modelRow } from '../vehicles'

/** One page of what fits, as cards. */
function cards({ world, viewer, query }: Call, found: Article[]) {
  return paged(found, query).map((article) => card(world, article, viewer))
}

/**
 * These narrow the search by tab; a `select` that isn't listed matches nothing.
 */
const kinds: Record<string, (article: Article) => unknown> = {
  CIRCLE: () => true,
  MODIFY: ({ modifyClass }) => modifyClass,
  ISSUE: ({ type }) => type === 'CIRCLE_ISSUE',
  REVIEW: ({ type }) => type === 'REVIEW',
  QUALITY: ({ type }) => type === 'QUALITY',
}

on('GET search/searchArticleByCircleId', (call) => {
  const { circleId, keyword, select } = call.query
  const circle = call.world.circles.find(({ id }) => id === Number(circleId)) ?? gone()
  // A review belongs to a circle through the model they share, so it is found without carrying the
  // circle's id.
  const isHere = (a: Article) =>
    a.circleId === circle.id || (a.type === 'REVIEW' && a.modelId === circle.modelId)
  // Title and text are searched as one string, and an empty keyword matches every article that
  // passes the other tests.
  const found = published(call.world).filter(
    (a) => isHere(a) && kinds[select]?.(a) && `${a.title} ${a.text}`.includes(keyword),
  )
  return { dataList: cards(call, found) }
})

on('GET motorCircle/getLocationInfo', ({ world, query }) => {
  // Places have no list of their own; name and address come from the first article that was
  // written there.
  const place = world.articles.find((a) => a.place?.locationId === Number(query.locationId))?.place
  if (!place) return gone()
  return { name: place.locationName, address: place.address }
})

on('GET motorCircle/getArticleListByLocationV2', (call) => {
  const { locationId, select } = call.query
  const found = published(call.world).filter((a) => a.place?.locationId === Number(locationId))
  // Sorts in place, which touches only the array that `filter` made. Other values of `select` keep
  // the order of `published`.
  if (select === 'HOT') found.sort((a, b) => b.likes - a.likes)
  return { previewCardList: cards(call, found) }
})

on('GET motorCircle/circleModifyHome', ({ world, viewer }) => {
  const posts = published(world)
  // The order of the ids is the ranking: 101 gets `hotRank` 1 and 109 gets 5. Each id must exist
  // in `world.models`, as the lookup below isn't checked.
  const hotMotorList = [101, 105, 106, 103, 109].map((modelId, index) => {
    const model = world.models.find(({ id }) => id === modelId)!
    const circleId = world.circles.find((circle) => circle.modelId === modelId)?.id
    const written = posts.filter((a) => a.circleId === circleId)
    return {
      ...modelRow(world, model),
      circleId,
      minPrice: model.minPrice,
      modifyArticleCount: written.filter((a) => a.modifyClass).length,
      levelArticleCount: written.filter((a) => a.level).length,
      hotRank: index + 1,
    }
  })
  // Articles are named by type and id together, the pair that identifies them elsewhere too. Each
  // must be published, or `card` would receive undefined.
  const shown = ['CIRCLE 33001', 'CIRCLE_VIDEO 37001', 'CIRCLE_BIG_ARTICLE 34001', 'CIRCLE 33003']
  return {
    hotMotorList,
    modifyMemberList: ['workshop', 'tiechui', 'fugu', 'longname', 'daqiang', 'rider'].map(
      (openId) => author(world, openId, viewer),
    ),
    hotArticleList: shown.map((name) =>
      card(
        world,
        posts.find((a) => `${a.type} ${a.id}` === name)!,
        viewer,
      ),
    ),
  }
})

on('GET motorCircle/modifyArticleByClass', (call) => {
  const modifyClass = Number(call.query.modifyClass)
  // A missing or non-numeric class becomes NaN, which equals nothing, so the list is empty.
  const found = published(call.world).filter((a) => a.modifyClass === modifyClass)
  return {
    dataList: cards(
      call,
      found.toSorted((a, b) => b.likes - a.likes),
    ),
  }
})
