/*
 * Lists what can be done with a version and opens the page of a chosen action. Both parts rest on
 * the keys in `actions`: `versionActions` looks for them among the names in `operateList`, and
 * `openVersionAction` picks the page by them.
 */
import { openPage } from '@/runtime'
import type { VersionDetail } from '@/types/compare'
import { openModelCircle } from '../moto-lib/detail/open_model_circle'

const actions = [
  { key: 'motorCircle', icon: '\ue681', name: '车友圈' },
  { key: 'motorParams', icon: '\ue657', name: '参数配置' },
  { key: 'motorManual', icon: '\ue641', name: '视频说明书' },
  { key: 'motorPriceCount', icon: '\ue656', name: '购车计算' },
  { key: 'motorCircleIssue', icon: '\ue658', name: '互助问答' },
] as const
/**
 * Derived from the list, so an action added there without an entry in `opened` doesn't compile.
 */
type Key = (typeof actions)[number]['key']

/** The actions of a version; unavailable ones are listed with `display: false`. */
export const versionActions = ({ operateList }: VersionDetail) =>
  actions.map((action) => ({
    ...action,
    display: !!operateList?.some(({ name }) => name === action.key),
  }))

export function openVersionAction(key: Key, { motorId, modelId, circleId = 0 }: VersionDetail) {
  // Functions, so that only the chosen page is opened.
  const opened: Record<Key, () => unknown> = {
    motorCircle: () => openModelCircle(circleId),
    motorParams: () => openPage('pages/moto-lib/model-params', { motorId }),
    motorManual: () => openPage('pages/moto-lib/model-repository', { modelId }),
    motorPriceCount: () => openPage('pages/moto-lib/model-price-count', { motoId: motorId }),
    motorCircleIssue: () => openModelCircle(circleId, { IsJumpIssue: 'true' }),
  }
  void opened[key]()
}
