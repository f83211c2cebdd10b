import { $openPage } from '@/common/open_page'
import { openPage, showToast } from '@/runtime'

/** Opens the circle of a model, or with a query one part of it; some models have none. */
export function openModelCircle(circleId?: number, query?: Record<string, string>) {
  if (!circleId || circleId < 0) return showToast('该车型暂无圈子哦！')
  if (!query) return $openPage.openCircleDetail(circleId)
  void openPage('pages/moto-circle/detail', { id: circleId, ...query })
}
