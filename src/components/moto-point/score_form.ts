import { reactive, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { $permission } from '@/common/permission'
import { readJson } from '@/common/read_json'
import { oneAtATime } from '@/common/throttle'
import { showPublished } from '@/components/moto-pub/show_published'
import { stillUploading } from '@/components/moto-upload/still_uploading'
import { emit, showLoading, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { PictureEntry } from '@/types/media'
import type { PointPlace } from '@/types/point'

const { motorPoint } = $openApi

/** Checks the rider in at the point that the page was opened for, and takes his score of it. */
export function useScoreForm() {
  const page = usePage()
  const { query } = page
  const pointId = Number(query.pointId)
  const place = readJson<Partial<PointPlace>>(query.ponitData) ?? {}
  const position = readJson<{ longitude?: number; latitude?: number }>(query.pointLocation) ?? {}

  const signed = shallowRef<{ isDone: boolean; message: string }>()
  async function signIn() {
    const { longitude, latitude } = position
    if (query.ponitIsShow !== 'true' || longitude === undefined || latitude === undefined) return
    if (!(await $permission.judgePermissionLocation())) return
    const { code, data } = await motorPoint.setMotorPointSignIn({ pointId, longitude, latitude })
    if (code !== 200) return
    signed.value = { isDone: data.status !== 3, message: data.message }
    if (data.status === 1) emit('POINT_SIGN_STATUS', 1, pointId)
  }
  void signIn()

  const stars = ref(0)
  const form = reactive({ title: '', content: '' })
  const pictures = reactive<PictureEntry[]>([])

  /** The text of a score whose answer was lost: it may be out. */
  let unanswered: string | undefined
  async function send() {
    if (unanswered !== undefined) {
      // New ones come first.
      const newest = { page: 1, size: 10, pointId }
      const { code, data } = await motorPoint.getMotoPointScoreList(newest)
      if (code !== 200) return
      const sent = data.dataList.find(
        ({ content, authorInfo }) =>
          content === unanswered && authorInfo?.openId === store.userInfo.openId,
      )
      if (sent) return sent.id
    }
    unanswered = form.content
    const { code, data } = await motorPoint.setMotopubPointScore({
      pointId,
      locationId: place.locationId,
      score: stars.value * 2,
      ...form,
      imageUrlList: pictures.map(({ url }) => url!),
    })
    if (code) unanswered = undefined
    return code === 200 ? data.articleId : undefined
  }

  const publish = oneAtATime(async () => {
    if (!stars.value) return showToast('请给打卡点评分哦')
    if (form.content.length < 6) return showToast('正文内容不能少于六个字')
    if (stillUploading(pictures)) return
    if (!pictures.length) return showToast('请上传至少一张图片', { mask: true })
    const done = showLoading('发布中')
    const articleId = await send().catch(() => undefined)
    done()
    if (!articleId) return showToast('发布失败', { duration: 2000 })
    emit('pointScored', pointId)
    await showPublished(page, 'pages/article-detail/circle-article', articleId)
  })

  return { place, signed, stars, form, pictures, publish }
}
