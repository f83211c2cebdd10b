import { computed, shallowReactive, shallowRef, watch, watchEffect } from 'vue'
import { system } from '@/runtime'
import type { VersionPicture } from '@/types/compare'

const classes = ['外观', '细节', '官图', '特点']

/**
 * The pictures of a version stand twice in one row, which the rider swipes through: first under the
 * tab of all, then under those of their classes.
 */
export function useVersionPictures(pictures: () => VersionPicture[]) {
  const modalList = computed(() => [...pictures(), ...pictures()])
  const tabs = computed(() => [
    ...(pictures().length ? [{ name: '全部', select: 0 }] : []),
    ...classes
      .map((name, index) => ({ name, select: index + 1 }))
      .filter(({ select }) => pictures().some(({ imageClass }) => imageClass === select)),
  ])
  const nCurrentTab = shallowRef(0)
  const imageIndex = shallowRef(0)
  watch(pictures, () => {
    nCurrentTab.value = 0
    imageIndex.value = 0
  })
  watch(nCurrentTab, (place) => {
    const isUnderAll = place < pictures().length
    // Another version may have no picture in that place.
    const imageClass = modalList.value[place]?.imageClass
    const tab = tabs.value.findIndex(({ select }) => select === imageClass)
    if (isUnderAll) imageIndex.value = 0
    else if (tab > 0) imageIndex.value = tab
  })

  function selectModelImage(index: number) {
    imageIndex.value = index
    const { select } = tabs.value[index]!
    const firstOfClass = pictures().findIndex(({ imageClass }) => imageClass === select)
    nCurrentTab.value = index === 0 ? 0 : pictures().length + firstOfClass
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
    const picture = modalList.value[nCurrentTab.value]
    const height = picture ? heights[picture.imageUrl] : system.width
    if (height) vh.value = height
  })

  return { modalList, tabs, nCurrentTab, imageIndex, selectModelImage, getImageInfo, vh }
}
