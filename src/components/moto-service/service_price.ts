import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useLater } from '@/common/timing/later'
import { magnitude } from '@/common/texts/money'
import { useSecondChance } from '@/common/asking/second_chance'
import { onlyNewest } from '@/common/asking/only_newest'
import { onShow } from '@/runtime'
import type { ServicePrice } from '@/types/service'
import type { ServiceProject } from './pair_projects'
import { isInStore, type ServiceChoice } from './service_projects'

const linesOf = ({ goodsLists }: ServiceProject) =>
  goodsLists.map(({ minPriceChannelId, minPriceSkuCode, quantity = 0 }) => ({
    channelId: minPriceChannelId,
    quantity,
    skuCode: minPriceSkuCode,
  }))

export const orderedProjects = (list: ServiceProject[]) =>
  list.map((project) => ({ serviceProject: project.projectKey, goodsList: linesOf(project) }))

/**
 * The body of a request for the price: work in a store by its projects, the rest as plain goods.
 */
function priceBody({ list = [], select, storeInfo }: ServiceChoice, modelId: number) {
  const linkModelId = modelId || undefined
  if (!isInStore(select)) return { linkModelId, goodsList: list.flatMap(linesOf), type: 1 }
  return {
    linkModelId,
    serviceProjectList: orderedProjects(list),
    serviceShopId: storeInfo?.serviceShopId,
    type: 2,
  }
}

/** The price of an empty choice. */
const noPrice: ServicePrice = { actualTotalPrice: 0, totalPrice: 0 }

/** The server's price of the choice; after a change it waits until the rider has paused. */
export function useServicePrice(
  choice: () => ServiceChoice,
  modelId: () => number,
  /** Called with the price of work in a store, which has one for each project. */
  priced: (price: ServicePrice) => void,
) {
  /** Missing while it isn't known. */
  const price = shallowRef<ServicePrice>()
  const isPricing = shallowRef(false)
  const hasFailed = shallowRef(false)
  const later = useLater()
  const begin = onlyNewest()
  let wasEmpty = true

  const body = computed(() => JSON.stringify(priceBody(choice(), modelId())))

  async function calculate(retries = [3000, 10_000]) {
    later.cancel()
    hasFailed.value = false
    const isNewest = begin()
    const answer = await $openApi.motorShopCar
      .calculateShoppingCarPrice(JSON.parse(body.value))
      .catch(() => undefined)
    if (!isNewest()) return
    if (answer?.code === 200) {
      const { data } = answer
      price.value = { ...data, couponTotalPrice: magnitude(data.couponTotalPrice) }
      isPricing.value = false
      if (isInStore(choice().select)) priced(price.value)
      return
    }
    const [wait, ...others] = retries
    if (wait) later(wait, () => calculate(others))
    else hasFailed.value = true
  }

  watch(
    [body, () => !choice().list],
    ([, isUnknown]) => {
      later.cancel()
      begin()
      const isEmpty = !choice().list?.length
      isPricing.value = !isEmpty
      hasFailed.value = false
      price.value = isEmpty && !isUnknown ? noPrice : undefined
      // The first choice is priced at once; a change waits, since others may follow.
      if (!isEmpty) later(wasEmpty ? 0 : 500, calculate)
      wasEmpty = isEmpty
    },
    { immediate: true },
  )
  // Coupons may have been claimed or spent meanwhile.
  onShow(() => {
    if (choice().list?.length && !hasFailed.value) void calculate()
  })
  // A login, too, may change the price.
  useSecondChance(
    () => (hasFailed.value ? 'lost' : undefined),
    () => choice().list?.length && calculate(),
  )
  onScopeDispose(begin)

  return { price, isPricing, hasFailed, calculate }
}
