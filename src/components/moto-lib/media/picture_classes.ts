import { computed, ref, shallowReactive, watch } from 'vue'
import { $api } from '@/api/api'
import { mapped, useAnswer, useChoice } from '@/common/asking/answer'
import { useSecondChance } from '@/common/asking/second_chance'
import { showToast } from '@/runtime'
import type { ModelColour, ModelPicture, PaintedVersion } from '@/types/model_media'
import type { PictureInfo } from './open_picture'

/** -1 stands for none, where a colour has no version. */
export type ShownVersion = Pick<PaintedVersion, 'motorId' | 'motorName'> & { price?: number }
type Picture = ModelPicture & ShownVersion

const anyColour: ModelColour = { colorId: 0, colorName: '全部颜色', colorData: [] }
const noVersion: ShownVersion = { motorId: -1, motorName: '暂无车款' }

/** One class of pictures, with the server's answer for it. */
const pictureClass = (name: string, imageClass?: number, hasColours = false) =>
  shallowReactive({
    name,
    imageClass,
    hasColours,
    /** Undefined until a first answer. */
    pictures: undefined as Picture[] | undefined,
    /** The picture on screen. */
    index: 0,
    /** Its pictures are to be asked for, at first or for another choice. */
    isStale: true,
  })
type PictureClass = ReturnType<typeof pictureClass>

/**
 * The official pictures of a model by class, narrowed to a colour and a version. Another class
 * begins with the version of the picture that was on screen. Nothing is asked for while `isInFront`
 * answers false.
 */
export function usePictureClasses({ modelId, ...info }: PictureInfo, isInFront: () => boolean) {
  const classes = [
    pictureClass('全部', undefined, true),
    pictureClass('外观', 1, true),
    pictureClass('细节', 2),
    pictureClass('官图', 3),
    pictureClass('特点', 4),
  ]
  // The pictures page has two more tabs before these.
  const shownIndex = ref(Math.max(0, info.current - 2))
  const shown = computed(() => classes[shownIndex.value]!)
  const colorId = ref(info.colorId)
  /** The version that is asked for; 0 for all. */
  let motorId = info.motorId ?? 0
  /** The picture that the rider has tapped on the page before, until it has come. */
  let tappedId = info.imageId

  const answer = useChoice((ofClass: PictureClass, colour?: number | null, version?: number) =>
    mapped(
      $api.getMotorImageListV2({
        modelId,
        imageClass: ofClass.imageClass,
        colorId: colour || undefined,
        motorId: version || undefined,
      }),
      ({ dataList }) => ({ ofClass, dataList }),
    ),
  )
  watch(answer.data, (found) => {
    const { ofClass, dataList } = found!
    // The picture that was in front stays there, if it is among the new ones.
    const frontId = tappedId ?? ofClass.pictures?.[ofClass.index]?.imageId
    ofClass.pictures = dataList.flatMap(({ motorId, motorName, price, motorImageList }) =>
      (motorImageList ?? []).map((image) => ({ ...image, motorId, motorName, price })),
    )
    const place = ofClass.pictures.findIndex(({ imageId }) => imageId === frontId)
    ofClass.index = Math.max(0, place)
    ofClass.isStale = false
    tappedId = undefined
  })
  async function load() {
    if (isInFront() && shown.value.isStale) await answer.load(shown.value, colorId.value, motorId)
  }

  const failed = computed(() => shown.value.isStale && !answer.isLoading.value)
  // `answer` still belongs to the former class, so it doesn't ask again for this one.
  useSecondChance(() => (failed.value ? 'lost' : undefined), load)

  const { data: detail } = useAnswer(() => $api.getMotorImageColorDetail({ modelId }))
  const colours = computed(() =>
    detail.value ? [anyColour, ...(detail.value.colorList ?? [])] : [],
  )
  const versions = computed<ShownVersion[]>(() => {
    if (!detail.value) return []
    const all = detail.value.motorList ?? []
    const colour = colorId.value
    if (!colour || !shown.value.hasColours) return all.length ? all : [noVersion]
    const painted = all.filter(({ colorIdList }) => colorIdList?.includes(colour))
    return painted.length ? painted : [noVersion]
  })

  const picture = computed(() =>
    failed.value ? undefined : shown.value.pictures?.[shown.value.index],
  )
  watch(picture, () => (motorId = picture.value?.motorId ?? motorId))

  function setColour({ colorId: chosen, colorName }: ModelColour) {
    if (chosen === colorId.value) return
    colorId.value = chosen
    motorId = 0
    if (shown.value.hasColours && shown.value.pictures) showToast(colorName, { duration: 500 })
    for (const entry of classes) if (entry.hasColours) entry.isStale = true
  }

  return {
    classes,
    shown,
    loading: answer.isLoading,
    failed,
    load,
    colours,
    colorId,
    chooseColour(colour: ModelColour) {
      setColour(colour)
      void load()
    },
    versions,
    /** The version of the picture on screen; without one, the first on the list. */
    version: computed(() => picture.value ?? versions.value[0]),
    show(index: number) {
      shownIndex.value = index
      // Until the tapped picture has come, its colour stays chosen.
      if (tappedId === undefined) setColour(anyColour)
      void load()
    },
    chooseVersion(version: ShownVersion) {
      if (version.motorId === motorId || version.motorId < 0) return
      motorId = version.motorId
      shown.value.isStale = true
      void load()
    },
  }
}
