import { $openApi } from '@/api/open_api'
import type { PageParams } from '@/components/moto-list/paging'

/** Other posts of the same circle, for a list that is drawn later. One alone counts as none. */
export function useRelatedPosts(articleId: number) {
  const ask = () => $openApi.motorCircle.getSameCircleArticle({ articleId })
  let ahead: ReturnType<typeof ask> | undefined = ask()
  // The list hears of a failure when it is drawn.
  ahead.catch(() => {})

  return async function fetch({ page }: PageParams) {
    if (page > 1) return []
    const call = ahead ?? ask()
    ahead = undefined
    const { code, data } = await call
    if (code !== 200) return
    return data.dataList.length > 1 ? data.dataList : []
  }
}
