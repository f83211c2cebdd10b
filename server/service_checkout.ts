// Work in a store as an order: what it will cost, and placing it.
import { cartRow, skuOf } from './cart'
import { addressOf } from './checkout'
import { type Call, refuse } from './core'
import { shops } from './data/cart'
import type { Order } from './data/orders'
import { newOrderNumber } from './orders'
import { priceService, projectOf } from './service'
import { nextId } from './world'

/**
 * Keyed by the classCode of a service part. A code without an entry here is shown as '配件'.
 */
const classNames: Record<string, string> = {
  H01: '机油',
  H02: '机油滤清器',
  H05: '清洗剂',
  H06: '链条护理',
  H07: '火花塞',
  H08: '机油添加剂',
  FRONT_TIRE: '前轮胎',
  REAR_TIRE: '后轮胎',
}

interface Wanted {
  skuCode: string
  quantity: number
}

/**
 * Flattens the goods of all chosen projects into rows shaped like cart rows, for the preview and
 * the order alike. A SKU that isn't found yields no row, and one named by two projects yields two.
 */
function linesOf({ world, me, body }: Call) {
  const wanted: Wanted[] = body.serviceProjectList.flatMap((row: any) => row.goodsList)
  return wanted.flatMap(({ skuCode, quantity }) => {
    const sku = skuOf(world, skuCode)
    if (!sku) return []
    // With 3 in stock, a quantity of 3 gives status 1; 4 gives 2, and so does 0.
    const status = sku.inventory >= quantity && quantity > 0 ? 1 : 2
    const line = { id: 0, owner: me.openId, shopId: shops[0].shopId, skuCode, quantity, status }
    return cartRow(world, line)
  })
}

export function previewService(call: Call) {
  const { world, body } = call
  const lines = linesOf(call)
  // Goes from SKU to item code to service part, since the class is kept on the part.
  const classOf = (code: string) => {
    const itemCode = skuOf(world, code)?.itemCode
    return world.serviceParts.find((part) => part.itemCode === itemCode)?.classCode ?? ''
  }
  const projects: { serviceProject: string; goodsList: Wanted[] }[] = body.serviceProjectList
  // The rows of servicePriceList are matched to these projects by index, so both lists must keep
  // the same order.
  const price = priceService(world, { type: 2, serviceProjectList: projects })
  return {
    ...price,
    address: addressOf(call, body.addressId),
    supportPayChannelList: ['ALI_PAY', 'WX_PAY'],
    couponList: price.couponList.map((coupon) => ({ ...coupon, shopId: shops[0].shopId })),
    goodsList: lines.map(({ shoppingCarId: _, ...line }) => line),
    shopList: [],
    servicePriceList: price.servicePriceList!.map((row, i) => ({
      ...row,
      serviceProjectName: projectOf(row.serviceProject)?.projectName,
      goodsList: projects[i].goodsList.map(({ skuCode }) => ({
        skuCode,
        classModel: { className: classNames[classOf(skuCode)] ?? '配件' },
      })),
    })),
  }
}

/**
 * The address, stock and shop checks all stand before the first change to stock or orders.
 */
export function placeService(call: Call): Order[] {
  const { world, me, body } = call
  const address = addressOf(call, body.addressId) ?? refuse('请填写联系人信息')
  const lines = linesOf(call)
  // The length is tested too, because some() is false for an empty list and would let an order
  // without goods through.
  if (!lines.length || lines.some(({ status }) => status !== 1)) refuse('商品库存不足')
  if (!world.serviceShops.some(({ id }) => id === body.serviceShopId)) refuse('门店已停止服务')
  for (const { skuCode, quantity } of lines) skuOf(world, skuCode)!.inventory -= quantity
  // type follows the spread, so a type sent in the body can't replace 2.
  const { serviceTotalPrice, couponTotalPrice } = priceService(world, { ...body, type: 2 })
  // Payment stays open for 30 × 60,000 ms, half an hour. Blank remarks are dropped before joining,
  // and the coupon total changes sign: -20 is stored as 20.
  const order: Order = {
    orderNumber: newOrderNumber(world),
    owner: me.openId,
    status: 1,
    type: 2,
    shopId: shops[0].shopId,
    lines: lines.map(({ itemCode, size, quantity, unitPrice, skuCode }) => ({
      orderSubId: nextId(world),
      itemCode,
      size,
      count: quantity,
      price: unitPrice,
      skuCode,
    })),
    createdAt: Date.now(),
    payUntil: Date.now() + 30 * 60_000,
    purchase: newOrderNumber(world),
    address,
    remark: body.userRemarkList.flatMap((row: any) => row.userRemark || []).join('；'),
    coupon: -couponTotalPrice,
    workOrderStatus: 1,
    service: {
      serviceShopId: body.serviceShopId,
      modelId: body.linkModelId,
      appointment: body.appointmentTimeStamp,
      labour: serviceTotalPrice,
    },
  }
  world.orders.push(order)
  return [order]
}
