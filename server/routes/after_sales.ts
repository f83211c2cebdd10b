/*
 * Runs returns of bought goods, from choosing the order lines to the refund. Applying creates one
 * case per line, and its status then decides which steps are still allowed. Lookups of existing
 * cases go through mine, so a rider reaches no one else's. The shop's part is played by goOn,
 * which moves a new case forward when its details are read again.
 */
import { type Call, gone, on, paged, refuse } from '../core'
import type { AfterSale, AfterSaleParcel } from '../data/after_sales'
import { shops } from '../data/cart'
import { afterSaleOf, momentOf, orderOf, parcel, priceOfOrder, subOrder, timeText } from '../orders'
import { nextId, type World } from '../world'

/**
 * filter copies before sort runs, so world.afterSales keeps its own order.
 */
const mine = ({ world, me }: Call) =>
  world.afterSales
    .filter(({ owner }) => owner === me.openId)
    .sort((one, other) => other.appliedAt - one.appliedAt)

/**
 * GET and DELETE requests carry the number in the query; addReturnExpressInfo passes the one from
 * its body.
 */
const find = (call: Call, number = call.query.serviceNumber) =>
  mine(call).find(({ serviceNumber }) => serviceNumber === number) ?? gone()

function goodsOf(world: World, { orderNumber, orderSubId }: AfterSale) {
  const order = world.orders.find((row) => row.orderNumber === orderNumber)!
  const line = order.lines.find((row) => row.orderSubId === orderSubId)!
  const goods = subOrder(world, order, line)
  // A refund set on the line takes precedence over the price worked out for it.
  return { order, goods, refund: line.refund ?? goods.actualTotalPrice }
}

on('GET saleService/getAfterSalesGoods', (call) => {
  const order = orderOf(call)
  const { world } = call
  // A line without a case counts as CLOSED and is free. Any other status blocks it, SUCCESS and
  // SELLER_DISAGREE included.
  const isFree = (id: number) => (afterSaleOf(world, id)?.status ?? 'CLOSED') === 'CLOSED'
  const lines = [2, 3].includes(order.status)
    ? order.lines.filter(({ orderSubId }) => isFree(orderSubId))
    : []
  return {
    phoneNumber: order.address?.phoneNumber ?? call.me.phone,
    consigneeName: order.address?.consigneeName ?? '',
    subOrderList: lines.map((line, i) => {
      // i counts the free lines only, while shares follows order.lines, hence the indexOf below.
      // If the first of three lines is already in a case, the second has i = 0 but share 1. A
      // share of 1250 becomes 12.5, and the freight appears on the first row alone.
      const goods = subOrder(world, order, line)
      return {
        ...goods,
        allowAfterSaleTotalPrice: line.refund ?? goods.actualTotalPrice,
        payPrice: line.refund ?? priceOfOrder(order).shares[order.lines.indexOf(line)] / 100,
        deductExpressPrice: i ? 0 : (order.freight ?? 0),
        ...(order.type === 2 && { orderNumber: order.orderNumber }),
      }
    }),
  }
})

on('POST saleService/applyAfterSales', (call) => {
  const { world, me, body } = call
  const order = orderOf(call, body.orderNumber)
  // Every line is checked before the push below, so one refused line means that no case is stored.
  const cases = body.afterSaleSubList.map((line: any): AfterSale => {
    const orderSubId = Number(line.subOrderId)
    if (!order.lines.some((row) => row.orderSubId === orderSubId)) refuse('商品不在该订单中')
    if ((afterSaleOf(world, orderSubId)?.status ?? 'CLOSED') !== 'CLOSED')
      refuse('该商品正在售后中')
    return {
      owner: me.openId,
      orderNumber: order.orderNumber,
      orderSubId,
      serviceNumber: `SH1790000000000${nextId(world)}`,
      status: 'WAIT_SELLER_AGREE',
      type: body.afterSaleType,
      reason: line.afterSaleReason,
      desc: line.afterSaleDesc,
      images: line.afterSaleImages,
      appliedAt: Date.now(),
      until: Date.now() + 48 * 3_600_000,
      isNew: true,
      payChannel: order.payChannel,
    }
  })
  world.afterSales.push(...cases)
  // The app gets the number of the first case only; an empty selection has pushed nothing and is
  // refused here.
  return cases[0]?.serviceNumber ?? refuse('请选择需要退货的商品')
})

on('GET saleService/getMyAfterSaleList', (call) => ({
  dataList: paged(mine(call), call.query).map((row) => {
    const { order, goods, refund } = goodsOf(call.world, row)
    const { shopName, shopLogo } = shops.find(({ shopId }) => shopId === order.shopId)!
    const { goodsName, goodsItemName, previewImageUrl, size, goodsCount } = goods
    return {
      serviceNumber: row.serviceNumber,
      status: row.status,
      shopName,
      shopLogo,
      goodsName,
      goodsItemName,
      previewImageUrl,
      goodsSize: size,
      applyCount: goodsCount,
      refundPrice: refund,
    }
  }),
}))

/**
 * WAIT_BUYER_RETURN_GOODS has no entry because it waits for the rider, who leaves it through
 * addReturnExpressInfo or by cancelling.
 */
const next: Record<string, string> = {
  WAIT_SELLER_AGREE: 'WAIT_BUYER_RETURN_GOODS',
  WAIT_SELLER_CONFIRM_GOODS: 'SUCCESS',
}

/** The shop has gone on with it since the rider saw it last. */
function goOn(row: AfterSale) {
  // A status must have been read once before it moves. The first read of a fresh case just records
  // WAIT_SELLER_AGREE in seen; the second moves it to WAIT_BUYER_RETURN_GOODS and gives the rider
  // seven days.
  if (row.isNew && row.seen === row.status && next[row.status]) {
    row.status = next[row.status]
    if (row.status === 'SUCCESS') Object.assign(row, { endedAt: Date.now(), until: 0 })
    else row.until = Date.now() + 7 * 86_400_000
  }
  row.seen = row.status
}

const shopAddress = {
  consigneeName: '售后部',
  phoneNumber: '057188880000',
  province: '浙江省',
  city: '杭州市',
  district: '余杭区',
  address: '骑士路 18 号 A&B 仓',
}

on('GET saleService/getAfterSaleInfo', (call) => {
  const row = find(call)
  // This read changes the case, so it has to come before the status and times are taken from the
  // row.
  goOn(row)
  row.until = momentOf(row.until)
  const { goods, refund } = goodsOf(call.world, row)
  // endedAt serves all three endings, so each time is filled in only under its own status and is
  // otherwise empty.
  const ended = (...states: string[]) => (states.includes(row.status) ? timeText(row.endedAt) : '')
  const { userExpress, shopExpress } = row
  return {
    status: row.status,
    afterSaleType: row.type,
    rejectRemark: row.rejectRemark ?? '',
    remainTime: row.until ?? 0,
    afterSaleCard: {
      ...goods,
      afterSaleReason: row.reason,
      afterSaleDesc: row.desc,
      afterSaleImages: row.images,
      applyPrice: refund,
      applyTimeStr: timeText(row.appliedAt),
      closeTimeStr: ended('CLOSED'),
      rejectTimeStr: ended('SELLER_DISAGREE'),
      refundTimeStr: ended('SUCCESS'),
      refundPayChannel: row.payChannel ?? '',
      returnCouponCount: row.coupons ?? 0,
      returnGold: row.gold ?? 0,
      shopAddress,
      userExpress: userExpress && { ...userExpress, trace: undefined },
      shopExpress: shopExpress && { expressId: shopExpress.expressId },
    },
  }
})

on('DELETE saleService/cancelAfterSaleApply', (call) => {
  const row = find(call)
  // Once the return parcel has been entered, the case can no longer be cancelled.
  if (!['WAIT_SELLER_AGREE', 'WAIT_BUYER_RETURN_GOODS'].includes(row.status))
    refuse('售后状态已更新')
  Object.assign(row, { status: 'CLOSED', endedAt: Date.now(), until: 0 })
})

on('POST saleService/addReturnExpressInfo', (call) => {
  const { serviceNumber, companyCode, expressNo } = call.body
  const row = find(call, serviceNumber)
  // The second state lets the rider enter the parcel again while the shop waits for it; that
  // replaces the earlier one and gives it a new expressId.
  const states = ['WAIT_BUYER_RETURN_GOODS', 'WAIT_SELLER_CONFIRM_GOODS']
  if (!states.includes(row.status)) refuse('售后状态已更新')
  const trace: AfterSaleParcel['trace'] = [['ACCEPT', '【杭州市】快递员已揽收']]
  row.userExpress = { expressId: nextId(call.world), expressNo, companyCode, trace }
  // It is seen in this state before the shop goes on.
  Object.assign(row, { status: states[1], seen: '', until: Date.now() + 10 * 86_400_000 })
})

on('GET motorOrder/getExpressInfo', (call) => {
  const id = Number(call.query.expressId)
  const row = mine(call).find((r) =>
    [r.userExpress, r.shopExpress].some((p) => p?.expressId === id),
  )
  // The row matched on one of its two parcels, so if it isn't the rider's it is the shop's.
  const sent = row?.userExpress?.expressId === id ? row.userExpress : row?.shopExpress
  const { companyCode: company, expressNo: mailNo, trace } = sent ?? gone()
  // row is certain here, because without one sent is undefined and gone() has ended the call.
  return parcel({ orderSubIds: [], company, mailNo, trace }, row!.appliedAt)
})
