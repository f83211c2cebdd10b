import { shallowRef } from 'vue'
import { useAnswer } from '@/common/asking/answer'
import { country } from '@/common/places/city_data'
import { useCityHistory } from '@/common/places/city_history'
import { usePosition } from '@/common/places/position'
import { openFor } from '@/runtime'
import type { Answer } from '@/types/envelope'
import type { Position } from '@/types/place'

/** The server's data for the city that the rider has chosen, and the choice of another one. */
export function useRidingCity<T>(
  ask: (where: Partial<Position> & { adcode: string }) => Promise<Answer<T>>,
) {
  const city = shallowRef(useCityHistory().getLast() ?? country)
  // Where the phone takes long to find the rider, he sees an answer without distances first.
  const { position, locate } = usePosition(() => offers.reload())
  const offers = useAnswer(async () => {
    await locate()
    return ask({ adcode: city.value.adcode, ...position.value })
  })

  /** Answers the city; nothing when the rider has left without a choice. */
  async function chooseCity() {
    const chosen = await openFor('pages/common/select-city', 'selectCity', { mode: 'POINT' })
    if (!chosen) return
    city.value = chosen
    offers.data.value = undefined
    void offers.reload()
    return chosen
  }

  const { data, failed, reload } = offers
  return { city, data, failed, reload, chooseCity }
}
