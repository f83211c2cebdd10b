import { startLogin } from '@/api/session'
import { openPage } from '@/runtime'
import { store } from '@/store'
import { mayLocate } from './position'

const openMatch = () => openPage('pages/moto-circle/moto-nearby-match')

/** Opens the search for a rider nearby, or another page that needs a login and the position. */
export async function openMatching(open: () => unknown = openMatch) {
  if (!store.isLogin) return startLogin()
  if (await mayLocate()) return open()
}
