/*
 * Ties publishOnce to the posts endpoint and supplies the test by which a stored post is
 * recognised as the one in the form.
 */
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { picturesOf, textsOf } from '@/common/texts/content_blocks'
import { sameText } from '@/common/texts/same_text'
import type { PostForm } from '@/types/post'
import { newestOwn, publishOnce } from './publish_once'

/** Publishes posts, long posts and short videos. */
export const publishPostOnce = (type: 'CIRCLE' | 'CIRCLE_VIDEO') =>
  publishOnce({
    key: 'articleId',
    send: $openApi.motorCircle.pubArticleV3,
    look: newestOwn(type),
    read: (articleId) => $api.getCircleEditData({ articleId }),
    isSame({ videoInfo, title, content, articleContextList: body, imageUrlList }, form: PostForm) {
      // With a videoId in the form, the ids must agree and pictures are not compared. A stored
      // post without blocks is compared by its plain content and imageUrlList.
      const { contentList, videoId } = form
      if (videoId && videoInfo?.videoId !== videoId) return false
      const texts = body?.length ? textsOf(body) : [content ?? '']
      const pictures = body?.length ? picturesOf(body) : (imageUrlList ?? [])
      return (
        sameText(title, form.title) &&
        sameText(texts.join(''), textsOf(contentList).join('')) &&
        (Boolean(videoId) || String(pictures) === String(picturesOf(contentList)))
      )
    },
  })
