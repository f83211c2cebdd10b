/*
 * Shows one riding team through its content record, opens its menu and carries out the rider's
 * exit. The choice in the menu comes back as an EXIT_TEAM event, which counts only on the page
 * that offered it. A confirmed exit is announced as teamChanged, the same event on which this page
 * reloads its team.
 */
import { $openApi } from '@/api/open_api'
import { whenConfirmed, useAction } from '@/common/asking/action'
import { $permission } from '@/common/permission'
import { usePosition } from '@/common/places/position'
import { useContentRecord } from '@/components/article/content_record'
import { emit, on, onShow, showToast, usePage } from '@/runtime'
import type { TeamDetail } from '@/types/riding'
import { teamCard } from './team_card'

const { motorTeam } = $openApi
const articleType = 'MOTOR_TEAM'

/** A riding team on its page, and how the rider leaves it. */
export function useTeamPage() {
  const page = usePage()
  const teamId = Number(page.query.id)
  const { position, locate } = usePosition(() => content.reload())

  const unknownTeam: TeamDetail = { articleId: teamId, articleType, teamId, activityStatus: 0 }
  const { record, ...content } = useContentRecord(unknownTeam, async () => {
    await locate()
    // The position is spread last, so its coordinates replace the empty ones when it has them.
    return motorTeam.getTeamDetailInfo({ teamId, latitude: '', longitude: '', ...position.value })
  })
  onShow($permission.offerLocationOnce)

  // Compared as text, so that 7 and '7' name the same team.
  const isThisTeam = (id: unknown) => String(id) === String(teamId)
  on('teamChanged', (id) => {
    if (isThisTeam(id)) void content.reload()
  })

  /** Of several pages of this team, only the one where he chose to leave acts on it. */
  let offersExit = false
  function openOperations() {
    const { teamStatus, activityStatus } = record.value
    // Set anew at each opening of the menu, so an offer from an earlier state of the team doesn't
    // linger.
    offersExit = teamStatus === 3 && activityStatus === 1
    const { title, summary, imageUrl } = teamCard(record.value)
    content.openMenu({
      shareImageUrl: imageUrl,
      shareTitle: title,
      shareContent: summary,
      operateList: offersExit ? ['EXIT_TEAM'] : undefined,
    })
  }

  /** An earlier try, whose answer was lost, may have worked. */
  const hasLeftBefore = async () => (await content.reload()) && record.value.teamStatus !== 3

  const exitTeam = useAction(async ({ ask, wait }) => {
    const exit = motorTeam.exitTeam(record.value.articleId)
    const { exitTeamFlag } = await ask(whenConfirmed(exit, () => emit('teamChanged', teamId)))
    // The reload is asked for only when the flag is not set. If the fresh status is no longer 3,
    // the exit counts as done; if the reload fails or the status is still 3, the page stays open.
    if (!exitTeamFlag && !(await wait(hasLeftBefore()))) return showToast('退出组队失败')
    showToast('退出组队成功')
    page.close()
  })
  on('EXIT_TEAM', (id) => {
    if (!offersExit || !isThisTeam(id)) return
    offersExit = false
    void exitTeam()
  })

  return { team: record, content, openOperations }
}
