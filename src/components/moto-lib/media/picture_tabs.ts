import { computed, ref } from 'vue'
import { $api } from '@/api/api'
import { useAlbum } from '@/components/album/album'
import type { PageParams } from '@/components/moto-list/paging'
import type { AlbumPhoto } from '@/types/media'
import type { PictureInfo } from './open_picture'
import { usePictureClasses } from './picture_classes'

/** All pictures of a model: on the first tab those of riders, on the others the official ones. */
export function usePictureTabs(info: PictureInfo) {
  const tab = ref(Math.max(0, info.current - 1))

  async function fetch(page: PageParams) {
    const { data, ...answer } = await $api.getCarFriendAlbum({ ...page, modelId: info.modelId })
    return { ...answer, data: data ?? { total: 0, dataList: [] } }
  }
  const album = useAlbum<AlbumPhoto>({ start: info.index ?? 0, size: 100, fetch })

  const classes = usePictureClasses(info)
  void (tab.value ? classes.load() : album.open())

  return {
    tab,
    tabs: ['摩友相册', ...classes.classes.map(({ name }) => name)],
    classes,
    show(index: number) {
      tab.value = index
      if (index) classes.show(index - 1)
      else void album.open()
    },
    /** What the current tab shows. */
    view: computed(() => {
      if (tab.value) {
        const { pictures = [], index } = classes.shown.value
        const failed = classes.failed.value
        const images = failed ? [] : pictures.map(({ imageUrl }) => imageUrl)
        return { images, index, failed, total: images.length, loading: classes.loading.value }
      }
      const { photos, index, total, loading, failed } = album
      const images = Array.from({ length: total.value }, (_, i) => photos.get(i)?.imageUrl)
      return {
        images,
        index: index.value,
        total: photos.size && total.value,
        failed: Boolean(failed.value),
        loading: loading.value,
      }
    }),
    photo: computed(() => (tab.value ? undefined : album.photo.value)),
    turnTo(index: number) {
      if (tab.value) classes.shown.value.index = index
      else album.index.value = index
    },
    /** To a picture that is still to be asked for. */
    turn(step: 1 | -1) {
      if (!tab.value) void album.turn(step)
    },
    retry: () => (tab.value ? classes.load() : album.open()),
  }
}
