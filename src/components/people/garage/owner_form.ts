/*
 * Holds the state of the form that adds or edits a vehicle. With a motorCertId in the page's query
 * the stored vehicle is loaded and fills the fields; without one the form starts empty. A photo of
 * the licence can fill the number and the plate, and submitting checks the fields, saves them and
 * either closes the page or offers to add the licence. The id is shared by loading and saving, and
 * changes once a new vehicle has been saved.
 */
import { ref, shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import type { ChosenModel } from '@/catalogue'
import { useAction } from '@/common/asking/action'
import { useChoice } from '@/common/asking/answer'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { textKinds } from '@/common/forms/typed_text'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { showToast, usePage } from '@/runtime'
import type { PictureEntry } from '@/types/media'
import { isPlate } from './plate'
import { useVehicleSaver } from './save_vehicle'

/** A vehicle of the rider's, with or without the papers that make him its certified owner. */
export function useOwnerForm() {
  const page = usePage()
  // Empty for a new vehicle. It is a plain variable, not a ref: it is read afresh at each submit,
  // and nothing on the page is drawn from it.
  let motorCertId: string | number = page.query.motorCertId ?? ''

  const modelInfo = shallowRef<ChosenModel>()
  const registerImage = ref<PictureEntry[]>([])
  const plate = ref('')
  const vinNumber = ref('')
  const showAddLicence = ref(false)

  const leaveQuestion = useLeaveQuestion(
    () => [modelInfo.value?.modelId, registerImage.value, plate.value, vinNumber.value],
    '车辆信息还没有提交，是否确认返回？',
  )
  leaveQuestion.begin()

  const storedVehicle = useChoice(() => $api.getEditMotorCert({ motorCertId }))
  /** A form that isn't filled yet would overwrite the vehicle. */
  const isReady = ref(!motorCertId)
  // Runs for the first answer only, so a later one can't wipe out what the rider has typed. The
  // leave question begins again after the fields are set, since filling them changes the very
  // values that it watches.
  watch(
    storedVehicle.data,
    (data) => {
      const { modelId, brandName, modelName, registerNumber, modelVin, registerImage: url } = data!
      modelInfo.value = { modelId, brandName, modelName }
      plate.value = registerNumber ?? ''
      vinNumber.value = modelVin ?? ''
      if (url) registerImage.value = [{ url, status: 'success', message: '' }]
      isReady.value = true
      leaveQuestion.begin()
    },
    { once: true },
  )
  if (motorCertId) void storedVehicle.load()

  const licence = useChoice((imageUrl: string) =>
    $openApi.common.getDrivingLicenseOcr({ imageUrl }),
  )
  /** Reads the photo of the licence. Fields that it doesn't show, or typed in meanwhile, stay. */
  async function recognise() {
    const [photo] = registerImage.value
    if (!photo) return
    // Taken before the wait, to tell afterwards whether the rider has typed. If the plate was
    // empty and he enters one during the reading, the two differ and his stays.
    const [vinBefore, plateBefore] = [vinNumber.value, plate.value]
    const isRead = photo.status === 'success' && (await licence.load(photo.url!))
    // Checked before the failure is told: a photo that was removed or replaced meanwhile neither
    // fills fields nor brings up a message.
    const isRemoved = registerImage.value[0] !== photo
    if (isRemoved) return
    if (!isRead) return showToast('行驶证识别异常', { duration: 2000 })
    const { modelVin, registerNumber } = licence.data.value!
    if (vinNumber.value === vinBefore)
      vinNumber.value = textKinds.capitals.read(modelVin ?? '') || vinBefore
    if (plate.value === plateBefore) plate.value = registerNumber || plateBefore
  }

  // Gives the first reason against saving, or undefined. A model is required; the plate may stay
  // empty and is checked only when there is one.
  function fault() {
    if (!modelInfo.value?.modelId) return '请选择一个品牌车型'
    const picture = pictureFault(registerImage.value, '图片正在上传...')
    if (picture) return picture
    if (plate.value && !isPlate(plate.value)) return '请输入正确的车牌号'
  }

  // Once the id is kept, another submit of this form changes the vehicle instead of adding a
  // second one.
  const save = useVehicleSaver((id) => {
    motorCertId = id
    leaveQuestion.begin()
  })
  const onSubmit = useAction(
    async ({ ask, wait }) => {
      const reason = fault()
      if (reason) return showToast(reason, { mask: true })
      const photo = registerImage.value[0]?.url
      await ask(
        save({
          modelId: modelInfo.value!.modelId,
          modelVin: vinNumber.value,
          motorCertId: motorCertId || undefined,
          registerImage: photo,
          registerNumber: plate.value || undefined,
        }),
      )
      // The notice stays long enough to be read.
      await wait(1000)
      if (photo) page.close()
      else showAddLicence.value = true
    },
    {
      // A getter, since it depends on the form at the tap.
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
    storedVehicle,
    isReady,
    showAddLicence,
    recognise,
    onSubmit,
  }
}
