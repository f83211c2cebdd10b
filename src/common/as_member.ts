import { startLogin } from '@/api/session'
import type { PageRoute } from '@/routes'
import { openPage } from '@/runtime'
import { store } from '@/store'

/** Does what only members can do; a guest comes to the login page instead. */
export const asMember = <Result>(act: () => Result) => (store.isLogin ? act() : startLogin())

/** Opens a page of the rider's own, or the login. */
export const openMine = (route: PageRoute, query?: Record<string, unknown>) =>
  asMember(() => openPage(route, query))
