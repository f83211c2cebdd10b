/*
 * Answers with the parameters of the requested goods and with the size table of a product.
 */
import { gone, on } from '../core'
import { paramNames, paramsOfItem } from '../goods_params'
import { findStyle, productOf } from '../products'

on('GET motorStore/getItemParams', ({ world, query }) => ({
  motorParamsKey: paramNames,
  storeParamsList: query.itemCodes.split(',').flatMap((code) => {
    // A code that matches nothing leaves no row, since flatMap drops the empty array.
    const item = findStyle(world, code)
    return item ? { ...item, itemParams: paramsOfItem(item) } : []
  }),
}))

on('GET motorStore/getItemSizeParams', ({ world, query }) => {
  const item = findStyle(world, query.itemCode) ?? gone()
  return productOf(item).sizeParams ?? { sizeList: [], keyAndValueList: [] }
})
