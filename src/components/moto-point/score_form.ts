/*
 * Serves a page on which a rider checks in at a point and scores it. `useCheckIn` sends the
 * check-in when the page opens, from the place in its query. `useScoreForm` gathers stars, text
 * and pictures and publishes them through `usePublishScore`, which looks for a score left by a
 * lost try before another is sent. The two share only the page's query, and both emit
 * `pointVisited`, on which the point's page reloads its record.
 */
import { reactive, ref } from 'vue'
import { $motoApi } from '@/api/moto_api'
import { $openApi } from '@/api/open_api'
import { askThen, whenConfirmed, useAction } from '@/common/asking/action'
import { known, mapped, useChoice } from '@/common/asking/answer'
import { askPosition } from '@/common/places/position'
import { readJson } from '@/common/texts/read_json'
import { keepForm } from '@/common/forms/kept_form'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { sameText } from '@/common/texts/same_text'
import { findAdded, sendOnce } from '@/common/asking/send_once'
import { showPublished } from '@/components/moto-pub/show_published'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { emit, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id } from '@/types/envelope'
import type { PictureEntry } from '@/types/media'
import type { CheckIn, PointPlace, PointScore } from '@/types/point'
import type { Position } from '@/types/place'

const { motorPoint } = $openApi

interface ScoreForm {
  pointId: number
  locationId?: Id
  /** Out of 10. */
  score: number
  title: string
  content: string
  imageUrlList: string[]
}

/**
 * Sends a score of the point once; a changed one replaces the one that a lost try may have left.
 */
function usePublishScore(pointId: number) {
  return sendOnce<ScoreForm, { articleId: number }, PointScore[]>({
    send: motorPoint.setMotopubPointScore,
    // The newest scores come first.
    look: () =>
      mapped(motorPoint.getMotoPointScoreList({ page: 1, size: 20, pointId }), (it) => it.dataList),
    async find(now, before, { content, score }) {
      // A score counts as the lost one if it is new in the list, by this rider, and has the same
      // text and score. `Number` lets a score that arrives as text match too.
      const found = await findAdded(
        now,
        before,
        ({ id }) => id,
        (row) =>
          row.authorInfo?.openId === store.userInfo.openId &&
          sameText(row.content, content) &&
          Number(row.expandCircleArticle?.score) === score,
      )
      return found && { articleId: Number(found.id) }
    },
    /**
     * No call changes a score: the former one is deleted and answered as gone, so the new one is
     * sent.
     */
    async change({ articleId }) {
      const answer = await $motoApi.delArticle(articleId, 'CIRCLE')
      return { ...answer, code: answer.code === 200 ? 404 : answer.code } as Answer<never>
    },
  })
}

/** Checks the rider in, as the page opens, at the point that it was opened for. */
export function useCheckIn() {
  const { query } = usePage()
  const pointId = Number(query.pointId)
  const { longitude, latitude } = readJson<Partial<Position>>(query.pointLocation) ?? {}
  let isRepeated = false
  let done: CheckIn | undefined

  const checkIn = useChoice(async (opened: Position) => {
    // A settled answer is given again without a second request.
    if (done) return known(done)
    // He may have ridden on since the first try.
    const here = isRepeated ? await askPosition({ isBest: true }) : opened
    // Set before anything can fail, so the place from the query is used for one try only and the
    // next asks for a fresh position.
    isRepeated = true
    if (!here) throw new Error('no position')
    return whenConfirmed(
      motorPoint.setMotorPointSignIn({ pointId, ...here }),
      (answer) => {
        // Status 3 isn't kept, so loading again sends a new check-in; any other status settles it.
        if (answer.status !== 3) done = answer
        if (answer.status === 1) emit('POINT_SIGN_STATUS', 1, pointId)
      },
      () => emit('pointVisited', pointId),
    )
  })
  // Query values are text, so the flag is compared with 'true' and not with a boolean.
  const isCheckInWanted = query.ponitIsShow === 'true'
  // Compared with undefined because 0 is a valid coordinate, which a plain truth test would
  // reject.
  if (isCheckInWanted && longitude !== undefined && latitude !== undefined)
    void checkIn.load({ longitude, latitude })
  return checkIn
}

/** The form for the rider's score of the point that the page was opened for. */
export function useScoreForm() {
  const page = usePage()
  const pointId = Number(page.query.pointId)
  // Without readable data the place is empty, and the score goes out with an undefined
  // `locationId`.
  const place = readJson<Partial<PointPlace>>(page.query.ponitData) ?? {}

  const stars = ref(0)
  const form = reactive({ title: '', content: '' })
  const pictures = reactive<PictureEntry[]>([])
  keepForm(page, { stars, form, pictures })
  // The stars are kept with the form but not watched here, so a rating alone doesn't count as
  // something written.
  useLeaveQuestion(() => [form, pictures]).begin()

  const send = usePublishScore(pointId)
  const publish = useAction(
    async (steps) => {
      // 0 means that no star has been given yet.
      if (!stars.value) return showToast('请给打卡点评分哦')
      if (form.content.length < 6) return showToast('正文内容不能少于六个字')
      const fault = pictureFault(pictures)
      if (fault) return showToast(fault)
      if (!pictures.length) return showToast('请上传至少一张图片', { mask: true })
      // Stars are doubled to the scale of 10, so 4 stars are sent as 8, and `find` compares with
      // that 8.
      const score = {
        pointId,
        locationId: place.locationId,
        score: stars.value * 2,
        ...form,
        imageUrlList: pictures.map(({ url }) => url!),
      }
      const show = ({ articleId }: { articleId: Id }) => {
        // Emitted before the article is shown, so that the point's page reloads with the new score
        // counted as a visit.
        emit('pointVisited', pointId)
        return showPublished(page, 'pages/article-detail/circle-article', articleId)
      }
      await askThen(steps, send(score), show, '发布失败')
    },
    { text: '发布中' },
  )

  return { place, stars, form, pictures, publish }
}
