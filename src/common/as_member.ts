import { startLogin } from '@/api/session'
import type { PageRoute } from '@/routes'
import { openPage } from '@/runtime'
import { store } from '@/store'
import type { Answer } from '@/types/envelope'

/** Does what only members can do; a guest comes to the login page instead. */
export const asMember = <Result>(act: () => Result) => (store.isLogin ? act() : startLogin())

/** For `useAnswer` on a page of members: a guest comes to the login page, and the call follows it. */
export const askAsMember = async <T>(ask: () => Promise<Answer<T>>): Promise<Answer<T>> =>
  (await asMember(ask)) ?? { code: 406, message: '', data: undefined as T }

/** Opens a page of the rider's own, or the login. */
export const openMine = (route: PageRoute, query?: Record<string, unknown>) =>
  asMember(() => openPage(route, query))
