/*
 * Holds one post or question for the page that shows it. A placeholder made from the page's query
 * and the opener's data stands in first; a load then replaces it whole with the server's record,
 * moves the state on and notes the visit in the browse history. The load starts at once and runs
 * again when the login token changes, and the action menu reads whatever post is held at that
 * moment.
 */
import { shallowReactive, shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { $db } from '@/common/db_api'
import { $openPage } from '@/common/open_page'
import { useFavor } from '@/common/user_operate/favor'
import { usePage } from '@/runtime'
import { store } from '@/store'
import type { CirclePost } from '@/types/content'

const loaders = {
  CIRCLE: $openApi.motorCircle.getCircleArticle,
  CIRCLE_BIG_ARTICLE: $openApi.motorCircle.getCircleArticle,
  CIRCLE_ISSUE: ({ articleId }: { articleId: number }) =>
    $api.getCircleIssueDetail({ issueId: articleId }),
}

/** The post or question that the page was opened for; until it has come, what the opener knew. */
export function useCirclePost(articleType: keyof typeof loaders) {
  const page = usePage()
  const articleId = Number(page.query.id)
  const { title, author } = page.data.initDate ?? {}
  const post = shallowRef<CirclePost>({
    articleId,
    articleType,
    articleTitle: title,
    author,
    articleImageList: [],
    isLike: false,
    likeCount: 0,
    isFavor: false,
    favorCount: 0,
    commentCount: 0,
  })
  const state = shallowRef<'loading' | 'loaded' | 'failed'>('loading')
  const { isFavor } = useFavor(() => post.value)

  async function load() {
    if (state.value === 'failed') state.value = 'loading'
    try {
      const { code, data } = await loaders[articleType]({ articleId })
      // Another code swaps the page for the no-data one; 'failed' is kept for thrown errors.
      if (code !== 200) return void page.replace('pages/common/no-data')
      // The shallowRef notices only a new object; shallowReactive makes changes to the record's
      // top-level fields visible too.
      post.value = shallowReactive(data)
      state.value = 'loaded'
      void $db.setBrowseHistoryRecord(data.articleId, data.articleType)
    } catch (error) {
      console.log('circle post', error)
      // A reload that fails leaves the post on screen, since the state is then still 'loaded'.
      if (state.value === 'loading') state.value = 'failed'
    }
  }
  const loaded = load()
  // Another rider has other marks.
  watch(() => store.token, load)

  /** Offers what can be done with the post. */
  function openAction(share: { imageUrl?: string; title: string; content: string }) {
    const { permissionList, linkCircle } = post.value
    $openPage.openUserOperate({
      articleId,
      articleType,
      shareImageUrl: share.imageUrl,
      shareTitle: share.title,
      shareContent: share.content,
      operateList: permissionList,
      circleId: linkCircle?.circleId,
      isFavor: isFavor.value,
    })
  }

  return { articleId, post, state, loaded, load, openAction }
}
