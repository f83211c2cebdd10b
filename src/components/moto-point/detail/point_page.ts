/*
 * Loads a riding point and gives its page the refs and actions built around it. The record drives
 * the rest: when it changes, the photo previews are requested at once, and the album, neighbours
 * and posts a second later. The rider's position goes into the request and decides whether the
 * stored check-in status can be believed. A check-in is either sent from here after a second or
 * made on the sign-in page, and events about the same point mark it as signed or reload the
 * record.
 */
import { computed, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { startLogin } from '@/api/session'
import { useAction } from '@/common/asking/action'
import { useChoice } from '@/common/asking/answer'
import { useLater } from '@/common/timing/later'
import { $permission } from '@/common/permission'
import { askPosition, usePosition } from '@/common/places/position'
import { useContentRecord } from '@/components/article/content_record'
import { on, onShow, openPage, usePage } from '@/runtime'
import { store } from '@/store'
import type { MotorPointDetail } from '@/types/point'

const { motorPoint } = $openApi
/** Values of `signStatus`; it is unknown without the rider's position. */
const mayCheckIn = 0
const hasCheckedIn = 1
const unknown = 3

/** A riding point, its photos, posts and neighbours, and the rider's check-in there. */
export function usePointPage() {
  const { query, data } = usePage()
  const pointId = Number(query.id)
  // `content` is declared further down, so this callback must not run before this function has got
  // past that declaration.
  const { position, locate } = usePosition(() => content.reload())
  // The position is spread last and so overrides the empty strings; without one, both coordinates
  // are sent as ''.
  const fromHere = () => ({ pointId, latitude: '', longitude: '', ...position.value })

  const unknownPoint: MotorPointDetail = {
    pointId,
    articleId: 0,
    articleType: 'MOTOR_POINT',
    name: '',
    pointType: 0,
    motorLocation: {},
    signStatus: mayCheckIn,
  }
  const { record: point, ...content } = useContentRecord(unknownPoint, async () => {
    await locate()
    return motorPoint.getMotorPointDetail(fromHere())
  })
  onShow($permission.offerLocationOnce)
  on('pointVisited', (id) => {
    // The comparison is strict and `pointId` is a number here, so an event that carries the id as
    // text is ignored.
    if (id === pointId) void content.reload()
  })

  const preview = useChoice(() => motorPoint.getMotoPointPreImageList({ pointId }))
  const album = useChoice(() => motorPoint.getAlbumByPoint({ pointId, page: 1, size: 20 }))
  const neighbours = useChoice(() => motorPoint.getLinkPointListV2(fromHere()))
  const posts = useChoice(() => motorPoint.getArticleByPoint({ pointId }))
  const loadLater = useLater()
  watch(point, () => {
    void preview.load()
    // After the page itself has been drawn.
    loadLater(1000, () => {
      void album.load()
      void neighbours.load()
      void posts.load()
    })
  })

  const photos = computed(() => {
    const covers = (point.value.masterImageList ?? []).map((imageUrl) => ({ imageUrl, type: 1 }))
    const all = [...covers, ...(preview.data.value ?? [])]
    // The server sends the covers among the others once more.
    const firstOf = (url: string) => all.findIndex(({ imageUrl }) => imageUrl === url)
    // Keeps the first entry of a URL. Covers [a] and previews [a, b] make a, a, b at 0, 1, 2; the
    // second a has its first place at 0, not 1, and goes, so the cover's entry stays.
    return all.filter(({ imageUrl }, index) => firstOf(imageUrl) === index)
  })

  const isSigned = ref(false)
  on('POINT_SIGN_STATUS', (_, id) => {
    if (id === pointId) isSigned.value = true
  })
  on('dayChanged', () => (isSigned.value = false))
  const signStatus = computed(() => {
    if (isSigned.value) return hasCheckedIn
    const { signStatus: told } = point.value
    // Without a position only a stored 1 is believed; a stored 0 becomes 3, so nobody is offered a
    // check-in from an unknown place.
    return position.value || told === hasCheckedIn ? told : unknown
  })

  /** Tells the rider that the page has checked him in by itself. */
  const showsSignedIn = ref(false)
  const signIn = useAction(
    async ({ wait }) => {
      // Anew: the page may have been shown with his former place.
      const place = await wait(askPosition({ isBest: true }))
      if (!place) return
      const { code, data } = await wait(motorPoint.setMotorPointSignIn({ pointId, ...place }))
      if (code !== 200 || data.status !== 1) return
      isSigned.value = true
      showsSignedIn.value = true
    },
    { aside: true },
  )
  const signInLater = useLater()
  if (data.autoSignIn && store.isLogin)
    signInLater(1000, () => {
      // The placeholder record also says `mayCheckIn`, so the status alone would pass before the
      // server has answered. The test runs once, and a record that arrives later starts no
      // check-in.
      const isLoaded = content.data.value !== undefined
      if (isLoaded && position.value && signStatus.value === mayCheckIn) void signIn()
    })

  const openSignIn = useAction(
    async ({ wait }) => {
      if (!store.isLogin) return startLogin()
      const place = await wait(askPosition({ isBest: true }))
      if (!place) return
      // `useCheckIn` and `useScoreForm` read parameters of these names from their page's query, so
      // a key renamed here has to be renamed there.
      void openPage('pages/moto-point/ponit-signin', {
        pointId,
        pointLocation: place,
        ponitData: { ...point.value.motorLocation, name: point.value.name },
        ponitIsShow: true,
      })
    },
    { text: '正在定位...' },
  )

  return {
    pointId,
    point,
    content,
    position,
    signStatus,
    showsSignedIn,
    photos,
    openSignIn,
    album: computed(() => album.data.value?.dataList ?? []),
    neighbours: neighbours.data,
    posts: posts.data,
  }
}
