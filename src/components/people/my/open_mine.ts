import { startLogin } from '@/api/session'
import type { PageRoute } from '@/routes'
import { openPage } from '@/runtime'
import { store } from '@/store'

/** Opens a page of the rider's own, or the login. */
export function openMine(route: PageRoute, query?: Record<string, unknown>) {
  if (store.isLogin) void openPage(route, query)
  else startLogin()
}
