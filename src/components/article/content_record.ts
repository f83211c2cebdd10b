import { shallowReactive, shallowRef, watch } from 'vue'
import { $db } from '@/common/db_api'
import { usePage } from '@/runtime'
import { store } from '@/store'
import type { ArticleData } from '@/types/content'
import type { Answer } from '@/types/envelope'

/**
 * What a content's page shows; `start` stands until it has come. Content that is gone gives way to
 * the page that says so, and after a lost connection `load` asks again.
 */
export function useContentRecord<Data extends Pick<ArticleData, 'articleId' | 'articleType'>>(
  start: Data,
  ask: () => Promise<Answer<Data>>,
) {
  const page = usePage()
  const record = shallowRef(start)
  const state = shallowRef<'loading' | 'loaded' | 'failed'>('loading')

  async function load() {
    if (state.value === 'failed') state.value = 'loading'
    try {
      const { code, data } = await ask()
      if (code === 200) take(data)
      // What stands already stays when a later answer is refused.
      else if (code === 404 || state.value !== 'loaded') void page.replace('pages/common/no-data')
    } catch (error) {
      console.log('content', error)
      if (state.value === 'loading') state.value = 'failed'
    }
  }

  function take(data: Data) {
    // Some kinds don't name themselves.
    const articleType = data.articleType ?? start.articleType
    record.value = shallowReactive({ ...data, articleType })
    state.value = 'loaded'
    void $db.setBrowseHistoryRecord(data.articleId, articleType)
  }

  const loaded = load()
  // Another rider has other marks.
  watch(() => store.token, load)

  return { record, state, loaded, load, take }
}
