/*
 * Runs the global search and the hints shown for a keyword. The number of the search class picks a
 * function from kinds, which gets the call and the trimmed word and returns an answer in the shape
 * of its own tab. Small helpers find models, goods and circles by name for both routes, while
 * posts builds the searches among articles. Articles and goods are continued by a cursor, the
 * other kinds by page.
 */
import { type Call, on, paged, refuse } from '../core'
import { goodsBrand, modelBrand } from '../found_brands'
import { classesOf, paramsOf, selectGoods } from '../goods_filter'
import { orderRow, ordersOf } from '../orders'
import { author } from '../records'
import { has, postsWith, searchPage, topWords } from '../search_posts'
import { modelRow } from '../vehicles'
import type { World } from '../world'

/** As the search of goods names what its filter chose. */
interface Condition {
  paramsKey: string
  paramsValue?: unknown
  /**
   * Used before paramsValue when a condition carries both.
   */
  paramsItem?: string[]
}

/**
 * The match runs on the name in the finished row, so a model is found by the name that is shown.
 */
const modelsWith = (world: World, word: string) =>
  world.models.map((model) => modelRow(world, model)).filter(({ name }) => has(name, word))

/**
 * Goods are searched and shown under this one text, so a word from the brand finds them as well as
 * one from the item.
 */
const nameOf = ({ brandName, spuName, itemName }: World['goods'][number]) =>
  `${brandName} ${spuName} ${itemName}`
const goodsWith = (world: World, word: string) =>
  world.goods.filter((item) => has(nameOf(item), word))

const circlesWith = (world: World, word: string) =>
  world.circles
    .filter(({ name }) => has(name, word))
    .map(({ id, name, imageUrl, members }) => ({
      circleId: id,
      circleName: name,
      imageUrl,
      memberCount: members,
    }))

/** A search among posts of these types, with the name of its rows. */
const posts = (field: string, ...types: string[]) =>
  function (call: Call, word: string) {
    // The cursor comes from searchPage and goes out beside the rows, whose field name differs from
    // tab to tab.
    const { rows, scrollId } = searchPage(call, postsWith(call.world, types, word))
    return { [field]: rows, scrollId }
  }
const circlePosts = posts('circleArticleList', 'CIRCLE', 'CIRCLE_BIG_ARTICLE', 'REVIEW')

const mixed = ['ARTICLE', 'ARTICLE_VIDEO', 'CIRCLE', 'CIRCLE_VIDEO', 'CIRCLE_BIG_ARTICLE']

/** What is found, by the number of the kind. */
const kinds: Record<number, (call: Call, word: string) => object> = {
  0(call, word) {
    const { world, body } = call
    // The suggested words are drawn from all posts for the word, while the rows below also respect
    // the added keyword.
    const all = postsWith(world, mixed, word)
    const narrowed = postsWith(world, mixed, word, body.addKeyword ?? '')
    const { rows, scrollId } = searchPage(call, narrowed)
    // Brands, models, goods and suggested words belong to the first page of a plain search. A
    // later page or an added keyword gets articles alone.
    if (body.scrollId || body.addKeyword) return { articleList: rows, scrollId }
    const models = modelsWith(world, word).slice(0, 2)
    const goods = goodsWith(world, word).slice(0, 2)
    return {
      searchBrandInfo: modelBrand(world, word),
      storeBrandInfo: goodsBrand(world, word),
      searchDataList: [
        ...models.map((model) => ({ ...model, linkType: 1 })),
        ...goods.map((item) => ({
          linkType: 2,
          itemCode: item.itemCode,
          name: nameOf(item),
          preViewImageUrl: item.previewItemImageUrl,
          priceStr: item.price ? String(item.price) : '',
        })),
      ],
      topWordsList: topWords(world, all, word),
      articleList: rows,
      scrollId,
    }
  },
  1: posts('articleList', 'ARTICLE'),
  2: posts('articleVideoList', 'ARTICLE_VIDEO', 'CIRCLE_VIDEO'),
  3: ({ world, body }, word) => ({ motorModelList: paged(modelsWith(world, word), body) }),
  4: ({ world, body }, word) => ({ circleList: paged(circlesWith(world, word), body) }),
  // Circles go by page, three at a time, and the posts beside them by their own cursor.
  5: (call, word) => ({
    circleList: paged(circlesWith(call.world, word), { page: call.body.page, size: 3 }),
    ...circlePosts(call, word),
  }),
  7({ world, viewer, body }, word) {
    const found = world.riders.filter(({ name }) => has(name, word))
    return {
      userList: paged(found, body).map(({ openId }) => {
        // The app reads nickName here, so name is taken out and put back under that key; userLevel
        // is left out.
        const { name, userLevel: _, ...person } = author(world, openId, viewer)!
        return { ...person, nickName: name }
      }),
    }
  },
  8: posts('secondList', 'SECOND'),
  9: posts('circleIssueList', 'CIRCLE_ISSUE'),
  10: posts('qualityList', 'QUALITY'),
  11({ world, body }, word) {
    const named = goodsWith(world, word)
    const conditions: Condition[] = body.paramsItemList ?? []
    // Each condition becomes a key with its value. If a key comes twice the last one wins, and
    // sortType is set after them, so no condition can replace it.
    const filter = conditions.map((one) => [one.paramsKey, one.paramsItem ?? one.paramsValue])
    const found = selectGoods(named, { ...Object.fromEntries(filter), sortType: body.sortType })

    const size = Number(body.size)
    // A cursor goes before the page number, and both give the offset of the first row. With 45
    // goods and size 20, page 2 starts at 20 and hands out the cursor 40; from there 60 is past
    // the end and the cursor stops.
    const from = Number(body.scrollId ?? ((body.page ?? 1) - 1) * size)
    // The classes and parameters come from all goods that match the word, not from the filtered
    // ones, so choosing one filter doesn't take the other choices away.
    return {
      // The last rows bring no cursor.
      scrollId: from + size < found.length ? String(from + size) : undefined,
      storeGoodsList: found.slice(from, from + size),
      subClassList: classesOf(named),
      searchParams: paramsOf(named),
    }
  },
  12(call, word) {
    // Orders are turned into rows first, because the search reads the shop and goods names of the
    // row.
    const rows = ordersOf(call).map((order) => orderRow(call.world, order))
    const texts = ({ orderNumber, shopName, subOrderList }: (typeof rows)[number]) =>
      [orderNumber, shopName, ...subOrderList.map(({ goodsName }) => goodsName)].join(' ')
    return {
      orderList: paged(
        rows.filter((row) => has(texts(row), word)),
        call.body,
      ),
    }
  },
}

on('POST search/globalSearchV3', (call) => {
  // A class without an entry, such as 6, or one that is not a number finds nothing and is refused
  // with 501.
  const search = kinds[Number(call.body.searchClass)] ?? refuse('这类搜索尚未提供', 501)
  return search(call, String(call.body.keyword).trim())
})

on('GET search/getKeywordListV2', ({ world, query: { keyword, type } }) => {
  // The first number tells the app what linkId points to: 1 a vehicle brand, 2 a model, 3 a goods
  // brand, 4 an item.
  const hint = (searchLinkClass: number, name: string, linkId: unknown, picture?: string) => ({
    searchLinkClass,
    name,
    linkId,
    previewImageUrl: picture,
  })
  // Built before the rest because the shop's own search returns these hints alone. Items at
  // positions 0 and 3 keep their picture.
  const goods = [
    ...world.goodsBrands
      .filter(({ brandName }) => has(brandName, keyword))
      .slice(0, 3)
      .map((one) => hint(3, one.brandName, one.brandId, one.brandLogo)),
    ...goodsWith(world, keyword)
      .slice(0, 5)
      // Some have no picture.
      .map((one, i) => hint(4, nameOf(one), one.itemCode, i % 3 ? '' : one.previewItemImageUrl)),
  ]
  if (type === 'STORE_ITEM') return goods
  // Vehicles come before goods. Among the models, positions 1 and 4 go without a picture.
  return [
    ...world.brands
      .filter(({ name }) => has(name, keyword))
      .slice(0, 3)
      .map(({ name, id, logo }) => hint(1, name, id, logo)),
    ...modelsWith(world, keyword)
      .slice(0, 5)
      .map((one, i) => hint(2, one.name, one.modelId, i % 3 === 1 ? '' : one.preViewImageUrl)),
    ...goods,
    // A kind that only newer versions of the app know.
    hint(9, keyword, 0),
  ]
})

/** Where the search offers models: 2 and 3, and a place that only others have. */
on('GET appconfig/getRecommendModel', ({ world }) =>
  world.models
    .slice(0, 20)
    .map(({ name }, i) => ({ index: i < 12 ? 2 : i < 18 ? 3 : 4, modelName: name })),
)
