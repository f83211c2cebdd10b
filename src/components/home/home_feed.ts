import { $openApi } from '@/api/open_api'
import type { PageParams } from '@/components/moto-list/paging'
import { device } from '@/platform/info'

export const pageSize = 20

const ask = (select: string, page: PageParams) =>
  $openApi.motorArticle.articleListV6({ ...page, select, deviceId: device.id })

let ahead: ReturnType<typeof ask> | undefined

/** The first rows come while the app is being built; settles when they are there, or lost. */
export function askAhead() {
  ahead = ask('RECOMMEND', { page: 1, size: pageSize })
  return ahead.catch(() => {})
}

/** The `fetch` of a list that shows one home feed. */
export const homeFeed = (select: string) => (page: PageParams) => {
  const first = select === 'RECOMMEND' && page.page === 1 ? ahead : undefined
  ahead = undefined
  return first ?? ask(select, page)
}
