import { onScopeDispose, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { startLogin } from '@/api/session'
import { $permission } from '@/common/permission'
import { askPosition, findPosition } from '@/common/position'
import { useContentRecord } from '@/components/article/content_record'
import { on, onShow, openPage, usePage } from '@/runtime'
import { store } from '@/store'
import type { ContentCard } from '@/types/card'
import type { AlbumPhoto } from '@/types/media'
import type { MotorPointDetail, PointPhoto } from '@/types/point'
import type { MotorPointCard } from '@/types/riding'

const { motorPoint } = $openApi
/** The page may not know where the rider is. */
const unknownPlace = 3

/** A riding point, what belongs to it, and the rider's check-in there. */
export function usePointPage() {
  const { query } = usePage()
  const pointId = Number(query.id)
  const position = shallowRef<{ latitude: number; longitude: number }>()
  const signStatus = ref<number>()
  const photos = shallowRef<PointPhoto[]>([])
  const album = shallowRef<AlbumPhoto[]>([])
  const neighbours = shallowRef<MotorPointCard[]>([])
  const posts = shallowRef<ContentCard[]>([])

  const at = () => ({ pointId, latitude: '', longitude: '', ...position.value })
  const timers = new Set<ReturnType<typeof setTimeout>>()
  onScopeDispose(() => timers.forEach(clearTimeout))
  const later = (act: () => void) => timers.add(setTimeout(act, 1000))

  let turn = 0
  async function ask() {
    const mine = ++turn
    position.value = (await findPosition()) ?? position.value
    const answer = await motorPoint.getMotorPointDetail(at())
    if (answer.code !== 200 || mine !== turn) return answer
    const { signStatus: status, masterImageList = [] } = answer.data
    signStatus.value = (await $permission.judgePermissionLocation()) ? status : unknownPlace
    const covers = masterImageList.map((imageUrl) => ({ imageUrl, type: 1 }))
    photos.value = covers
    void loadPhotos(covers, mine)
    // The page itself stands first.
    later(() => mine === turn && void loadRest())
    return answer
  }

  async function loadPhotos(covers: PointPhoto[], mine: number) {
    const { code, data } = await motorPoint.getMotoPointPreImageList({ pointId })
    if (code !== 200 || mine !== turn) return
    // The covers come once more.
    const shown = new Set<string>()
    photos.value = [...covers, ...data].filter(
      ({ imageUrl }) => !shown.has(imageUrl) && shown.add(imageUrl),
    )
  }

  const loadRest = () =>
    Promise.all([
      motorPoint.getAlbumByPoint({ pointId, page: 1, size: 20 }).then(({ code, data }) => {
        if (code === 200) album.value = data.dataList
      }),
      motorPoint.getLinkPointListV2(at()).then(({ data }) => (neighbours.value = data ?? [])),
      motorPoint.getArticleByPoint({ pointId }).then(({ data }) => (posts.value = data ?? [])),
    ])

  const start: MotorPointDetail = {
    pointId,
    articleId: 0,
    articleType: 'MOTOR_POINT',
    name: '',
    pointType: 0,
    motorLocation: {},
    signStatus: 0,
  }
  const { record: point, state, load } = useContentRecord(start, ask)
  onShow(() => $permission.refreshPermissionLocation({ type: 1, success: load }))

  on('POINT_SIGN_STATUS', (status, id) => {
    if (id === pointId) signStatus.value = status
  })

  on('pointScored', (id) => id === pointId && void load())

  /** The rider has checked in without a tap. */
  const signedIn = ref(false)
  async function signIn() {
    if (signStatus.value !== 0 || !position.value) return
    const { code, data } = await motorPoint.setMotorPointSignIn(at())
    if (code !== 200 || data.status !== 1) return
    signStatus.value = 1
    signedIn.value = true
  }
  if (query.autoSignIn && store.isLogin) later(() => void signIn())

  async function openSignIn() {
    if (!store.isLogin) return startLogin()
    const place = await askPosition()
    if (!place) return
    position.value = place
    await openPage('pages/moto-point/ponit-signin', {
      pointId,
      pointLocation: JSON.stringify(place),
      ponitData: JSON.stringify({ name: point.value.name, ...point.value.motorLocation }),
      ponitIsShow: true,
    })
  }

  return {
    pointId,
    point,
    state,
    load,
    position,
    signStatus,
    signedIn,
    photos,
    album,
    neighbours,
    posts,
    openSignIn,
  }
}
