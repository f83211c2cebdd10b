import { picturesOf, textsOf } from '@/common/texts/content_blocks'
import type { Row } from '@/types/envelope'
import type { PictureEntry } from '@/types/media'
import type { DraftRow } from '@/types/post'

type Summary = Partial<Pick<DraftRow, 'title' | 'content' | 'previewImageUrls'>>

const stored = (pictures: PictureEntry[] = []) =>
  pictures.flatMap(({ url, status }) => (url && status === 'success' ? url : []))

const post = ({ title, contentList = [] }: Row): Summary => ({
  title,
  content: textsOf(contentList)[0],
  // Those that are still uploading have an address of the phone's own.
  previewImageUrls: picturesOf(contentList).filter((url) => !url.startsWith('blob:')),
})

const summaries: Record<string, (state: Row) => Summary> = {
  CIRCLE: post,
  CIRCLE_BIG_ARTICLE: post,
  CIRCLE_ISSUE: ({ content, images }) => ({ content, previewImageUrls: stored(images) }),
  SECOND: ({ modelInfo, secondReq, modelImageList }) => ({
    title: modelInfo?.modelName,
    content: secondReq?.context,
    previewImageUrls: stored(modelImageList),
  }),
  REVIEW: ({ modelInfo, reviewOtherItemList = [], reviewItemList = [] }) => ({
    title: modelInfo?.modelName,
    content: [...reviewOtherItemList, ...reviewItemList].find(({ context }) => context)?.context,
  }),
  QUALITY: ({ title, content, imageUrlList }) => ({
    title,
    content,
    previewImageUrls: stored(imageUrlList),
  }),
}

/** What the row of a draft shows of the text that an editor has kept. */
export const summaryOf = (articleType: string, draftData: string) =>
  summaries[articleType]?.(JSON.parse(draftData))
