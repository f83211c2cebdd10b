import { $openApi } from '@/api/open_api'

/**
 * Other posts of the same circle. They are asked for at once, and the list that shows them takes
 * the answer when it is drawn.
 */
export function useRelatedPosts(articleId: number) {
  const ask = () => $openApi.motorCircle.getSameCircleArticle({ articleId })
  let firstCall: ReturnType<typeof ask> | undefined = ask()
  // A failure is dealt with when the list is drawn.
  firstCall.catch(() => {})

  return async function fetch() {
    const call = firstCall ?? ask()
    firstCall = undefined
    const { code, data } = await call
    if (code !== 200) return
    // One post alone isn't worth a list.
    return data.dataList.length > 1 ? data.dataList : []
  }
}
