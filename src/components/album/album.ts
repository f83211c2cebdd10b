import { computed, ref, shallowReactive, watch } from 'vue'
import { useChoice } from '@/common/asking/answer'
import type { PageParams } from '@/components/moto-list/paging'
import type { Answer, Paged } from '@/types/envelope'

interface AlbumSource<Photo> {
  /** Place of the first photo to be seen, from 0. */
  start: number
  size: number
  fetch: (page: PageParams) => Promise<Answer<Paged<Photo, { total?: number }>>>
}

/** Leafs through a long album, whose pages load as they are needed, in both directions. */
export function useAlbum<Photo>({ start, size, fetch }: AlbumSource<Photo>) {
  const index = ref(start)
  const total = ref(0)
  const photos = shallowReactive(new Map<number, Photo>())
  const answered = new Set<number>()

  const pages = useChoice(async (page: number) => {
    const answer = await fetch({ page, size })
    if (answer.code !== 200) return answer
    answered.add(page)
    const { dataList: rows, total: count } = answer.data
    rows.forEach((photo, i) => photos.set((page - 1) * size + i, photo))
    total.value = count ?? Math.max(-1, ...photos.keys()) + 1
    return answer
  })
  /** Loads the page with that photo; answers whether it is there. */
  async function load(place: number) {
    const page = Math.floor(place / size) + 1
    return answered.has(page) || pages.load(page)
  }

  /** Stays where it is when the next photo can't be had; the next swipe asks again. */
  async function turn(step: 1 | -1) {
    if (pages.isLoading.value) return
    // Some photos may be missing in the pages of the server.
    for (let place = index.value + step; place >= 0 && place < total.value; place += step) {
      if (!(await load(place))) return
      if (photos.has(place)) {
        index.value = place
        return
      }
    }
  }

  watch(pages.data, () => {
    if (photos.has(index.value)) return
    // The album has become shorter since the rider chose this photo.
    index.value = Math.min(index.value, total.value)
    void turn(-1)
  })

  return {
    index,
    total,
    loading: pages.isLoading,
    failed: pages.failed,
    photos,
    photo: computed(() => photos.get(index.value)),
    turn,
    /** Loads the first photo; call it again after a failure. */
    open: () => load(index.value),
  }
}
