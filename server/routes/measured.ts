// Measured tests of versions: their pages, curves and rankings.
import { card, published } from '../cards'
import { cutout } from '../cutouts'
import { gone, on, paged } from '../core'
import { figuresOf, type MeasuredTest } from '../data/measured'
import type { Version } from '../data/versions'
import { modelNames } from '../records'
import { modelRow, versionRow } from '../vehicles'
import type { World } from '../world'

/**
 * Versions without a test appear in none of the lists here.
 */
const measured = ({ versions }: World) => versions.filter(({ tested }) => tested)
/**
 * Relies on each version having its model in the world; the callers use the result without a
 * check.
 */
const modelOf = (world: World, { modelId }: Version) =>
  world.models.find(({ id }) => id === modelId)!

/** Versions whose tests are still to be published, or got lost. */
const unpublished: Record<number, null | []> = { 10801: [], 11101: null }
/**
 * The comparison of curves finds this version but returns no tests for it.
 */
const withoutCurves = 11401

function typeInfo(world: World, { id, modelId, name, price }: Version) {
  const names = modelNames(world, modelId)
  return { ...names, motorId: id, motorName: `${names.modelName} ${name}`, price }
}

/** This version among the first ones of other models. */
function compared(world: World, version: Version, { testClass }: MeasuredTest) {
  // Leaves out all versions of the same model, not only this one.
  const others = measured(world).filter(({ modelId }) => modelId !== version.modelId)
  // The asked version stands second, after the first of the others and before the fourth to sixth.
  // With fewer others the end gets shorter, but at least one is needed.
  return [others[0], version, ...others.slice(3, 6)].map((one) => {
    // Each version compared must have a test of this class, since its values are read at once.
    const { values } = world.measuredTests.find(
      (test) => test.versionId === one.id && test.testClass === testClass,
    )!
    return {
      ...modelNames(world, one.modelId),
      testValue: values[0][1],
      testValue2: values[1]?.[1] ?? '',
      isCurrent: one === version,
    }
  })
}

/**
 * The type of a value is its position in the test's list, so the order of the values matters to
 * the client.
 */
const testRow = (test: MeasuredTest) => ({
  testId: test.id,
  motorId: test.versionId,
  testName: test.name,
  testClass: test.testClass,
  testValueList: test.values.map(([name, value, unit], type) => ({ type, name, value, unit })),
  dataSource: test.curve,
  remark: test.remark,
  videoId: test.film?.videoId,
  videoInfo: test.film,
})

on('GET motorLib/motorRealTest', ({ world, query }) => {
  const versions = measured(world).filter(({ modelId }) => modelId === Number(query.modelId))
  // A version has to belong to the asked model, even if its id exists elsewhere. Without an id the
  // first tested version is shown.
  const version = query.motorId
    ? versions.find(({ id }) => id === Number(query.motorId))
    : versions[0]
  if (!version) return gone()
  const model = modelRow(world, modelOf(world, version))
  const tests = world.measuredTests.filter(({ versionId }) => versionId === version.id)
  // The rank is computed from the id and the test's position: version 10801 has 10801 % 40 + 1 = 2
  // for its first test and 9 for its second. The lookup in unpublished uses "in" because a stored
  // null is an answer of its own, which ?? would take for a missing entry.
  return {
    motorTypeInfo: { motorId: version.id, motorName: version.name },
    motorModelInfo: {
      ...model,
      modelImageUrl: cutout(model.modelImageUrl),
      motorName: model.name,
      priceStr: model.priceStr === '暂无价格' ? '' : model.priceStr,
    },
    motorRealTestRankList: tests.map(({ values: [[name, value, unit]] }, i) => ({
      name,
      value,
      unit,
      rank: `第${((version.id + i * 7) % 40) + 1}名`,
    })),
    motorRealTestList:
      version.id in unpublished
        ? unpublished[version.id]
        : tests.map((test) => ({
            ...testRow(test),
            motorRankList: compared(world, version, test),
          })),
  }
})

on('GET motorLib/motorListByRealTest', ({ world, query }) =>
  measured(world)
    .filter(({ modelId }) => modelId === Number(query.modelId))
    .map(versionRow),
)

on('POST motorLib/motorRealTestImagePk', ({ world, body }) =>
  String(body.motorIds)
    .split(',')
    .flatMap((id) => {
      const version = measured(world).find((one) => one.id === Number(id))
      // Ids that aren't tested versions are skipped, and the rest keep the order in which they
      // were asked.
      if (!version) return []
      const tests = world.measuredTests.filter(
        ({ versionId, testClass }) =>
          versionId === version.id && testClass === body.selectType && id !== String(withoutCurves),
      )
      return { motorTypeInfo: typeInfo(world, version), motorRealTestList: tests.map(testRow) }
    }),
)

on('GET motorLib/getMotorTypeRealTestRank', ({ world, query }) => {
  // A missing class becomes NaN and 0 stays 0; both mean no filter.
  const wanted = Number(query.motorClass)
  // Sorted by power, strongest first, before paging. The sort works on the new array made by map,
  // so the world's own order stays untouched.
  const rows = measured(world)
    .filter((version) => !wanted || modelOf(world, version).modelClass === wanted)
    .map((version) => ({
      ...typeInfo(world, version),
      preViewImageUrl: modelOf(world, version).imageUrl,
      testValue: figuresOf(version).power,
    }))
    .sort((a, b) => b.testValue - a.testValue)
  return { dataList: paged(rows, query) }
})

/** By the codes of this ranking: best value and the step to the next place. */
const ranked: Record<number, [best: number, step: number]> = {
  1: [2.86, 0.07],
  3: [1.9, 0.05],
  4: [33.4, 0.2],
  5: [203.5, -1.7],
}
on('POST motorLib/rankMotorModelListV2', ({ world, query, body }) => {
  const { type, type2, searchClass } = body ?? {}
  // Class 1 is cut to 12 models and every other selection to 105, before paging.
  const rows = world.models
    .filter(({ modelClass }) => !searchClass || modelClass === searchClass)
    .slice(0, searchClass === 1 ? 12 : 105)
    .map((model, i) => {
      // Only type 3 has a test value. It follows from the row's place in the whole ranking, so it
      // runs on across pages: for type2 1 the third row has 2.86 + 2 * 0.07, shown as 3.00. An
      // unknown type2 gives 0.00 throughout.
      const [best, step] = ranked[type2] ?? [0, 0]
      const value = type === 3 ? { testValue: (best + i * step).toFixed(2) } : {}
      return { ...modelRow(world, model), hotValue: 123_456 - i * 6543, ...value }
    })
  return { motorModelRankModelList: paged(rows, query) }
})

/** Name, code, how many rows and what is told of each. */
const blocks = [
  ['加速榜', 1, 3, 'seconds', 1],
  ['制动榜', 4, 5, 'metres', 1],
  ['油耗榜', 5, 3, 'litres', 1],
  ['马力榜', 2, 3, 'power', -1],
] as const

on('GET motorLib/getRealTestHome', ({ world, viewer }) => {
  const versions = measured(world)
  // The last number of a block turns the sorting round: 1 puts the smallest figure first, as for
  // seconds or metres, and -1 the largest, as for power. toSorted copies, so each block and the
  // model list below start from the same order.
  return {
    rankList: blocks.map(([name, testClass, count, figure, order]) => ({
      name,
      testClass,
      list: versions
        .toSorted((a, b) => (figuresOf(a)[figure] - figuresOf(b)[figure]) * order)
        .slice(0, count)
        .map((version) => ({
          ...typeInfo(world, version),
          preViewImageUrl: modelOf(world, version).imageUrl,
          testValue: String(figuresOf(version)[figure]),
        })),
    })),
    realTestModelList: versions
      .filter(({ id }, i) => i < 9 && id % 100 === 1)
      .map((version, i) => {
        // The index here counts the rows left by the filter, which takes versions with an id
        // ending in 01 among the first nine. So the second row shown has a fuel figure of 0 and
        // the third an empty power.
        const { seconds, metres, litres, power } = figuresOf(version)
        const model = modelRow(world, modelOf(world, version))
        // Whole-number keys are listed in ascending order by JavaScript, so the values go out as
        // 1, 2, 3, 4 however they are written here.
        return {
          motorModelInfo: { ...model, modelImageUrl: cutout(model.modelImageUrl) },
          motorRealTestValueMap: {
            4: { name: '轮上马力', value: i === 2 ? '' : String(power), unit: 'ps' },
            1: { name: '零百加速', value: String(seconds), unit: 's' },
            3: { name: '百公里油耗', value: i === 1 ? 0 : litres, unit: 'L' },
            2: { name: '制动距离', value: String(metres), unit: 'm' },
          },
        }
      }),
    realTestVideos: published(world)
      .filter(({ type }) => type === 'ARTICLE_VIDEO')
      .slice(0, 4)
      .map((article) => card(world, article, viewer)),
  }
})
