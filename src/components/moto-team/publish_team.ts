import { $openApi } from '@/api/open_api'
import { allPages } from '@/common/all_pages'
import { mapped } from '@/common/answer'
import { publishOnce } from '@/components/moto-pub/publish_once'
import type { Id, Row } from '@/types/envelope'
import type { TeamForm } from './team_form'

const { motorTeam } = $openApi
type Sent = Row & Pick<TeamForm, 'title' | 'content' | 'startTimeStamp'> & { teamId?: Id }

/** Sends a new team out once, or the changes to one that has an id. */
export const usePublishTeam = () =>
  publishOnce({
    key: 'teamId',
    send: motorTeam.pubTeam,
    look: () =>
      mapped(
        allPages((page) => motorTeam.getMyTeam({ ...page, select: 'PUB' })),
        (teams) => teams.map(({ teamId }) => teamId),
      ),
    read: (teamId) => motorTeam.getEditTeam({ teamId }),
    isSame: (stored, { title, content, startTimeStamp }: Sent) =>
      stored.title === title &&
      stored.content === content &&
      Number(stored.startTimeStamp) === Number(startTimeStamp),
  })
