/*
 * Looks for the rider's city once the page is ready and adds it to the post's attachments when it
 * is found.
 */
import { watch } from 'vue'
import { useCityLocate } from '@/common/places/city_locate'
import { $permission } from '@/common/permission'
import { onReady, onShow } from '@/runtime'
import type { usePostAttachments } from './post_attachments'

/** Puts a new post into the rider's city, until he chooses another place. */
export function useStartCity({ state, addLocation }: ReturnType<typeof usePostAttachments>) {
  const { located, locate } = useCityLocate()
  watch(
    () => located.city,
    (city) => {
      // The search takes time, and a place chosen meanwhile must not be overwritten.
      if (!city || state.location) return
      const { name, adcode, latitude, longitude } = city
      // A missing latitude or longitude is passed on as 0.
      const [lat, lng] = [latitude, longitude].map((degrees) => Math.abs(degrees ?? 0))
      addLocation({ name, adcode, latitude: lat!, longitude: lng!, type: 3 })
    },
  )
  onReady(() => void locate())
  onShow($permission.offerLocationOnce)
}
