import { $openApi } from '@/api/open_api'
import { findInPages } from '@/common/find_in_pages'
import { showToast } from '@/runtime'
import type { Id, Row } from '@/types/envelope'
import type { TeamForm } from './team_form'

const { motorTeam } = $openApi
type Sent = Row & Pick<TeamForm, 'title' | 'startTimeStamp'>

const findPublished = ({ title, startTimeStamp }: Sent) =>
  findInPages(
    (page) => motorTeam.getMyTeam({ ...page, select: 'PUB' }),
    async (row) => {
      if (row.title !== title) return false
      const { data } = await motorTeam.getEditTeam({ teamId: row.teamId })
      return Number(data?.startTimeStamp) === Number(startTimeStamp)
    },
  )

/** Sends a new team out, or the changes to the one with this id; nothing when it was refused. */
export function usePublishTeam(id?: Id) {
  /** Sent, but the answer was lost: that team may be out, and is changed then. */
  let unanswered: Sent | undefined

  return async function publish(team: Sent) {
    if (unanswered && !id) {
      const { code, row } = await findPublished(unanswered)
      if (code !== 200) return
      id = row?.teamId
    }
    unanswered = team
    const { code, data } = await motorTeam.pubTeam({ ...team, ...(id && { teamId: id }) })
    if (code) unanswered = undefined
    else showToast('网络连接失败')
    if (code === 200) return data.teamId
  }
}
