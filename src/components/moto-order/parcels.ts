import { computed, ref } from 'vue'
import { openPage } from '@/runtime'
import type { OrderInfo, OrderKey } from '@/types/order'

/** The parcels of an order and the one that is shown. */
export function useParcels(order: () => Partial<OrderInfo> | undefined, initialIndex = 0) {
  const currentPackageIndex = ref(initialIndex)
  const parcels = computed(() => order()?.motorExpressInfoList ?? [])
  const parcel = computed(() => parcels.value[currentPackageIndex.value] ?? parcels.value[0])
  const trace = computed(() => parcel.value?.logisticsTraceDetailList ?? [])
  return { currentPackageIndex, parcels, parcel, trace }
}

/** Shows the way of an order's parcels, beginning with one of them. */
export const openTrace = ({ orderNumber }: OrderKey, currentPackageIndex = 0) =>
  openPage('pages/moto-order/order-express-detail', { orderNumber, currentPackageIndex })
