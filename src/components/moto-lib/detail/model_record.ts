import { computed, watch } from 'vue'
import { $api } from '@/api/api'
import { useAnswer } from '@/common/asking/answer'
import { $db } from '@/common/db_api'
import { usePage } from '@/runtime'
import type { MotorModelInfo, MotorModelRow } from '@/types/model'
import { completeParams } from './model_texts'

const blank = (name: string) => ({ name, value: '-' })

/** Shown until the record has come. */
const placeholder: MotorModelInfo = {
  modelId: 0,
  modelName: '',
  brandId: 0,
  brandName: '品牌',
  reviewScoreStr: '0.0',
  motorParams: ['坐高', '整备质量', '油箱容量', '排量'].map(blank),
  // One test keeps the strip's place; its rating is none of those that the strip lights.
  motorTestValueList: [{ name: '', value: '', unit: '', rank: 0, rating: 'rating' }],
}

/** The model of a page; until its record has come, the data from the opener. */
export function useModelRecord() {
  const page = usePage()
  const modelId = Number(page.query.id)
  const { initDate } = page.data as { initDate?: MotorModelRow }
  const known: MotorModelInfo = initDate
    ? {
        ...placeholder,
        modelName: initDate.modelName ?? '',
        brandName: initDate.brandName ?? '',
        energyType: initDate.energyType,
      }
    : placeholder
  const record = useAnswer(() => $api.motorModelInfoV4({ modelId }))
  const model = computed((): MotorModelInfo => {
    const data = record.data.value
    if (!data) return known
    return { ...data, motorParams: completeParams(data.motorParams ?? [], data.energyType) }
  })
  /** Adds the model to the rider's history, with a smaller picture. */
  function remember({ modelId, modelName, modelImage }: MotorModelInfo) {
    const preview = modelImage?.replace('!model_image', '!preview_w350')
    void $db.setBrowseModelRecord(modelId, modelName, preview)
  }
  watch(record.data, (data) => remember(data!), { once: true })

  return { modelId, model, record }
}
