import { type Call, on, paged } from '../core'
import type { Model } from '../data/models'
import { modelRow } from '../vehicles'

/** Rows in an order of their own for each ranking, always the same. */
const shuffled = <T>(rows: T[], step: number) =>
  rows.map((_, i) => rows[(i * step + step) % rows.length])

const ranked = (call: Call, models: Model[], more: (model: Model, place: number) => object) => {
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
  const [count, step] = periods[call.query.timeType]
  return ranked(call, shuffled(call.world.models, step).slice(0, count), (_, place) => ({
    hotValue: heat(place),
    rankValueChange: moves[place % moves.length],
  }))
})

/** Models without a score come last. */
on('GET motorLib/getMotorReviewRank', (call) => {
  const type = Number(call.query.type)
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
