import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/action'
import { findInPages } from '@/common/find_in_pages'
import { sendOnce } from '@/common/send_once'
import { usePage } from '@/runtime'
import type { PointBase } from '@/types/riding'

const { motorPoint } = $openApi
const inReview = 2

/** Creates a point, and goes on with its other sections. */
export function useNewPoint(build: () => PointBase | void) {
  const page = usePage()

  const create = sendOnce<PointBase, { pointId: number }>({
    send: motorPoint.pubPointBase,
    find: ({ name }) =>
      findInPages(
        (query) => motorPoint.getMyBuildPointList({ ...query, select: 'CREATE' }),
        (row) => row.name === name && row.status === inReview,
      ),
    async change({ pointId }, base) {
      const motorPointEditBaseReq = { ...base, pointId }
      const answer = await motorPoint.editPoint({ pointId, motorPointEditBaseReq })
      return { ...answer, data: { pointId } }
    },
  })

  return useAction(async ({ ask }) => {
    const base = build()
    if (!base) return
    const { pointId } = await ask(create(base))
    void page.replace('pages/article-pub/point', { pointId })
  })
}
