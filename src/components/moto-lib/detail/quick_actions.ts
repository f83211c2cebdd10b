/*
 * Lists the shortcuts of a model and opens the page behind each. `quickActions` decides which
 * entries appear and marks through `display` whether the server offers them; `openQuickAction`
 * takes the key of one and goes to its page. The two are tied by `Key`, which is derived from the
 * tables.
 */
import { openPage, showToast } from '@/runtime'
import type { MotorModelInfo } from '@/types/model'
import { openModelCircle } from './open_model_circle'

/**
 * `as const` keeps the keys as literal types; without it `Key` would widen to `string` and the
 * handlers below would no longer be checked for completeness.
 */
const actions = [
  { key: 'motorPrice', icon: '\ue63f', name: '车型报价' },
  { key: 'motorParams', icon: '\ue657', name: '参数配置' },
  { key: 'motorManual', icon: '\ue641', name: '视频说明书' },
  { key: 'motorEngineSound', icon: '\ue655', name: '声浪试听' },
  { key: 'motorQuality', icon: '\ue738', name: '质量反馈' },
  { key: 'motorCircleIssue', icon: '\ue658', name: '互助问答' },
  { key: 'motorPriceCount', icon: '\ue656', name: '购车计算' },
] as const
const linkGoods = { key: 'linkGoods', icon: '\ue7a2', name: '改装升级' } as const
type Key = (typeof actions)[number]['key'] | 'linkGoods'

/** The actions of a model; unavailable ones are shown too. */
export function quickActions(
  { operateList, energyType }: Pick<MotorModelInfo, 'operateList' | 'energyType'>,
  /** The kind of rider; 3 sells parts. */
  riderType?: number,
) {
  // A missing list, a missing entry and an entry with a falsy `isShow` all count as not offered.
  const isOffered = (key: Key) => !!operateList?.some(({ name, isShow }) => name === key && isShow)
  const own = actions
    .filter(({ key }) => energyType !== 'ELECTRIC' || key !== 'motorEngineSound')
    .map((action) => ({ ...action, display: isOffered(action.key) }))
  // The parts entry goes first and doesn't depend on `operateList`.
  return riderType === 3 ? [{ ...linkGoods, display: true }, ...own] : own
}

export function openQuickAction(key: Key, modelId: number, model: MotorModelInfo) {
  const { circleId, energyType } = model
  // The flag reaches the circle page as a query, for example `IsJumpIssue=true`; without a circle
  // a notice names what is lacking.
  const inCircle = (what: string, flag: string) =>
    circleId ? openModelCircle(circleId, { [flag]: 'true' }) : showToast(`该车型暂无${what}`)

  // The `Record` type demands a handler for each `Key`, so a new action doesn't compile until it
  // has one here.
  const open: Record<Key, () => unknown> = {
    motorPrice: () => openPage('pages/moto-lib/model-price', { modelId }),
    motorParams: () => openPage('pages/moto-lib/model-params', { modelId }),
    motorManual: () => openPage('pages/moto-lib/model-repository', { modelId, energyType }),
    motorEngineSound: () =>
      openPage('pages/moto-lib/model-repository', { modelId, IsJumpEngineSound: 'true' }),
    motorQuality: () => inCircle('质量反馈', 'IsJumpQuality'),
    motorCircleIssue: () => inCircle('问答', 'IsJumpIssue'),
    motorPriceCount: () => openPage('pages/moto-lib/model-price-count', { modelId }),
    linkGoods: () =>
      openPage('pages/moto-lib/model-link-goods-preview', {
        modelId,
        motoData: model,
      }),
  }
  void open[key]()
}
