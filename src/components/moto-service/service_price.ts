import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useLater } from '@/common/later'
import { magnitude } from '@/common/money'
import { onShow } from '@/runtime'
import type { ServicePrice } from '@/types/service'
import { isInStore, type ServiceChoice, type ServiceProject } from './service_projects'

const linesOf = ({ goodsLists }: ServiceProject) =>
  goodsLists.map(({ minPriceChannelId, minPriceSkuCode, quantity = 0 }) => ({
    channelId: minPriceChannelId,
    quantity,
    skuCode: minPriceSkuCode,
  }))

export const orderedProjects = (list: ServiceProject[]) =>
  list.map((project) => ({ serviceProject: project.projectKey, goodsList: linesOf(project) }))

/** What the server is asked for: work in a store by its projects, the rest as plain goods. */
const priceBody = ({ list, select, storeInfo }: ServiceChoice, modelId: number) => ({
  linkModelId: modelId || undefined,
  ...(isInStore(select)
    ? {
        serviceProjectList: orderedProjects(list),
        serviceShopId: storeInfo?.serviceShopId,
        type: 2,
      }
    : { goodsList: list.flatMap(linesOf), type: 1 }),
})

export const blankPrice: ServicePrice = {
  actualTotalPrice: 0,
  totalPrice: 0,
  expressTotalPrice: 0,
  couponTotalPrice: 0,
}

/** The choice as the server prices it; one that changes is priced once the rider has paused. */
export function useServicePrice(
  choice: () => ServiceChoice,
  modelId: () => number,
  priced: (price: ServicePrice) => void,
) {
  const price = shallowRef(blankPrice)
  const isComputed = shallowRef(false)
  const later = useLater()
  let turn = 0

  const body = computed(() => JSON.stringify(priceBody(choice(), modelId())))

  async function calculate(retries = [3000, 10_000]) {
    later.cancel()
    const mine = ++turn
    const asked = $openApi.motorShopCar.calculateShoppingCarPrice(JSON.parse(body.value))
    const answer = await asked.catch(() => undefined)
    if (mine !== turn) return
    if (answer?.code === 200) {
      const { data } = answer
      price.value = { ...data, couponTotalPrice: magnitude(data.couponTotalPrice) }
      isComputed.value = false
      if (isInStore(choice().select)) priced(price.value)
    } else if (retries.length) later(retries[0]!, () => calculate(retries.slice(1)))
  }

  watch(
    body,
    (_, before) => {
      later.cancel()
      turn++
      const isEmpty = !choice().list.length
      isComputed.value = !isEmpty
      price.value = blankPrice
      if (isEmpty) return
      // Nothing else changes while the first choice comes in.
      const isFirst = !before || !/skuCode/.test(before)
      later(isFirst ? 0 : 500, calculate)
    },
    { immediate: true },
  )
  onShow(() => void (isComputed.value && calculate()))
  onScopeDispose(() => turn++)

  return { price, isComputed }
}
