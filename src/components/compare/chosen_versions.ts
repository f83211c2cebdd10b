import { computed, ref, watch } from 'vue'
import { $api } from '@/api/api'
import { useChoice } from '@/common/asking/answer'
import { useCompareList } from '@/common/vehicles/compare_list'
import { tick } from '@/platform/haptics'
import { openPage, showToast } from '@/runtime'
import { store } from '@/store'
import type { ListedVersion } from '@/types/compare'

interface Row {
  select: boolean
  motorId: number
  motorInfo: ListedVersion
}

/** The versions set aside for a comparison, those that are to be compared, and their deletion. */
export function useChosenVersions() {
  const fullText = '车型数量已达PK列表上限'
  const listed = useCompareList(fullText)
  const data = ref<Row[]>([])
  const isEditing = ref(false)

  const selected = computed(() => data.value.filter(({ select }) => select))
  const allSelect = computed({
    get: () => selected.value.length === data.value.length,
    set: (select) => data.value.forEach((row) => (row.select = select)),
  })

  const savedIds = store.pkMotoIdList
  const saved = useChoice(() => $api.getMotorInfoByIdList({ motorIdList: savedIds.join() }))
  if (savedIds.length) void saved.load()
  watch(saved.data, (versions) => {
    // The rider may have taken some out since they were asked for.
    const found = versions!.filter(({ motorId }) => listed.has(motorId))
    for (const motorInfo of found) {
      const { motorId } = motorInfo
      // The rider may have added it before another try brought the answer.
      if (data.value.some((row) => row.motorId === motorId)) continue
      data.value.push({ select: false, motorId, motorInfo })
    }
    // A version that the server no longer has would take up a place in the list for good. An answer
    // without any is no reason to forget them all.
    const isFound = (id: number) => found.some(({ motorId }) => motorId === id)
    if (found.length) savedIds.filter((id) => !isFound(id)).forEach(listed.remove)
  })

  /** Whether no more versions can be added; the rider has then been told. */
  function tellIfFull() {
    if (listed.isFull.value) showToast(fullText, { duration: 2000 })
    return listed.isFull.value
  }
  tellIfFull()

  /** Puts a version on top; false when it is there already. */
  function add({ modelName = '', ...version }: ListedVersion & { modelName?: string }) {
    const { motorId, motorName } = version
    if (listed.has(motorId)) {
      showToast('已有相同车型存在列表', { duration: 2000 })
      return false
    }
    listed.add(motorId)
    // Versions of many models have the same name.
    const fullName = motorName.includes(modelName) ? motorName : `${modelName} ${motorName}`
    const motorInfo = { ...version, motorName: fullName }
    // If it was taken out on another page, its former row is still here.
    const others = data.value.filter((row) => row.motorId !== motorId)
    data.value = [{ select: true, motorId, motorInfo }, ...others]
    return true
  }

  function selectPkMoto(row: Row) {
    row.select = !row.select
    void tick()
  }

  function editMotoList() {
    isEditing.value = !isEditing.value
    // Deleting begins with no version chosen, comparing with all.
    allSelect.value = !isEditing.value
  }

  function removeSelected() {
    selected.value.forEach(({ motorId }) => listed.remove(motorId))
    data.value = data.value.filter(({ select }) => !select)
    if (!data.value.length) isEditing.value = false
  }
  function start2ParamsPKDeatil() {
    if (selected.value.length < 2) return showToast('车型pk数量至少2个哦', { duration: 1000 })
    const motoIdList = selected.value.map(({ motorId }) => motorId).join()
    void openPage('pages/moto-lib/model-params-pk', { motoIdList })
  }

  return {
    data,
    isEditing,
    saved,
    /** How many of the saved versions are still to come. */
    coming: computed(() => (saved.isLoading.value && !saved.data.value ? savedIds.length : 0)),
    selectCount: computed(() => selected.value.length),
    allSelect,
    tellIfFull,
    add,
    selectPkMoto,
    editMotoList,
    removeSelected,
    start2ParamsPKDeatil,
  }
}
