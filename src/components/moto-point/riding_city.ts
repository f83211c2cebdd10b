import { shallowRef } from 'vue'
import { useAnswer } from '@/common/answer'
import { country } from '@/common/city_data'
import { useCityHistory } from '@/common/city_history'
import { findPosition } from '@/common/position'
import { openFor } from '@/runtime'
import type { Answer } from '@/types/envelope'
import type { Position } from '@/types/place'

/** What the rider's chosen city offers, and the choice of another one. */
export function useRidingCity<T>(
  ask: (where: Partial<Position> & { adcode: string }) => Promise<Answer<T>>,
) {
  const city = shallowRef(useCityHistory().getLast() ?? country)
  const position = findPosition()
  const { data, failed, load } = useAnswer(async () =>
    ask({ adcode: city.value.adcode, ...(await position) }),
  )

  /** Answers the city; nothing when the rider has left without a choice. */
  async function chooseCity() {
    const chosen = await openFor('pages/common/select-city', 'selectCity', { mode: 'POINT' })
    if (!chosen) return
    city.value = chosen
    data.value = undefined
    void load()
    return chosen
  }

  return { city, data, failed, load, chooseCity }
}
