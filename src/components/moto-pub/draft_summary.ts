import { picturesOf, textsOf } from '@/common/texts/content_blocks'
import { storedUrls } from '@/components/moto-upload/picture_fault'
import type { Row } from '@/types/envelope'
import type { DraftRow } from '@/types/post'

type Summary = Partial<Pick<DraftRow, 'title' | 'content' | 'previewImageUrls'>>

const post = ({ title, contentList = [] }: Row): Summary => ({
  title,
  content: textsOf(contentList)[0],
  // Those that are still uploading have an address of the phone's own.
  previewImageUrls: picturesOf(contentList).filter((url) => !url.startsWith('blob:')),
})

const summaries: Record<string, (state: Row) => Summary> = {
  CIRCLE: post,
  CIRCLE_BIG_ARTICLE: post,
  CIRCLE_ISSUE: ({ content, images }) => ({ content, previewImageUrls: storedUrls(images) }),
  SECOND: ({ modelInfo, secondReq, modelImageList }) => ({
    title: modelInfo?.modelName,
    content: secondReq?.context,
    previewImageUrls: storedUrls(modelImageList),
  }),
  REVIEW: ({ modelInfo, reviewOtherItemList = [], reviewItemList = [] }) => ({
    title: modelInfo?.modelName,
    content: [...reviewOtherItemList, ...reviewItemList].find(({ context }) => context)?.context,
  }),
  QUALITY: ({ title, content, imageUrlList }) => ({
    title,
    content,
    previewImageUrls: storedUrls(imageUrlList),
  }),
}

/** What the row of a draft shows of the text that an editor has kept. */
export const summaryOf = (articleType: string, draftData: string) =>
  summaries[articleType]?.(JSON.parse(draftData))
