import { on, openPage } from '@/runtime'

interface PreviewQuery {
  title: string
  content: string
  imageList: { url?: string }[]
  type: 'CIRCLE_ARTICLE' | 'CIRCLE_BIG_ARTICLE'
}

let off = () => {}

/** Shows the post as a card; `take` gets the pictures that the rider adds there. */
export function openPreview(query: PreviewQuery, take: (pictures: { url: string }[]) => void) {
  // Until the next preview: pictures may come when this one has closed.
  off()
  off = on('pubCourseChooseImage', (pictures) => {
    // A failed upload has no address.
    take(pictures.filter(({ url }) => url))
  })
  void openPage('pages/article-pub/pub-preview', { ...query })
}
