import type { ArticleData } from '@/types/content'
import type { SecondDetail } from '@/types/second'

const noPrice: unknown[] = [0, '0', '', null, undefined]

/** A listing as a content; fills in common fields that the server's record may lack. */
export function listing(second: SecondDetail): SecondDetail & ArticleData {
  const marks = { isLike: false, likeCount: 0, isFavor: false, favorCount: 0, commentCount: 0 }
  return {
    ...marks,
    ...second,
    articleId: second.secondId,
    articleType: 'SECOND',
    // A purchase price of 0 means that it isn't known.
    previewParamsList: second.previewParamsList?.map((param) =>
      param.paramsName === '购入价格' && noPrice.includes(param.paramsValue)
        ? { ...param, paramsValue: '暂无' }
        : param,
    ),
  }
}
