import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { useAnswer } from '@/common/answer'
import { $db } from '@/common/db_api'
import { usePage } from '@/runtime'
import type { ArticleData } from '@/types/content'
import type { Answer } from '@/types/envelope'

/**
 * What a content's page shows: `record` is `start` until the answer has come, and may be changed.
 * Content that is gone gives way to the page that says so.
 */
export function useContentRecord<Data extends Pick<ArticleData, 'articleId' | 'articleType'>>(
  start: Data,
  ask: () => Promise<Answer<Data>>,
) {
  const page = usePage()
  const content = useAnswer(async () => {
    const answer = await ask()
    if (answer.code === 404) void page.replace('pages/common/no-data')
    return answer
  })
  const record = shallowRef(start)
  watch(
    content.data,
    (data) => {
      // Some kinds don't name themselves.
      const articleType = data!.articleType ?? start.articleType
      record.value = shallowReactive({ ...data!, articleType })
      void $db.setBrowseHistoryRecord(data!.articleId, articleType)
    },
    { flush: 'sync' },
  )

  return { ...content, record, isThere: computed(() => content.data.value !== undefined) }
}
