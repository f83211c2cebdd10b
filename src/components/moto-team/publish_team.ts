/*
 * Gives publishOnce four ways to deal with a team: send it, list the ids of the rider's own teams
 * page by page, read one back, and tell whether it matches the form.
 */
import { $openApi } from '@/api/open_api'
import { allPages } from '@/common/asking/all_pages'
import { mapped } from '@/common/asking/answer'
import { sameText } from '@/common/texts/same_text'
import { publishOnce } from '@/components/moto-pub/publish_once'
import type { TeamToPublish } from '@/types/riding'

const { motorTeam } = $openApi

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
    // Number on both sides makes a start time of '1700' equal to 1700.
    isSame: (stored, { title, content, startTimeStamp }: TeamToPublish) =>
      sameText(stored.title, title) &&
      sameText(stored.content, content) &&
      Number(stored.startTimeStamp) === Number(startTimeStamp),
  })
