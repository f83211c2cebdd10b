import { card, published } from '../cards'
import { type Call, gone, on, paged } from '../core'
import type { Article } from '../data/article'

/** One page of what fits, as cards. */
function cards({ world, viewer, query }: Call, found: Article[]) {
  return paged(found, query).map((article) => card(world, article, viewer))
}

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
  const isHere = (a: Article) =>
    a.circleId === circle.id || (a.type === 'REVIEW' && a.modelId === circle.modelId)
  const found = published(call.world).filter(
    (a) => isHere(a) && kinds[select]?.(a) && `${a.title} ${a.text}`.includes(keyword),
  )
  return { dataList: cards(call, found) }
})

on('GET motorCircle/getLocationInfo', ({ world, query }) => {
  const place = world.articles.find((a) => a.place?.locationId === Number(query.locationId))?.place
  if (!place) return gone()
  return { name: place.locationName, address: place.address }
})

on('GET motorCircle/getArticleListByLocationV2', (call) => {
  const { locationId, select } = call.query
  const found = published(call.world).filter((a) => a.place?.locationId === Number(locationId))
  if (select === 'HOT') found.sort((a, b) => b.likes - a.likes)
  return { previewCardList: cards(call, found) }
})
