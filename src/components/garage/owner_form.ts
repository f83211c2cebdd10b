/*
 * Holds the state of a form that adds a vehicle or, when the page is given a `motorCertId`, edits
 * one. `load` fills the fields of an existing vehicle, and `recognise` can fill the plate and the
 * frame number from the photo. `onSubmit` has `fault` check the fields, saves them, and then
 * closes the page if there was a photo or sets `showAddLicence` if not.
 */
import { ref, shallowRef } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import type { ChosenModel } from '@/catalogue'
import { useAction } from '@/common/action'
import { showRefusal } from '@/common/refusal'
import { showToast, usePage } from '@/runtime'
import type { PictureEntry } from '@/types/media'
import { isPlate } from './plate'
import { useVehicleSaver } from './save_vehicle'
import { tidyFrameNumber } from './frame_number'

/** A vehicle of the rider's, with or without the papers that make him its certified owner. */
export function useOwnerForm() {
  const page = usePage()
  let motorCertId: string | number = page.query.motorCertId ?? ''

  const modelInfo = shallowRef<ChosenModel>()
  const registerImage = ref<PictureEntry[]>([])
  const plate = ref('')
  const vinNumber = ref('')
  /** A form that isn't filled yet would overwrite the vehicle. */
  const state = ref<'loading' | 'failed' | 'ready'>('ready')
  const showAddLicence = ref(false)

  async function load() {
    state.value = 'loading'
    // A failed call becomes undefined, so it ends in 'failed' just as a refusal does.
    const answer = await $api.getEditMotorCert({ motorCertId }).catch(() => undefined)
    if (answer?.code !== 200) {
      state.value = 'failed'
      return showRefusal(answer, '')
    }
    const { data } = answer
    const { modelId, brandName, modelName } = data
    modelInfo.value = { modelId, brandName, modelName }
    plate.value = data.registerNumber ?? ''
    vinNumber.value = data.modelVin ?? ''
    // The stored picture enters as a finished upload; with another status `fault` would hold back
    // the form and `recognise` wouldn't send the picture.
    if (data.registerImage)
      registerImage.value = [{ url: data.registerImage, status: 'success', message: '' }]
    state.value = 'ready'
  }
  if (motorCertId) void load()

  /** Reads the photo of the licence; what it doesn't show stays as it was typed. */
  async function recognise() {
    const [photo] = registerImage.value
    if (!photo) return
    // A photo that hasn't been uploaded isn't sent, and ends in the same message as a failed
    // reading.
    const answer =
      photo.status === 'success'
        ? await $openApi.common
            .getDrivingLicenseOcr({ imageUrl: photo.url! })
            .catch(() => undefined)
        : undefined
    // The rider may have replaced or removed the photo meanwhile; a late result must not fill the
    // fields then.
    if (registerImage.value[0] !== photo) return
    if (answer?.code !== 200) return showToast('行驶证识别异常', { duration: 2000 })
    vinNumber.value = tidyFrameNumber(answer.data.modelVin ?? '') || vinNumber.value
    plate.value = answer.data.registerNumber || plate.value
  }

  // Gives the first reason against saving, or an empty text if there is none. Photo and plate may
  // be missing, but a plate that is there has to pass `isPlate`.
  function fault() {
    if (!modelInfo.value?.modelId) return '请选择一个品牌车型'
    if (registerImage.value.some(({ status }) => status !== 'success')) return '图片正在上传...'
    return plate.value && !isPlate(plate.value) ? '请输入正确的车牌号' : ''
  }

  const save = useVehicleSaver()
  const onSubmit = useAction(
    async ({ ask, wait }) => {
      const reason = fault()
      if (reason) return showToast(reason, { mask: true })
      const photo = registerImage.value[0]?.url
      // Spreading an empty text adds no field, so a missing id, photo or plate is left out of the
      // request, while `modelVin` is sent even when empty.
      const saved = await ask(
        save({
          modelId: modelInfo.value!.modelId,
          modelVin: vinNumber.value,
          ...(motorCertId && { motorCertId }),
          ...(photo && { registerImage: photo }),
          ...(plate.value && { registerNumber: plate.value }),
        }),
      )
      // The page may stay open, and another submit then names this vehicle instead of adding a
      // second one.
      motorCertId = saved.motorCertId
      await wait(1000)
      if (photo) page.close()
      else showAddLicence.value = true
    },
    {
      // A getter, so that the text follows whether there is a photo at the time it is read.
      get text() {
        return registerImage.value.length ? '认证中' : '车辆添加中'
      },
    },
  )

  return {
    modelInfo,
    registerImage,
    plate,
    vinNumber,
    state,
    showAddLicence,
    load,
    recognise,
    onSubmit,
  }
}
