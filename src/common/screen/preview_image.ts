import { openPage } from '@/runtime'
import type { ArticleContext } from '@/types/content'
import { picturesOf } from '../texts/content_blocks'

/** Shows the pictures of a body over the whole screen, beginning with the given one. */
export function previewImage(picture: string, body: ArticleContext[]) {
  const imgList = picturesOf(body)
  void openPage('pages/common/article-image-preview', {
    imgList,
    imgIndex: imgList.lastIndexOf(picture),
  })
}
