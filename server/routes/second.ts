/*
 * Handles the market of used vehicles: the list, the detail page, the seller's own listings, and
 * storing, moving, pricing and refreshing them. A listing is an article whose second part holds
 * price and mileage and whose offer holds the seller's details. Its status is 2 while in review, 1
 * on sale and 4 when taken down. No timer ends a review; all does it when listings are read, so a
 * route that depends on the current status calls it first.
 */
import { card, detail, findArticle, published } from '../cards'
import { type Call, gone, on, paged, refuse } from '../core'
import { type Article, article } from '../data/article'
import { type Offer, services } from '../data/listings'
import { modelNames } from '../records'
import { nextId, type World } from '../world'
import { own } from './contents'
import { dropDrafts } from './drafts'
import { release } from './own'

const hour = 3_600_000
/**
 * A new or edited listing waits this many milliseconds, one minute, before it can go on sale.
 */
const reviewTime = 60_000

/** All listings; those whose review is over have gone on sale. */
function all(world: World) {
  const listings = world.articles.filter(({ type }) => type === 'SECOND')
  for (const listing of listings) {
    // The change is written to the stored listing itself. One without reviewedAt stays in review
    // however long it waits.
    const { offer, status } = listing
    if (status === 2 && offer?.reviewedAt && offer.reviewedAt < Date.now()) listing.status = 1
  }
  return listings
}

/** The whole country, a province, or a city. */
const lies = (adcode: string, area = '000000') => adcode.startsWith(area.replace(/(00)+$/, ''))

const price = (listing: Article) => listing.second?.price ?? 0
/**
 * The position is the filter number of the query: views, newest, dearest, cheapest. A request
 * without a filter gets the first.
 */
const orders: ((a: Article, b: Article) => number)[] = [
  (a, b) => b.views - a.views,
  (a, b) => b.at - a.at,
  (a, b) => price(b) - price(a),
  (a, b) => price(a) - price(b),
]

on('GET second/getSecondList', ({ world, viewer, query }) => {
  // Called for its effect: without it, a listing whose minute is over would still be missing from
  // published.
  all(world)
  const { adcode, modelId, minPrice, maxPrice } = query
  // lies drops pairs of zeros from the end of the area and compares the rest as a prefix: 330100
  // becomes 3301, 500000 becomes 50, and 000000 becomes empty, which fits everywhere. An empty
  // limit on model or price is skipped.
  const found = published(world).filter(
    (listing) =>
      listing.type === 'SECOND' &&
      lies(listing.offer!.adcode, adcode) &&
      (!modelId || listing.modelId === Number(modelId)) &&
      (!minPrice || price(listing) >= Number(minPrice)) &&
      (!maxPrice || price(listing) <= Number(maxPrice)),
  )
  const rows = found.toSorted(orders[Number(query.filter ?? 0)])
  return { contentList: paged(rows, query).map((row) => card(world, row, viewer)) }
})

const newest = (a: Article, b: Article) => b.at - a.at

on('GET second/getReleaseList', ({ world, me, query }) => {
  // The status is compared after all has run, so a listing changes from the tab of 2 to that of 1
  // by itself.
  const mine = all(world).filter(
    (listing) => listing.by === me.openId && listing.status === Number(query.status),
  )
  return {
    keys: [],
    releaseList: paged(mine.toSorted(newest), query).map((row) => ({
      ...release(world, row),
      prompt: row.offer?.prompt,
    })),
  }
})

/** Its vehicle in figures, as buyers read them. */
function figures({ second, offer }: Article) {
  const { registerTime, registerCity = '', registerCityArea = '' } = offer!
  // The registration month appears just when second.time is set, which pushSecond does for type 1
  // alone. A city stored as the text [] is shown as empty.
  const rows: [string, unknown][] = [
    ['行驶里程', `${second!.mileage}公里`],
    ['上牌时间', second!.time && registerTime?.slice(0, 7)],
    ['过户次数', offer!.transferCount],
    ['购入价格', offer!.oldPrice],
    ['所在城市', second!.cityName === '[]' ? '' : second!.cityName],
    ['牌照归属', offer!.type === 1 ? registerCity + registerCityArea : ''],
  ]
  return rows.map(([paramsName, paramsValue]) => ({ paramsName, paramsValue }))
}

on('GET second/getSecondDetail', ({ world, viewer, query }) => {
  all(world)
  const listing = findArticle(world, 'SECOND', query.secondId) ?? gone()
  const { id, status, modelId, offer, by } = listing
  // In status 2 or 3 the seller alone gets the page. A visitor who is not signed in has no openId,
  // so he is turned away too.
  if ((status === 2 || status === 3) && by !== viewer?.openId) return gone()
  // Counted after the check above, so a refused request adds no view, while the seller's own
  // visits do.
  listing.views++
  const names = modelNames(world, modelId)
  const others = published(world).filter((one) => one.type === 'SECOND' && one.id !== id)
  return {
    ...detail(world, listing, viewer),
    articleContextList: [
      { contextClass: 1, context: listing.text },
      ...listing.pictures.map((context) => ({ contextClass: 2, context })),
    ],
    secondId: id,
    id,
    secondStatus: status,
    motorName: `${names.brandName} ${names.modelName}`,
    modelId,
    price: price(listing),
    previewParamsList: figures(listing),
    isCert: !!offer!.registerImage,
    type: offer!.type,
    serviceList: offer!.serviceList.map((number) => services[number - 1]),
    isWX: !!offer!.wxNumber,
    isPhone: !!offer!.phone,
    // The last model of the market has no others.
    secondList: modelId === 140 ? [] : others.slice(0, 4).map((one) => card(world, one, viewer)),
  }
})

/** What a buyer gets to know once he asks. */
const contact = (field: 'phone' | 'wxNumber') => (call: Call) => {
  // Without a signed-in rider there is no listing, and the answer is the same refusal as for a
  // missing contact. The || below also refuses an empty text, which ?? would let through.
  const listing = call.me && findArticle(call.world, 'SECOND', call.query.secondId)
  return listing?.offer?.[field] || refuse('卖家没有留下联系方式')
}
on('GET second/getPhone', contact('phone'))
on('GET second/getWxNumber', contact('wxNumber'))

on('GET second/getEditSecondDetail', (call) => {
  const { id, modelId, title, text, pictures, second, offer } = own(
    call,
    call.query.secondId,
    'SECOND',
  )
  // The end of the review and the prompt are kept back, since they are not part of the form. The
  // rest goes out under the names that pushSecond reads, such as context for the text and
  // imageList for the pictures.
  const { reviewedAt: _, prompt: __, ...told } = offer!
  const { price, mileage, cityName } = second!
  const form = { context: text, imageList: pictures, price, mileage, cityName }
  return { secondId: id, modelId, title, ...form, ...told, registerNumber: null }
})

on('POST second/pushSecond', (call) => {
  const { world, me, body } = call
  const old = body.secondId ? own(call, body.secondId, 'SECOND') : undefined
  // The comparison is strict, so the id has to arrive as a number; the text 101 would match no
  // model.
  if (!world.models.some(({ id }) => id === body.modelId)) refuse('请选择车型')
  if (!body.imageList?.length) refuse('请上传车辆图片')
  const { type, adcode, transferCount, phone, wxNumber, serviceList, oldPrice } = body
  const { registerTime, registerCity, registerCityArea, registerImage } = body
  // The fields are picked one by one, so nothing else from the body gets into the offer. An edit
  // replaces the old offer whole, and its prompt goes with it.
  const offer: Offer = {
    type,
    adcode,
    transferCount,
    phone,
    wxNumber,
    serviceList,
    oldPrice,
    registerTime,
    registerCity,
    registerCityArea,
    registerImage,
    reviewedAt: Date.now() + reviewTime,
  }
  // An edit starts from the old article and so keeps its id and counts; a new one starts at zero.
  // Both get the present time and status 2, so an edited listing leaves the market until its
  // review is over. Service numbers start at 1, hence the minus one for the labels.
  const listing: Article = {
    ...(old ?? article('SECOND', nextId(world), me.openId, '', '')),
    ...(!old && { views: 0, likes: 0, favors: 0 }),
    title: body.title,
    text: body.context,
    pictures: body.imageList,
    modelId: body.modelId,
    at: Date.now(),
    status: 2,
    second: {
      price: Number(body.price),
      mileage: Number(body.mileage),
      time: type === 1 ? registerTime?.slice(0, 7) : undefined,
      cityName: body.cityName,
      labelList: serviceList.map((number: number) => services[number - 1]),
    },
    offer,
  }
  // The stored object is changed in place, as pushing the merged copy would list the vehicle
  // twice.
  if (old) Object.assign(old, listing)
  else {
    world.articles.push(listing)
    world.comments.set(`SECOND ${listing.id}`, [])
  }
  dropDrafts(call, [body.draftId])
  return { secondId: listing.id }
})

/**
 * The expected status guards the step: a second tap on the same button finds another status,
 * changes nothing and returns false.
 */
const move = (from: number, to: number) => (call: Call) => {
  const listing = own(call, call.query.secondId, 'SECOND')
  if (listing.status !== from) return false
  listing.status = to
  return true
}
on('POST second/downSecond', move(1, 4))
on('POST second/upSecond', move(4, 1))

on('POST second/editPrice', (call) => {
  // Written as a negation so that NaN is refused along with zero and negative sums.
  const sum = Number(call.query.price)
  if (!(sum > 0)) refuse('价格有误')
  own(call, call.query.secondId, 'SECOND').second!.price = sum
})

/** Puts the rider's listings first again, once an hour. */
on('POST second/refreshAll', ({ world, me }) => {
  // One listing older than an hour is enough to lift them all: with ages of 20 and 70 minutes both
  // get the present time. With nothing on sale the answer is false.
  const mine = all(world).filter(({ by, status }) => by === me.openId && status === 1)
  const isDue = mine.some(({ at }) => Date.now() - at > hour)
  if (isDue) for (const listing of mine) listing.at = Date.now()
  return isDue
})
