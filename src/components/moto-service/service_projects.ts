import { computed, shallowReactive, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/answer'
import { partsIn, type Amount } from '@/common/money'
import { onShow, ownPage, showToast } from '@/runtime'
import type {
  ServiceGoods,
  ServiceKind,
  ServiceMatch,
  ServicePrice,
  ServiceProjectInfo,
  ServiceShopInfo,
} from '@/types/service'
import { choosePart } from './part_choice'

/** A project with the parts that fit, as the rider wants them. */
export interface ServiceProject extends ServiceProjectInfo {
  key: string
  goodsLists: ServiceGoods[]
  isSelected: boolean
}

/** What the rider has changed; all else follows from the data, however often they are loaded. */
const noWishes = () => ({
  /** By project. */
  ticks: shallowReactive(new Map<string, boolean>()),
  /** By part: projects that need the same one show the same count. */
  counts: shallowReactive(new Map<string, number>()),
  /** Parts in place of `offered` ones, by project and class. */
  parts: shallowReactive(new Map<string, { goods: ServiceGoods; offered: string }>()),
})
type Wishes = ReturnType<typeof noWishes>

/** All that is priced and ordered, always of one kind. */
export interface ServiceChoice {
  /** Missing while it isn't known what there is. */
  list?: ServiceProject[]
  select: ServiceKind
  storeInfo?: ServiceShopInfo
}

export const isInStore = (select?: string) => select === 'MAINTENANCE' || select === 'TIRE'

/** Projects that are chosen from the start. */
const preselected = ['MINOR_PROTECT', 'CHANGE_FRONT_TIRE', 'CHANGE_REAR_TIRE']

export const paramOf = <P extends { paramsKey?: string }>(params: P[] | undefined, key: string) =>
  params?.find(({ paramsKey }) => paramsKey === key)

/** How many containers an engine takes, as far as there are so many. */
export function oilCount(need: Amount, content: Amount, stock = Infinity) {
  // Some litres come with their unit.
  const litres = String(content ?? '').replace(/l$/i, '')
  return Math.min(partsIn(need, litres) ?? 1, stock)
}

const placeOf = (project: { key: string }, classCode: string) => `${project.key} ${classCode}`

/** Gives each project its parts, and to both what the rider wants. */
export function pairProjects(
  { projectSimpleList, goodsList, motorParamList }: ServiceMatch,
  { ticks, counts, parts }: Wishes = noWishes(),
): ServiceProject[] {
  const recommendCount = paramOf(motorParamList, 'engine_oil_quantity')?.value
  function counted(goods: ServiceGoods, quantity?: number) {
    const content = paramOf(goods.previewParamsList, 'engine_oil_content')?.value
    const needed = quantity ?? oilCount(recommendCount, content, goods.minPriceInventory)
    return { ...goods, quantity: counts.get(goods.itemCode) ?? needed, recommendCount }
  }
  return (projectSimpleList ?? []).map((project) => {
    const key = project.projectKey || project.className || project.projectName
    const goodsLists = (project.classCodeList ?? []).flatMap((code) => {
      const goods = parts.get(placeOf({ key }, code))?.goods
      if (goods) return counted(goods, goods.quantity)
      const offered = goodsList?.find(({ classCode }) => classCode === code)
      return offered ? counted(offered) : []
    })
    const isSuggested = preselected.includes(project.projectKey)
    const isSelected = goodsLists.length > 0 && (ticks.get(key) ?? isSuggested)
    return { ...project, key, goodsLists, isSelected }
  })
}

/** The projects of one kind that suit a model, and what the rider makes of them. */
export function useServiceProjects(select: ServiceKind, changed = () => {}) {
  const page = ownPage()
  const wishes = noWishes()
  const { ticks, counts, parts } = wishes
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
  const projects = computed(() => (match.data.value ? pairProjects(match.data.value, wishes) : []))
  const motorParamList = computed(() => match.data.value?.motorParamList ?? [])
  /** Codes of the parts that the projects have; a list of parts to choose from leaves them out. */
  const itemCodeList = computed(() => {
    const codes = projects.value.flatMap(({ goodsLists }) => goodsLists.map((g) => g.itemCode))
    // Another project may still have a part that was replaced; it is on offer again all the same.
    const replaced = new Set([...parts.values()].map(({ offered }) => offered))
    return [...new Set(codes)].filter((code) => !replaced.has(code))
  })

  let isUntold = false
  /** Said when the page is in front: the vehicle may change on another. */
  function tellNewParts() {
    isUntold = Boolean(page && !page.shown)
    if (!isUntold) showToast('已按您的车型重新推荐配件')
  }
  if (page) onShow(() => isUntold && tellNewParts())

  /** The last vehicle that was known. */
  let vehicle = 0
  /**
   * Asks for the projects of a model. Stores differ in what they offer, so `findStore` comes first; it
   * throws when it gets no answer.
   */
  function load(modelId: number, findStore: FindStore) {
    if (modelId && modelId !== vehicle) {
      // Parts that were chosen for another vehicle, or for none, may not fit this one.
      if (parts.size) tellNewParts()
      parts.clear()
      if (vehicle) counts.clear()
      shoppingCarInfo.value = undefined
    }
    vehicle = modelId || vehicle
    return match.turnTo(modelId, findStore)
  }

  /** The part takes the place of the one of its class. */
  function updateGoods(project: ServiceProject, goods: ServiceGoods) {
    const place = placeOf(project, goods.classCode)
    const before = project.goodsLists.find(({ classCode }) => classCode === goods.classCode)
    const offered = parts.get(place)?.offered ?? before?.itemCode ?? ''
    if (goods.itemCode === offered) parts.delete(place)
    else parts.set(place, { goods, offered })
    changed()
  }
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
    /** Another part is to take the place of one. */
    async switchGoods(project: ServiceProject, former: ServiceGoods) {
      const vehicleBefore = vehicle
      const goods = await choosePart(former, {
        itemCodeList: itemCodeList.value,
        modelId: vehicle,
        motorParamList: motorParamList.value,
      })
      if (!goods) return
      // It was chosen for another vehicle, or for none.
      if (vehicle === vehicleBefore) updateGoods(project, goods)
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
