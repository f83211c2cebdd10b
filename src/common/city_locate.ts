import { onScopeDispose, shallowReactive } from 'vue'
import { $api } from '@/api/api'
import type { CityInfo } from '@/catalogue'
import { getLocation } from '@/platform/location'
import { showToast } from '@/runtime'

interface Located {
  state: 'getting' | 'failed' | 'unnamed' | 'located'
  city?: CityInfo
}

/** The server writes '[]' for a missing value. */
const isGiven = (text?: string): text is string => Boolean(text) && text !== '[]'

/**
 * The city in which the phone is, by one of the two names that the server has for it. A place without
 * a city ends as 'unnamed' with 'cityName', as 'failed' with 'cityAlias'.
 */
export function useCityLocate(
  nameField: 'cityName' | 'cityAlias' = 'cityAlias',
  /** Says nothing of a failure, where the rider hasn't asked. */
  { silent = false } = {},
) {
  const located = shallowReactive<Located>({ state: 'getting' })
  function show(state: Located['state'], city?: CityInfo) {
    Object.assign(located, { state, city })
  }

  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))

  /** Answers the city; nothing without a position or an answer, which leaves it at 'getting'. */
  async function locate(): Promise<CityInfo | undefined> {
    show('getting')
    const position = await getLocation()
    if (!position.ok) return
    const { latitude, longitude } = position
    // The server takes them without their sign.
    const answer = await $api
      .getLocation({ latitude: Math.abs(latitude), longitude: Math.abs(longitude) })
      .catch(() => undefined)
    if (!answer || hasLeft) return
    const { adcode, cityName, cityAlias } = answer.data ?? {}
    const name = nameField === 'cityName' ? cityName || cityAlias : cityAlias
    if (answer.code === 200 && isGiven(adcode) && isGiven(name)) {
      const place = { latitude: latitude || null, longitude: longitude || null }
      const city = { adcode, name, ...place, cityAlias }
      show('located', city)
      return city
    }
    if (answer.code === 200 && nameField === 'cityName') {
      show('unnamed')
      return
    }
    show('failed')
    if (!silent) showToast('位置获取失败', { icon: 'error' })
  }

  return { located, locate }
}
