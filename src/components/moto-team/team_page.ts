import { shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { $openPage } from '@/common/open_page'
import { $permission } from '@/common/permission'
import { findPosition } from '@/common/position'
import { tellLoss } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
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
  const position = shallowRef<{ latitude: number; longitude: number }>()

  const start: TeamDetail = { articleId: teamId, articleType, teamId, activityStatus: 0 }
  const { record, state, load } = useContentRecord(start, async () => {
    position.value ??= await findPosition()
    const nowhere = { latitude: '', longitude: '' }
    return motorTeam.getTeamDetailInfo({ teamId, ...(position.value ?? nowhere) })
  })
  onShow(() => $permission.refreshPermissionLocation({ type: 1, success: load }))

  const isThis = (id: unknown) => String(id) === String(teamId)
  // The same team may stand on a page below.
  on('teamChanged', (id) => isThis(id) && void load())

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

  const exitTeam = oneAtATime(async () => {
    const { code, data } = await motorTeam.exitTeam(record.value.articleId)
    if (code !== 200 || !data.exitTeamFlag) return
    showToast('退出组队成功')
    page.close()
    emit('teamChanged', teamId)
  })
  on('EXIT_TEAM', (id) => {
    if (!offersExit || !isThis(id)) return
    offersExit = false
    exitTeam().catch(tellLoss)
  })

  return { team: record, state, load, openOperations }
}
