import { $openApi } from '@/api/open_api'
import { findInPages } from '@/common/find_in_pages'
import { sendOnce } from '@/common/send_once'
import type { Id, Row } from '@/types/envelope'
import type { TeamForm } from './team_form'

const { motorTeam } = $openApi
type Sent = Row & Pick<TeamForm, 'title' | 'startTimeStamp'>

/** Sends a new team out, or the changes to the one with this id. */
export function usePublishTeam(teamId?: Id) {
  if (teamId) return (team: Sent) => motorTeam.pubTeam({ ...team, teamId })
  return sendOnce<Sent, { teamId: number }>({
    send: motorTeam.pubTeam,
    find: ({ title, startTimeStamp }) =>
      findInPages(
        (page) => motorTeam.getMyTeam({ ...page, select: 'PUB' }),
        async (row) => {
          if (row.title !== title) return false
          const { data } = await motorTeam.getEditTeam({ teamId: row.teamId })
          return Number(data?.startTimeStamp) === Number(startTimeStamp)
        },
      ),
    change: ({ teamId }, team) => motorTeam.pubTeam({ ...team, teamId }),
  })
}
