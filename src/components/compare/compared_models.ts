/*
 * Offers three named sources of models, each with a `fetch` that takes a page query. Browsed and
 * recommended models arrive as ids, which `models` looks up in one call; favourites come as whole
 * models and only pass through `named`, so that `modelId` is filled in.
 */
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { mapped } from '@/common/asking/answer'
import { $db } from '@/common/db_api'
import { store } from '@/store'
import type { PageQuery } from '@/types/envelope'

/** Servers name a model by `modelId` or by `id`. */
const named = (call: ReturnType<typeof $openApi.motorLib.getModelSimpleInfoByIds>) =>
  mapped(call, ({ motorModelList }) =>
    motorModelList.map(({ id, modelId = id!, ...model }) => ({ ...model, modelId })),
  )
/** Models by their ids, all on one page. */
const models = async (ids: number[]) =>
  ids.length ? named($openApi.motorLib.getModelSimpleInfoByIds({ modelIds: ids.join() })) : []

/** Models that versions can be taken from. */
export const comparedModels = [
  {
    name: '历史浏览',
    async fetch({ page }: PageQuery) {
      // The ids are looked up in one go, so later pages are empty; otherwise the same models would
      // come again.
      if (page > 1) return []
      const visits = await $db.getBrowseModelRecordList(8)
      return models(visits.map(({ modelId }) => modelId))
    },
  },
  {
    name: '我的关注',
    isOwn: true,
    fetch: async (page: PageQuery) => (store.isLogin ? named($api.getMotoFav(page)) : []),
  },
  {
    name: '热门车型',
    async fetch({ page }: PageQuery) {
      if (page > 1) return []
      const { code, data } = await $openApi.motorLib.getRecommendModelV2({ index: 0 })
      // A refusal gives undefined, distinct from the empty list of a later page.
      return code === 200 ? models(data.map(({ modelId }) => modelId)) : undefined
    },
  },
]
