/*
 * Answers the requests behind a motorcycle model's page: its main facts, related models, article
 * lists, circle and shared equipment. All handlers but the circle's article list start with
 * findModel, which turns the query's modelId into a model and the circle tied to it, and several
 * then add data from detailOf. A model may lack a circle, so the parts that depend on it fall back
 * to zeros, empty lists or null.
 */
import { cutout } from '../cutouts'
import { card, comment, commentsOn, published } from '../cards'
import { type Call, gone, on, paged } from '../core'
import type { Article } from '../data/article'
import { bannersOf, commonDetail, modelDetails } from '../data/model_details'
import { picture } from '../data/pictures'
import { author, marked, modelNames } from '../records'
import { modelRow } from '../vehicles'

/**
 * The model's own keys replace the common ones whole, with no deeper merge, and an id without
 * details gets the common ones alone.
 */
const detailOf = (id: number) => ({ ...commonDetail, ...modelDetails[id] })
/**
 * Splits 'a b,c d' into [['a','b'],['c','d']]; the empty case returns no rows, since splitting an
 * empty text would give one row with an empty name.
 */
const rows = (text = '') => (text ? text.split(',').map((row) => row.trim().split(' ')) : [])

function findModel({ world, query }: Call) {
  const model = world.models.find(({ id }) => id === Number(query.modelId)) ?? gone()
  return { model, circle: world.circles.find(({ modelId }) => modelId === model.id) }
}

on('GET motorLib/motorModelInfoV4', (call) => {
  const { world, viewer } = call
  const { model, circle } = findModel(call)
  const { id } = model
  const detail = detailOf(id)
  const { brandName, brandLogo } = modelNames(world, id)
  const types = world.versions.filter(({ modelId }) => modelId === id)
  const newest = types.find(({ year }) => year === '2024')
  // With posts [120, 8] the counts are 120 and 8; without posts, all falls back to the circle's
  // own count or 0, and modified stays undefined, which leaves the 1003 entry out.
  const [all = circle?.posts ?? 0, modified] = detail.posts ?? []
  return {
    ...modelRow(world, model),
    brandId: model.brandId,
    brandName,
    brandLogo,
    modelClass: model.modelClass || undefined,
    modelImage: `${cutout(model.imageUrl)}!model_image`,
    model3DImageList: Array.from({ length: detail.frames ?? 0 }, (_, i) =>
      cutout(model.imageUrl, i),
    ),
    imageCount: detail.images,
    ...(detail.priceStr && { priceStr: detail.priceStr }),
    reviewScoreStr: model.score.toFixed(1),
    rankMapList: detail.ranks?.map(([name, rankValue, rankType]) => ({
      name,
      rankValue,
      rankType,
    })),
    newMotorType: newest && { motorTypeId: newest.id, typeYear: newest.year },
    modelTypeCount: types.length,
    isFavor: marked(world.favors, viewer, 'MOTOR_MODEL', id),
    circleId: circle?.id ?? 0,
    circleMemberCount: circle?.members ?? 0,
    circleArticleCountList: [
      { articleClass: 'ALL', count: all },
      ...(modified ? [{ articleClass: 1003, count: modified }] : []),
    ],
    operateList: detail.actions?.split(' ').map((name) => ({ name, isShow: true })),
    motorParams: rows(detail.params).map(([name, value, unit = '']) => ({ name, value, unit })),
    motorTestValueList: rows(detail.tests).map(([name, value, unit, rank, rating = '']) => ({
      name,
      value,
      unit,
      rank: Number(rank),
      rating,
    })),
    motorId: types.find(({ tested }) => tested)?.id,
    appBannerModelList: bannersOf(detail.banners),
    upArticleList: (detail.news ?? []).flatMap((name) => {
      // Each name has the form 'TYPE id', and one that matches no article adds nothing, as flatMap
      // drops the empty array.
      const article = world.articles.find((a) => `${a.type} ${a.id}` === name)
      if (!article) return []
      const { type, title, pictures } = article
      return { id: article.id, type, title, previewImageUrl: pictures[0] }
    }),
  }
})

on('GET motorLib/motorModelLinkList', (call) => {
  const { model } = findModel(call)
  const related = detailOf(model.id).related!.filter((id) => id !== model.id)
  return {
    motorModelList: related.map((id) =>
      modelRow(
        call.world,
        call.world.models.find((other) => other.id === id)!,
      ),
    ),
  }
})

/**
 * The anchors keep out CIRCLE_ISSUE, which has a list of its own below.
 */
const isPost = ({ type }: Article) => /^CIRCLE(_VIDEO|_BIG_ARTICLE)?$/.test(type)

on('GET motorLib/getModelInfoExpand', (call) => {
  const { world, viewer } = call
  const { model, circle } = findModel(call)
  const list = (count: number, fits: (article: Article) => unknown) =>
    published(world)
      .filter(fits)
      .slice(0, count)
      .map((article) => card(world, article, viewer))
  // Without a circle this is undefined, so the issue and level lists come out empty.
  const isHere = (a: Article) => circle && a.circleId === circle.id
  // total is the number reported and sent is how many photos are made; a total of 0 turns the
  // album into null.
  const [total, sent] = detailOf(model.id).album!
  const photos = Array.from({ length: sent }, (_, i) => {
    // Model 101 starts at s3, then s8; steps of 5 share no factor with 33, so 33 photos pass
    // before one repeats.
    const imageUrl = picture(`s${((model.id + i * 5) % 33) + 1}`)
    return { imageUrl, preViewImageUrl: imageUrl }
  })
  return {
    reviewList: list(3, (a) => a.type === 'REVIEW' && a.modelId === model.id),
    circleIssueList: list(3, (a) => a.type === 'CIRCLE_ISSUE' && isHere(a)).map((issue) => ({
      ...issue,
      commentList: commentsOn(world, issue.type, issue.id)
        .slice(0, 1)
        .map((answer) => comment(world, answer, viewer)),
    })),
    levelArticleList: list(5, (a) => isPost(a) && isHere(a) && a.level),
    articleList: list(4, (a) => a.type === 'ARTICLE' && a.models?.includes(model.id)),
    sencondList: list(3, (a) => a.type === 'SECOND' && a.modelId === model.id),
    carFriendAlbum: total ? { total, dataList: photos } : null,
  }
})

on('GET motorCircle/getCircleArticleList', ({ world, viewer, query }) => {
  const found = published(world).filter((a) => isPost(a) && a.circleId === Number(query.circleId))
  return { dataList: paged(found, query).map((article) => card(world, article, viewer)) }
})

on('GET motorCircle/circleInfoInModelDetail', (call) => {
  const { world, viewer } = call
  const { model, circle } = findModel(call)
  if (!circle) return { circleInfo: null, modifyMemberList: null }
  const posts = published(world).filter((a) => a.circleId === circle.id)
  // The member list below removes repeated posters before cutting to 12, so one busy rider takes a
  // single place.
  const modified = posts.filter((a) => a.modifyClass)
  return {
    circleInfo: {
      circleId: circle.id,
      circleName: circle.name,
      memberCount: circle.members,
      modifyArticleCount: modified.length,
      levelArticleCount: posts.filter((a) => a.level).length,
      hotRank: detailOf(model.id).hotRank ?? 0,
    },
    modifyMemberList: [...new Set(modified.map((a) => a.by))]
      .slice(0, 12)
      .map((openId) => author(world, openId, viewer)),
  }
})

/** Ids of what the poster can tell, and one that it doesn't know. */
const equipment = [2, 46, 29, 6, 94, 18, 32, 26, 33, 3, 77]
on('GET motorLib/getShareMotorConfigures', (call) => {
  const { id } = findModel(call).model
  // Model 101 shows all 11 ids; others show id % 9 of them, so 102 shows three and a multiple of 9
  // none.
  return equipment.slice(0, id === 101 ? 11 : id % 9).map((configureId) => ({ configureId }))
})
