import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { system } from '@/runtime'
import type { VersionPicture } from '@/types/compare'

const classes = ['外观', '细节', '官图', '特点']

/**
 * The pictures of a version twice in a row: first all of them, then each under the tab of its
 * class.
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
    // Another version may have none.
    const imageClass = modalList.value[place]?.imageClass
    const tab = tabs.value.findIndex(({ select }) => select === imageClass)
    if (place < pictures().length) imageIndex.value = 0
    else if (tab > 0) imageIndex.value = tab
  })

  function selectModelImage(index: number) {
    imageIndex.value = index
    const { select } = tabs.value[index]!
    const place = pictures().findIndex(({ imageClass }) => imageClass === select)
    nCurrentTab.value = index ? pictures().length + place : 0
  }

  // Each picture keeps its own measure: the one on the screen counts, whichever came last.
  const heights = shallowReactive<Record<string, number>>({})
  function getImageInfo({ target }: Event, { imageUrl }: VersionPicture) {
    const { naturalWidth: width, naturalHeight: height } = target as HTMLImageElement
    heights[imageUrl] = height > width ? system.width : Math.floor((system.width * height) / width)
  }
  let last = 300
  const vh = computed(() => {
    const shown = modalList.value[nCurrentTab.value]
    return (last = shown ? (heights[shown.imageUrl] ?? last) : system.width)
  })

  return { modalList, tabs, nCurrentTab, imageIndex, selectModelImage, getImageInfo, vh }
}
