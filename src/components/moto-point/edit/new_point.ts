/*
 * Creates a point and then replaces the page with the one for its other sections. `sendOnce` is
 * given the means to send the facts, to list the rider's own points, to find the one that a lost
 * try has added, and to change it, so that trying again needn't create a second point.
 */
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/api/refusal'
import { askThen, useAction } from '@/common/asking/action'
import { allPages } from '@/common/asking/all_pages'
import { known, mapped } from '@/common/asking/answer'
import { sameText } from '@/common/texts/same_text'
import { findAdded, sendOnce } from '@/common/asking/send_once'
import { usePage } from '@/runtime'
import type { MotorPointCard, PointBase } from '@/types/riding'

const { motorPoint } = $openApi

const readIsInReview = (pointId: number) =>
  mapped(motorPoint.getEditPointStatus({ pointId }), (status) => status.pointBaseStatus === 2)

/** Creates a point, and goes on with its other sections. */
export function useNewPoint(build: () => PointBase | void) {
  const page = usePage()

  const create = sendOnce<PointBase, { pointId: number }, MotorPointCard[]>({
    send: motorPoint.pubPointBase,
    look: () => allPages((query) => motorPoint.getMyBuildPointList({ ...query, select: 'CREATE' })),
    find: (now, before, { name }) =>
      findAdded(
        now,
        before,
        ({ pointId }) => pointId,
        (point) => sameText(point.name, name),
      ),
    // The rider may have altered the form since the lost try, so the point found gets the facts as
    // they are now.
    async change({ pointId }, base) {
      const motorPointEditBaseReq = { ...base, pointId }
      const answer = await motorPoint.editPoint({ pointId, motorPointEditBaseReq })
      // The server takes no changes while it reviews the first facts; the point exists all the
      // same.
      if (answer.code && answer.code !== 200 && (await readIsInReview(pointId)).data) {
        // `known` puts an answer with the id in place of the refusal, so the rider sees the notice
        // and still goes on to the other sections.
        showRefusal(answer, '正在审核中，无法编辑，请等待审核完毕')
        return known({ pointId })
      }
      // The id replaces the edit's own data because the page change reads it; the code stays, so a
      // refusal remains one.
      return { ...answer, data: { pointId } }
    },
  })

  return useAction(
    async (steps) => {
      const base = build()
      if (!base) return
      await askThen(steps, create(base), ({ pointId }) =>
        page.replace('pages/article-pub/point', { pointId }),
      )
    },
    { whenLeft: () => '打卡点可能没有提交成功，请查看后重试' },
  )
}
