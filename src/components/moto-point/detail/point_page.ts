import { computed, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { startLogin } from '@/api/session'
import { useAction } from '@/common/action'
import { useChoice } from '@/common/answer'
import { useLater } from '@/common/later'
import { $permission } from '@/common/permission'
import { askPosition, usePosition } from '@/common/position'
import { useContentRecord } from '@/components/article/content_record'
import { on, onShow, openPage, usePage } from '@/runtime'
import { store } from '@/store'
import type { MotorPointDetail } from '@/types/point'

const { motorPoint } = $openApi
/** The page may not know where the rider is. */
const unknownPlace = 3

/** A riding point, what belongs to it, and the rider's check-in there. */
export function usePointPage() {
  const { query } = usePage()
  const pointId = Number(query.id)
  const { position, locate } = usePosition(() => content.reload())
  const at = () => ({ pointId, latitude: '', longitude: '', ...position.value })

  const start: MotorPointDetail = {
    pointId,
    articleId: 0,
    articleType: 'MOTOR_POINT',
    name: '',
    pointType: 0,
    motorLocation: {},
    signStatus: 0,
  }
  const mayLocate = ref(true)
  const { record: point, ...content } = useContentRecord(start, async () => {
    await locate()
    mayLocate.value = await $permission.judgePermissionLocation()
    return motorPoint.getMotorPointDetail(at())
  })
  onShow(() => $permission.refreshPermissionLocation({ type: 1, success: content.reload }))
  on('pointScored', (id) => id === pointId && void content.reload())

  const preview = useChoice(() => motorPoint.getMotoPointPreImageList({ pointId }))
  const album = useChoice(() => motorPoint.getAlbumByPoint({ pointId, page: 1, size: 20 }))
  const neighbours = useChoice(() => motorPoint.getLinkPointListV2(at()))
  const posts = useChoice(() => motorPoint.getArticleByPoint({ pointId }))
  const later = useLater()
  watch(point, () => {
    void preview.load()
    // The page itself stands first.
    later(1000, () => [album, neighbours, posts].forEach(({ load }) => void load()))
  })

  const photos = computed(() => {
    const covers = (point.value.masterImageList ?? []).map((imageUrl) => ({ imageUrl, type: 1 }))
    // The covers come once more.
    const shown = new Set<string>()
    return [...covers, ...(preview.data.value ?? [])].filter(
      ({ imageUrl }) => !shown.has(imageUrl) && shown.add(imageUrl),
    )
  })

  const isSigned = ref(false)
  on('POINT_SIGN_STATUS', (_, id) => id === pointId && (isSigned.value = true))
  const signStatus = computed(() => {
    if (isSigned.value) return 1
    return mayLocate.value ? point.value.signStatus : unknownPlace
  })

  /** The rider has checked in without a tap. */
  const signedIn = ref(false)
  const signIn = useAction(
    async ({ wait }) => {
      const { code, data } = await wait(motorPoint.setMotorPointSignIn(at()))
      if (code !== 200 || data.status !== 1) return
      isSigned.value = true
      signedIn.value = true
    },
    { aside: true },
  )
  if (query.autoSignIn && store.isLogin)
    useLater()(1000, () => {
      if (content.data.value && signStatus.value === 0 && position.value) void signIn()
    })

  const openSignIn = useAction(async ({ wait }) => {
    if (!store.isLogin) return startLogin()
    const place = await wait(askPosition())
    if (!place) return
    position.value = place
    void openPage('pages/moto-point/ponit-signin', {
      pointId,
      pointLocation: JSON.stringify(place),
      ponitData: JSON.stringify({ name: point.value.name, ...point.value.motorLocation }),
      ponitIsShow: true,
    })
  })

  return {
    pointId,
    point,
    content,
    position,
    signStatus,
    signedIn,
    photos,
    openSignIn,
    album: computed(() => album.data.value?.dataList ?? []),
    neighbours: neighbours.data,
    posts: posts.data,
  }
}
