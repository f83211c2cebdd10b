import { $api } from '@/api/api'
import { store } from '@/store'
import { onlyNewest } from './only_newest'
import { useSecondChance } from './second_chance'

let isLost = false
const begin = onlyNewest()

/** Asks what the server has of the rider himself, and again when that answer was lost. */
export async function renewOwnRecord() {
  const isNewest = begin()
  const isMissing = store.isLogin && !(await $api.refreshUserInfo())
  if (isNewest()) isLost = isMissing
}
/** Asks again where the record is missing. */
export const retryOwnRecord = useSecondChance(() => (isLost ? 'lost' : undefined), renewOwnRecord)

/** Sends a change of that record; what the server has done shows also when its answer is lost. */
export const changesOwnRecord = <T>(call: Promise<T>) => call.finally(() => void renewOwnRecord())
