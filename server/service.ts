// Stores and parts for maintenance, and what the work costs. Amounts are added in whole cents.
import { skuOf } from './cart'
import { serviceNeeds, serviceProjects } from './data/service_parts'
import type { ServiceShop } from './data/service_shops'
import type { ServiceWork } from './data/orders'
import { kilometres } from './distance'
import { modelNames } from './records'
import type { World } from './world'

export function shopRecord(shop: ServiceShop, latitude?: string, longitude?: string) {
  // Without a latitude the distance stays undefined, and distanceStr is blank in both places.
  const far = latitude ? kilometres(shop, Number(latitude), Number(longitude)) : undefined
  const distanceStr = far === undefined ? '' : `${far.toFixed(1)}km`
  return {
    serviceShopId: shop.id,
    name: shop.name,
    type: shop.type,
    previewImageUrl: shop.imageUrl,
    score: shop.score,
    scoreCount: shop.scoreCount,
    servicePhone: shop.phone,
    shopServiceList: shop.services,
    distanceStr,
    location: {
      name: shop.place,
      address: shop.address,
      latitude: shop.lat,
      longitude: shop.lng,
      distanceStr,
    },
  }
}

/**
 * 299 gives 1, 300 gives 3 and 700 gives 4.
 */
const litres = (displacement: number) => (displacement < 300 ? '1' : displacement < 700 ? '3' : '4')

/** What a model takes; nothing is known of electric ones. */
export function needsOf({ models }: World, modelId: number) {
  const model = models.find(({ id }) => id === modelId)
  if (!model || model.energyType === 'ELECTRIC') return undefined
  const usual = ['10W-40', litres(model.displacement), '120/70 ZR17', '160/60 ZR17'] as const
  // An entry in serviceNeeds replaces all four usual values at once and must keep their order.
  const [mark, oil, front, rear] = serviceNeeds[modelId] ?? usual
  return { mark, oil, front, rear }
}

/** A part as it is chosen for a project, with the SKU that costs least. */
export function partRecord(world: World, part: World['serviceParts'][number]) {
  // find stops at the first SKU of the item in stored order, so that one has to be the cheapest.
  const sku = world.skus.find(({ itemCode }) => itemCode === part.itemCode)!
  return {
    ...part,
    minPriceSkuCode: sku.skuCode,
    minPriceChannelId: sku.channelId,
    minPriceInventory: sku.inventory,
  }
}

interface Line {
  skuCode: string
  quantity: number
}
export interface ServiceOrder {
  /** 2 is done in a store, 1 is sent. */
  type: number
  /**
   * Read only for orders that are sent. An order of type 2 must bring serviceProjectList, which
   * priceService takes for granted.
   */
  goodsList?: Line[]
  serviceProjectList?: { serviceProject: string; goodsList: Line[] }[]
}

const projects = Object.values(serviceProjects).flat()
export const projectOf = (key: string) => projects.find(({ projectKey }) => projectKey === key)

const couponTitle = '养护体验立减券'

/** 12.5 yuan off oils and care; parts below 99 yuan are sent for 10. */
export function priceService(world: World, { type, goodsList = [], ...order }: ServiceOrder) {
  const inStore = type === 2
  // A sent order becomes a single group, so the sums below work the same for both types.
  const groups = inStore ? order.serviceProjectList! : [{ serviceProject: '', goodsList }]
  // The unit price is rounded before it is multiplied: 19.99 times 3 is 1999 * 3 = 5997 cents. An
  // unknown SKU counts as 0.
  const cents = ({ skuCode, quantity }: Line) =>
    Math.round(Number(skuOf(world, skuCode)?.price ?? 0) * 100) * quantity
  const add = (lines: Line[]) => lines.reduce((sum, line) => sum + cents(line), 0)

  const covered = groups
    .flatMap((group) => group.goodsList)
    .filter(({ skuCode }) => skuCode.startsWith('KH'))
  // The covered goods must reach the coupon's whole worth: 1249 cents get nothing, 1250 get it
  // all.
  let coupon = add(covered) >= 1250 ? 1250 : 0
  // Worked out now, because the loop over the groups uses coupon up. Read after it, the discount
  // would be too small.
  const couponTotalPrice = -coupon / 100
  const couponList = coupon
    ? [
        {
          couponTitle,
          useGoodsList: covered.map(({ skuCode }) => skuCode),
          actualDiscountPrice: coupon / 100,
        },
      ]
    : []

  const total = groups.reduce((sum, group) => sum + add(group.goodsList), 0)
  const labourOf = (key: string) => Math.round((projectOf(key)?.labour ?? 0) * 100)
  const labour = groups.reduce((sum, { serviceProject }) => sum + labourOf(serviceProject), 0)
  // Goods of 98.99 yuan pay postage; goods of 99 yuan, or none at all, don't.
  const express = !inStore && total && total < 9900 ? 1000 : 0
  const servicePriceList = inStore
    ? groups.map((group) => {
        const price = add(group.goodsList)
        // The coupon runs down the groups in order, on their whole price: with 800 and 2000 cents,
        // 800 comes off the first and the remaining 450 off the second.
        const off = Math.min(coupon, price)
        coupon -= off
        return {
          serviceProject: group.serviceProject,
          workPrice: labourOf(group.serviceProject) / 100,
          totalPrice: price / 100,
          actualTotalPrice: (price - off) / 100,
        }
      })
    : undefined
  // The coupon is already negative and so is added: 200 for goods and 50 for labour make 250 -
  // 12.5 = 237.5. Labour never lowers the postage, which looks at goods alone.
  return {
    totalPrice: total / 100,
    serviceTotalPrice: labour / 100,
    expressTotalPrice: express / 100,
    couponTotalPrice,
    actualTotalPrice: (total + labour + express) / 100 + couponTotalPrice,
    couponList,
    servicePriceList,
  }
}

/** Where a service order is done, to which vehicle and when. */
export function workInfo(world: World, work: Partial<ServiceWork> = {}) {
  const { serviceShopId = 110_001, modelId = 101, appointment } = work
  // The store must exist, the default one included, since shopRecord reads its fields at once.
  const shop = world.serviceShops.find(({ id }) => id === serviceShopId)!
  const { location, ...serviceShop } = shopRecord(shop)
  const { brandLogo, brandName, modelName } = modelNames(world, modelId)
  // The address takes the place of the location's name here, and no distance is given, as
  // shopRecord got no position.
  return {
    serviceShop: { ...serviceShop, location: { ...location, name: shop.address } },
    motorModel: { motorName: `${brandName} ${modelName}`, brandLogo },
    appointmentTimeStr: appointment,
  }
}
