/*
 * Keeps a table of versions that the rider can extend, shorten or switch to another sale status.
 * Each change becomes a query that goes through `change` to `answer.load`. When a new table
 * arrives, its watcher refreshes what depends on it; with `isPk` it also writes the received
 * versions back to `ids`, on which the next addition builds.
 */
import { computed, shallowRef, watch, type Ref } from 'vue'
import { $api } from '@/api/api'
import { useAction } from '@/common/asking/action'
import { useChoice } from '@/common/asking/answer'
import { openFor, showToast } from '@/runtime'
import type { ParamsVersion } from '@/types/compare'
import { paramsSections } from './params_sections'

type ParamsQuery = Parameters<typeof $api.getMotorParams>[0]

const maxVersions = 10

/**
 * A table of versions. The rider's changes show once the server has answered; a refusal leaves
 * everything as it is.
 */
export function useParamsTable(
  ids: Ref<number[]>,
  { modelId, isPk }: { modelId: number; isPk: boolean },
) {
  // The request ignores `_saleStatus`; it is a parameter so that `answer.choice` holds it beside
  // the query, where `currentSelectStatus` reads it.
  const answer = useChoice((query: ParamsQuery, _saleStatus?: number) => $api.getMotorParams(query))
  const table = answer.data
  const saleStatusList = shallowRef<number[]>([])
  const currentSelectStatus = computed(() => answer.choice.value?.[1] ?? saleStatusList.value[0])
  const showNotRepeat = shallowRef(false)

  const motorParamsList = computed(() => table.value?.motorParamsList ?? [])
  const parsed = computed(() => table.value && paramsSections(table.value))

  watch(table, (now, before) => {
    const isFirst = !before
    // The list of statuses is taken from the first table alone, so later answers don't change what
    // can be chosen.
    if (isFirst) saleStatusList.value = now!.motorSaleStatusList ?? []
    if (isPk) ids.value = motorParamsList.value.map(({ motorId }) => motorId)
    // A single version has nothing to differ from, so showing only differences is turned off.
    if (motorParamsList.value.length < 2) showNotRepeat.value = false
  })
  watch(currentSelectStatus, () => (showNotRepeat.value = false))

  /** Asks for the versions of the model, or for those that the page was given. */
  function allVersions(saleType = '') {
    return modelId > 0 ? { modelId, saleType } : { motorIds: ids.value.join(), saleType }
  }
  void answer.load(allVersions())

  const change = useAction(({ wait }, ...choice: Parameters<typeof answer.load>) =>
    wait(answer.load(...choice)),
  )
  // Passes the current status along; without it the selection would fall back to the first status
  // in the list.
  const compare = (motorIds: number[]) =>
    void change({ motorIds: motorIds.join() }, currentSelectStatus.value)
  function changeSaleType(status: number) {
    if (status !== currentSelectStatus.value) void change(allVersions(String(status)), status)
  }

  function delMotor({ motorId }: ParamsVersion) {
    const shownIds = motorParamsList.value.map((version) => version.motorId)
    const remaining = shownIds.filter((id) => id !== motorId)
    // The check counts what would remain: with `isPk`, removing one of two is refused, since one
    // would be left.
    if (isPk && remaining.length < 2) return showToast('至少要保留两款车哦！')
    if (!remaining.length) return showToast('至少要保留一款车哦！')
    compare(remaining)
  }

  async function addModel() {
    // With ten versions listed, an eleventh is refused before the selection page opens.
    if (ids.value.length >= maxVersions) return showToast('车型数量已达PK列表上限')
    const query = { mode: 'selectMotor' }
    const chosen = await openFor('pages/moto-select/base', 'select_motor', query)
    if (!chosen) return
    const { motorId } = chosen
    if (ids.value.includes(motorId)) showToast('该车型已在对比列表中')
    else compare([...ids.value, motorId])
  }

  return {
    motorParamsList,
    parsed,
    saleStatusList,
    currentSelectStatus,
    showNotRepeat,
    answer,
    changeSaleType,
    delMotor,
    addModel,
  }
}
