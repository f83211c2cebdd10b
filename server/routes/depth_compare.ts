// Two versions against each other.
import { on } from '../core'
import { cutout } from '../cutouts'
import { equipment, params } from '../data/version_facts'
import type { Version } from '../data/versions'
import { costs, equippedWith, modelOf, paramOf, picturesOf, versionNames } from '../version_facts'
import type { World } from '../world'

/**
 * A price of 12800 becomes ¥12,800. Zero stands for no price and gives an empty text, which lets
 * callers put their own words in its place.
 */
const yuan = (price: number) => (price ? `¥${price.toLocaleString('en')}` : '')

/** What speaks for a version; some have nothing, of some nothing is known. */
const tags: Record<number, string[] | undefined> = {
  10101: ['动力更强', '加速更快', '油耗更低'],
  10102: [],
  10103: undefined,
}

/**
 * The numbers select rows of params by classId, and the keys become part of field names in the
 * answer: Tire gives motorTireParams. Renaming a key therefore changes the response.
 */
const classes = { Base: 1, Break: 6, ShockAbsorber: 7, Tire: 8, Body: 5 }

/**
 * Builds one column of the comparison. It takes the whole set besides its own version, because the
 * tag for the lowest price depends on the others.
 */
function record(world: World, version: Version, compared: Version[]) {
  const model = modelOf(world, version)
  const { basePrice, mustPrice, tax } = costs(version)
  const others = compared.filter((other) => other !== version)
  // The price must be known and strictly below all the others. 12800 against 13500 qualifies; a
  // tie does not, nor does a rival without a price, since its 0 is not above 12800. A version
  // compared with nothing else qualifies if it has a price.
  const isCheapest = basePrice > 0 && others.every((other) => costs(other).basePrice > basePrice)
  const listed = (classId: number) => params.filter((param) => param.classId === classId)
  // This version goes out with an empty list of test values and without the motorPkImages field.
  const isBare = version.id === 10701
  // Tags are looked up with "in", so a version listed with undefined keeps that and does not fall
  // back to the price tag. An unknown base price has its own wording, while an unknown total stays
  // empty. For modelId 107 browseRank is 7 and, if tested, performanceRank is 107 % 9 + 1 = 9; a
  // modelId divisible by 4 has no browseRank.
  return {
    ...versionNames(world, version),
    modelImageUrl: cutout(model.imageUrl),
    priceStr: yuan(basePrice) || '暂无报价',
    totalPrice: basePrice + mustPrice,
    totalPriceStr: yuan(basePrice + mustPrice),
    buyTaxStr: yuan(tax),
    goodTags: version.id in tags ? tags[version.id] : isCheapest ? ['价格更低'] : undefined,
    motorClass: model.modelClass,
    browseRank: version.modelId % 4 ? version.modelId - 100 : '',
    performanceRank: version.tested ? (version.modelId % 9) + 1 : '',
    ...Object.fromEntries(
      Object.entries(classes).map(([name, classId]) => [
        `motor${name}Params`,
        Object.fromEntries(
          listed(classId).map((param) => [param.key, paramOf(param, version, model)]),
        ),
      ]),
    ),
    motorRealTestValueList: isBare
      ? []
      : listed(2).map((param) => ({
          name: param.name === '刹车距离' ? '制动距离' : param.name,
          value: paramOf(param, version, model).replace('-', ''),
          unit: param.unit,
        })),
    motorConfigure: equipment.flatMap((item) => {
      // Equipment without a result for this version is left out of the list, not sent as missing.
      const equipped = equippedWith(item, version)
      return equipped ? { configureName: item.name, isNormal: equipped.isNormal } : []
    }),
    ...(!isBare && { motorPkImages: picturesOf(version) }),
  }
}

/**
 * Uses the same param keys as the values in record, so a value can be matched with its name and
 * unit.
 */
const labels = (classId: number) =>
  Object.fromEntries(
    params
      .filter((param) => param.classId === classId)
      .map(({ key, name, unit }) => [key, { comment: name, unit }]),
  )

on('GET motorLib/depthMotorPk', ({ world, query }) => {
  const ids = query.motorIds.split(',').map(Number)
  // Keeps the order of the ids asked for and drops those that match no version.
  const compared = ids.flatMap((id) => world.versions.find((version) => version.id === id) ?? [])
  return {
    depathPkModelList: compared.map((version) => record(world, version, compared)),
    baseParamsMap: labels(classes.Base),
    brakeParamsMap: labels(classes.Break),
    shockAbsorberParamsMap: labels(classes.ShockAbsorber),
    tireParamsMap: labels(classes.Tire),
    bodyParamsMap: labels(classes.Body),
  }
})
