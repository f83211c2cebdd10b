import { $openApi } from '@/api/open_api'
import { findInPages } from '@/common/find_in_pages'
import { tellLoss } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { showToast, usePage } from '@/runtime'
import type { PointBase } from '@/types/riding'

const { motorPoint } = $openApi
const inReview = 2

/** The rider's own point of that name that nobody has looked at yet. */
const findCreated = (name: string) =>
  findInPages(
    (page) => motorPoint.getMyBuildPointList({ ...page, select: 'CREATE' }),
    (row) => row.name === name && row.status === inReview,
  )

/** Creates a point, once, and goes on with its other sections. */
export function useNewPoint(build: () => PointBase | undefined) {
  const page = usePage()
  /** Sent, but the answer was lost: that point may exist. */
  let unanswered = ''

  const goOn = (pointId: number) => page.replace('pages/article-pub/point', { pointId })

  async function create(base: PointBase) {
    if (unanswered) {
      const { code, row } = await findCreated(unanswered).catch(tellLoss)
      if (code !== 200) return
      if (row) return goOn(row.pointId)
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
