import { reactive, ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { confirmed, useAction } from '@/common/action'
import { useChoice } from '@/common/answer'
import { $permission } from '@/common/permission'
import { findPosition } from '@/common/position'
import { readJson } from '@/common/read_json'
import { sendOnce } from '@/common/send_once'
import { useLeaveQuestion } from '@/components/moto-pub/leave_question'
import { showPublished } from '@/components/moto-pub/show_published'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { emit, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { PictureEntry } from '@/types/media'
import type { PointPlace } from '@/types/point'
import type { Position } from '@/types/place'

const { motorPoint } = $openApi

/** Sends a score; one whose answer was lost is found again by its text. */
const usePublishScore = () =>
  sendOnce({
    send: motorPoint.setMotopubPointScore,
    async find({ pointId, content }) {
      // New ones come first.
      const newest = { page: 1, size: 10, pointId }
      const { data, ...answer } = await motorPoint.getMotoPointScoreList(newest)
      const sent = data?.dataList.find(
        (score) => score.content === content && score.authorInfo?.openId === store.userInfo.openId,
      )
      return { ...answer, data: sent && { articleId: Number(sent.id) } }
    },
  })

/** Checks the rider in, as the page opens, at the point that it was opened for. */
export function useCheckIn() {
  const { query } = usePage()
  const pointId = Number(query.pointId)
  const { longitude, latitude } = readJson<Partial<Position>>(query.pointLocation) ?? {}
  let isRepeated = false

  const checkIn = useChoice(async (opened: Position) => {
    // By the time the line is back he may have ridden on.
    const here = isRepeated ? await findPosition() : opened
    isRepeated = true
    if (!here) throw new Error('no position')
    return confirmed(motorPoint.setMotorPointSignIn({ pointId, ...here }), ({ status }) => {
      if (status === 1) emit('POINT_SIGN_STATUS', 1, pointId)
    })
  })
  const isCheckInWanted = query.ponitIsShow === 'true'
  if (isCheckInWanted && longitude !== undefined && latitude !== undefined)
    void $permission.judgePermissionLocation({
      success: () => void checkIn.load({ longitude, latitude }),
    })
  return checkIn
}

/** Takes the rider's score of the point that the page was opened for. */
export function useScoreForm() {
  const page = usePage()
  const pointId = Number(page.query.pointId)
  const place = readJson<Partial<PointPlace>>(page.query.ponitData) ?? {}

  const stars = ref(0)
  const form = reactive({ title: '', content: '' })
  const pictures = reactive<PictureEntry[]>([])
  useLeaveQuestion(() => [form, pictures])()

  const send = usePublishScore()
  const publish = useAction(
    async ({ ask }) => {
      if (!stars.value) return showToast('请给打卡点评分哦')
      if (form.content.length < 6) return showToast('正文内容不能少于六个字')
      const fault = pictureFault(pictures)
      if (fault) return showToast(fault)
      if (!pictures.length) return showToast('请上传至少一张图片', { mask: true })
      const score = {
        pointId,
        locationId: place.locationId,
        score: stars.value * 2,
        ...form,
        imageUrlList: pictures.map(({ url }) => url!),
      }
      const sent = confirmed(send(score), () => emit('pointScored', pointId))
      const { articleId } = await ask(sent, '发布失败')
      await showPublished(page, 'pages/article-detail/circle-article', articleId)
    },
    { text: '发布中' },
  )

  return { place, stars, form, pictures, publish }
}
