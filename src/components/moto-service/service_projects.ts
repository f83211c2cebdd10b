import { computed, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/asking/answer'
import { onShow, ownPage, showToast } from '@/runtime'
import type { ServiceGoods, ServiceKind, ServicePrice, ServiceShopInfo } from '@/types/service'
import { noChanges, pairProjects, slotOf, type ServiceProject } from './pair_projects'
import { choosePart } from './part_choice'

// For a vehicle the server suggests projects, such as 小保养, with a part for each class that they need. It
// is asked anew for another vehicle, after a login, and for the nearest store when that is found late; a
// store that the rider chooses keeps the projects, and only their price is new. What he has changed is kept
// apart from the suggestion (`pairProjects` puts the two together), and lasts so long:
//
//   ticked projects  as long as the page
//   counts of parts  until he changes from one vehicle to another
//   exchanged parts  until he names any vehicle, also his first, since they may not fit it; he is told

/** What the toolbar prices and orders: the ticked projects of one kind. */
export interface ServiceChoice {
  /** Missing until the server has suggested some. */
  list?: ServiceProject[]
  select: ServiceKind
  storeInfo?: ServiceShopInfo
}

export const isInStore = (select?: string) => select === 'MAINTENANCE' || select === 'TIRE'

/** The projects of one kind that suit a vehicle; `changed` is called after each change of the rider's. */
export function useServiceProjects(select: ServiceKind, changed = () => {}) {
  const changes = noChanges()
  const { ticks, counts, exchanges } = changes
  /** Of the last vehicle; 0 until the rider has named one. */
  let knownModelId = 0
  /** What the ticked projects cost; the page sets it whenever its toolbar has new prices. */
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
   * Asks for the projects of a model, 0 for none. `findStore` is asked first, since stores differ in what
   * they offer; where it throws, the projects count as lost.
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
  let tellsOnReturn = false
  /** A rider who has changed his vehicle on another page is told when he comes back. */
  function tellNewParts() {
    tellsOnReturn = Boolean(page && !page.shown)
    if (!tellsOnReturn) showToast('已按您的车型重新推荐配件')
  }
  if (page) onShow(() => tellsOnReturn && tellNewParts())

  /** Codes of the parts that the rider needn't be offered in exchange, since his projects have them. */
  const itemCodeList = computed(() => {
    const codes = projects.value.flatMap(({ goodsLists }) => goodsLists.map((g) => g.itemCode))
    // He may want a suggested part back that he has exchanged in one project, though another still has it.
    const exchanged = new Set([...exchanges.values()].map(({ suggested }) => suggested))
    return [...new Set(codes)].filter((code) => !exchanged.has(code))
  })
  /** Puts a part in the place of the project's part of the same class. */
  function updateGoods(project: ServiceProject, goods: ServiceGoods) {
    const slot = slotOf(project, goods.classCode)
    const former = project.goodsLists.find(({ classCode }) => classCode === goods.classCode)
    const suggested = exchanges.get(slot)?.suggested ?? former?.itemCode ?? ''
    if (goods.itemCode === suggested) exchanges.delete(slot)
    else exchanges.set(slot, { goods, suggested })
    changed()
  }

  /** The events of the card that shows a project. */
  const events = {
    updateSelect({ key, isSelected }: ServiceProject) {
      ticks.set(key, !isSelected)
      // Without this project the others may cost more: their prices are gone until the toolbar has new ones.
      if (isSelected) shoppingCarInfo.value = undefined
      changed()
    },
    updateGoodsQuantity({ itemCode }: ServiceGoods, quantity: number) {
      counts.set(itemCode, quantity)
      changed()
    },
    /** Lets the rider choose another part in place of `former`. */
    async switchGoods(project: ServiceProject, former: ServiceGoods) {
      const modelIdBefore = knownModelId
      const goods = await choosePart(former, {
        itemCodeList: itemCodeList.value,
        modelId: knownModelId,
        motorParamList: motorParamList.value,
      })
      if (!goods) return
      const fitsVehicle = knownModelId === modelIdBefore
      if (fitsVehicle) updateGoods(project, goods)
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
