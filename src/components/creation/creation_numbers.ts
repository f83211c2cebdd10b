/*
 * Fetches the rider's statistics and lays them out as two lists of names with numbers. `load`
 * fills `told`, and `published` and `received` read it anew at each call, giving 0 until it is
 * there.
 */
import { shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import type { PubStatistics } from '@/types/user'

/** What the rider has published, and how it was received; the server words the numbers. */
export function useCreationNumbers() {
  const told = shallowRef<Partial<PubStatistics>>()

  async function load() {
    const { code, data } = await $openApi.motorCommon.getUserPubStatistics()
    // A refusal keeps the numbers of an earlier load.
    if (code === 200) told.value = data
  }
  const published = () =>
    (
      [
        ['动态', 'circleArticleCountStr', 'CIRCLE'],
        ['问答', 'circleIssueCountStr', 'CIRCLE_ISSUE'],
        ['视频', 'circleVideoCountStr', 'CIRCLE_VIDEO'],
        ['评分', 'reviewCountStr', 'REVIEW'],
      ] as const
    ).map(([name, field, articleType]) => {
      // Once loaded, the field passes as it is, while `received` also turns an empty one into 0.
      return { name, articleType, data: told.value ? told.value[field] : 0 }
    })
  const received = () =>
    (
      [
        ['获赞数', 'likeCountStr'],
        ['粉丝', 'fansCountStr'],
        ['浏览量', 'browseCountStr'],
        ['评论数', 'commentCountStr'],
      ] as const
    ).map(([name, field]) => ({ name, data: told.value?.[field] || 0 }))

  return { told, load, published, received }
}
