import { computed, shallowReactive, shallowRef, watch, watchEffect } from 'vue'
import { system } from '@/runtime'
import type { VersionPicture } from '@/types/compare'

const classes = ['外观', '细节', '官图', '特点']

/**
 * The pictures of a version stand twice in one row, which the rider swipes through: first under the
 * tab of all, then under those of their classes.
 */
export function useVersionPictures(sent: () => VersionPicture[]) {
  const pictures = computed(() =>
    // Servers may send the class as a text.
    sent().map((picture) => ({ ...picture, imageClass: Number(picture.imageClass) })),
  )
  const modalList = computed(() => [...pictures.value, ...pictures.value])
  const tabs = computed(() => [
    ...(pictures.value.length ? [{ name: '全部', select: 0 }] : []),
    ...classes
      .map((name, index) => ({ name, select: index + 1 }))
      .filter(({ select }) => pictures.value.some(({ imageClass }) => imageClass === select)),
  ])
  /** The picture in front, by its place in the row. */
  const place = shallowRef(0)
  const tabIndex = shallowRef(0)
  watch(
    // Compares addresses: the same pictures may only have been loaded again.
    () => pictures.value.map(({ imageUrl }) => imageUrl).join(),
    () => {
      place.value = 0
      tabIndex.value = 0
    },
  )
  watch(place, () => {
    const isUnderAll = place.value < pictures.value.length
    if (isUnderAll) {
      tabIndex.value = 0
      return
    }
    // Another version may have no picture in that place.
    const imageClass = modalList.value[place.value]?.imageClass
    const tab = tabs.value.findIndex(({ select }) => select === imageClass)
    if (tab > 0) tabIndex.value = tab
  })

  function selectModelImage(index: number) {
    tabIndex.value = index
    const { select } = tabs.value[index]!
    const firstOfClass = pictures.value.findIndex(({ imageClass }) => imageClass === select)
    place.value = index === 0 ? 0 : pictures.value.length + firstOfClass
  }

  /** px, by address: pictures load in any order. */
  const heights = shallowReactive<Record<string, number>>({})
  function getImageInfo({ target }: Event, { imageUrl }: VersionPicture) {
    const { naturalWidth: width, naturalHeight: height } = target as HTMLImageElement
    heights[imageUrl] = height > width ? system.width : Math.floor((system.width * height) / width)
  }
  /** Height of the picture in front; until it has loaded, that of the one before stays. */
  const vh = shallowRef(300)
  watchEffect(() => {
    const picture = modalList.value[place.value]
    const height = picture ? heights[picture.imageUrl] : system.width
    if (height) vh.value = height
  })

  return { modalList, tabs, place, tabIndex, selectModelImage, getImageInfo, vh }
}
