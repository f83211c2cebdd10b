import { $openApi } from '@/api/open_api'
import { tellLoss } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { showToast, usePage } from '@/runtime'
import type { PointBase } from '@/types/riding'

const { motorPoint } = $openApi
const inReview = 2

/** The rider's own point of that name that nobody has looked at yet. */
async function findCreated(name: string) {
  const size = 20
  for (let page = 1; ; page++) {
    const { code, data } = await motorPoint.getMyBuildPointList({ select: 'CREATE', page, size })
    if (code !== 200) return { code }
    const point = data.dataList.find((row) => row.name === name && row.status === inReview)
    if (point || data.dataList.length < size) return { code, point }
  }
}

/** Creates a point, once, and goes on with its other sections. */
export function useNewPoint(build: () => PointBase | undefined) {
  const page = usePage()
  /** Sent, but the answer was lost: that point may exist. */
  let unanswered = ''

  const goOn = (pointId: number) => page.replace('pages/article-pub/point', { pointId })

  async function create(base: PointBase) {
    if (unanswered) {
      const { code, point } = await findCreated(unanswered).catch(tellLoss)
      if (code !== 200) return
      if (point) return goOn(point.pointId)
    }
    unanswered = base.name
    const { code, data } = await motorPoint.pubPointBase(base).catch(tellLoss)
    if (code === 200) return goOn(data.pointId)
    if (code) unanswered = ''
    else showToast('网络连接失败')
  }

  return oneAtATime(async () => {
    const base = build()
    if (base) await create(base)
  })
}
