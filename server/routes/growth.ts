import { on, refuse } from '../core'
import { privilegeNames, userLevels, userTasks } from '../data/growth'

const levelOf = (index: number) => userLevels[Math.min(index, userLevels.length - 1)]

on('GET user/getUserLevelAndPrivilege', ({ me }) => {
  const { level, exp, grants } = levelOf(me.level)
  const nextExp = levelOf(me.level + 1).exp
  return {
    allLevelInfo: userLevels.map(({ level, levelName }) => ({ level, levelName })),
    userLevel: { level, exp: exp + Math.floor((nextExp - exp) / 3), nextExp },
    userPrivilegeList: grants,
  }
})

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

on('GET user/getTaskListBySelect', ({ query }) => {
  const { goldTasks, ...byGrowth } = userTasks
  return query.select === 'EXP' ? byGrowth : { goldTasks }
})
