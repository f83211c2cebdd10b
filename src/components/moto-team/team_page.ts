import { $openApi } from '@/api/open_api'
import { confirmed, useAction } from '@/common/action'
import { $openPage } from '@/common/open_page'
import { $permission } from '@/common/permission'
import { usePosition } from '@/common/position'
import { useFavor } from '@/common/user_operate/favor'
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

  const start: TeamDetail = { articleId: teamId, articleType, teamId, activityStatus: 0 }
  const { record, ...content } = useContentRecord(start, async () => {
    await locate()
    const nowhere = { latitude: '', longitude: '' }
    return motorTeam.getTeamDetailInfo({ teamId, ...(position.value ?? nowhere) })
  })
  onShow(() => $permission.refreshPermissionLocation({ type: 1, success: content.reload }))

  const isThis = (id: unknown) => String(id) === String(teamId)
  // The same team may stand on a page below.
  on('teamChanged', (id) => isThis(id) && void content.reload())

  const { isFavor } = useFavor(() => record.value)
  /** Several pages of this team may be open. */
  let offersExit = false
  function openOperations() {
    const { articleId, teamStatus, activityStatus } = record.value
    offersExit = teamStatus === 3 && activityStatus === 1
    const { title, summary, imageUrl } = teamCard(record.value)
    $openPage.openUserOperate({
      articleId,
      articleType,
      shareImageUrl: imageUrl,
      shareTitle: title,
      shareContent: summary,
      operateList: offersExit ? ['EXIT_TEAM'] : undefined,
      isFavor: isFavor.value,
    })
  }

  const exitTeam = useAction(async ({ ask, wait }) => {
    const exit = motorTeam.exitTeam(record.value.articleId)
    const { exitTeamFlag } = await ask(confirmed(exit, () => emit('teamChanged', teamId)))
    // He may have left with an earlier try whose answer was lost.
    const hasLeft =
      exitTeamFlag || ((await wait(content.reload())) && record.value.teamStatus !== 3)
    if (!hasLeft) return showToast('退出组队失败')
    showToast('退出组队成功')
    page.close()
  })
  on('EXIT_TEAM', (id) => {
    if (!offersExit || !isThis(id)) return
    offersExit = false
    void exitTeam()
  })

  return { team: record, content, openOperations }
}
