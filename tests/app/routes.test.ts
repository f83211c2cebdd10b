import { test } from 'vitest'
import { routes, type PageRoute } from '../../src/routes'
import { logIn, openRoute, phone } from './phone'

const all = (Object.keys(routes) as PageRoute[]).filter((route) => routes[route].tab === undefined)
const phones = 4

test('every page opens without values, complains of nothing, and closes', async () => {
  await Promise.all(
    Array.from({ length: phones }, async (_, part) => {
      const page = await phone()
      await logIn(page)
      for (const route of all.filter((_route, index) => index % phones === part)) {
        await openRoute(page, route)
        await page.waitForTimeout(50)
        await page.evaluate('quorvelDev.home()')
      }
    }),
  )
})
