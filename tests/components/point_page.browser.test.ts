import { beforeEach, expect, test, vi } from 'vitest'
import { CallFailure } from '@/api/client'
import { $motoApi } from '@/api/moto_api'
import { $openApi } from '@/api/open_api'
import PointAlbum from '@/components/moto-point/detail/point-album.vue'
import { remarkNodes, remarkText } from '@/components/moto-point/remark'
import { useCheckIn, useScoreForm } from '@/components/moto-point/score_form'
import PointDetail from '@/pages/article-detail/point-detail.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { blankPicture, emit, on, openPage, stackRoutes, topPage } from '@/runtime'
import { store } from '@/store'
import type { MotorPointDetail } from '@/types/point'
import { mount } from './mount'

vi.mock('@/platform/location')

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
const { motorPoint } = $openApi
// A picture that is there: one that can't be had is replaced.
const cover = `${blankPicture}#cover`
const here = { latitude: 30.27, longitude: 120.15 }

beforeEach(() => {
  vi.restoreAllMocks()
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  vi.mocked(getLocation).mockResolvedValue({ ok: true, accuracy: 20, ...here })
  const list = { dataList: [], total: 0 }
  vi.spyOn(motorPoint, 'getMotoPointPreImageList').mockResolvedValue(
    ok([
      { imageUrl: '/b.jpg', type: 3 },
      { imageUrl: cover, type: 1 },
    ]),
  )
  vi.spyOn(motorPoint, 'getAlbumByPoint').mockResolvedValue(ok(list))
  vi.spyOn(motorPoint, 'getLinkPointListV2').mockResolvedValue(ok([]))
  vi.spyOn(motorPoint, 'getArticleByPoint').mockResolvedValue(ok([]))
})

const point: MotorPointDetail = {
  pointId: 71,
  articleId: 71,
  articleType: 'MOTOR_POINT',
  name: '垭口',
  pointType: 1,
  motorLocation: {},
  signStatus: 0,
  masterImageList: [cover],
  imageClassList: [1, 3],
  // As of a point that nobody has edited.
  pointBuildSummary: { completeRate: 60 },
}

async function open(record: Partial<MotorPointDetail> = {}, data = {}) {
  const ask = vi
    .spyOn(motorPoint, 'getMotorPointDetail')
    .mockImplementation(async () => ok({ ...point, ...record }))
  const { host } = await mount(PointDetail, {}, { id: '71' }, data)
  const state = () => host.querySelector('footer .sign')!.textContent!.replace(/\s/g, '')
  await vi.waitFor(() => expect(host.querySelector('h1')?.textContent).toBe('垭口'))
  return { host, ask, state }
}

test('a point shows each photo once, the covers first, and a check-in made there', async () => {
  const { host, state } = await open({ signStatus: 2 })
  await vi.waitFor(() => expect(host.querySelector('.count')?.textContent).toContain('1/2'))
  // Until it has loaded an empty picture stands for it.
  await expect.poll(() => host.querySelector('.photos img')!.getAttribute('src')).toBe(cover)
  expect(state()).toBe('无法打卡打卡点距离过远')
  emit('POINT_SIGN_STATUS', 1, 72)
  emit('POINT_SIGN_STATUS', 1, 71)
  await vi.waitFor(() => expect(state()).toBe('已打卡今日已打卡'))
  emit('dayChanged')
  await vi.waitFor(() => expect(state()).toBe('无法打卡打卡点距离过远'))
})

test.each([
  ['granted', 0, 1],
  ['granted', 1, 0],
  ['denied', 0, 0],
] as const)(
  '%s and in state %i, the page checks in %i times by itself',
  async (may, status, times) => {
    playPermission('ACCESS_FINE_LOCATION', may)
    vi.spyOn(store, 'isLogin', 'get').mockReturnValue(true)
    const signIn = vi
      .spyOn(motorPoint, 'setMotorPointSignIn')
      .mockResolvedValue(ok({ status: 1, message: '' }))
    await open({ signStatus: status }, { autoSignIn: true })
    const there = { latitude: 30.28, longitude: 120.16 }
    vi.mocked(getLocation).mockResolvedValue({ ok: true, accuracy: 20, ...there })
    // The other lists are asked for right after it.
    await vi.waitFor(() => expect(motorPoint.getArticleByPoint).toHaveBeenCalled())
    if (times) await vi.waitFor(() => expect(document.body.textContent).toContain('垭口 打卡成功'))
    else await new Promise((resolve) => setTimeout(resolve, 50))
    expect(signIn.mock.calls).toEqual(
      Array.from({ length: times }, () => [{ pointId: 71, ...there }]),
    )
  },
)

test('keys come with the record of the point', async () => {
  let answer = () => {}
  vi.spyOn(motorPoint, 'getMotorPointDetail').mockImplementation(
    () => new Promise((resolve) => (answer = () => resolve(ok(point)))),
  )
  const { host } = await mount(PointDetail, {}, { id: '71' })
  const team = () => host.querySelector<HTMLElement>('footer .team')
  await vi.waitFor(() => expect(motorPoint.getMotorPointDetail).toHaveBeenCalled())
  expect(team()).toBeNull()
  answer()
  await vi.waitFor(() => expect(team()).not.toBeNull())
  team()!.click()
  await vi.waitFor(() => expect(stackRoutes()).toHaveLength(2))
})

test.each([
  [3, 3],
  [5, 3],
  [6, 6],
  [9, 9],
  [12, 3],
])('an album of %i photos shows %i', async (count, shown) => {
  const photo = { imageUrl: '', imageWidth: 1, imageHeight: 1, articleId: 1, type: 'CIRCLE' }
  const { host } = await mount(PointAlbum, {
    photos: Array.from({ length: count }, () => photo),
    pointId: 71,
  })
  expect(host.querySelectorAll('.photos button')).toHaveLength(shown)
})

test('the markup in an introduction draws nothing but texts and safe pictures', () => {
  const typed =
    '一<b onclick="x()">二</b>\n三<script>四</script><img src=x onerror=alert(1)><img src="https://a/b.jpg">a < b'
  expect(remarkText(typed)).toBe('一二\n三a < b')
  const drawn = remarkNodes(typed).map((node) =>
    typeof node === 'string' ? node : [node.type, node.props],
  )
  expect(drawn.filter(Boolean)).toEqual([
    '一',
    ['b', null],
    '\n三',
    ['img', { src: 'https://a/b.jpg', alt: '', loading: 'lazy' }],
    'a < b',
  ])
})

async function openScore() {
  let score!: ReturnType<typeof useScoreForm> & { checkIn: ReturnType<typeof useCheckIn> }
  const query = {
    pointId: '71',
    pointLocation: JSON.stringify(here),
    ponitData: JSON.stringify({ locationId: 5, name: '垭口' }),
    ponitIsShow: 'true',
  }
  const setup = () => {
    score = { ...useScoreForm(), checkIn: useCheckIn() }
    return () => null
  }
  await mount({ setup }, {}, query)
  return score
}

test('a check-in that was lost goes out from where the rider is by then', async () => {
  const signIn = vi
    .spyOn(motorPoint, 'setMotorPointSignIn')
    .mockRejectedValueOnce(new CallFailure('timeout'))
    .mockResolvedValue(ok({ status: 3, message: '太远了' }))
  const { checkIn } = await openScore()
  await vi.waitFor(() => expect(checkIn.failed.value).toBe('lost'))
  const away = { latitude: 31, longitude: 121 }
  vi.mocked(getLocation).mockResolvedValue({ ok: true, accuracy: 20, ...away })
  await checkIn.reload()
  expect(signIn.mock.calls.map(([sent]) => sent)).toMatchObject([here, away])
})

test.each([
  ['as it was', '这里有六个字', 1],
  ['changed, in the place of the former', '这里有七个字了', 2],
])('a score whose answer was lost stands once, %s', async (_, content, times) => {
  vi.spyOn(motorPoint, 'setMotorPointSignIn').mockResolvedValue(ok({ status: 1, message: '' }))
  const scores = vi.spyOn(motorPoint, 'getMotoPointScoreList')
  scores.mockResolvedValue(ok({ dataList: [] }))
  const publish = vi
    .spyOn(motorPoint, 'setMotopubPointScore')
    .mockRejectedValueOnce(new CallFailure('timeout'))
    .mockResolvedValue(ok({ articleId: 9 }))
  const remove = vi.spyOn($motoApi, 'delArticle').mockImplementation(async () => {
    scores.mockResolvedValue(ok({ dataList: [] }))
    return ok(null)
  })
  const score = await openScore()
  score.stars.value = 5
  score.form.content = '这里有六个字'
  score.pictures.push({ url: '/a.jpg', status: 'success', message: '' })
  await score.publish()
  const sent = {
    id: 9,
    type: 'CIRCLE',
    title: '',
    content: '这里有六个字',
    authorInfo: { ...store.userInfo, name: '' },
    expandCircleArticle: { score: '10' },
  }
  scores.mockResolvedValue(ok({ dataList: [sent] }))
  score.form.content = content
  await score.publish()
  expect(publish).toHaveBeenCalledTimes(times)
  expect(remove).toHaveBeenCalledTimes(times - 1)
  await vi.waitFor(() => expect(topPage()!.query.id).toBe('9'))
})

test('a score that is published beneath another page gives way to its post there', async () => {
  vi.spyOn(motorPoint, 'setMotorPointSignIn').mockResolvedValue(ok({ status: 1, message: '' }))
  vi.spyOn(motorPoint, 'getMotoPointScoreList').mockResolvedValue(ok({ dataList: [] }))
  let answer = (_: any) => {}
  const publish = vi
    .spyOn(motorPoint, 'setMotopubPointScore')
    .mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const score = await openScore()
  score.stars.value = 5
  score.form.content = '这里有六个字'
  score.pictures.push({ url: '/a.jpg', status: 'success', message: '' })
  void score.publish()
  await vi.waitFor(() => expect(publish).toHaveBeenCalled())
  await openPage('pages/common/feedback')
  answer(ok({ articleId: 9 }))
  await vi.waitFor(() =>
    expect(stackRoutes().slice(-2)).toEqual([
      'pages/article-detail/circle-article',
      'pages/common/feedback',
    ]),
  )
})

test('a score says what it lacks, and stays when it could not be published', async () => {
  vi.spyOn(motorPoint, 'setMotorPointSignIn').mockResolvedValue(
    ok({ status: 3, message: '太远了' }),
  )
  const publish = vi
    .spyOn(motorPoint, 'setMotopubPointScore')
    .mockRejectedValueOnce(new CallFailure('timeout'))
    .mockResolvedValueOnce(ok({ articleId: 9 }))
  const heard = vi.fn()
  const off = on('POINT_SIGN_STATUS', heard)
  const score = await openScore()
  await vi.waitFor(() => expect(score.checkIn.data.value?.message).toBe('太远了'))
  off()
  expect(heard).not.toHaveBeenCalled()

  vi.spyOn(motorPoint, 'getMotoPointScoreList').mockResolvedValue(ok({ dataList: [] }))
  const says = async (notice: string) => {
    await score.publish()
    await vi.waitFor(() => expect(document.body.textContent).toContain(notice))
  }
  await says('请给打卡点评分哦')
  score.stars.value = 3.5
  score.form.content = '五个字呀'
  await says('正文内容不能少于六个字')
  score.form.content = '这里有六个字'
  await says('请上传至少一张图片')
  score.pictures.push({ url: '/a.jpg', status: 'failed', message: '' })
  await says('有未上传成功的图片')
  expect(publish).not.toHaveBeenCalled()
  score.pictures[0]!.status = 'success'
  await says('网络连接失败')
  await score.publish()
  expect(publish.mock.calls[1]).toEqual(publish.mock.calls[0])
  expect(publish.mock.lastCall).toEqual([
    {
      pointId: 71,
      locationId: 5,
      score: 7,
      title: '',
      content: '这里有六个字',
      imageUrlList: ['/a.jpg'],
    },
  ])
  await vi.waitFor(() => expect(stackRoutes()).toEqual(['pages/article-detail/circle-article']))
})
