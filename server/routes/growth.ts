/*
 * Serves a rider's level, privileges, tasks, daily sign-in and history of gold and experience. The
 * level tables are fixed data, while the sign-in changes signedIn and streak on the rider, which
 * the task list and the sign-in preview read afterwards.
 */
import { on, paged, refuse } from '../core'
import { privilegeNames, userLevels, userTasks } from '../data/growth'
import type { Rider } from '../data/riders'
import { earn } from '../gold'
import { timeText } from '../orders'

/**
 * An index past the end reads the top level, so asking for the level after the last one is
 * allowed.
 */
const levelOf = (index: number) => userLevels[Math.min(index, userLevels.length - 1)]

function growthOf(me: Rider) {
  const { level, exp } = levelOf(me.level)
  // Experience is placed a third of the way to the next level: between 100 and 400 it is 200. At
  // the top both levels are the same, so exp equals nextExp.
  const nextExp = levelOf(me.level + 1).exp
  return { level, exp: exp + Math.floor((nextExp - exp) / 3), nextExp }
}

on('GET user/getUserLevelAndPrivilege', ({ me }) => ({
  allLevelInfo: userLevels.map(({ level, levelName }) => ({ level, levelName })),
  userLevel: growthOf(me),
  userPrivilegeList: levelOf(me.level).grants,
}))

on('GET user/getLevelPrivileges', ({ query }) => {
  const found = userLevels.find(({ level }) => level === query.level)
  return found?.grants ?? refuse('没有这个等级', 404)
})

on('GET user/getAllLevelPrivilege', () => ({
  allLevelPrivilege: userLevels.map(({ exp, grants }) => ({
    exp,
    privileges: grants.map(({ privilege, limitCount }) => ({ privialge: privilege, limitCount })),
  })),
  allPrivileges: privilegeNames,
}))

on('GET user/getTaskListBySelect', ({ me, query }) => {
  // The finish marks are set on a clone, since userTasks is shared by all riders.
  const { goldTasks, ...byGrowth } = structuredClone(userTasks)
  for (const task of [goldTasks[0], byGrowth.tasksByDay[0]]) {
    task.taskIsFinish = !!me.signedIn
    task.isFinishCount = Number(task.taskIsFinish)
  }
  return query.select === 'EXP' ? byGrowth : { goldTasks }
})

/** A longer streak brings more. */
const goldOf = (day: number) => [10, 10, 20, 20, 30, 30, 50][Math.min(day, 7) - 1]

on('GET user/getSingInPreviewGold', ({ me }) => {
  const { streak = 0, signedIn = false } = me
  // Before today's sign-in a streak of 3 lists days 4 to 10, afterwards days 3 to 9. From day 7 on
  // goldOf stays at 50.
  const days = Array.from({ length: 7 }, (_, i) => streak + i + (signedIn ? 0 : 1))
  return {
    myGold: me.gold,
    signInCount: streak,
    todaySingIn: signedIn,
    signInDayList: days,
    signInGoldList: days.map(goldOf),
  }
})

on('GET user/userSystemSignIn', ({ world, me }) => {
  if (me.signedIn) refuse('今天已经签到过了')
  me.signedIn = true
  me.streak = (me.streak ?? 0) + 1
  // The streak is raised first, so the gold is that of the new day.
  earn(world, me, '每日签到', goldOf(me.streak))
  return { signInCount: me.streak, totalGold: me.gold }
})

on('GET user/getGoldOrExpDetailList', ({ world, me, query }) => {
  const field = query.select === 'EXP' ? 'exp' : 'gold'
  const rows = world.goldChanges.filter((row) => row.by === me.openId && row[field] !== undefined)
  return {
    totalGold: me.gold,
    totalExp: growthOf(me).exp,
    dataList: paged(rows, query).map(({ name, at, gold = 0, exp = 0 }) => ({
      goldAndExpOperName: name,
      createTimeStr: timeText(at),
      gold,
      exp,
    })),
  }
})
