import { computed, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/answer'
import { onShow, ownPage, showToast } from '@/runtime'
import type { ServiceGoods, ServiceKind, ServicePrice, ServiceShopInfo } from '@/types/service'
import { noChanges, pairProjects, slotOf, type ServiceProject } from './pair_projects'
import { choosePart } from './part_choice'

// For a vehicle the server suggests projects, such as 小保养, and a part for each class that they need.
// The rider ticks projects, counts parts and exchanges them. What he has changed is kept apart from the
// suggestion, which is loaded anew for another vehicle or store and after a login:
// - ticks stay in any case;
// - counts go when another vehicle takes the place of one that was known;
// - exchanged parts go too, and also when the first vehicle becomes known: they may not fit it. He is told.

/** All that is priced and ordered, always of one kind. */
export interface ServiceChoice {
  /** Missing while it isn't known what there is. */
  list?: ServiceProject[]
  select: ServiceKind
  storeInfo?: ServiceShopInfo
}

export const isInStore = (select?: string) => select === 'MAINTENANCE' || select === 'TIRE'

/** The projects of one kind that suit a vehicle, as the rider wants them; `changed` hears what he does. */
export function useServiceProjects(select: ServiceKind, changed = () => {}) {
  const changes = noChanges()
  const { ticks, counts, exchanges } = changes
  /** The vehicle's, as it was last known; 0 before. */
  let knownModelId = 0
  /** What the whole choice costs, as the toolbar last learnt it. */
  const shoppingCarInfo = shallowRef<ServicePrice>()

  type FindStore = () => Promise<ServiceShopInfo | undefined>
  const match = useChoice(async (modelId: number, findStore: FindStore) => {
    const store = await findStore()
    return $openApi.motorStore.matchServiceProject({
      modelId: modelId || undefined,
      select,
      sort: 'RECOMMEND',
      serviceShopId: store?.serviceShopId,
    })
  })
  const projects = computed(() => (match.data.value ? pairProjects(match.data.value, changes) : []))
  const motorParamList = computed(() => match.data.value?.motorParamList ?? [])

  /**
   * Asks for the projects of a model, 0 for none. Stores differ in what they offer, so `findStore` comes
   * first; it throws when it gets no answer.
   */
  function load(modelId: number, findStore: FindStore) {
    const isOther = modelId && modelId !== knownModelId
    if (isOther) {
      if (exchanges.size) tellNewParts()
      exchanges.clear()
      if (knownModelId) counts.clear()
      shoppingCarInfo.value = undefined
      knownModelId = modelId
    }
    return match.turnTo(modelId, findStore)
  }

  const page = ownPage()
  let isUntold = false
  /** Said when the page is in front: the vehicle may change on another. */
  function tellNewParts() {
    isUntold = Boolean(page && !page.shown)
    if (!isUntold) showToast('已按您的车型重新推荐配件')
  }
  if (page) onShow(() => isUntold && tellNewParts())

  /** Codes of the parts that the projects have; a list of parts to choose from leaves them out. */
  const itemCodeList = computed(() => {
    const codes = projects.value.flatMap(({ goodsLists }) => goodsLists.map((g) => g.itemCode))
    // Another project may still have a part that was exchanged; it is on offer again all the same.
    const exchanged = new Set([...exchanges.values()].map(({ suggested }) => suggested))
    return [...new Set(codes)].filter((code) => !exchanged.has(code))
  })
  /** The part takes the place of the one of its class. */
  function updateGoods(project: ServiceProject, goods: ServiceGoods) {
    const slot = slotOf(project, goods.classCode)
    const former = project.goodsLists.find(({ classCode }) => classCode === goods.classCode)
    const suggested = exchanges.get(slot)?.suggested ?? former?.itemCode ?? ''
    if (goods.itemCode === suggested) exchanges.delete(slot)
    else exchanges.set(slot, { goods, suggested })
    changed()
  }

  /** What the card of a project reports. */
  const events = {
    updateSelect({ key, isSelected }: ServiceProject) {
      ticks.set(key, !isSelected)
      // The others may cost more without it.
      if (isSelected) shoppingCarInfo.value = undefined
      changed()
    },
    updateGoodsQuantity({ itemCode }: ServiceGoods, quantity: number) {
      counts.set(itemCode, quantity)
      changed()
    },
    /** The rider wants another part in place of this one. */
    async switchGoods(project: ServiceProject, former: ServiceGoods) {
      const modelIdBefore = knownModelId
      const goods = await choosePart(former, {
        itemCodeList: itemCodeList.value,
        modelId: knownModelId,
        motorParamList: motorParamList.value,
      })
      if (!goods) return
      // It was chosen for another vehicle, or for none.
      if (knownModelId === modelIdBefore) updateGoods(project, goods)
      else tellNewParts()
    },
  }

  return {
    select,
    shown: computed(() => projects.value.filter(({ goodsLists }) => goodsLists.length)),
    chosen: computed(() => projects.value.filter(({ isSelected }) => isSelected)),
    motorParamList,
    itemCodeList,
    match,
    shoppingCarInfo,
    load,
    updateGoods,
    events,
  }
}

export type ServiceProjects = ReturnType<typeof useServiceProjects>
