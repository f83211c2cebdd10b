import { computed, shallowReactive, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { partsIn, type Amount } from '@/common/money'
import type {
  MotorParam,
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

const usual = ['MINOR_PROTECT', 'CHANGE_FRONT_TIRE', 'CHANGE_REAR_TIRE']

export const paramOf = <P extends { paramsKey?: string }>(params: P[] | undefined, key: string) =>
  params?.find(({ paramsKey }) => paramsKey === key)

/** How many containers an engine takes, as far as there are so many. */
export const oilCount = (need: Amount, content: Amount, stock = Infinity) =>
  Math.min(partsIn(need, content) ?? 1, stock)

/** Gives each project its parts. One that two projects need is the same record in both. */
export function pairProjects(
  { projectSimpleList, goodsList, motorParamList }: ServiceMatch,
  match = 0,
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
      key: `${match}-${index}`,
      goodsLists: shallowReactive(goodsLists),
      isSelected: usual.includes(project.projectKey) && goodsLists.length > 0,
    })
  })
}

/** The projects of one kind that suit a model, and what the rider makes of them. */
export function useServiceProjects(select: ServiceKind, changed = () => {}) {
  const projects = shallowRef<ServiceProject[]>([])
  const motorParamList = shallowRef<MotorParam[]>([])
  const state = shallowRef<'loading' | 'loaded' | 'failed'>('loading')
  /** Of the whole choice, as the bar last learnt it. */
  const shoppingCarInfo = shallowRef<ServicePrice>()
  let turn = 0

  function clear() {
    turn++
    projects.value = []
    motorParamList.value = []
    shoppingCarInfo.value = undefined
    state.value = 'loading'
  }

  /**
   * Asks for them anew; what was chosen before is dropped. `findStore` comes first, since stores
   * differ in what they offer, and throws when that can't be told.
   */
  async function load(modelId: number, findStore: () => Promise<ServiceShopInfo | undefined>) {
    clear()
    const mine = turn
    const answer = await findStore()
      .then((store) =>
        mine === turn
          ? $openApi.motorStore.matchServiceProject({
              modelId: modelId || undefined,
              select,
              sort: 'RECOMMEND',
              serviceShopId: store?.serviceShopId,
            })
          : undefined,
      )
      .catch(() => undefined)
    if (mine !== turn) return
    if (answer?.code !== 200) return void (state.value = 'failed')
    const { data } = answer
    projects.value = pairProjects(data, mine)
    motorParamList.value = data.motorParamList ?? []
    state.value = 'loaded'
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
      project.goodsLists[index] = shallowReactive(goods)
      changed()
    },
  }

  return {
    select,
    shown: computed(() => projects.value.filter(({ goodsLists }) => goodsLists.length)),
    chosen: computed(() => projects.value.filter(({ isSelected }) => isSelected)),
    motorParamList,
    /** Codes of the parts that the projects have. */
    itemCodeList: computed(() =>
      projects.value.flatMap(({ goodsLists }) => goodsLists.map(({ itemCode }) => itemCode)),
    ),
    state,
    shoppingCarInfo,
    load,
    events,
  }
}

export type ServiceProjects = ReturnType<typeof useServiceProjects>
