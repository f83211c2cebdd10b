import type { ArticleData } from '@/types/content'
import type { SecondDetail } from '@/types/second'

const nothing: unknown[] = [0, '0', '', null, undefined]

/** A listing as a content: what all contents have may be missing in the server's record. */
export function listing(second: SecondDetail): SecondDetail & ArticleData {
  const marks = { isLike: false, likeCount: 0, isFavor: false, favorCount: 0, commentCount: 0 }
  return {
    ...marks,
    ...second,
    articleId: second.secondId,
    articleType: 'SECOND',
    // Nobody got his vehicle for nothing.
    previewParamsList: second.previewParamsList?.map((one) =>
      one.paramsName === '购入价格' && nothing.includes(one.paramsValue)
        ? { ...one, paramsValue: '暂无' }
        : one,
    ),
  }
}
