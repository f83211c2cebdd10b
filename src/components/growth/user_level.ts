import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { motoConst } from '@/common/moto_const'
import type { Privilege } from '@/types/user'

/** The levels, where the rider stands, and what the shown one grants. */
export function useUserLevel(first: number) {
  const rankList = shallowRef(
    Array.from({ length: 8 }, (_, index) => ({ level: `M${index}`, levelName: '' })),
  )
  const userLevelData = shallowRef({ level: '', exp: 0, nextExp: 0 })
  const activeLevel = shallowRef(first)
  /** By level; one without grants is asked for again. */
  const grants = shallowReactive(new Map<number, Privilege[]>())
  /** Until then all entries are drawn as granted. */
  const known = shallowRef(false)

  const ownLevel = computed(() =>
    rankList.value.findIndex(({ level }) => level === userLevelData.value.level),
  )
  const isLastLevel = computed(() => ownLevel.value === rankList.value.length - 1)

  const levelBenifitList = computed(() =>
    motoConst.MOTO_USER_BENIFIT.map((benefit) => {
      const grant = grants.get(activeLevel.value)?.find((g) => g.privilege === benefit.privilege)
      return { ...benefit, isShow: !known.value || !!grant, limitCount: grant?.limitCount }
    }),
  )

  async function load() {
    const { code, data } = await $openApi.motorUser.getUserLevelAndPrivilege()
    if (code !== 200) return
    rankList.value = data.allLevelInfo
    userLevelData.value = data.userLevel
    const own = Math.max(0, ownLevel.value)
    grants.set(own, data.userPrivilegeList)
    // A rider who has swiped meanwhile stays where he is.
    if (!known.value) activeLevel.value = own
    known.value = true
  }

  watch(activeLevel, async (index) => {
    if (grants.get(index)?.length) return
    known.value = true
    const { code, data } = await $openApi.motorUser.getLevelPrivileges(`M${index}`)
    if (code === 200) grants.set(index, data)
  })

  return { rankList, userLevelData, activeLevel, isLastLevel, levelBenifitList, load }
}
