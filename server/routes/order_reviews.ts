/*
 * Publishes a buyer's review of one order line and marks that line so it can't be reviewed twice.
 */
import { gone, on, refuse } from '../core'
import { article } from '../data/article'
import { orderOf, ordersOf } from '../orders'
import { findStyle } from '../products'
import { nextId } from '../world'

on('POST motorOrder/pubOrderReview', (call) => {
  const { world, me, body } = call
  const isAsked = ({ orderSubId }: { orderSubId: number }) => orderSubId === Number(body.orderSubId)
  // Without an order number the order is found by its line; either way the line must be in it, or
  // gone() answers.
  const order = body.orderNumber
    ? orderOf(call, body.orderNumber)
    : ordersOf(call).find(({ lines }) => lines.some(isAsked))
  const line = order?.lines.find(isAsked) ?? gone()
  if (order!.status !== 4 || line.reviewed) refuse('该商品已评价')
  line.reviewed = true
  const { spuCode } = findStyle(world, line.itemCode)!
  const review = article('ORDER_REVIEW', nextId(world), me.openId, '', body.content ?? '', '', {
    pictures: body.imageUrlList,
    at: Date.now(),
    views: 0,
    likes: 0,
    favors: 0,
    goods: { spuCode, score: body.score },
  })
  world.articles.unshift(review)
  // Starts the review with an empty thread under its type and id.
  world.comments.set(`ORDER_REVIEW ${review.id}`, [])
})
