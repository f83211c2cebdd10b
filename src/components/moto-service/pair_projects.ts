import { shallowReactive } from 'vue'
import { partsIn, type Amount } from '@/common/texts/money'
import type { ServiceGoods, ServiceMatch, ServiceProjectInfo } from '@/types/service'

/** A suggested project with its parts and the rider's changes. */
export interface ServiceProject extends ServiceProjectInfo {
  key: string
  goodsLists: ServiceGoods[]
  isSelected: boolean
}

/** The rider's changes to the server's suggestion. */
export const noChanges = () => ({
  /** By project: ticked or not. */
  ticks: shallowReactive(new Map<string, boolean>()),
  /** By part, so that projects with the same part show the same count. */
  counts: shallowReactive(new Map<string, number>()),
  /** By `slotOf`: the part that he has chosen, and the code of the `suggested` one. */
  exchanges: shallowReactive(new Map<string, { goods: ServiceGoods; suggested: string }>()),
})

/** Names the place that a project has for a part of this class. */
export const slotOf = (project: { key: string }, classCode: string) => `${project.key} ${classCode}`

const tickedAtFirst = ['MINOR_PROTECT', 'CHANGE_FRONT_TIRE', 'CHANGE_REAR_TIRE']

export const paramOf = <P extends { paramsKey?: string }>(params: P[] | undefined, key: string) =>
  params?.find(({ paramsKey }) => paramsKey === key)

/** Containers for the litres that an engine needs, 1 if these are unknown; at most the stock. */
export function oilCount(need: Amount, content: Amount, stock = Infinity) {
  // Some litres come with their unit.
  const litres = String(content ?? '').replace(/l$/i, '')
  return Math.min(partsIn(need, litres) ?? 1, stock)
}

/** Gives each suggested project a part for each class that it needs, and applies the rider's changes. */
export function pairProjects(
  { projectSimpleList, goodsList, motorParamList }: ServiceMatch,
  { ticks, counts, exchanges } = noChanges(),
): ServiceProject[] {
  const oilNeeded = paramOf(motorParamList, 'engine_oil_quantity')?.value
  /** `countAtExchange` is the one with which the rider has chosen a part. */
  function counted(goods: ServiceGoods, countAtExchange?: number) {
    const content = paramOf(goods.previewParamsList, 'engine_oil_content')?.value
    const atFirst = countAtExchange ?? oilCount(oilNeeded, content, goods.minPriceInventory)
    return { ...goods, quantity: counts.get(goods.itemCode) ?? atFirst, recommendCount: oilNeeded }
  }
  return (projectSimpleList ?? []).map((project) => {
    const key = project.projectKey || project.className || project.projectName
    const goodsLists = (project.classCodeList ?? []).flatMap((code) => {
      const exchanged = exchanges.get(slotOf({ key }, code))?.goods
      if (exchanged) return counted(exchanged, exchanged.quantity)
      const suggested = goodsList?.find(({ classCode }) => classCode === code)
      return suggested ? counted(suggested) : []
    })
    const isTicked = ticks.get(key) ?? tickedAtFirst.includes(project.projectKey)
    return { ...project, key, goodsLists, isSelected: isTicked && goodsLists.length > 0 }
  })
}
