/*
 * Serves video programmes, their episodes and the exclusive tab. A programme is tied to its films
 * only by the `programId` on each article: `find` resolves the programme, `episodes` gathers its
 * films and `cards` turns them into rows for the viewer.
 */
import { card, findArticle } from '../cards'
import { type Call, gone, on, paged } from '../core'
import type { Article } from '../data/article'
import { dateText } from '../records'

/**
 * Only articles of status 1 count. The newest comes first, which the update time taken from
 * `films[0]` and the three previews of the exclusive tab depend on.
 */
const episodes = ({ world }: Call, programId: number) =>
  world.articles
    .filter((a) => a.programId === programId && a.status === 1)
    .toSorted((a, b) => b.at - a.at)

/**
 * Ids from a query are strings, so they are converted; a missing one becomes NaN, matches nothing
 * and ends in `gone`.
 */
const find = ({ world }: Call, id: unknown) =>
  world.programmes.find((p) => p.id === Number(id)) ?? gone()

const cards = ({ world, viewer }: Call, films: Article[]) =>
  films.map((film) => card(world, film, viewer))

on('GET motorArticle/getProgramDetail', (call) => {
  const { id, title, remark, imageUrl } = find(call, call.query.programId)
  const films = episodes(call, id)
  return {
    programId: id,
    title,
    remark,
    bgImageUrl: imageUrl,
    count: films.length,
    updateTimeStr: films.length ? dateText(films[0].at) : '',
  }
})

on('GET motorArticle/getProgramVideoList', (call) => {
  const { id, title, remark, imageUrl } = find(call, call.query.programId)
  const previewCardList = cards(call, paged(episodes(call, id), call.query))
  return { title, remark, previewImageUrl: imageUrl, previewCardList }
})

on('GET motorArticle/getLinkProgramVideoList', (call) => {
  const film = findArticle(call.world, 'ARTICLE_VIDEO', call.query.articleId) ?? gone()
  // A film without a programme has no id to look up, so it ends in `gone` too.
  const { id, title } = find(call, film.programId)
  const films = episodes(call, id)
  // The episodes are not paged here, so `total` equals the number of cards.
  return { programId: id, title, total: films.length, previewCardList: cards(call, films) }
})

/** What the exclusive tab lists under each of its keys. */
function related({ world, query }: Call) {
  const of = (type: string) => world.articles.filter((a) => a.type === type && a.status === 1)
  const films = of('ARTICLE_VIDEO').slice(0, 13)
  const news = of('ARTICLE').slice(0, 13)
  if (query.select === 'ARTICLE_VIDEO') return films
  if (query.select === 'ARTICLE') return news
  // Alternates article and film. With 13 of each, the plain cut to 13 leaves 7 articles and 6
  // films, while `NEW` sorts all 26 by time before it cuts.
  const both = news.flatMap((article, i) => [article, films[i]])
  return query.select === 'NEW'
    ? both.toSorted((a, b) => b.at - a.at).slice(0, 13)
    : both.slice(0, 13)
}

on('GET motorArticle/exclusiveColumn', (call) => {
  // Keeps the order of the ids as written and leaves out any that `findArticle` doesn't find.
  const films = (...ids: number[]) =>
    cards(
      call,
      ids.flatMap((id) => findArticle(call.world, 'ARTICLE_VIDEO', id) ?? []),
    )
  return {
    newCardList: films(32001, 32002, 32005, 32007, 32008),
    testCardList: films(32006, 32010, 32009, 32012),
    exclusiveColumnList: call.world.programmes.map(({ id, title }) => ({
      id,
      programId: id,
      title,
      previewCardList: cards(call, episodes(call, id).slice(0, 3)),
    })),
    relateArticleList: cards(call, paged(related(call), call.query)),
  }
})
