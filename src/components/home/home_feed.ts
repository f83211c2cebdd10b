import { watch, type Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import type { PageParams } from '@/components/moto-list/paging'
import { device } from '@/platform/info'
import { store } from '@/store'

interface List {
  renew: () => Promise<void>
  reload: () => Promise<void>
}

export const pageSize = 20

const ask = (select: string, page: PageParams) =>
  $openApi.motorArticle.articleListV6({ ...page, select, deviceId: device.id })

let ahead: ReturnType<typeof ask> | undefined

/** The first rows are on their way while the first page is being built. */
export function askAhead() {
  ahead = ask('RECOMMEND', { page: 1, size: pageSize })
}

/** Asks for the pages of one home feed, and anew when another rider, or none, is logged in. */
export function useHomeFeed(select: string, list: Ref<List | null>) {
  watch(
    () => store.token,
    () => void (select === 'FOLLOW' ? list.value?.reload() : list.value?.renew()),
  )
  return {
    fetch(page: PageParams) {
      const first = select === 'RECOMMEND' && page.page === 1 ? ahead : undefined
      ahead = undefined
      return first ?? ask(select, page)
    },
  }
}
