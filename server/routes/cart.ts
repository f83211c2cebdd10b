/*
 * Changes and prices the caller's cart. Lines of different riders share the array `world.cart`,
 * and `cartOf` picks out the caller's. Adding edits a line in place or pushes a new one, while
 * deleting and moving to favourites both remove lines through `take`. Pricing leaves the lines to
 * the checkout or service code, chosen by the type in the body.
 */
import { cartOf, cartRow, countIn, skuOf } from '../cart'
import { preview, priceCart } from '../checkout'
import { type Call, gone, on, refuse } from '../core'
import { shops } from '../data/cart'
import { mark } from '../data/marks'
import { priceService } from '../service'
import { nextId } from '../world'

on('GET motorOrder/getShoppingCarGoodsList', ({ world, me }) => {
  const goodsList = cartOf(world, me).map((line) => cartRow(world, line))
  return {
    goodsList,
    shopList: shops.filter(({ shopId }) => goodsList.some((row) => row.shopId === shopId)),
    total: goodsList.length,
  }
})

on('POST motorOrder/addGoodsInShoppingCar', ({ world, me, body }) => {
  const { shoppingCarId, isUpdate, quantity, skuCode } = body
  const sku = skuOf(world, skuCode) ?? gone()
  const mine = cartOf(world, me)
  const named = mine.find(({ id }) => id === Number(shoppingCarId))
  const same = mine.find((line) => line.skuCode === skuCode)
  const isNew = !named && !same

  // An update prefers the line that already holds the wanted SKU, so switching variants merges two
  // lines. A plain add prefers the line named by id.
  const line = (isUpdate ? (same ?? named) : (named ?? same)) ?? {
    id: nextId(world),
    owner: me.openId,
    shopId: shops[0].shopId,
    skuCode,
    quantity: 0,
    status: 1,
  }
  const isCount = line === named && line.skuCode === skuCode
  // The quantity replaces the count on the named line and is added on others. Switching a line of
  // A to B with quantity 2, while B already has 1, gives B 3, and the line of A is removed below.
  const count = isCount || (isUpdate && line === named) ? quantity : line.quantity + quantity
  // Checked before the line is written or pushed, so a refusal leaves the cart as it was.
  if (count > sku.inventory) refuse('库存不足')
  Object.assign(line, { skuCode, quantity: count, status: 1 })
  if (isNew) world.cart.push(line)
  if (isUpdate && named && named !== line) world.cart.splice(world.cart.indexOf(named), 1)
  return { ...cartRow(world, line), shoppingCarCount: countIn(cartOf(world, me)) }
})

function take({ world, me, query }: Call) {
  const ids = query.shoppingCarIds.split(',').map(Number)
  // Filtering the caller's own lines first means that ids of other riders' lines are ignored.
  const lines = cartOf(world, me).filter(({ id }) => ids.includes(id))
  for (const line of lines) world.cart.splice(world.cart.indexOf(line), 1)
  return lines
}

on('DELETE motorOrder/delGoodsInShoppingCar', (call) => void take(call))

on('GET motorOrder/moveToMyFavor', (call) => {
  const { world, me } = call
  for (const { skuCode } of take(call))
    world.favors.add(mark(me.openId, 'STORE_ITEM', skuOf(world, skuCode)!.itemCode))
})

/** Maintenance says how it is done, and is priced for guests too; a cart isn't. */
on('POST motorOrder/calculateShoppingCarPrice', (call) => {
  const { world, body, viewer } = call
  body.isAutoUseCoupon = true
  if (!body.type) return priceCart(call)
  // Type 2 and guests are priced without a rider; `preview` is reached only with a viewer and as
  // order type 1.
  if (body.type === 2 || !viewer) return priceService(world, body)
  body.orderType = 1
  return preview(call)
})
