import { onScopeDispose, shallowReactive, watch } from 'vue'
import { $api } from '@/api/api'
import type { CityInfo } from '@/catalogue'
import { showToast } from '@/runtime'
import { askPosition, findPosition, position } from './position'
import { useSecondChance } from '../asking/second_chance'

interface Located {
  state: 'getting' | 'lost' | 'failed' | 'unnamed' | 'located'
  city?: CityInfo
}

/** The server writes '[]' for a missing value. */
const isGiven = (text?: string): text is string => Boolean(text) && text !== '[]'

/**
 * The city in which the phone is, by the one of its two names that is asked for, where it has that. A
 * place without a city ends as 'unnamed' with 'cityName', as 'failed' with 'cityAlias'.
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

  /** Answers the city. `isAsked` by the rider, who then hears what keeps the phone from telling it. */
  async function locate({ isAsked = false } = {}): Promise<CityInfo | undefined> {
    show('getting')
    const place = await (isAsked ? askPosition() : findPosition({ patience: Infinity }))
    if (!place) {
      show('failed')
      return
    }
    const { latitude, longitude } = place
    // The server takes them without their sign.
    const answer = await $api
      .getLocation({ latitude: Math.abs(latitude), longitude: Math.abs(longitude) })
      .catch(() => undefined)
    if (hasLeft) return
    if (!answer) {
      show('lost')
      return
    }
    const { adcode, cityName, cityAlias } = answer.data ?? {}
    const names = nameField === 'cityName' ? [cityName, cityAlias] : [cityAlias, cityName]
    const name = names.find(isGiven)
    if (answer.code === 200 && isGiven(adcode) && name) {
      const city = { adcode, name, latitude, longitude, cityAlias }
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

  useSecondChance(
    () => (located.state === 'lost' ? 'lost' : undefined),
    () => located.state === 'lost' && locate(),
  )
  // The phone has found it later, or only now may.
  watch(position, (place) => {
    if (place && located.state === 'failed') void locate()
  })
  return { located, locate }
}
