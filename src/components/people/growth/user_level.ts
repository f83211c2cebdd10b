import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAnswer, useChoice } from '@/common/answer'
import { motoConst } from '@/common/moto_const'
import type { Privilege } from '@/types/user'

/** The levels, where the rider stands, and what the shown one grants. */
export function useUserLevel(first: number) {
  const { motorUser } = $openApi
  const own = useAnswer(() => motorUser.getUserLevelAndPrivilege())
  const unnamed = Array.from({ length: 8 }, (_, index) => ({ level: `M${index}`, levelName: '' }))
  const rankList = computed(() => own.data.value?.allLevelInfo ?? unnamed)
  const userLevelData = computed(
    () => own.data.value?.userLevel ?? { level: '', exp: 0, nextExp: 0 },
  )
  const activeLevel = shallowRef(first)
  /** By level; one without grants is asked for again. */
  const grants = shallowReactive(new Map<number, Privilege[]>())
  /** Before that all entries are drawn as granted. */
  const areGrantsKnown = shallowRef(false)

  const ownLevel = computed(() =>
    rankList.value.findIndex(({ level }) => level === userLevelData.value.level),
  )
  const isLastLevel = computed(() => ownLevel.value === rankList.value.length - 1)

  const levelBenifitList = computed(() =>
    motoConst.MOTO_USER_BENIFIT.map((benefit) => {
      const grant = grants.get(activeLevel.value)?.find((g) => g.privilege === benefit.privilege)
      return { ...benefit, isShow: !areGrantsKnown.value || !!grant, limitCount: grant?.limitCount }
    }),
  )

  watch(own.data, (data) => {
    const level = Math.max(0, ownLevel.value)
    grants.set(level, data!.userPrivilegeList)
    // A rider who has swiped meanwhile stays where he is.
    if (!areGrantsKnown.value) activeLevel.value = level
    areGrantsKnown.value = true
  })

  const granted = useChoice(async (index: number) => {
    const answer = await motorUser.getLevelPrivileges(`M${index}`)
    if (answer.code === 200) grants.set(index, answer.data)
    return answer
  })
  watch(activeLevel, (index) => {
    if (grants.get(index)?.length) return
    areGrantsKnown.value = true
    void granted.load(index)
  })

  return { rankList, userLevelData, activeLevel, isLastLevel, levelBenifitList }
}
