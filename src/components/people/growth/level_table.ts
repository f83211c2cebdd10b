import type { AllLevels } from '@/types/user'

export interface LevelLine {
  name: string
  /** One cell a level: a text or number, 'granted' where the privilege has no number, or 'none'. */
  data: (string | number)[]
}

/** The conditions and the privileges of all levels, one line a privilege. */
export function levelTable(levels?: AllLevels): LevelLine[] {
  const { allLevelPrivilege = [], allPrivileges = [] } = levels ?? {}
  return [
    { name: '等级&权益', data: allLevelPrivilege.map((_, index) => `M${index}`) },
    { name: '成长值范围', data: allLevelPrivilege.map(({ exp }) => exp) },
    ...allPrivileges.map(({ privilegeName, privilegeType }) => ({
      name: privilegeName,
      data: allLevelPrivilege.map(({ privileges }) => {
        // The server has both spellings.
        const grant = privileges?.find((g) => (g.privilege ?? g.privialge) === privilegeType)
        return grant ? grant.limitCount || 'granted' : 'none'
      }),
    })),
  ]
}
