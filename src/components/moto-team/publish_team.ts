import { $openApi } from '@/api/open_api'
import { allPages } from '@/common/all_pages'
import { findAdded, readStored, sendOnce } from '@/common/send_once'
import type { Id, Row } from '@/types/envelope'
import type { TeamData } from '@/types/riding'
import type { TeamForm } from './team_form'

const { motorTeam } = $openApi
type Sent = Row & Pick<TeamForm, 'title' | 'content' | 'startTimeStamp'>
const idOf = ({ teamId }: TeamData) => teamId

/** Sends a new team out, or the changes to the one with this id. */
export function usePublishTeam(teamId?: Id) {
  if (teamId) return (team: Sent) => motorTeam.pubTeam({ ...team, teamId })
  return sendOnce<Sent, { teamId: number }, TeamData[]>({
    send: motorTeam.pubTeam,
    look: () => allPages((page) => motorTeam.getMyTeam({ ...page, select: 'PUB' })),
    find: (now, before, { title, content, startTimeStamp }) =>
      findAdded(now, before, idOf, async ({ teamId }) => {
        const stored = await readStored(motorTeam.getEditTeam({ teamId }))
        return (
          stored?.title === title &&
          stored.content === content &&
          Number(stored.startTimeStamp) === Number(startTimeStamp)
        )
      }),
    change: ({ teamId }, team) => motorTeam.pubTeam({ ...team, teamId }),
  })
}
