import { computed, ref, shallowReactive, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { useAnswer } from '@/common/answer'
import { $db } from '@/common/db_api'
import { shuffled } from '@/common/shuffled'
import { on, onShow } from '@/runtime'
import { store } from '@/store'
import type { GridModel } from './moto-model-grid4.vue'
import { vehicleKinds, type VehicleKind } from './vehicle_kinds'

const hot = '热门车型'
const favourite = '我的收藏'
const seen = '历史浏览'

/** Models in tabs: those that many look at, and the rider's own. */
export function useOfferedModels(kind: VehicleKind) {
  const { index, isFull } = vehicleKinds[kind]
  const names = isFull ? [hot, favourite, seen] : [hot]
  const models = shallowReactive<Record<string, GridModel[]>>({})
  const current = ref(0)

  const answer = useAnswer(() => $openApi.motorLib.getRecommendModelV2({ index }))
  watch(answer.data, (all) => (models[hot] = shuffled(all!).slice(0, 8)))
  // The tab is never built anew: what didn't come is asked for when it is shown again.
  onShow(() => void (answer.failed.value && answer.load()))

  async function loadFavourites() {
    if (!store.isLogin) return
    const { openId } = store.userInfo
    const { code, data } = await $api.getMotoFav({ page: 1, size: 8 })
    if (code !== 200 || store.userInfo.openId !== openId) return
    models[favourite] = data.motorModelList.map((model) => ({
      ...model,
      modelImageUrl: model.preViewImageUrl || model.modelImageUrl,
    }))
  }
  async function loadSeen() {
    const rows = await $db.getBrowseModelRecordList(8)
    models[seen] = rows.map(({ modelImage, ...row }) => ({ ...row, modelImageUrl: modelImage }))
  }

  const load = (ask: () => Promise<void>) => ask().catch((error) => console.log('models', error))
  if (isFull) {
    void load(loadSeen)
    void load(loadFavourites)
    on('login', () => load(loadFavourites))
  }

  return {
    names,
    current,
    shown: computed(() => models[names[current.value]!] ?? []),
    isFavourites: computed(() => names[current.value] === favourite),
    choose(tab: number) {
      current.value = tab
      if (names[tab] === seen) void load(loadSeen)
    },
  }
}
