/*
 * Joins the rider's own level and its privileges with those of whichever level is on display. The
 * first answer puts its privileges into a map by level index and moves the display to the rider's
 * level. Swiping changes `activeLevel`, which asks for that level's privileges unless the map
 * already has some. The list of benefits is computed from the map and `activeLevel`, so it follows
 * both.
 */
import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAnswer, useChoice } from '@/common/asking/answer'
import { motoConst } from '@/common/moto_const'
import type { Privilege } from '@/types/user'

/** The levels, the rider's own among them, and the privileges of the shown one. */
export function useUserLevel(first: number) {
  const { motorUser } = $openApi
  const own = useAnswer(() => motorUser.getUserLevelAndPrivilege())
  // Eight nameless levels, M0 to M7, so that there is something to swipe before the answer comes.
  const unnamed = Array.from({ length: 8 }, (_, index) => ({ level: `M${index}`, levelName: '' }))
  const rankList = computed(() => own.data.value?.allLevelInfo ?? unnamed)
  const userLevelData = computed(() => {
    const told = own.data.value?.userLevel
    return told ? { ...told, exp: told.exp ?? 0 } : { level: '', exp: '-', nextExp: '-' }
  })
  /** The level that is shown. */
  const activeLevel = shallowRef(first)
  const grantsByLevel = shallowReactive(new Map<number, Privilege[]>())
  /** Until then every benefit is drawn as granted. */
  const areGrantsKnown = shallowRef(false)

  // -1 while the own level is unknown, as its placeholder '' matches no entry. With eight levels,
  // index 7 makes `isLastLevel` true.
  const ownLevel = computed(() =>
    rankList.value.findIndex(({ level }) => level === userLevelData.value.level),
  )
  const isLastLevel = computed(() => ownLevel.value === rankList.value.length - 1)

  const levelBenifitList = computed(() =>
    motoConst.MOTO_USER_BENIFIT.map((benefit) => {
      const grants = grantsByLevel.get(activeLevel.value)
      const grant = grants?.find(({ privilege }) => privilege === benefit.privilege)
      return { ...benefit, isShow: !areGrantsKnown.value || !!grant, limitCount: grant?.limitCount }
    }),
  )

  watch(own.data, (data) => {
    const level = Math.max(0, ownLevel.value)
    // Stored before `activeLevel` moves, so that its watcher finds the privileges and doesn't ask
    // for them again.
    grantsByLevel.set(level, data!.userPrivilegeList ?? [])
    // A rider who has swiped meanwhile stays where he is.
    if (!areGrantsKnown.value) activeLevel.value = level
    areGrantsKnown.value = true
  })

  const shownGrants = useChoice(async (level: number) => {
    const answer = await motorUser.getLevelPrivileges(`M${level}`)
    // Kept under the level that was asked for, not the shown one, so a late answer can't land on
    // the wrong level.
    if (answer.code === 200) grantsByLevel.set(level, answer.data)
    return answer
  })
  watch(activeLevel, (level) => {
    // An empty list counts as not loaded and is asked for again on the next visit.
    if (grantsByLevel.get(level)?.length) return
    areGrantsKnown.value = true
    void shownGrants.turnTo(level)
  })

  return { own, rankList, userLevelData, activeLevel, isLastLevel, levelBenifitList }
}
