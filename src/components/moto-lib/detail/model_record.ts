import { shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { $db } from '@/common/db_api'
import { usePage } from '@/runtime'
import { store } from '@/store'
import type { MotorModelInfo, MotorModelRow } from '@/types/model'
import { completeParams } from './model_texts'

const blank = (name: string) => ({ name, value: '-' })

/** Stands until the record has come. */
const placeholder: MotorModelInfo = {
  modelId: 0,
  modelName: '',
  brandId: 0,
  brandName: '品牌',
  reviewScoreStr: '0.0',
  motorParams: ['坐高', '整备质量', '油箱容量', '排量'].map(blank),
  motorTestValueList: [{ name: '', value: '', unit: '', rank: 0, rating: 'rating' }],
}

/** The model of a page; `lost` when no answer came, `gone` when there is no such model. */
export function useModelRecord() {
  const page = usePage()
  const modelId = Number(page.query.id)
  const { initDate } = page.data as { initDate?: MotorModelRow }
  const model = shallowRef<MotorModelInfo>({
    ...placeholder,
    ...(initDate && {
      modelName: initDate.modelName ?? '',
      brandName: initDate.brandName ?? '',
      energyType: initDate.energyType,
    }),
  })
  const state = shallowRef<'loading' | 'loaded' | 'lost' | 'gone'>('loading')

  async function load() {
    const isFirst = state.value !== 'loaded'
    if (isFirst) state.value = 'loading'
    const answer = await $api.motorModelInfoV4({ modelId }).catch((error) => {
      console.log('model', error)
    })
    if (answer?.code === 200) {
      const { data } = answer
      const motorParams = completeParams(data.motorParams ?? [], data.energyType)
      model.value = { ...data, motorParams }
      state.value = 'loaded'
      const picture = data.modelImage?.replace('!model_image', '!preview_w350')
      if (isFirst) void $db.setBrowseModelRecord(data.modelId, data.modelName, picture)
    } else if (isFirst) state.value = answer ? 'gone' : 'lost'
  }
  void load()
  // Another rider has other favourites.
  watch(() => store.token, load)

  return { modelId, model, state, load }
}
