/*
 * Answers the ranking pages for models, brands, play points, riders and regions. Many figures are
 * not counted but worked out from a row's place: models and riders are put in order by a fixed
 * step through the stored rows, and a formula then turns the place into heat, a test result or an
 * amount. The model rankings all go through ranked, which filters by class, numbers the rows and
 * cuts the page. Points differ, as they are sorted by their own stored figures.
 */
import { type Call, on, paged } from '../core'
import type { Model } from '../data/models'
import { choosePoints, pointCard, within } from '../points'
import { author } from '../records'
import { modelRow } from '../vehicles'

/** Rows in an order of their own for each ranking, always the same. */
const shuffled = <T>(rows: T[], step: number) =>
  rows.map((_, i) => rows[(i * step + step) % rows.length])

/**
 * Places are counted after the class filter but before paging, so a second page goes on where the
 * first ended. The Map finds a place by object identity, so the rows must stay the same objects
 * from the filter to the lookup.
 */
const ranked = (call: Call, models: Model[], more: (model: Model, place: number) => object) => {
  // A missing class becomes NaN and an empty one 0; both let all models through.
  const wanted = Number(call.query.motorClass)
  const rows = models.filter(({ modelClass }) => !wanted || modelClass === wanted)
  const places = new Map(rows.map((model, place) => [model, place]))
  return {
    motorModelRankModelList: paged(rows, call.query).map((model) => ({
      ...modelRow(call.world, model),
      ...more(model, places.get(model)!),
    })),
  }
}

const moves = [5, 0, -3, undefined, 1, 12, -1]
/** The hottest first, the last ones below ten thousand. */
const heat = (place: number) => [123_456, 98_700, 10_000, 9999][place] ?? 9990 - place * 37

/** The first that are ranked: 105 of the month, 45 of the week, 15 of the day. */
const periods: Record<string, [count: number, step: number]> = {
  MONTH: [105, 1],
  WEEK: [45, 5],
  DAY: [15, 11],
}
on('GET motorLib/getMotorHotRank', (call) => {
  // The step must share no factor with the number of models, or shuffled repeats some and drops
  // others. Step 3 over 5 rows reads 3, 1, 4, 2, 0.
  const [count, step] = periods[call.query.timeType]
  // The cut to count comes before the class filter, so a class shows just those of its models that
  // are inside the cut. Place 4 gets the heat 9990 - 4 * 37 = 9842 and the change 1.
  return ranked(call, shuffled(call.world.models, step).slice(0, count), (_, place) => ({
    hotValue: heat(place),
    rankValueChange: moves[place % moves.length],
  }))
})

/** Models without a score come last. */
on('GET motorLib/getMotorReviewRank', (call) => {
  const type = Number(call.query.type)
  // A scored model gets a value from 5 to below 9.6 out of its score and position: 8.2 at i = 3
  // gives 85 % 46 = 39, hence 8.9. A score of 0 stays 0 and sinks to the end. The values go into
  // copies, so the stored scores don't change.
  const scored = shuffled(call.world.models, [1, 5, 11, 13, 17, 19][type] ?? 1)
    .map((model, i) => ({ ...model, score: model.score && 5 + ((model.score * 10 + i) % 46) / 10 }))
    .sort((a, b) => b.score - a.score)
  return ranked(call, scored, ({ score }) => ({ reviewScore: Number(score.toFixed(1)) }))
})

/** Best value and the step to the next place: seconds, metres, litres, horsepower. */
const tests: Record<string, [best: number, step: number]> = {
  1: [2.86, 0.17],
  2: [33.4, 0.4],
  3: [1.9, 0.12],
  4: [203.5, -4.2],
}
on('GET motorLib/getMotorRealTestRank', (call) => {
  // The result grows by step with the place: type 1 gives 2.86, 3.03, 3.20. For type 4 the step is
  // negative, so the figures fall from 203.5 to 199.3 at the second place.
  const [best, step] = tests[call.query.type]
  const tested = shuffled(call.world.models, Number(call.query.type) * 2 + 1).filter(
    (model) => model.tested,
  )
  return ranked(call, tested, (_, place) => ({ testValue: (best + step * place).toFixed(2) }))
})

on('GET motorLib/getBrandHotRank', ({ world, query }) => ({
  motorModelRankModelList: paged(
    world.brands.slice(0, 25).map(({ id, name, logo }, place) => ({
      brandId: id,
      brandName: name,
      brandImage: logo,
      hotValue: heat(place),
    })),
    query,
  ),
}))

const pointOrders = { HOT: 'browseCount', SCORE: 'score', USER: 'signCount' } as const

on('GET point/getGoPlayPointRank', (call) => {
  const { query } = call
  const order = pointOrders[query.select as keyof typeof pointOrders]
  const rows = choosePoints(call, { adcode: query.adcode, pointClass: query.pointClass })
  const dataList = paged(
    rows.sort((a, b) => b[order] - a[order]),
    query,
  ).map((point) => ({
    ...pointCard(call, point, query),
    browseCount: point.browseCount,
    scoreStr: point.score.toFixed(1),
  }))
  return { dataList }
})

const riderOrders: Record<string, [step: number, best: number, updated: string]> = {
  REGION: [1, 312, '12月20日'],
  SIGN_IN: [3, 1208, '12月21日'],
  CONTRIBUTION: [5, 96, '12月22日'],
}
on('GET point/getGoPlayUserRank', ({ world, viewer, query }) => {
  const [step, best, updateTimeStr] = riderOrders[query.select]
  const riders = world.riders.filter(({ state }) => !state)
  const isMonth = query.timeType === 'MONTH'
  // The value belongs to the position, not to the rider: REGION gives 312, 156, 104. The empty
  // text of the last row survives because ?? replaces just null and undefined.
  const rows = (isMonth ? riders.toReversed() : riders).map((_, i, all) => ({
    userInfo: author(world, all[(i * step) % all.length].openId, viewer),
    // The last two have done nothing, or nobody has counted it.
    itemValueStr: ['', '0'][all.length - 1 - i] ?? String(Math.ceil(best / (i + 1))),
  }))
  return { updateTimeStr, dataList: paged(rows, query) }
})

/**
 * Each entry is a name with its six-digit code. The code is cut off from the end, since the names
 * differ in length, and the order here is the order of the ranking.
 */
const cities =
  '杭州市330100 成都市510100 昆明市530100 重庆市500000 西安市610100 广州市440100 长沙市430100 南京市320100 ' +
  '武汉市420100 青岛市370200 大理市532900 丽江市530700 拉萨市540100 兰州市620100 西宁市630100 贵阳市520100 ' +
  '桂林市450300 厦门市350200 福州市350100 南昌市360100 合肥市340100 郑州市410100 太原市140100 沈阳市210100 ' +
  '大连市210200 长春市220100 哈尔滨市230100 海口市460100 三亚市460200 宁波市330200 温州市330300 苏州市320500 ' +
  '无锡市320200 珠海市440400 洛阳市410300'
const provinces =
  '浙江省330000 四川省510000 云南省530000 陕西省610000 广东省440000 湖南省430000 江苏省320000 湖北省420000 ' +
  '山东省370000 甘肃省620000 贵州省520000 福建省350000'

on('GET point/getGoPlayRegionRank', ({ world, query }) => {
  const regions = (query.select === 'CITY' ? cities : provinces).split(' ')
  const dataList = regions.map((region, place) => {
    const adcode = region.slice(-6)
    // Points of the region itself win; without them, five neighbours in the stored list starting
    // at place stand in.
    const own = world.points.filter((point) => within(point.adcode, adcode))
    // The fifth has no hot points.
    const hot = own.length ? own : world.points.slice(place, place + (place === 4 ? 0 : 5))
    // The sign-ins reach their floor of 30 at place 19. With 35 cities the last pointCount is 420
    // - 34 * 11 = 46, so a much longer list would need a smaller step.
    return {
      regionName: region.slice(0, -6),
      adcode,
      pointCount: 420 - place * 11,
      signInUserCount: place === 3 ? 0 : Math.max(30, 2500 - place * 130),
      hotPointList: hot
        .slice(0, 6)
        .map(({ id, name, imageUrl }) => ({ pointId: id, name, previewImageUrl: imageUrl })),
    }
  })
  return { dataList: paged(dataList, query) }
})
