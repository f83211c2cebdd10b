import { $openApi } from '@/api/open_api'
import type { PageParams } from '../moto-list/paging'

/** Other posts of the same circle, for a list that is drawn later. One alone counts as none. */
export function useRelatedPosts(articleId: number) {
  const ask = () => $openApi.motorCircle.getSameCircleArticle({ articleId }).catch(() => undefined)
  let ahead: ReturnType<typeof ask> | undefined = ask()

  return async ({ page }: PageParams) => {
    if (page > 1) return []
    const answer = await (ahead ?? ask())
    ahead = undefined
    if (answer?.code !== 200) return
    const { dataList } = answer.data
    return dataList.length > 1 ? dataList : []
  }
}
