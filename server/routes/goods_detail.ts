/*
 * Answers the shop's requests about one product: its page, its styles and sizes, photos, fit for a
 * model, delivery terms and reviews. Routes look up a style by item code or a group of styles by
 * product code, then read what the styles share through productOf. The product page and the size
 * list both send their styles through styleRecord, so prices, coupons and favourite marks agree in
 * both answers. Album and reviews are drawn from the articles in the world.
 */
import { card } from '../cards'
import { cartOf, countIn } from '../cart'
import { type Call, gone, on, paged } from '../core'
import { pictures, sizeOf } from '../data/pictures'
import { allPrivileges, type Style } from '../data/products'
import { deliveryTerms } from '../orders'
import { findStyle, productOf, skusOf, stylesOf } from '../products'
import { author, marked } from '../records'

/** A style with the rider's price: the best coupon that he holds for it comes off. */
function styleRecord({ world, viewer }: Call, style: Style) {
  const { itemCode, spuCode, price } = style
  const skus = skusOf(world, [style])
  // A coupon counts if it is for this product, its type is below 3, the plain price reaches its
  // minimum (a missing minimum is 0) and the rider's entry for it is exactly 1. Several coupons
  // don't add up; only the largest discount is used.
  const off = world.coupons
    .filter((c) => c.spuCode === spuCode && c.couponType < 3 && Number(price) >= (c.withPrice ?? 0))
    .filter(({ couponId }) => world.heldCoupons.get(`${viewer?.openId} ${couponId}`) === 1)
    .map(({ discount }) => discount)
  // The coupon comes off the plain price, not off the discount price, and the lower result wins.
  // With price 300, discountPrice 280 and coupons of 10 and 30 it is min(280, 300 - 30) = 270. The
  // result has to follow the spread of the style in the record, or the style's own discountPrice
  // would replace it.
  const known = Number(style.discountPrice ?? price)
  const bare = spuCode === 'SPU95000'
  return {
    goodsPrivilegeList: bare ? [] : allPrivileges,
    previewParamsList: bare ? [] : [{ name: '品牌', value: style.brandName }],
    simpleParamsList: bare
      ? undefined
      : [
          { name: '品牌', value: style.brandName },
          { name: '款式', value: style.itemName },
          { name: '上市时间', value: '2026年3月' },
          { name: '适用季节与使用环境说明', value: '四季通用，雨天请注意保养' },
        ],
    postTime: 24,
    expressPrice: 0,
    ...style,
    discountPrice: off.length
      ? Math.min(known, Math.round((Number(price) - Math.max(...off)) * 100) / 100)
      : known,
    minPriceSkuCode: skus.toSorted((a, b) => Number(a.price) - Number(b.price))[0]?.skuCode,
    isFavor: marked(world.favors, viewer, 'STORE_ITEM', itemCode),
  }
}

on('GET motorStore/getStoreItemInfoV2', (call) => {
  const { world, query } = call
  const shown = findStyle(world, query.itemCode) ?? gone()
  const styles = stylesOf(world, shown.spuCode)
  // The fields named here must not reach the answer under their own names; what remains in product
  // is spread into it.
  const { related, circleId, rank, score, photos: _, fits: __, ...product } = productOf(shown)
  // Keeps one style for each other product by comparing a row with the one before it, so this
  // relies on styles of one product standing side by side.
  const others = [...world.productStyles, ...world.goods].filter(
    ({ spuCode }, i, rows) =>
      spuCode !== shown.spuCode && spuCode !== rows[i - 1]?.spuCode && spuCode !== 'SPU95000',
  )
  const circle = world.circles.find(({ id }) => id === circleId)
  const brand = world.goodsBrands.find(({ brandName }) => brandName === shown.brandName)
  return {
    spuCode: shown.spuCode,
    contextList: [],
    ...product,
    sameSpuItemList: styles.map((style) => styleRecord(call, style)),
    skuList: skusOf(world, styles),
    recommendItemList: others.slice(0, related),
    storeBrandInfo: brand && {
      ...brand,
      fansCount: 1860,
      goodsCount: world.goods.filter(({ brandName }) => brandName === brand.brandName).length,
    },
    linkCircle: circle && { circleId, circleName: circle.name },
    reviewScoreStr: score,
    rankModel: rank ? { rankTypeName: '头盔', rankValue: rank } : {},
    shoppingCartCount: countIn(cartOf(world, call.viewer)),
  }
})

on('GET motorStore/getSkuListBySpu', (call) => {
  const styles = stylesOf(call.world, call.query.spuCode)
  // productOf below needs a first style, so an empty group has to end here.
  if (!styles.length) gone()
  return {
    itemList: styles.map((style) => styleRecord(call, style)),
    skuList: skusOf(call.world, styles),
    sizeList: productOf(styles[0]).sizeList ?? [],
  }
})

/** Photos that are much longer or flatter than others. */
const oddPhotos: Record<number, [number, number]> = { 2: [100, 600], 3: [1000, 100] }

on('GET motorStore/getStoreFriendAlbum', ({ world, query }) => {
  const [style] = stylesOf(world, query.spuCode)
  // An unknown product gives an empty album instead of an error.
  const total = style ? productOf(style).photos : 0
  const posts = world.articles.filter(
    ({ type, status, pictures }) => type === 'CIRCLE' && status === 1 && pictures.length,
  )
  // Posts and pictures are reused in turn when the album is longer than they are: the photo at
  // index 30 shows s1 again. The sizes in oddPhotos go by index from zero, so they change the
  // third and fourth photo, and the second one has no author.
  const photos = Array.from({ length: total }, (_, i) => {
    const post = posts[i % posts.length]
    const [imageUrl] = pictures(`s${1 + (i % 30)}`)
    const [imageWidth, imageHeight] = oddPhotos[i] ?? sizeOf(imageUrl)
    return {
      imageUrl,
      preViewImageUrl: imageUrl,
      imageWidth,
      imageHeight,
      authorInfo: i === 1 ? undefined : author(world, post.by),
      articleId: post.id,
      type: post.type,
    }
  })
  return { total, page: Number(query.page), dataList: paged(photos, query) }
})

on('GET motorStore/selectItemIsMatchMotor', ({ world, query }) => {
  // A product without a list of its own fits model 101 only.
  const fits = productOf(findStyle(world, query.itemCode) ?? gone()).fits ?? [101]
  return { isMatch: fits.includes(Number(query.modelId)) }
})

on('GET motorStore/getChannelInfo', ({ query }) => ({
  ...deliveryTerms(query.adcode, Number(query.channelId)),
  goodsPrivilegeList: allPrivileges,
}))

const levels: Record<string, (score: number) => boolean> = {
  GOOD: (score) => score >= 8,
  MID: (score) => score === 5,
  BAD: (score) => score < 4,
}

on('GET motorStore/getSpuReviewListV2', ({ world, viewer, query }) => {
  const all = world.articles.filter(({ goods }) => goods?.spuCode === query.spuCode)
  const scores = all.map(({ goods }) => goods!.score)
  // An unknown or missing level keeps every review. The ?? replaces only undefined, so a false
  // from the level's test still drops the row.
  const rows = all.filter(({ goods }) => levels[query.select]?.(goods!.score) ?? true)
  // Score, count and stars come from all reviews, whatever level is selected. Scores 10, 8 and 5
  // give 23 / 3, shown as 7.7. Without reviews this is 0 / 0, and the || 0 below turns the NaN
  // into 0.
  const mean = scores.reduce((sum, score) => sum + score, 0) / scores.length
  // Two points make a star, rounded up: 5 counts as three stars, and a score of 0 is raised to one
  // star.
  return {
    dataList: paged(rows, query).map((row) => card(world, row, viewer)),
    score: Math.round(mean * 10) / 10 || 0,
    scoreCount: all.length,
    scoreStarsList: [5, 4, 3, 2, 1].map(
      (stars) => scores.filter((score) => Math.max(1, Math.ceil(score / 2)) === stars).length,
    ),
  }
})
