import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { useAnswer } from '@/common/asking/answer'
import { $db } from '@/common/db_api'
import { $openPage, type OperateInfo } from '@/common/open_page'
import { useFavor } from '@/common/user_operate/favor'
import { emit, usePage } from '@/runtime'
import type { ArticleData } from '@/types/content'
import type { Answer } from '@/types/envelope'

/** Likes, favourites and comments of a content that hasn't come yet. */
export const noMarks = {
  isLike: false,
  likeCount: 0,
  isFavor: false,
  favorCount: 0,
  commentCount: 0,
}

/**
 * The record that a content's page shows: `start` until the answer has come. The page may change
 * it, such as the number of comments. Content that is gone gives way to the page that says so.
 */
export function useContentRecord<
  Data extends Pick<ArticleData, 'articleId' | 'articleType'> & { isFavor?: boolean },
>(start: Data, ask: () => Promise<Answer<Data>>) {
  const page = usePage()
  const content = useAnswer(async () => {
    const answer = await ask()
    // Lists still show it if the answer to its deletion was lost.
    if (answer.code === 404) emit('delectArticle', start.articleId, start.articleType)
    // With 402 the server has told the rider why he can't have it.
    if ([402, 404].includes(answer.code)) void page.replace('pages/common/no-data')
    return answer
  })
  const record = shallowRef(start)
  // `record` and `isThere` change together.
  watch(
    content.data,
    (data) => {
      // Some records don't name their type.
      const articleType = data!.articleType ?? start.articleType
      record.value = shallowReactive({ ...data!, articleType })
      void $db.setBrowseHistoryRecord(data!.articleId, articleType)
    },
    { flush: 'sync' },
  )

  const { isFavor } = useFavor(() => record.value)
  /** Offers to share the content, and what else its menu has. */
  function openMenu(menu: Omit<OperateInfo, 'articleId' | 'articleType' | 'isFavor'>) {
    const { articleId } = record.value
    const { articleType } = start
    $openPage.openUserOperate({ articleId, articleType, ...menu, isFavor: isFavor.value })
  }

  return { ...content, record, isThere: computed(() => content.data.value !== undefined), openMenu }
}
