/*
 * Shows, lists, sums up and stores reviews of models. A review is an article with a review part,
 * which holds either the items of the form or just one score; itemsOf brings both to the same
 * shape for the detail page and the edit form. Whether a review counts as an owner's or as a
 * listed one is not stored but read from its usage time and its likes. The summary of a model
 * makes its side scores from the overall score instead of from the reviews.
 */
import { detail } from '../cards'
import { gone, on, refuse } from '../core'
import { type Article, article, type Block, type ReviewItem } from '../data/article'
import type { Model } from '../data/models'
import { cutout } from '../cutouts'
import { modelNames } from '../records'
import { modelRow } from '../vehicles'
import { nextId, type World } from '../world'
import { list } from './circles'
import { own, visible } from './contents'
import { dropDrafts } from './drafts'

/**
 * The position is the itemClass less one, and spread follows the same order. The five offsets in
 * spread add up to 0, which keeps the mean of the sides at the overall score.
 */
const sides = ['外观', '动力', '操控', '价格', '质量']
/** How far owners differ from their overall score, side by side. */
const spread = [0.4, -0.2, 0.1, -0.5, 0.2]

/**
 * The presence of the field decides, so a usage time of 0 still marks an owner.
 */
const isOwner = ({ review }: Article) => review?.usageTime !== undefined
const isListed = ({ likes }: Article) => likes > 30
/**
 * An empty list gives 0 / 0, which is NaN, so callers check the length first.
 */
const mean = (scores: number[]) => scores.reduce((sum, score) => sum + score, 0) / scores.length
const level = (score: number) =>
  score >= 9 ? '非常出色' : score >= 8 ? '值得推荐' : score >= 7 ? '中规中矩' : '有待改进'

/** Of a review that is one text, its score goes for all sides. */
function itemsOf({ review, text, pictures }: Article): ReviewItem[] {
  // Without items the text becomes item 0, left empty if there is no text, and the pictures go to
  // the first side. A score of 9.8 gives 10 there, as 10.2 is capped, and about 9.6 for the second
  // side.
  const block = (contextClass: number) => (context: string) => ({ contextClass, context })
  return (
    review!.items ?? [
      { itemClass: 0, score: 0, contextList: [text].filter(Boolean).map(block(1)) },
      ...spread.map((more, i) => ({
        itemClass: i + 1,
        score: Math.min(10, review!.score + more),
        contextList: i ? [] : pictures.map(block(2)),
      })),
    ]
  )
}

on('GET motorReview/reviewDetailV2', (call) => {
  const { world, viewer, query } = call
  const review = visible(call, query.reviewId, 'REVIEW')
  const { brandName, modelName } = modelNames(world, review.modelId)
  const version = world.versions.find(({ id }) => id === review.review!.motorId)
  const { score, price, usageTime, mileage } = review.review!
  // createTime moves the moment on by eight hours before it is written as UTC, so it reads as
  // UTC+8 whatever the server's own zone. The fields after the spread replace those of the same
  // name from detail.
  return {
    ...detail(world, review, viewer),
    createTime: new Date(review.at + 8 * 3_600_000).toISOString().slice(0, 19).replace('T', ' '),
    reviewScore: score,
    reviewScoreLevel: level(score),
    motorInfo: { brandName, motorName: version ? `${modelName} ${version.name}` : modelName },
    reviewItemList: itemsOf(review),
    isFirst: isListed(review),
    isOwner: isOwner(review),
    priceStr: price ? `${price}元` : '',
    usageTime,
    mileage,
  }
})

on('GET motorReview/reviewListV2', (call) => {
  const { modelId, filter } = call.query
  // The same test serves the list and the total, so the two can't drift apart. A filter other than
  // FIRST and OWNER narrows nothing.
  const fits = (a: Article) =>
    a.type === 'REVIEW' &&
    a.status === 1 &&
    a.modelId === Number(modelId) &&
    (filter !== 'FIRST' || isListed(a)) &&
    (filter !== 'OWNER' || isOwner(a))
  return { contentList: list(call, fits), total: call.world.articles.filter(fits).length }
})

/** Side by side, so that their mean is the model's score. */
const scoresOf = ({ id, score }: Model) => spread.map((_, i) => score + spread[(i + id) % 5]!)
/**
 * scoresOf turns the offsets by the model's id: id 7 with score 8 starts at offset 2 and gives
 * 8.1, 7.5, 8.2, 8.4, 7.8. Rounding here removes the noise of floating point.
 */
const sideScores = (scores: number[]) =>
  scores.map((score, i) => ({ itemName: sides[i], score: Number(score.toFixed(2)) }))

on('GET motorReview/modelReviewInfoV2', ({ world, query }) => {
  const model = world.models.find(({ id }) => id === Number(query.modelId)) ?? gone()
  const { name, score, modelClass } = model
  // A model without a class is compared with nobody, and the averages are then null. Filter and
  // sort keep the same objects, which isCurrent relies on when it compares with ===.
  const ranked = world.models
    .filter((other) => modelClass && other.modelClass === modelClass && other.score)
    .toSorted((a, b) => b.score - a.score)
  const ofClass = ranked.map(scoresOf)
  return {
    motorModelInfo: {
      ...modelRow(world, model),
      modelImageUrl: cutout(model.imageUrl),
      motorName: `${modelNames(world, model.id).brandName} ${name}`,
      reviewScoreStr: score.toFixed(1),
    },
    currMotorReview: score ? sideScores(scoresOf(model)) : null,
    avgMotorReview: ranked.length
      ? sideScores(sides.map((_, i) => mean(ofClass.map((scores) => scores[i]!))))
      : null,
    motorRankScoreList: ranked.slice(0, 10).map((other) => ({
      modelId: other.id,
      modelName: other.name,
      brandName: modelNames(world, other.id).brandName,
      score: other.score,
      isCurrent: other === model,
    })),
  }
})

on('GET motorLib/getMotorInfoById', ({ world, query }) => {
  const version = world.versions.find(({ id }) => id === Number(query.motorId)) ?? gone()
  // The version's model has to exist, as taking imageUrl from undefined would throw.
  const { imageUrl } = world.models.find(({ id }) => id === version.modelId)!
  return {
    ...modelNames(world, version.modelId),
    motorId: version.id,
    motorName: version.name,
    modelImage: imageUrl,
    price: version.price,
  }
})

const firstVersion = ({ versions }: World, modelId?: number) =>
  versions.find((version) => version.modelId === modelId)?.id ?? 0

on('GET motorReview/getEditReviewDetail', (call) => {
  const article = own(call, call.query.reviewId, 'REVIEW')
  // A review without a version gets the first one of its model, or 0 if there is none. itemsOf
  // supplies the five scored sides that pushReview asks for, so an old one-text review can be sent
  // back.
  const { price, usageTime, mileage, motorId } = article.review!
  return {
    reviewId: article.id,
    isOwner: isOwner(article),
    usageTime,
    price,
    mileage,
    motorId: motorId ?? firstVersion(call.world, article.modelId),
    reviewItemList: itemsOf(article),
  }
})

on('POST motorReview/pushReview', (call) => {
  const { world, me, body } = call
  const items: ReviewItem[] = body.reviewItemList ?? []
  const version =
    world.versions.find(({ id }) => id === Number(body.motorId)) ?? refuse('请关联车型')
  const scores = items.filter(({ itemClass }) => itemClass > 0 && itemClass < 6)
  // The negated test also catches a missing score and NaN, for which every comparison is false.
  if (scores.length !== 5 || scores.some(({ score }) => !(score > 0 && score <= 10)))
    refuse('请为每一项打分')
  const blocks: Block[] = items.flatMap(({ contextList }) => contextList)
  const pictures = blocks.filter((b) => b.contextClass === 2).map((b) => String(b.context))
  // An address must begin with a slash, http: or https:, so a local one such as blob: is turned
  // down.
  if (pictures.some((address) => !/^(\/|https?:)/.test(address))) refuse('图片尚未上传完成')
  const { price, mileage, usageTime } = body
  // The score is the mean of the sides: 9, 8, 8, 7, 9 give 8.2. An edit replaces the whole review
  // part, so sending it without isOwner drops price, mileage and usage time, and the review no
  // longer counts as an owner's.
  const changes = {
    text: String(items.find(({ itemClass }) => itemClass === 0)?.contextList[0]?.context ?? ''),
    pictures,
    modelId: version.modelId,
    review: {
      score: Number(mean(scores.map(({ score }) => score)).toFixed(1)),
      motorId: version.id,
      items,
      ...(body.isOwner && {
        price: Number(price),
        mileage: Number(mileage),
        usageTime: Number(usageTime),
      }),
    },
  }
  // This stands after the checks on the body, so a refused form neither changes a review nor uses
  // up an id.
  const old = body.reviewId ? own(call, body.reviewId, 'REVIEW') : undefined
  if (old) Object.assign(old, changes)
  const reviewId = old?.id ?? nextId(world)
  if (!old) {
    const fresh = { at: Date.now(), views: 0, likes: 0, favors: 0 }
    world.articles.push({ ...article('REVIEW', reviewId, me.openId, '', ''), ...fresh, ...changes })
    world.comments.set(`REVIEW ${reviewId}`, [])
  }
  dropDrafts(call, [body.draftId])
  return { reviewId }
})
