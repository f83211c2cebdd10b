import { reactive, ref, shallowRef } from 'vue'
import { readJson, readList } from '@/common/texts/read_json'
import type { ChosenCoupons } from '@/components/moto-order/order_shops'
import { usePage } from '@/runtime'
import type { ChosenAddress, OrderGoods } from '@/types/order'
import type { OrderedProject, ServiceGoods, ServicePeriod, ServiceShopInfo } from '@/types/service'
import { isInStore } from './service_projects'

/** An appointment as it is shown, and as the order names it. */
export interface Appointment {
  text: string
  stamp: ServicePeriod['stamp']
}

const lineOf = (goods: ServiceGoods): OrderGoods => ({
  skuCode: goods.minPriceSkuCode,
  channelId: goods.minPriceChannelId,
  quantity: goods.quantity ?? 0,
})

/** A part that several projects need is sent as one line. */
function joined(lines: OrderGoods[]) {
  const bySku = new Map<string, OrderGoods>()
  for (const line of lines) {
    const quantity = (bySku.get(line.skuCode)?.quantity ?? 0) + line.quantity
    bySku.set(line.skuCode, { ...line, quantity })
  }
  return [...bySku.values()]
}

/** The rider's choices before the order, and those that hold for the store and for delivery. */
export function useServiceOrder() {
  const { query } = usePage()
  const { select, linkModel = '' } = query
  const list = readList<OrderedProject | ServiceGoods>(query.list)
  const storeInfo = readJson<ServiceShopInfo>(query.storeInfo)

  return {
    select,
    linkModel,
    linkModelId: Number(query.linkModelId) || undefined,
    serviceProjectList: list.filter((entry) => 'serviceProject' in entry),
    goodsList: joined(
      list.flatMap((entry) => ('serviceProject' in entry ? entry.goodsList : lineOf(entry))),
    ),
    /** In a store; otherwise the parts are sent. */
    isAtStore: ref(select ? isInStore(select) : !!storeInfo),
    storeInfo: shallowRef(storeInfo?.serviceShopId ? storeInfo : undefined),
    /** The rider's choice; until he makes one the server takes the default address. */
    address: shallowRef<ChosenAddress>(),
    /** His choice for the parts that are sent; until then the server chooses. */
    coupons: shallowRef<ChosenCoupons>(),
    appointment: shallowRef<Appointment>(),
    /** By `serviceProject`, for the store. */
    projectRemarks: reactive(new Map<string, string>()),
    /** By `shopId`, for those that send the parts. */
    shopRemarks: reactive(new Map<number, string>()),
  }
}

export type ServiceOrder = ReturnType<typeof useServiceOrder>
