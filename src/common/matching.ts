import { startLogin } from '@/api/session'
import { openPage } from '@/runtime'
import { store } from '@/store'
import { $permission } from './permission'
import { mayLocate } from './position'

const openPartner = () => openPage('pages/moto-circle/moto-nearby-match')

/** Opens the search for riders nearby, which needs a login and the position. */
export async function openMatching(open: () => unknown = openPartner) {
  if (!store.isLogin) return startLogin()
  if (await $permission.judgePermissionLocation()) return open()
  // A rider who allows it now has to tap once more.
  await mayLocate()
}
