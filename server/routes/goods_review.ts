/*
 * Builds the page of one order review from its article and the first style of the reviewed
 * product.
 */
import { detail, findArticle } from '../cards'
import { gone, on } from '../core'
import { stylesOf } from '../products'

on('GET motorOrder/getOrderReviewInfo', ({ world, viewer, query }) => {
  const review = findArticle(world, 'ORDER_REVIEW', query.orderReviewId) ?? gone()
  const { spuCode, score } = review.goods!
  const [style] = stylesOf(world, spuCode)
  // The fields after the spread win over those of detail. The text comes first as class 1, then
  // each picture as class 2.
  return {
    ...detail(world, review, viewer),
    articleContextList: [
      { contextClass: 1, context: review.text },
      ...review.pictures.map((context) => ({ contextClass: 2, context })),
    ],
    score,
    goodsSize: spuCode === 'SPU91000' ? 'L' : '',
    goodsCount: review.id % 4,
    goodsName: `${style.brandName} ${style.spuName} ${style.itemName}`,
    previewGoodsImage: style.previewItemImageUrl,
    itemCode: style.itemCode,
  }
})
