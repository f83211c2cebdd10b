import { $openApi } from '@/api/open_api'
import { allPages } from '@/common/all_pages'
import { mapped } from '@/common/answer'
import { findAdded, readStored, sendOnce } from '@/common/send_once'
import type { Id, Row, Tries } from '@/types/envelope'
import type { TeamForm } from './team_form'

const { motorTeam } = $openApi
type Sent = Row & Pick<TeamForm, 'title' | 'content' | 'startTimeStamp'>

/** Sends a new team out, or the changes to the one with this id. */
export function usePublishTeam(teamId?: Id) {
  if (teamId) return (team: Sent, _tries: Tries<number[]>) => motorTeam.pubTeam({ ...team, teamId })
  return sendOnce<Sent, { teamId: number }, number[]>({
    list: 'teams',
    send: motorTeam.pubTeam,
    look: () =>
      mapped(
        allPages((page) => motorTeam.getMyTeam({ ...page, select: 'PUB' })),
        (teams) => teams.map(({ teamId }) => teamId),
      ),
    async find(now, before, { title, content, startTimeStamp }) {
      const teamId = await findAdded(now, before, String, async (teamId) => {
        const stored = await readStored(motorTeam.getEditTeam({ teamId }))
        return (
          stored?.title === title &&
          stored.content === content &&
          Number(stored.startTimeStamp) === Number(startTimeStamp)
        )
      })
      return teamId === undefined ? undefined : { teamId }
    },
    change: ({ teamId }, team) => motorTeam.pubTeam({ ...team, teamId }),
  })
}
