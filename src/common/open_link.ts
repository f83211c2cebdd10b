import { routes, type PageRoute } from '@/routes'
import { openRoute, parseRoute, switchTab } from '@/runtime'

/** Opens the page that a link from the server names; to a tab page it switches. */
export async function openLink(address: string) {
  const route = parseRoute(address).path as PageRoute
  await (routes[route]?.tab === undefined ? openRoute(address) : switchTab(route))
}

/** The same where the rider isn't told of a link that leads nowhere. */
export const followLink = (address: string) =>
  void openLink(address).catch((error: Error) => console.warn(error.message))
