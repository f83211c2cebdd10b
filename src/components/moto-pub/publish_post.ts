import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { picturesOf } from '@/common/content_blocks'
import type { PostForm } from '@/types/post'
import { publishOnce } from './publish_once'

/**
 * Publishes posts, long posts and short videos. Each upload has an address of its own, so the same
 * pictures or video mean the same post.
 */
export const publishPostOnce = (type: 'CIRCLE' | 'CIRCLE_VIDEO') =>
  publishOnce({
    type,
    key: 'articleId',
    send: $openApi.motorCircle.pubArticleV3,
    read: (articleId) => $api.getCircleEditData({ articleId }),
    isSame({ videoInfo, articleContextList, imageUrlList }, form: PostForm) {
      if (form.videoId) return videoInfo?.videoId === form.videoId
      const pictures = articleContextList?.length ? picturesOf(articleContextList) : imageUrlList
      return String(pictures) === String(picturesOf(form.contentList))
    },
  })
