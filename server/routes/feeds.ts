import { on, paged } from '../core'
import { card } from '../cards'

on('GET motorArticle/articleListV6', ({ world, viewer, query }) => ({
  contentList: paged(world.articles, query).map((article) => card(world, article, viewer)),
}))
