import { shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { findPosition } from '@/common/position'
import { openFor } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { ServiceShopInfo } from '@/types/service'

const hangzhou = '330100'

/** The store that does the work: the nearest one, or the first of a fixed city, or the rider's. */
export function useNearestStore() {
  const storeInfo = shallowRef<ServiceShopInfo>()
  /** It is the one nearest to the rider. */
  const isNearest = shallowRef(false)
  /** Searches and choices so far: only the newest counts. */
  let changes = 0

  /** `nearby` tells whether the phone's position may be used. Throws when there is no answer. */
  async function find({ nearby = true } = {}) {
    const search = ++changes
    const position = nearby ? await findPosition(2000) : undefined
    const call = $openApi.serviceShop.getMotorShopList({
      page: 1,
      size: 1,
      latitude: '',
      longitude: '',
      ...position,
      adcode: position ? '000000' : hangzhou,
    })
    const { code, data } = await call
    if (code !== 200) throw new Error('no store')
    const nearest = data.dataList?.[0]
    if (search === changes) {
      storeInfo.value = nearest
      isNearest.value = position !== undefined
    }
    // Another search may still be on its way, or the rider has chosen meanwhile.
    return storeInfo.value ?? nearest
  }

  async function switchStoreOrAddress(serviceShopId?: Id) {
    const chosen = (await openFor(
      'pages/moto-goods/service-store-list',
      'ORDER_SERVICE_LIST_ADDRESS_CHANGE',
      { tabsIndex: 0, serviceShopId, isJustShop: true },
    )) as ServiceShopInfo | undefined
    if (!chosen?.serviceShopId) return
    changes++
    storeInfo.value = chosen
    isNearest.value = false
  }

  return { storeInfo, isNearest, find, switchStoreOrAddress }
}
