import { on, openPage } from '@/runtime'

interface PreviewQuery {
  title: string
  content: string
  imageList: { url?: string }[]
  type: 'CIRCLE_ARTICLE' | 'CIRCLE_BIG_ARTICLE'
}

let off = () => {}

/** Opens the preview of a post; `take` gets the pictures that the rider adds there. */
export function openPreview(query: PreviewQuery, take: (pictures: { url: string }[]) => void) {
  // Listens until the next preview opens: an upload may end after this one has closed.
  off()
  off = on('pubCourseChooseImage', (pictures) => {
    // A failed upload has no address.
    take(pictures.filter(({ url }) => url))
  })
  void openPage('pages/article-pub/pub-preview', { ...query })
}
