// The search by conditions.
import { on, paged } from '../core'
import type { Model } from '../data/models'
import { paramGroups } from '../data/model_params'
import { modelRow } from '../vehicles'

// Leaves out field, the body key under which meets looks for the chosen items.
on('GET motorLib/searchMotorParamsKey', () => paramGroups.map(({ field: _, ...group }) => group))

const cheapest = ({ minPrice, maxPrice }: Model) => minPrice || maxPrice || 0

/** Riders reach the ground from a seat of half their height. */
const fits = ({ seatHeight }: Model, height: number) => !!seatHeight && seatHeight <= height * 5

/**
 * A condition missing from the body passes. Models without a price, whose cheapest is 0, fail a
 * price search. A rider of height 160 fits seats up to 800. In the parameter groups a model holds
 * one item by its id, so model 101 in a group of four has item 101 % 4 = 1, the second.
 */
const meets = (model: Model, body: any) =>
  (!body.brandId || model.brandId === Number(body.brandId)) &&
  (!body.searchPrice ||
    (cheapest(model) > 0 &&
      cheapest(model) >= body.searchPrice.minPrice &&
      cheapest(model) <= (body.searchPrice.maxPrice ?? Infinity))) &&
  (!body.searchClass || body.searchClass.includes(model.modelClass)) &&
  (!body.searchDisplacement ||
    (model.displacement >= body.searchDisplacement.min &&
      model.displacement <= body.searchDisplacement.max)) &&
  (!body.height || fits(model, body.height)) &&
  paramGroups.every(
    ({ field, paramsItem }) =>
      !body[field] || body[field].includes(paramsItem[model.id % paramsItem.length]),
  )

/** Those without a value stand last. */
function order(body: any): ((a: Model, b: Model) => number) | undefined {
  // Downwards a missing value counts as 0; upwards it counts as Infinity, and two missing ones
  // give NaN, which is falsy, so the id decides.
  const by = (value: (model: Model) => number | undefined, down: boolean) => (a: Model, b: Model) =>
    down
      ? (value(b) ?? 0) - (value(a) ?? 0)
      : (value(a) || Infinity) - (value(b) || Infinity) || a.id - b.id
  if (body.priceSort) return by(cheapest, body.priceSort === 2)
  if (body.heightSort) return by(({ seatHeight }) => seatHeight, body.heightSort === 2)
  if (body.scoreSort) return by(({ score }) => score, true)
}

on('POST motorLib/searchMotorV2', ({ world, query, body }) => {
  // When no sort is asked for, order returns undefined, and the default comparison sees equal
  // strings for plain objects, so the stored order stays.
  const found = world.models.filter((model) => meets(model, body)).toSorted(order(body))
  return {
    total: found.length,
    searchMotorList: paged(found, query).map((model) => ({
      ...modelRow(world, model),
      seatHeight: model.seatHeight,
      motorTypeCount: world.versions.filter(({ modelId }) => modelId === model.id).length,
    })),
  }
})
