import { on, openPage } from '@/runtime'

interface PreviewQuery {
  title: string
  content: string
  imageList: { url?: string }[]
  type: 'CIRCLE_ARTICLE' | 'CIRCLE_BIG_ARTICLE'
}

/** Shows the post as a card; `take` gets the pictures that the rider adds there. */
export async function openPreview(
  query: PreviewQuery,
  take: (pictures: { url: string }[]) => void,
) {
  const off = on('pubCourseChooseImage', (pictures) => {
    // A failed upload has no address.
    take(pictures.filter(({ url }) => url))
  })
  const page = await openPage('pages/article-pub/pub-preview', { ...query })
  await page.gone
  setTimeout(off)
}
