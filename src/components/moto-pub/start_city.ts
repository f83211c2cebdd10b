import { useCityLocate } from '@/common/city_locate'
import { $permission } from '@/common/permission'
import { useSecondChance } from '@/common/second_chance'
import { onReady, onShow } from '@/runtime'
import type { usePostAttachments } from './post_attachments'

/** Puts a new post into the rider's city, until he chooses another place. */
export function useStartCity({ state, addLocation }: ReturnType<typeof usePostAttachments>) {
  const { located, locate } = useCityLocate()
  /** Whether the phone lets the app know where the rider is. */
  let isAllowed = false

  async function findCity() {
    isAllowed = true
    const city = await locate()
    if (!city || state.location) return
    const { name, adcode, latitude, longitude } = city
    const [lat, lng] = [latitude, longitude].map((degrees) => Math.abs(degrees ?? 0))
    addLocation({ name, adcode, latitude: lat!, longitude: lng!, type: 3 })
  }

  const isMissing = () => isAllowed && located.state !== 'located'
  useSecondChance(
    () => (isMissing() ? 'lost' : undefined),
    () => {
      if (isMissing()) void findCity()
    },
  )
  onReady(() => void $permission.judgePermissionLocation({ success: findCity }))
  onShow(() => void $permission.refreshPermissionLocation({ type: 1, success: findCity }))
}
