import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $db } from '@/common/db_api'
import { useModelRecord } from '@/components/moto-lib/detail/model_record'
import { mount } from './mount'

test('a lost model can be asked for again; its visit is recorded once it stands', async () => {
  const data = { modelId: 7, modelName: '烈风', brandId: 1, brandName: 'KORVANT' }
  const ask = vi.spyOn($api, 'motorModelInfoV4').mockRejectedValueOnce(new Error('offline'))
  const record = vi.spyOn($db, 'setBrowseModelRecord').mockResolvedValue(undefined as any)
  let opened!: ReturnType<typeof useModelRecord>
  await mount({ setup: () => ((opened = useModelRecord()), () => null) }, {}, { id: '7' })
  await expect.poll(() => opened.record.failed.value).toBe('lost')
  expect(opened.model.value.brandName).toBe('品牌')
  expect(record).not.toHaveBeenCalled()

  const modelImage = 'a.jpg!model_image'
  ask.mockResolvedValue({ code: 200, message: '', data: { ...data, modelImage } })
  await opened.record.reload()
  await opened.record.reload()
  expect(opened.model.value.modelName).toBe('烈风')
  expect(record).toHaveBeenCalledExactlyOnceWith(7, '烈风', 'a.jpg!preview_w350')
})
