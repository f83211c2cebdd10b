import { computed, ref } from 'vue'
import { $api } from '@/api/api'
import { useAlbum } from '@/components/album/album'
import type { PageParams } from '@/components/moto-list/paging'
import type { AlbumPhoto } from '@/types/media'
import type { PictureInfo } from './open_picture'
import { usePictureClasses } from './picture_classes'

/** All pictures of a model: on the first tab those of riders, on the others the official ones. */
export function usePictureTabs(info: PictureInfo) {
  // The pictures page has a tab of films besides, the second one.
  const tab = ref(Math.max(0, info.current - 1))
  const isAlbum = computed(() => tab.value === 0)

  const fetch = (page: PageParams) => $api.getCarFriendAlbum({ ...page, modelId: info.modelId })
  const album = useAlbum<AlbumPhoto>({ start: info.index ?? 0, size: 100, fetch })
  const official = usePictureClasses(info, () => !isAlbum.value)
  const load = () => (isAlbum.value ? album.open() : official.load())
  void load()

  /** Photos whose page wasn't asked for yet have no address. */
  function albumView() {
    const { photos, index, total, loading, failed } = album
    return {
      images: Array.from({ length: total.value }, (_, place) => photos.get(place)?.imageUrl),
      index: index.value,
      total: photos.size && total.value,
      loading: loading.value,
      failed: Boolean(failed.value),
    }
  }
  function officialView() {
    const { pictures = [], index } = official.shown.value
    const failed = official.failed.value
    const images = failed ? [] : pictures.map(({ imageUrl }) => imageUrl)
    return { images, index, total: images.length, loading: official.loading.value, failed }
  }

  return {
    tab,
    tabs: ['摩友相册', ...official.classes.map(({ name }) => name)],
    official,
    view: computed(() => (isAlbum.value ? albumView() : officialView())),
    /** The photo on screen, of a rider. */
    photo: computed(() => (isAlbum.value ? album.photo.value : undefined)),
    load,
    showTab(index: number) {
      tab.value = index
      if (isAlbum.value) void album.open()
      else official.show(index - 1)
    },
    showPicture(index: number) {
      if (isAlbum.value) album.index.value = index
      else official.shown.value.index = index
    },
    /** Turns to a photo that hasn't loaded yet. */
    turn(step: 1 | -1) {
      if (isAlbum.value) void album.turn(step)
    },
  }
}
