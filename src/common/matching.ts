import { startLogin } from '@/api/session'
import { openPage } from '@/runtime'
import { store } from '@/store'
import { $permission } from './permission'
import { mayLocate } from './position'

const openMatch = () => openPage('pages/moto-circle/moto-nearby-match')

/** Opens the search for a rider nearby, or another page that needs a login and the position. */
export async function openMatching(open: () => unknown = openMatch) {
  if (!store.isLogin) return startLogin()
  if (await $permission.judgePermissionLocation()) return open()
  // A rider who allows it now has to tap once more.
  await mayLocate()
}
