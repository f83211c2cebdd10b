/*
 * Builds the tabs of models offered for one kind of vehicle, each pairing an answer with what
 * choosing the tab sets off. The hot models come first for both kinds; favourites and seen models
 * join them only where `vehicleKinds` says so. Choosing a tab moves `current` and then calls that
 * tab's own `onChoose`.
 */
import { computed, ref } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { known, mapped, useAnswer, type Loaded } from '@/common/asking/answer'
import { $db } from '@/common/db_api'
import { shuffled } from '@/common/rows/shuffled'
import { on } from '@/runtime'
import { store } from '@/store'
import type { GridModel } from './moto-model-grid4.vue'
import { vehicleKinds, type VehicleKind } from './vehicle_kinds'

interface Tab {
  name: string
  answer: Loaded<GridModel[]>
  /** Told to a rider who has none yet. */
  emptyText?: string
  onChoose: () => unknown
}

/** Popular models, shuffled once. */
function useHotModels(index: number): Tab {
  let models: GridModel[] | undefined
  // Once `models` is set, a later answer gives back that same array and its own rows are dropped,
  // so the cards keep their order.
  const answer = useAnswer(() =>
    mapped($openApi.motorLib.getRecommendModelV2({ index }), (all) => (models ??= shuffled(all))),
  )
  return { name: '热门车型', answer, onChoose: answer.retry }
}

function useFavourites(): Tab {
  const answer = useAnswer<GridModel[] | undefined>(async () => {
    // A guest's favourites aren't asked for; the `undefined` becomes an empty list in `data`
    // below.
    if (!store.isLogin) return known(undefined)
    return mapped($api.getMotoFav({ page: 1, size: 8 }), ({ motorModelList }) =>
      motorModelList.map((model) => ({
        ...model,
        modelImageUrl: model.preViewImageUrl || model.modelImageUrl,
      })),
    )
  })
  for (const event of ['setFavor', 'delFavor'] as const)
    on(event, ({ articleType }) => articleType === 'MOTOR_MODEL' && void answer.reload())
  // Only a guest has none for certain before an answer.
  const data = computed(() => answer.data.value ?? (store.isLogin ? undefined : []))
  return {
    name: '我的收藏',
    answer: { ...answer, data },
    emptyText: '快去关注车型吧',
    onChoose: answer.retry,
  }
}

function useSeenModels(): Tab {
  const answer = useAnswer(async () => {
    const visits = await $db.getBrowseModelRecordList(8)
    return known(visits.map(({ modelImage, ...row }) => ({ ...row, modelImageUrl: modelImage })))
  })
  // Nothing here listens for new visits, so choosing the tab reloads the list, where the other
  // tabs call `retry`.
  return { name: '历史浏览', answer, emptyText: '暂无内容', onChoose: answer.reload }
}

/** Models in tabs: popular ones, and the rider's own. */
export function useOfferedModels(kind: VehicleKind) {
  const { recommended, hasOwnModels } = vehicleKinds[kind]
  const tabs = [useHotModels(recommended)]
  if (hasOwnModels) tabs.push(useFavourites(), useSeenModels())
  const current = ref(0)
  return {
    tabs,
    current,
    // `place` must be an index of `tabs`: 0 to 2 for fuel, only 0 for electric.
    choose(place: number) {
      current.value = place
      tabs[place]!.onChoose()
    },
  }
}
