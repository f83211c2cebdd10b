/*
 * Maps the names of messages from an activity's web page to the app actions they start. Message
 * fields arrive untyped, so the handlers that read them check them first and ignore a bad one or
 * fall back to a general page. Voting goes through `asMember`.
 */
import { $api } from '@/api/api'
import { useAction } from '@/common/asking/action'
import { asMember, openMine } from '@/common/as_member'
import { $openPage, hasContentPage } from '@/common/open_page'
import { openPage, showToast, switchTab } from '@/runtime'
import type { Id } from '@/types/envelope'

/**
 * An empty string is no id, but the number 0 passes.
 */
const isId = (id: unknown): id is Id =>
  typeof id === 'number' || (typeof id === 'string' && id !== '')

/** The requests that the web page of an activity may send; they come from outside. */
export function useActivityActions(): Record<string, (message: Record<string, unknown>) => void> {
  const vote = useAction(
    async ({ ask }, type: string, linkId: Id) => {
      await ask($api.likeV2({ type, linkId }))
      // Reached only once `ask` has resolved; a rejection skips it.
      showToast('投票成功')
    },
    { aside: true },
  )
  return {
    openPage({ articleId, articleType }) {
      if (isId(articleId) && hasContentPage(articleType))
        $openPage.openArticle(articleId, articleType)
    },
    'article-like'({ type, linkId }) {
      if (typeof type === 'string' && isId(linkId)) asMember(() => vote(type, linkId))
    },
    'open-coupoun-link-goods'({ linkGoods }) {
      // Without a usable item code, such as '', the mall tab opens instead.
      if (isId(linkGoods)) void openPage('pages/moto-goods/goods-detail', { itemCode: linkGoods })
      else switchTab('pages/moto-goods/mall')
    },
    'open-user-motor-cert': () => openMine('pages/common/user/car-owner'),
    'open-user-login': () => asMember(() => {}),
  }
}
