import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/answer'
import { partsIn, type Amount } from '@/common/money'
import type {
  ServiceGoods,
  ServiceKind,
  ServiceMatch,
  ServicePrice,
  ServiceProjectInfo,
  ServiceShopInfo,
} from '@/types/service'

/** A project with the parts that fit; count and choice are the rider's. */
export interface ServiceProject extends ServiceProjectInfo {
  /** No other match has it. */
  key: string
  goodsLists: ServiceGoods[]
  isSelected: boolean
}

/** All that is priced and ordered, always of one kind. */
export interface ServiceChoice {
  list: ServiceProject[]
  select: ServiceKind
  storeInfo?: ServiceShopInfo
}

export const isInStore = (select?: string) => select === 'MAINTENANCE' || select === 'TIRE'

/** Projects that are chosen from the start. */
const preselected = ['MINOR_PROTECT', 'CHANGE_FRONT_TIRE', 'CHANGE_REAR_TIRE']

export const paramOf = <P extends { paramsKey?: string }>(params: P[] | undefined, key: string) =>
  params?.find(({ paramsKey }) => paramsKey === key)

/** How many containers an engine takes, as far as there are so many. */
export const oilCount = (need: Amount, content: Amount, stock = Infinity) =>
  Math.min(partsIn(need, content) ?? 1, stock)

/** Gives each project its parts. One that two projects need is the same record in both. */
export function pairProjects(
  { projectSimpleList, goodsList, motorParamList }: ServiceMatch,
  matchNumber = 0,
): ServiceProject[] {
  const recommendCount = paramOf(motorParamList, 'engine_oil_quantity')?.value
  const parts = new Map<string, ServiceGoods>()
  for (const goods of goodsList ?? []) {
    if (parts.has(goods.classCode)) continue
    const content = paramOf(goods.previewParamsList, 'engine_oil_content')?.value
    const quantity = oilCount(recommendCount, content, goods.minPriceInventory)
    parts.set(goods.classCode, shallowReactive({ ...goods, quantity, recommendCount }))
  }
  return (projectSimpleList ?? []).map((project, index) => {
    const goodsLists = (project.classCodeList ?? []).flatMap((code) => parts.get(code) ?? [])
    return shallowReactive({
      ...project,
      key: `${matchNumber}-${index}`,
      goodsLists: shallowReactive(goodsLists),
      isSelected: preselected.includes(project.projectKey) && goodsLists.length > 0,
    })
  })
}

/** The projects of one kind that suit a model, and what the rider makes of them. */
export function useServiceProjects(select: ServiceKind, changed = () => {}) {
  const projects = shallowRef<ServiceProject[]>([])
  /** What the whole choice costs, as the toolbar last learnt it. */
  const shoppingCarInfo = shallowRef<ServicePrice>()
  /** Codes of the parts that the projects have; a list of parts to choose from leaves them out. */
  const itemCodeList = shallowRef<string[]>([])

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
  let matches = 0
  watch(
    match.data,
    (found) => {
      shoppingCarInfo.value = undefined
      projects.value = found ? pairProjects(found, ++matches) : []
      const parts = projects.value.flatMap(({ goodsLists }) => goodsLists)
      itemCodeList.value = [...new Set(parts.map(({ itemCode }) => itemCode))]
    },
    { flush: 'sync' },
  )

  /**
   * Asks for the projects anew; what was chosen before is dropped. Stores differ in what they offer,
   * so `findStore` comes first; it throws when it gets no answer.
   */
  function load(modelId: number, findStore: FindStore) {
    match.forget()
    return match.load(modelId, findStore)
  }

  const events = {
    updateSelect(project: ServiceProject) {
      project.isSelected = !project.isSelected
      // The others may cost more without it.
      if (!project.isSelected) shoppingCarInfo.value = undefined
      changed()
    },
    updateGoodsQuantity(project: ServiceProject, index: number, quantity: number) {
      project.goodsLists[index]!.quantity = quantity
      changed()
    },
    /** Another part takes this one's place. */
    updateGoods(project: ServiceProject, index: number, goods: ServiceGoods) {
      const before = project.goodsLists[index]!.itemCode
      const others = itemCodeList.value.filter((code) => code !== before)
      itemCodeList.value = [...others, goods.itemCode]
      project.goodsLists[index] = shallowReactive(goods)
      changed()
    },
  }

  return {
    select,
    shown: computed(() => projects.value.filter(({ goodsLists }) => goodsLists.length)),
    chosen: computed(() => projects.value.filter(({ isSelected }) => isSelected)),
    motorParamList: computed(() => match.data.value?.motorParamList ?? []),
    itemCodeList,
    match,
    shoppingCarInfo,
    load,
    events,
  }
}

export type ServiceProjects = ReturnType<typeof useServiceProjects>
