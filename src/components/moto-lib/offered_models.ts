import { computed, ref, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { known, useAnswer, type Loaded } from '@/common/answer'
import { $db } from '@/common/db_api'
import { shuffled } from '@/common/shuffled'
import { on } from '@/runtime'
import { store } from '@/store'
import type { GridModel } from './moto-model-grid4.vue'
import { vehicleKinds, type VehicleKind } from './vehicle_kinds'

/** Popular models, shuffled once. */
function useHotModels(recommended: number) {
  const { data, failed, retry, reload } = useAnswer(() =>
    $openApi.motorLib.getRecommendModelV2({ index: recommended }),
  )
  const models = ref<GridModel[]>([])
  watch(data, (all) => (models.value = shuffled(all!)), { once: true })
  return { name: '热门车型', models, failed, reload, onChoose: retry }
}

function useFavourites() {
  const { data, failed, retry, reload } = useAnswer(async () =>
    store.isLogin ? $api.getMotoFav({ page: 1, size: 8 }) : known(undefined),
  )
  for (const event of ['setFavor', 'delFavor'] as const)
    on(event, ({ articleType }) => articleType === 'MOTOR_MODEL' && void reload())
  const models = computed(() =>
    (data.value?.motorModelList ?? []).map((model): GridModel => ({
      ...model,
      modelImageUrl: model.preViewImageUrl || model.modelImageUrl,
    })),
  )
  const isEmpty = () => !store.isLogin || (!!data.value && !models.value.length)
  return { name: '我的收藏', models, failed, reload, isEmpty, onChoose: retry }
}

function useSeenModels() {
  const { data, reload } = useAnswer(async () => known(await $db.getBrowseModelRecordList(8)))
  const models = computed(() =>
    (data.value ?? []).map(({ modelImage, ...row }): GridModel => ({
      ...row,
      modelImageUrl: modelImage,
    })),
  )
  return { name: '历史浏览', models, onChoose: reload }
}

interface Tab {
  name: string
  models: { readonly value: GridModel[] }
  failed?: Loaded<unknown>['failed']
  reload?: () => unknown
  isEmpty?: () => boolean
  onChoose: () => unknown
}

/** Models in tabs: popular ones, and the rider's own. */
export function useOfferedModels(kind: VehicleKind) {
  const { recommended, hasOwnModels } = vehicleKinds[kind]
  const tabs: Tab[] = [useHotModels(recommended)]
  if (hasOwnModels) tabs.push(useFavourites(), useSeenModels())
  const current = ref(0)
  const tab = computed(() => tabs[current.value]!)

  return {
    names: tabs.map(({ name }) => name),
    current,
    shown: computed(() => tab.value.models.value),
    failed: computed(() => tab.value.failed?.value),
    reload: () => tab.value.reload?.(),
    /** The rider has none yet. */
    isEmpty: computed(() => !!tab.value.isEmpty?.()),
    choose(place: number) {
      current.value = place
      tab.value.onChoose()
    },
  }
}
