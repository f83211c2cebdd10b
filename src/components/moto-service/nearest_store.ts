import { computed, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { findPosition, position } from '@/common/places/position'
import { onlyNewest } from '@/common/asking/only_newest'
import { on, openFor } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { ServiceShopInfo } from '@/types/service'

const hangzhou = '330100'

/**
 * The store that does the work: the rider's choice, else the nearest one or the first of a fixed
 * city. `nowNear` should `find` again: it is called when the position comes after the search.
 */
export function useNearestStore(nowNear: () => void) {
  const chosen = shallowRef<ServiceShopInfo>()
  const found = shallowRef<{ store?: ServiceShopInfo; isNearest: boolean }>()
  const storeInfo = computed(() => chosen.value ?? found.value?.store)
  const isNearest = computed(() => !chosen.value && !!found.value?.isNearest)
  // A store that the rider chooses in the order counts here too when he comes back.
  on('serviceStoreChosen', (store) => (chosen.value = store))
  const begin = onlyNewest()
  let lacksPosition = false
  watch(position, (place) => {
    if (!place || !lacksPosition || chosen.value) return
    lacksPosition = false
    nowNear()
  })

  /** `nearby` tells whether the phone's position may be used. Throws when there is no answer. */
  async function find({ nearby = true } = {}) {
    if (chosen.value) return chosen.value
    const isNewest = begin()
    const place = nearby ? await findPosition({ patience: 2000 }) : undefined
    if (isNewest()) lacksPosition = nearby && !place
    const question = {
      page: 1,
      size: 1,
      latitude: '',
      longitude: '',
      ...place,
      adcode: place ? '000000' : hangzhou,
    }
    const answer = await $openApi.serviceShop.getMotorShopList(question).catch(() => undefined)
    if (answer?.code !== 200) throw new Error('no store')
    const store = answer.data.dataList?.[0]
    if (isNewest()) found.value = { store, isNearest: place !== undefined }
    // Another search may still be on its way, or the rider has chosen meanwhile.
    return storeInfo.value ?? store
  }

  async function switchStoreOrAddress(serviceShopId?: Id) {
    const store = (await openFor(
      'pages/moto-goods/service-store-list',
      'ORDER_SERVICE_LIST_ADDRESS_CHANGE',
      { tabsIndex: 0, serviceShopId, isJustShop: true },
    )) as ServiceShopInfo | undefined
    if (store?.serviceShopId) chosen.value = store
  }

  return { storeInfo, isNearest, find, switchStoreOrAddress }
}
