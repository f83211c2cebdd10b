/*
 * Holds the form for a point's class, place, name, introduction and pictures, for a new point as
 * well as a stored one. For a new point the form is kept and guarded here and sent by
 * `useNewPoint`. For a stored one `useSection` loads the facts, hands them to `take`, and does the
 * keeping and guarding itself. Either way, what `build` returns is sent.
 */
import { reactive } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoosePlace } from '@/common/places/choose_place'
import { keepForm } from '@/common/forms/kept_form'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { storedPicture } from '@/components/moto-upload/restore_pictures'
import { showToast, usePage } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { PictureEntry } from '@/types/media'
import type { PointBase } from '@/types/riding'
import { fillIn } from './fill_in'
import { useNewPoint } from './new_point'
import { useSection } from './section'

type Fields = Omit<PointBase, 'imageUrlList'>

/** The basic facts of a point, to create it or to change them. */
export function useBaseForm(pointId: Id, close: () => void) {
  const start: Fields = {
    pointType: 1,
    pointClass: 0,
    locationReq: undefined,
    name: '',
    remark: '',
  }
  // A copy, because `fillIn` compares the form with an untouched `start` to tell which fields the
  // rider has changed.
  const form = reactive({ ...start })
  const images = reactive<PictureEntry[]>([])
  const written = () => [form, images]

  // The first gap shows its notice and ends without a value, which both ways of sending take as a
  // reason to send nothing.
  function build(): PointBase | void {
    const { pointClass, locationReq, name, remark } = form
    if (pointClass === undefined) return showToast('请选择打卡点类型')
    if (!locationReq) return showToast('请设置打卡点位置')
    if (!name) return showToast('请设置打卡点名称')
    if (remark.length < 6) return showToast('正文内容不能少于六个字')
    const fault = pictureFault(images)
    if (fault) return showToast(fault)
    if (!images.length) return showToast('请上传至少一张图片', { mask: true })
    return { ...form, imageUrlList: images.map(({ url }) => url!) }
  }

  function take({ pointType, pointClass, locationReq, name, remark, imageUrlList }: PointBase) {
    fillIn(form, start, {
      pointType,
      pointClass: pointClass ?? undefined,
      locationReq: locationReq ?? undefined,
      name: name ?? '',
      remark: remark ?? '',
    })
    // Stored pictures go before those added while they were loading: stored a, b and a new c give
    // a, b, c.
    images.unshift(...(imageUrlList ?? []).map(storedPicture))
  }

  // A missing id gives NaN and '0' gives 0, and both mean a new point; '15' edits a stored one.
  const isNew = !Number(pointId)
  if (isNew) {
    keepForm(usePage(), { form, images })
    useLeaveQuestion(written).begin()
  }
  const submit = isNew
    ? useNewPoint(build)
    : useSection({
        pointId,
        member: 'motorPointEditBaseReq',
        status: 'pointBaseStatus',
        load: () => $openApi.motorPoint.getEditPointBase({ pointId }),
        take,
        form: written,
        kept: { form, images },
        build,
        replaces: 'seen',
        close,
      })

  const choosePlace = useChoosePlace()
  return {
    form,
    images,
    submit,
    // A place with a name of its own replaces the point's name, even one that the rider has typed.
    async choosePlace() {
      const place = await choosePlace(form.locationReq)
      if (!place) return
      form.locationReq = place
      // The picker's name for a place without one.
      if (place.name && place.name !== '位置') form.name = place.name
    },
  }
}
