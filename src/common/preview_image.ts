import { openPage } from '@/runtime'
import type { ArticleContext } from '@/types/content'

/** Shows the pictures of a body over the whole screen, beginning with the given one. */
export function previewImage(picture: string, body: ArticleContext[]) {
  const imgList = body.filter((block) => block.contextClass === 2).map((block) => block.context)
  void openPage('pages/common/article-image-preview', {
    imgList,
    imgIndex: imgList.lastIndexOf(picture),
  })
}
